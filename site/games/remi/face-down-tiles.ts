import { el, need } from '../../base/dom.ts';
import { rovingFocus } from '../../base/roving-focus.ts';
import { middle } from '../../base/stage.ts';
import { setText } from '../../base/text.ts';
import type { Point } from '../../screens/match/rummy/flight.ts';
import { showFace } from '../../screens/match/rummy/tile.ts';

interface Spread {
  wide: number;
  columns: number;
  rows: number;
}
const SPREADS: Record<string, Spread> = {
  tabla: { wide: 66, columns: 13, rows: 5 },
  cob: { wide: 50, columns: 5, rows: 2 },
};
const OUT_MS = 160;
/** A tap that misses a tile by less than this many screen pixels still counts. */
const REACH = 14;

interface Spot extends Point {
  turn: number;
}

/**
 * Returns the positions of the face-down tiles. They look random, but are the same for everybody
 * who sees this round.
 */
export function scatter(
  round: number,
  { wide, columns, rows }: Spread,
  [boxWide, boxHigh]: [number, number],
): Spot[] {
  let x = (round * 9301 + 49297) % 233280 || 7;
  const next = () => {
    x = (x * 16807) % 2147483647;
    return x / 2147483647;
  };
  const high = Math.round(wide * 1.38);
  const across = (boxWide - wide - 32) / (columns - 1);
  const down = (boxHigh - high - 58) / (rows - 1);
  const hold = (value: number, low: number, top: number) => Math.min(top, Math.max(low, value));
  const spots: Spot[] = [];
  for (let row = 0; row < rows; row++) {
    for (let column = 0; column < columns; column++) {
      const left = 16 + column * across + (next() - 0.5) * across * 0.45;
      const top = 44 + row * down + (next() - 0.5) * down * 0.35;
      spots.push({
        x: hold(left, 14, boxWide - wide - 14),
        y: hold(top, 38, boxHigh - high - 14),
        turn: (next() - 0.5) * 40,
      });
    }
  }
  for (let i = spots.length - 1; i > 0; i--) {
    const j = Math.floor(next() * (i + 1));
    [spots[i], spots[j]] = [spots[j], spots[i]];
  }
  return spots;
}

/**
 * Shows the tiles to draw from, spread face down over the table. `tapped` is called at the moment
 * of the tap; the function it returns runs when the tile has been lifted.
 */
export function faceDownTiles(variant: string, tapped: () => () => void) {
  const host = need('rPool');
  const spread = SPREADS[variant];
  host.hidden = !spread;
  const tiles: HTMLButtonElement[] = [];
  let spreadForRound = -1;
  /** Position of the tile that the player drew last. */
  let taken: Point | undefined;
  /** The tapped tile, until the game shows whether it was drawn. */
  let held: HTMLButtonElement | undefined;
  let count = 0;
  rovingFocus(host);

  const take = (tile: HTMLButtonElement) => {
    // A second quick tap must not lift another tile, because only one is drawn.
    if (held) return;
    held = tile;
    taken = middle(tile);
    tile.classList.add('out');
    setTimeout(tapped(), OUT_MS);
  };
  const farFrom = (tile: Element, x: number, y: number): number => {
    const { left, right, top, bottom } = tile.getBoundingClientRect();
    return Math.hypot(Math.max(left - x, x - right, 0), Math.max(top - y, y - bottom, 0));
  };
  host.addEventListener('click', ({ target, clientX, clientY }) => {
    if (target !== host) return;
    const distance = (tile: Element) => farFrom(tile, clientX, clientY);
    const [near] = tiles
      .filter(({ hidden, disabled }) => !hidden && !disabled)
      .sort((a, b) => distance(a) - distance(b));
    if (near && distance(near) < REACH) take(near);
  });

  /**
   * Puts the tapped tile back. If it was drawn, its element moves to the end of the list, where
   * `show` hides the elements of all drawn tiles.
   */
  const putBack = (left: number, mayDraw: boolean) => {
    const drawn = left < count;
    count = left;
    if (!held || !(drawn || mayDraw)) return;
    held.classList.remove('out');
    if (drawn) tiles.push(...tiles.splice(tiles.indexOf(held), 1));
    held = undefined;
  };

  const layOut = (round: number) => {
    if (spreadForRound === round) return;
    spreadForRound = round;
    for (const tile of tiles.splice(0)) tile.remove();
    held = undefined;
    const box: [number, number] = [host.clientWidth || 1200, host.clientHeight || 500];
    for (const { x, y, turn } of scatter(round, spread, box)) {
      const label = 'Ridică o piesă';
      const tile = el('button', { type: 'button', 'aria-label': label, onClick: () => take(tile) });
      showFace(tile, null);
      tile.style.setProperty('--w', `${spread.wide}px`);
      tile.style.translate = `${x}px ${y}px`;
      tile.style.rotate = `${turn}deg`;
      tiles.push(tile);
      host.append(tile);
    }
  };

  return {
    /**
     * Updates the tiles. Without a match, `left` is undefined: then all positions are filled and no
     * count is shown.
     */
    show(round: number, left: number | undefined, mayDraw: boolean): void {
      if (!spread) return;
      layOut(round);
      putBack(left ?? 0, mayDraw);
      for (const [i, tile] of tiles.entries()) {
        tile.hidden = i >= (left ?? tiles.length);
        tile.disabled = !mayDraw;
      }
      host.classList.toggle('may', mayDraw);
      const word = left === 1 ? 'piesă' : 'piese';
      setText(need('rCount'), left === undefined ? '' : `${left} ${word} pe masă`);
    },
    /**
     * Makes the next call of `show` spread the tiles anew, even for a round with the same number.
     */
    forget(): void {
      spreadForRound = -1;
    },
    taken: () => taken,
  };
}
