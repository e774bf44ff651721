import { randomInt } from '../../../logic/base/chance.ts';
import type { CascadeStep } from '../../../logic/slots/cascade.ts';
import type { Grid } from '../../../logic/slots/engine.ts';
import { el, need } from '../../base/dom.ts';
import { reducedMotion, wait } from '../../base/motion.ts';
import { play, stopSnd } from '../../screens/slots/sounds.ts';
import { blurredPicture, sharpPicture } from '../../screens/slots/symbols.ts';
import { theme } from '../../screens/slots/theme.ts';
import { actions } from './cascade-actions.ts';
import { COLUMNS, HEIGHT, ROWS, WIDTH } from './geometry.ts';
import { game, inTempo } from './state.ts';

// Each column holds its cells from top to bottom. Cells are positioned by a transform, not by their
// order in the document.

/** Moves slightly beyond the target and back. */
const OVERSHOOT = 'cubic-bezier(0.25, 0.9, 0.35, 1.08)';

const anySymbol = (): number => randomInt(theme.symbols.length, Math.random);
export const anyGrid = (): Grid =>
  Array.from({ length: COLUMNS }, () => Array.from({ length: ROWS }, anySymbol));

let columns: HTMLElement[][] = [];

const cell = (picture: string): HTMLElement =>
  el('div', { class: 'fcCell' }, el('img', { src: picture, alt: '', draggable: 'false' }));

const moveTo = (each: HTMLElement, column: number, row: number): void => {
  each.style.transform = `translate(${column * WIDTH}px,${row * HEIGHT}px)`;
};

export const cellAt = ([column, row]: [number, number]): HTMLElement => columns[column][row];
export const allCells = (): HTMLElement[] => columns.flat();

function place(column: number, symbols: number[]): void {
  columns[column] = symbols.map(symbol => cell(sharpPicture(symbol)));
  columns[column].forEach((each, row) => {
    moveTo(each, column, row);
  });
  need('grid').append(...columns[column]);
}

export function showGrid(grid: Grid): void {
  need('grid').replaceChildren();
  columns = [];
  grid.forEach((symbols, column) => {
    place(column, symbols);
  });
}

/**
 * Spins the columns until they show this grid; each column takes a little longer than the one
 * before.
 */
export async function spinTo(grid: Grid): Promise<void> {
  if (reducedMotion()) return reveal(grid);
  play('roll_music');
  await Promise.all(grid.map(runColumn));
  stopSnd('roll_music');
}

const FADE_MS = 200;

/** For players who prefer reduced motion, the result fades in without spinning. */
async function reveal(grid: Grid): Promise<void> {
  need('grid').animate({ opacity: [1, 0.2, 1] }, 2 * FADE_MS);
  await wait(FADE_MS);
  showGrid(grid);
  play('roll_stop_click', true);
  await wait(FADE_MS);
}

async function runColumn(symbols: number[], column: number): Promise<void> {
  const old = columns[column];
  const passing = Array.from({ length: 14 + 3 * column }, () => cell(blurredPicture(anySymbol())));
  const strip = el(
    'div',
    { class: 'fcStrip', style: `left:${column * WIDTH}px` },
    ...symbols.map(symbol => cell(sharpPicture(symbol))),
    ...passing,
    ...old,
  );
  for (const each of old) each.style.transform = '';
  need('grid').append(strip);

  const ms = inTempo(700 + 170 * column);
  const way = `translateY(${-(ROWS + passing.length) * HEIGHT}px)`;
  strip.animate([{ transform: way }, { transform: 'none' }], { duration: ms, easing: OVERSHOOT });
  await wait(ms + 30);
  strip.remove();
  place(column, symbols);
  play('roll_stop_click', true);
}

/**
 * Removes the winning cells; the cells above them fall into the gaps, and new ones follow from the
 * top.
 */
export function fall({ removed, add, grid }: CascadeStep): void {
  const gone = new Set(removed.map(cellAt));
  for (const each of gone) each.remove();
  columns = columns.map((column, c) => {
    const fresh = add[c].map((symbol, i) => {
      const each = cell(sharpPicture(symbol));
      each.style.transform = `translate(${c * WIDTH}px,${(i - add[c].length) * HEIGHT - 30}px)`;
      return each;
    });
    need('grid').append(...fresh);
    return [...fresh, ...column.filter(each => !gone.has(each))];
  });

  const duration = inTempo(420);
  grid.forEach((_, c) => {
    columns[c].forEach((each, row) => {
      each.classList.remove('hit', 'dim');
      const from = each.style.transform;
      moveTo(each, c, row);
      if (!reducedMotion() && from !== each.style.transform)
        each.animate([{ transform: from }, { transform: each.style.transform }], {
          duration,
          easing: OVERSHOOT,
        });
    });
  });
}

/** Shows the final grid of the player's last spin, as stored by the server. */
export async function showLastGrid(): Promise<void> {
  const reply = await actions()
    .state()
    .catch(() => null);
  const grid = reply?.session.grid;
  const fits = grid?.length === COLUMNS && grid[0].length === ROWS;
  if (fits && game.phase === 'idle') showGrid(grid);
}
