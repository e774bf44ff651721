import { RemiEngine } from '../../../logic/rummy/remi.ts';
import type { Turn } from '../../screens/match/rummy/turn.ts';

const { MIN_OPEN, meld } = RemiEngine;

export const ptsOf = (melds: number[][]): number =>
  melds.reduce((sum, tiles) => sum + (meld(tiles)?.pts ?? 0), 0);

export const inOrder = (tiles: number[]): number[] => meld(tiles)?.order ?? tiles;

/**
 * Returns a text with the points of the prepared melds and the points required for a player's first
 * melds.
 */
export function composedLine({ melds, adds }: Turn, opened: boolean): string {
  const pts = ptsOf(melds);
  const added = [...adds.values()].flat().length;
  const goal = opened ? `${pts} puncte` : `${pts} / ${MIN_OPEN} puncte pentru etalare`;
  const word = added === 1 ? 'piesă adăugată' : 'piese adăugate';
  return [melds.length > 0 && goal, added > 0 && `${added} ${word} la masă`]
    .filter(Boolean)
    .join(' · ');
}
