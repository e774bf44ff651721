import sharp from 'sharp';
import { LINES as PAPER } from '../../site/games/avioane/lines.ts';
import { LINES as CHART } from '../../site/games/navala/lines.ts';
import { lamp } from '../lobby/lamps.ts';
import { type Pen, type Sheet, sheet } from '../relief/canvas.ts';
import { noise, rough } from '../relief/noise.ts';
import '../relief/sources.ts'; // registers the fonts
import { save } from '../save.ts';
import type { Work } from '../work.ts';

// Draws the backgrounds of the two battleship games (`navala` on a sea chart, `avioane` on squared
// paper) and the ships. The grids are drawn at the coordinates that the pages use.

const [W, H] = [1920, 1080];
interface Grid {
  x: number[];
  y: number[];
}

function drawGrid(pen: Pen, { x, y }: Grid, wobble = 0): void {
  const shaky = (at: number, i: number) => at + wobble * (noise(at / 40 + i, i * 3.7) - 0.5);
  pen.beginPath();
  for (const [i, at] of x.entries()) {
    pen.moveTo(at, y[0]);
    for (let to = y[0]; to <= y[10]; to += 24) pen.lineTo(shaky(at, i + to / 90), to);
    pen.lineTo(at, y[10]);
  }
  for (const [i, at] of y.entries()) {
    pen.moveTo(x[0], at);
    for (let to = x[0]; to <= x[10]; to += 24) pen.lineTo(to, shaky(at, i + to / 90));
    pen.lineTo(x[10], at);
  }
  pen.stroke();
}

/**
 * Labels the grid's columns and rows. With `above`, the columns get the letters and the rows the
 * numbers; otherwise the other way round.
 */
function labelGrid(pen: Pen, { x, y }: Grid, above: boolean): void {
  pen.textAlign = 'center';
  pen.textBaseline = 'middle';
  for (let i = 0; i < 10; i++) {
    const letter = 'ABCDEFGHIJ'[i];
    const [column, row] = above ? [letter, `${i + 1}`] : [`${i + 1}`, letter];
    pen.fillText(column, (x[i] + x[i + 1]) / 2, y[0] - 24);
    pen.fillText(row, x[0] - 26, (y[i] + y[i + 1]) / 2);
  }
}

function seaChart(grids = [CHART.me, CHART.op]): Sheet {
  return sheet(W, H, pen => {
    const sea = pen.createImageData(W, H);
    for (let py = 0; py < H; py++)
      for (let px = 0; px < W; px++) {
        const depth = rough(px / 330 + 9, py / 330);
        const crest = Math.abs(((depth * 11) % 1) - 0.5) < 0.024 ? 0.16 : 0;
        const light = 0.34 + Math.exp(-(((px - 880) / 900) ** 2 + ((py - 380) / 560) ** 2));
        const tone = light * (0.72 + 0.3 * depth + crest + 0.05 * noise(px / 1.7, py / 1.7));
        const i = (py * W + px) * 4;
        sea.data[i] = 16 * tone;
        sea.data[i + 1] = 58 * tone;
        sea.data[i + 2] = 104 * tone;
        sea.data[i + 3] = 255;
      }
    pen.putImageData(sea, 0, 0);
    if (grids.length > 0) rose(pen, 960, 596, 80);
    for (const grid of grids) {
      const [x, y] = [grid.x[0], grid.y[0]];
      const [w, h] = [grid.x[10] - x, grid.y[10] - y];
      pen.fillStyle = '#06203c96';
      pen.fillRect(x, y, w, h);
      const brass = pen.createLinearGradient(x, y, x + w, y + h);
      for (const [at, colour] of [
        [0, '#ffe9a8'],
        [0.4, '#b07c2a'],
        [0.6, '#f3cf7a'],
        [1, '#7a4e14'],
      ] as const)
        brass.addColorStop(at, colour);
      pen.strokeStyle = brass;
      pen.lineWidth = 10;
      pen.strokeRect(x - 48, y - 46, w + 60, h + 58);
      pen.lineWidth = 3;
      pen.strokeRect(x - 38, y - 36, w + 40, h + 38);
      pen.strokeStyle = '#bfe0f08c';
      pen.lineWidth = 2.2;
      drawGrid(pen, grid);
      pen.fillStyle = '#ffe9a8';
      pen.font = '800 28px "Barlow Condensed"';
      labelGrid(pen, grid, false);
    }
    lamp(pen, [900, 60, 800], '#ffc070', 0.22);
  });
}

