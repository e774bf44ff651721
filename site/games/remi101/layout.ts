import { need } from '../../base/dom.ts';
import data from './layout.json' with { type: 'json' };

// All positions on the table are in layout.json; the table's picture is generated from the same
// file.

export type Box = [x: number, y: number, wide: number, high: number];
export type Side = 'top' | 'left' | 'right';

interface SeatPositions {
  ring: Box;
  plate: [x: number, y: number];
  badge: [x: number, y: number];
  discard: [x: number, y: number];
  /**
   * For the player at the top: position and size of the rack. For the players at the sides: the
   * centres of the first and the last tile.
   */
  rack: Box;
}

export const SEAT_POSITIONS = data.seats as unknown as Record<Side, SeatPositions>;
export const RACK = data.rack;

export function positionAt(element: HTMLElement, [x, y, wide, high]: readonly number[]): void {
  element.style.left = `${x}px`;
  element.style.top = `${y}px`;
  if (wide) element.style.width = `${wide}px`;
  if (high) element.style.height = `${high}px`;
}

/** Positions the page's elements where the table's picture has their frames. */
export function layOut(): void {
  for (const [id, { box }] of Object.entries({ ...data.panels, ...data.buttons }))
    positionAt(need(id), box);
  for (const [id, box] of Object.entries(data.areas)) positionAt(need(id), box);
  positionAt(need('rack'), data.rack.box);
  positionAt(need('r1Side'), data.side);
}
