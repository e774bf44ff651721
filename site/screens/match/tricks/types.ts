import type { Laid } from '../../../../logic/cards/tricks.ts';
import type { TableEvent } from '../../../../logic/match/table.ts';
import type { Answer } from '../../tables/connection.ts';
import type { TableState } from '../types.ts';

/** What the view of every trick game holds. */
interface TrickView {
  trick: Laid[];
  trump: string;
  dealer: number;
  counts: number[];
  cards: string[];
  playable: string[];
}

export type TrickEvent =
  | TableEvent
  | { t: 'play'; seat: number; card: string; first: boolean }
  | { t: 'trick'; seat: number; cards: Laid[] };

export type TrickState = TableState<TrickView, unknown>;

/** What a trick table asks of the match screen. */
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