/** Draws a compass rose between the two grids. */
function rose(pen: Pen, x: number, y: number, r: number): void {
  pen.save();
  pen.translate(x, y);
  pen.strokeStyle = '#e2b45c';
  pen.lineWidth = 3;
  for (const part of [1, 0.9]) {
    pen.beginPath();
    pen.arc(0, 0, r * part, 0, 7);
    pen.stroke();
  }
  for (let i = 0; i < 8; i++) {
    const long = i % 2 ? 0.6 : 0.98;
    for (const side of [1, -1]) {
      pen.fillStyle = side > 0 ? '#f3cf7a' : '#8a5a1c';
      pen.beginPath();
      pen.moveTo(0, 0);
      pen.lineTo(side * r * 0.14, -r * 0.2);
      pen.lineTo(0, -r * long);
      pen.fill();
    }
    pen.rotate(Math.PI / 4);
  }
  pen.restore();
}

function notebook(sheets = true): Sheet {
  return sheet(W, H, pen => {
    const desk = pen.createImageData(W, H);
    for (let py = 0; py < H; py++)
      for (let px = 0; px < W; px++) {
        const tone = 0.78 + 0.34 * rough(px / 520, py / 14) + 0.12 * (1 - px / W);
        const i = (py * W + px) * 4;
        desk.data[i] = 196 * tone;
        desk.data[i + 1] = 146 * tone;
        desk.data[i + 2] = 92 * tone;
        desk.data[i + 3] = 255;
      }
    pen.putImageData(desk, 0, 0);
    if (!sheets) return;
    paper(pen, 262, 128, 1400, 834, true);
    paper(pen, 24, 290, 224, 480);
    paper(pen, 1674, 290, 228, 480);
    for (const [grid, ink] of [
      [PAPER.me, '#1c3f9c'],
      [PAPER.op, '#a01424'],
    ] as const) {
      pen.strokeStyle = ink;
      pen.lineWidth = 2.6;
      drawGrid(pen, grid, 3);
      pen.strokeRect(grid.x[0], grid.y[0], grid.x[10] - grid.x[0], grid.y[10] - grid.y[0]);
      pen.fillStyle = ink;
      pen.font = '800 30px "Barlow Condensed"';
      labelGrid(pen, grid, true);
    }
  });
}

/**
 * Draws squared paper with a shadow. A `bound` sheet is a double page with a fold in the middle.
 */
function paper(pen: Pen, x: number, y: number, w: number, h: number, bound = false): void {
  pen.save();
  pen.shadowColor = '#2a160699';
  pen.shadowBlur = 30;
  pen.shadowOffsetY = 14;
  pen.fillStyle = '#fdfbf2';
  pen.fillRect(x, y, w, h);
  pen.restore();
  pen.strokeStyle = '#9ec4e66b';
  pen.lineWidth = 1.4;
  pen.beginPath();
  for (let at = x + 24; at < x + w; at += 24) {
    pen.moveTo(at, y);
    pen.lineTo(at, y + h);
  }
  for (let at = y + 24; at < y + h; at += 24) {
    pen.moveTo(x, at);
    pen.lineTo(x + w, at);
  }
  pen.stroke();
  if (!bound) return;
  const fold = pen.createLinearGradient(x + w / 2 - 60, 0, x + w / 2 + 60, 0);
  fold.addColorStop(0, '#5a4a3000');
  fold.addColorStop(0.48, '#5a4a304d');
  fold.addColorStop(0.52, '#5a4a301f');
  fold.addColorStop(1, '#5a4a3000');
  pen.fillStyle = fold;
  pen.fillRect(x + w / 2 - 60, y, 120, h);
}

const CELL = [126, 122];

type Kind = 'carrier' | 'battleship' | 'cruiser' | 'submarine' | 'destroyer';

/**
 * The ships with their length in cells. They are drawn from above with the bow to the right, 126 by
 * 122 px per cell.
 */
const SHIPS: [length: number, kind: Kind][] = [
  [5, 'carrier'],
  [4, 'battleship'],
  [3, 'cruiser'],
  [3, 'submarine'],
  [2, 'destroyer'],
];

/**
 * Hull shapes in px: half the width, the length of the tapering bow, and half the width of the
 * bow's blunt end.
 */
const HULL: Record<Kind, [half: number, bow: number, end: number]> = {
  carrier: [53, 84, 25],
  battleship: [45, 170, 0],
  cruiser: [40, 140, 0],
  submarine: [31, 76, 8],
  destroyer: [37, 110, 0],
};

const at = (x: number, y: number, shipPicture: string, turn = '') =>
  `<g transform="translate(${x} ${y}) ${turn}">${shipPicture}</g>`;

