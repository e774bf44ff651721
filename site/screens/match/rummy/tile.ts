import './tile.css';
import { COLORS, colorOf, isPrintedJoker, numberOf } from '../../../../logic/rummy/tiles.ts';
import { el } from '../../../base/dom.ts';

/** How a game shows a tile: its accessible name, and whether it is marked as wild. */
export interface Look {
  name: string;
  wild?: boolean;
}
export type Looks = (tile: number) => Look;

const JOKERS = 13;
const BACK = 3;

/** Returns a tile's number and colour for screen readers. */
export const tileName = (tile: number): string => `${numberOf(tile)} ${COLORS[colorOf(tile)]}`;

/** Shows a tile's face on an element, or its back if `tile` is null. */
export function showFace(element: HTMLElement, tile: number | null): void {
  const joker = tile !== null && isPrintedJoker(tile);
  const column = tile === null || joker ? JOKERS : numberOf(tile) - 1;
  const row = tile === null ? BACK : joker ? tile - 104 : colorOf(tile);
  element.classList.add('tile');
  element.style.setProperty('--column', String(column));
  element.style.setProperty('--row', String(row));
}

/** Shows a tile's face with its accessible name and, if it is wild, a star. */
export function showTile(element: HTMLElement, tile: number, looks: Looks): void {
  const { name, wild = false } = looks(tile);
  showFace(element, tile);
  element.setAttribute('aria-label', name);
  element.classList.toggle('wild', wild);
  if (wild && !element.firstElementChild) element.append(el('i'));
}

/** Creates a tile that can't be clicked. */
export function tileView(tile: number, looks: Looks): HTMLElement {
  const view = el('span', { role: 'img' });
  showTile(view, tile, looks);
  return view;
}

export function backView(): HTMLElement {
  const view = el('span', { 'aria-hidden': true });
  showFace(view, null);
  return view;
}
