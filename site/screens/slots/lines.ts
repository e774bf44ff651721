import type { Cell } from '../../../logic/slots/engine.ts';
import { LINE_COLORS, LINES } from '../../../logic/slots/lines.ts';
import { el, need } from '../../base/dom.ts';
import { reducedMotion } from '../../base/motion.ts';
import { MAX_LINES } from './config.ts';
import { cellX, cellY, geom, rightEdge } from './geometry.ts';
import { S } from './state.ts';

// Draws the pay lines across the reels, and the numbered markers at both ends of each line.

const layer = need<SVGSVGElement>('lines');
const small = MAX_LINES > 9;
const markers: [left: HTMLElement, right: HTMLElement][] = [];

function marker(line: number, x: number, y: number): HTMLElement {
  const style = `left:${x}px;top:${y}px;--line:${LINE_COLORS[line]}`;
  const size = small ? 'sm' : '';
  const ink = LINE_COLORS[line] === '#ffffff' ? 'dark' : '';
  return el('span', { class: `marker ${size} ${ink}`, style }, line + 1);
}

/** Lowest position of a marker's centre; the START button is below it. */
const LOWEST = 804;

/**
 * Creates the markers on one side of the reels. Lines that end on the same row form a group of
 * markers; groups that would overlap move apart.
 */
function createMarkers(reel: 0 | 4): HTMLElement[] {
  const x = reel === 0 ? geom.RX - 78 : rightEdge + 22;
  const [gap, half] = small ? [26, 11] : [52, 21];
  const groups = [0, 1, 2].map(row =>
    LINES.slice(0, MAX_LINES).flatMap((rows, line) => (rows[reel] === row ? [line] : [])),
  );
  const heights = groups.map(({ length }) => length * gap);
  const lift = reel === 4 ? 22 : 0;
  let [top, middle, low] = [
    cellY(0) - (heights[0] - gap) / 2,
    cellY(1) - (heights[1] - gap) / 2,
    cellY(2) - (heights[2] - gap) - lift,
  ];
  low = Math.min(Math.max(low, middle + heights[1]), LOWEST + gap - heights[2]);
  middle = Math.min(middle, low - heights[1]);
  top = Math.min(top, middle - heights[0]);
  return LINES.slice(0, MAX_LINES).map((rows, line) => {
    const row = rows[reel];
    const y = [top, middle, low][row] + groups[row].indexOf(line) * gap;
    return marker(line, x, y - half);
  });
}

export function buildMarkers(): void {
  const [left, right] = [createMarkers(0), createMarkers(4)];
  left.forEach((each, line) => {
    markers.push([each, right[line]]);
  });
  need('markers').append(...left, ...right);
}

export function paintMarkers(): void {
  markers.forEach((ends, line) => {
    for (const end of ends) end.classList.toggle('on', line < S.lines);
  });
}

export function flashMarkers(lines: number[]): void {
  markers.forEach((ends, line) => {
    for (const end of ends) end.classList.toggle('flash', lines.includes(line));
  });
}

/**
 * Returns an SVG mask with holes for the winning cells, so that the line doesn't cover their
 * symbols.
 */
function cellMask(cells: Cell[]): string {
  if (cells.length === 0) return '';
  const [width, height] = [geom.RW - 68, geom.CH - 56];
  const holes = cells.map(
    ([reel, row]) =>
      `<rect x="${cellX(reel) - width / 2}" y="${cellY(row) - height / 2}" width="${width}" height="${height}" rx="40"/>`,
  );
  return `<mask id="won" maskUnits="userSpaceOnUse" width="1920" height="1080"><path d="M0,0H1920V1080H0Z" fill="#fff"/>${holes.join('')}</mask>`;
}

/** A line consists of several strokes: a glow, a dark rim, the colour and a light core. */
const STROKES = [
  { width: 26, opacity: 0.16 },
  { width: 18, opacity: 0.3 },
  { width: 13, colour: '#000' },
  { width: 8 },
  { width: 2.6, colour: '#fff' },
];

function strokesOf(line: number): string {
  const rows = LINES[line];
  const points = [
    [geom.RX - 16, cellY(rows[0])],
    ...rows.map((row, reel) => [cellX(reel), cellY(row)]),
    [rightEdge + 16, cellY(rows[4])],
  ];
  const path = `M${points.join('L')}`;
  return STROKES.map(
    ({ width, opacity = 1, colour = LINE_COLORS[line] }) =>
      `<path d="${path}" pathLength="1" stroke="${colour}" stroke-width="${width}" opacity="${opacity}"/>`,
  ).join('');
}

export function drawLines(lines: number[], won: Cell[] = []): void {
  const look = `${reducedMotion() ? '' : ' class="draw"'}${won.length ? ' mask="url(#won)"' : ''}`;
  const strokes = lines.map(strokesOf).join('');
  layer.insertAdjacentHTML('beforeend', `${cellMask(won)}<g${look}>${strokes}</g>`);
}

export const eraseLines = (): void => layer.replaceChildren();

let flashing: ReturnType<typeof setTimeout> | undefined;

/** Shows the pay lines covered by the bet for a moment. */
export function flashLines(): void {
  clearTimeout(flashing);
  eraseLines();
  drawLines([...Array(S.lines).keys()]);
  flashing = setTimeout(() => {
    if (S.phase === 'idle') eraseLines();
  }, 1200);
}