/** Draws a gun turret. The barrels point to the bow, or to the stern if `way` is −1. */
function turret(x: number, guns: number, way = 1, size = 1): string {
  const barrels = Array.from(
    { length: guns },
    (_, i) => `<rect x="8" y="${(i - (guns - 1) / 2) * 11 - 2.5}" width="58" height="5" rx="2"/>`,
  );
  const house = '<path d="M-22 -19H8L21 -11V11L8 19H-22L-27 10V-10Z"/>';
  const parts = `<ellipse cx="2" cy="5" rx="29" ry="23" fill="#0005" stroke="none"/>${barrels.join('')}${house}<path d="M-15 -9H3V9H-15Z" fill="#ffffff40"/>`;
  return at(x, 61, `<g class="steel">${parts}</g>`, `scale(${way * size} ${size})`);
}

/** Draws the ship's bridge with a mast, and a funnel behind it. */
const bridge = (x: number, size = 1): string =>
  at(
    x,
    61,
    `<g class="steel"><rect x="-60" y="-21" width="112" height="50" rx="9" fill="#0005" stroke="none"/>
    <rect x="-58" y="-25" width="108" height="50" rx="8"/><ellipse cx="-34" cy="0" rx="15" ry="12" fill="#28323c"/><ellipse cx="-34" cy="0" rx="9" ry="7" fill="#0c1218"/>
    <rect x="-8" y="-18" width="50" height="36" rx="6"/><path d="M30 -13V13" stroke="#2a5a7a" stroke-width="7"/><circle cx="8" cy="0" r="9"/><path d="M8 -22V22" stroke-width="4"/></g>`,
    `scale(${size})`,
  );

const boats = (...xs: number[]): string =>
  xs
    .flatMap(x => [-29, 29].map(y => at(x, 61 + y, '<ellipse rx="13" ry="4.6" class="boat"/>')))
    .join('');

/** Draws a small aircraft parked on the carrier's deck. */
const jet = (x: number, y: number, turn: number): string =>
  at(
    x,
    y,
    '<path d="M17 0L5 -3 -3 -14H-8L-6 -3 -13 -3 -16 -8H-18V8H-16L-13 3-6 3-8 14H-3L5 3Z" fill="#dfe8ee" stroke="#18222a" stroke-width="1.6"/>',
    `rotate(${turn})`,
  );

const ON_DECK: Record<Kind, string> = {
  carrier: `<path d="M34 42H560" stroke="#f2f6f8" stroke-width="3.4" stroke-dasharray="22 14"/>
    <path d="M30 92L430 26M30 66L380 18" stroke="#ffd84a" stroke-width="3.4"/>
    ${[210, 246, 282].map(x => jet(x, 92, -62)).join('')}${[500, 534].map(x => jet(x, 76, -40)).join('')}
    <g class="steel"><rect x="344" y="76" width="104" height="28" rx="6"/><rect x="372" y="80" width="40" height="19" rx="4"/><circle cx="432" cy="90" r="7"/><path d="M392 74V104" stroke-width="4"/></g>`,
  battleship: `${boats(206, 240)}${turret(92, 3, -1, 0.92)}${bridge(226, 1.04)}${turret(328, 3)}${turret(398, 3, 1, 0.86)}`,
  cruiser: `${boats(150, 182)}${turret(72, 2, -1, 0.78)}${bridge(176, 0.9)}${turret(268, 2, 1, 0.82)}`,
  submarine: `<path d="M44 61H330" stroke="#8fa0ae66" stroke-width="3"/><path d="M18 38V84" stroke="#10181f" stroke-width="9" stroke-linecap="round"/>
    ${[96, 132, 292].map(x => `<circle cx="${x}" cy="61" r="7.5" fill="#26323c" stroke="#7a8a96" stroke-width="2"/>`).join('')}
    <ellipse cx="204" cy="66" rx="46" ry="15" fill="#0006"/><ellipse cx="204" cy="61" rx="45" ry="13" fill="#5c6c7a" stroke="#10181f" stroke-width="2.5"/><ellipse cx="212" cy="61" rx="20" ry="6.5" fill="#26323c"/><circle cx="196" cy="61" r="4" fill="#dfe8ee"/><path d="M214 40V82" stroke="#3c4a56" stroke-width="8" stroke-linecap="round"/>`,
  destroyer: `${boats(74)}${bridge(92, 0.76)}${turret(168, 2, 1, 0.7)}<circle cx="36" cy="61" r="15" fill="none" stroke="#fff" stroke-width="3"/>`,
};

/**
 * Returns the SVG of a ship: a steel hull with a wooden deck (asphalt on the carrier, none on the
 * submarine) and everything that stands on it.
 */
