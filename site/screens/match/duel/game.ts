import type { Action } from '../../../../logic/match/game.ts';
import type { TableEvent } from '../../../../logic/match/table.ts';
import type { Duel, Placement, ShotGrid } from '../../../../logic/party/duel.ts';
import type { Box, Lines } from './grid.ts';

// What each of the two duel games (ships and planes) defines for the shared screen: its pieces,
// texts and player panels.

interface Shown extends Placement {
  k: number;
  down: boolean;
}

/** The state of either game, with the same field names for both. */
export interface DuelView extends Pick<Duel, 'phase' | 'turn' | 'first'> {
  ready: boolean[];
  ended: boolean;
  alive: number[];
  last: { seat: number; cell: number; res: string } | null;
  mine: { pieces: Placement[] | null; shots: ShotGrid };
  enemy: { pieces: (Shown | null)[]; shots: ShotGrid };
  down: boolean[][];
}
interface Shot {
  seat: number;
  cell: number;
  res: 'miss' | 'hit' | 'sunk' | 'kill';
  /** Index of the piece that the shot destroyed. */
  piece: number;
}
export type DuelEvent = TableEvent | { t: string; seat?: number; first?: number };

export interface Side {
  seat: number;
  name: string | undefined;
  me: boolean;
  own: boolean;
  alive: number;
  down: boolean[];
}

export interface DuelGame {
  fleet: 'ships' | 'planes';
  lines: { me: Lines; op: Lines };
  cellName(cell: number): string;
  read(game: unknown): DuelView;
  shot(event: DuelEvent): Shot;
  /** Geometry of the pieces; `k` is a piece's index. */
  box(k: number, piece: Placement): Box;
  cells(k: number, piece: Placement): number[] | null;
  turned(k: number, piece: Placement): Placement;
  randomLayout(): Placement[];
  picture(k: number, piece: Placement, cell: { w: number; h: number }): HTMLElement;
  pieceName(k: number): string;
  place(layout: Placement[]): Action;
  /** If true, the first arrow key aims at the middle cell itself instead of its neighbour. */
  aimsAtMiddle?: boolean;
  panel(root: HTMLElement, side: Side, game: DuelView | undefined): void;
  ids: { panels: [string, string]; place: string; play?: string; status: string };
  words: {
    place: string;
    setUp: string;
    title: string;
    fire: string;
    fireLabel(cell?: string): string;
    aim: string;
    placedBy(name: string): string;
    shot(
      shot: Shot,
      who: { mine: boolean; seated: boolean; name: string; left: number },
    ): [string, number] | undefined;
    invalid: string;
    tip?(bad: boolean): string;
    doneLabel: string;
    enemyPlacing: string;
  };
}
