import type { PlayedCard } from '../../../../logic/cards/tricks.ts';
import type { TableEvent } from '../../../../logic/match/table.ts';
import type { Answer } from '../../tables/connection.ts';
import type { TableState } from '../types.ts';

/** Fields that the states of all trick games have in common. */
interface TrickView {
  trick: PlayedCard[];
  trump: string;
  dealer: number;
  counts: number[];
  cards: string[];
  playable: string[];
}

export type TrickEvent =
  | TableEvent
  | { t: 'play'; seat: number; card: string; first: boolean }
  | { t: 'trick'; seat: number; cards: PlayedCard[] };

export type TrickState = TableState<TrickView, unknown>;

/** The functions of the match screen that trick games use. */
export interface TrickUi {
  play(sound: string): void;
  toast(text: string, ms?: number): void;
  timeLeft(): number;
  me(): boolean;
  myTurn(): boolean;
  mayAct(): boolean;
  sit(seat: number): unknown;
  act(action: { type: 'play'; card: string }): Promise<Answer>;
}