function ship([length, kind]: (typeof SHIPS)[number]): string {
  const [w, h] = [length * CELL[0], CELL[1]];
  const m = h / 2;
  const [half, bow, end] = HULL[kind];
  const stern = 14 + half * 0.4;
  const hull = `M${stern} ${m - half}L${w - 10 - bow} ${m - half}Q${w - 44} ${m - half * 0.86} ${w - 7} ${m - end}V${m + end}Q${w - 44} ${m + half * 0.86} ${w - 10 - bow} ${m + half}L${stern} ${m + half}Q4 ${m} ${stern} ${m - half}Z`;
  const inner = `translate(${w / 2} ${m}) scale(${1 - 20 / w} ${1 - 8 / half}) translate(${-w / 2} ${-m})`;
  const deck = { carrier: 'url(#tar)', submarine: 'none' }[kind as string] ?? 'url(#planks)';
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${w}" height="${h}">
  <style>.steel{fill:url(#steel);stroke:#1c262e;stroke-width:2.4}.boat{fill:#f0823c;stroke:#5a260c;stroke-width:2}</style>
  <defs>
    <linearGradient id="side" x2="0" y2="1"><stop stop-color="#f2f7fa"/><stop offset=".16" stop-color="#9aa8b4"/><stop offset=".8" stop-color="#5c6a76"/><stop offset="1" stop-color="#18222a"/></linearGradient>
    <linearGradient id="dark" x2="0" y2="1"><stop stop-color="#8496a4"/><stop offset=".3" stop-color="#3c4a56"/><stop offset="1" stop-color="#0c1218"/></linearGradient>
    <linearGradient id="steel" x2="0" y2="1"><stop stop-color="#f4f8fa"/><stop offset=".45" stop-color="#a8b6c0"/><stop offset="1" stop-color="#5a6874"/></linearGradient>
    <linearGradient id="tar" x2="0" y2="1"><stop stop-color="#6a747e"/><stop offset="1" stop-color="#3a444e"/></linearGradient>
    <pattern id="planks" width="90" height="9" patternUnits="userSpaceOnUse"><path d="M0 0H90V9H0Z" fill="#c89a62"/><path d="M0 .8H90M34 0V9" stroke="#7a5228" stroke-width="1.5"/></pattern>
  </defs>
  <path d="${hull}" fill="url(#${kind === 'submarine' ? 'dark' : 'side'})" stroke="#0e161c" stroke-width="3.5"/>
  <path d="${hull}" fill="${deck}" stroke="#0005" stroke-width="2.5" transform="${inner}"/>
  ${ON_DECK[kind]}</svg>`;
}

const FIRE = `<svg xmlns="http://www.w3.org/2000/svg" width="120" height="120"><defs><radialGradient id="f" cy=".72"><stop stop-color="#fff8c0"/><stop offset=".35" stop-color="#ffc02a"/><stop offset=".7" stop-color="#f0480c"/><stop offset="1" stop-color="#8a1004"/></radialGradient></defs>
<path d="M60 6C66 30 96 44 98 76C99 100 82 115 60 115C38 115 21 100 22 76C23 60 34 54 36 38C44 46 46 52 48 58C56 44 58 26 60 6Z" fill="url(#f)" stroke="#5a0a02" stroke-width="3"/><path d="M60 60C66 74 78 80 76 94C74 106 66 110 60 110C52 110 44 104 44 94C44 82 56 76 60 60Z" fill="#fff2a0"/></svg>`;

/** The background without grids. Phones use it, because they show the grids in other sizes. */
const plainBackground = (game: string, draw: () => Sheet): Work => ({
  to: `public/games/${game}/img/ground.webp`,
  from: 'boards/duel.ts',
  make: file => save(draw(), file, 40_000, 60),
});

const drawn = (to: string, svg: () => string): Work => ({
  to: `public/games/navala/img/${to}.webp`,
  from: 'boards/duel.ts',
  make: async file => void (await sharp(Buffer.from(svg())).webp({ quality: 86 }).toFile(file)),
});

export const duels: Work[] = [
  {
    to: 'public/games/navala/img/bg.webp',
    from: ['boards/duel.ts', '../site/games/navala/lines.ts'],
    make: file => save(seaChart(), file, 200_000, 82),
  },
  plainBackground('navala', () => seaChart([])),
  plainBackground('avioane', () => notebook(false)),
  ...SHIPS.map((each, k) => drawn(`ship${k}`, () => ship(each))),
  drawn('fire', () => FIRE),
  {
    to: 'public/games/avioane/img/bg.webp',
    from: ['boards/duel.ts', '../site/games/avioane/lines.ts'],
    make: file => save(notebook(), file, 220_000, 82),
  },
];
