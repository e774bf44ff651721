import sharp from 'sharp';
import { LINES as PAPER } from '../../site/games/avioane/lines.ts';
import { LINES as CHART } from '../../site/games/navala/lines.ts';
import { lamp } from '../lobby/lamps.ts';
import { type Pen, type Sheet, sheet } from '../relief/canvas.ts';
import { noise, rough } from '../relief/noise.ts';
import '../relief/sources.ts'; // brings the fonts
import { save } from '../save.ts';
import type { Work } from '../work.ts';

// The sheets of the two duels, drawn from the lines that the pages play on, and the ships.

const [W, H] = [1920, 1080];
interface Grid {
  x: number[];
  y: number[];
}

function ruled(pen: Pen, { x, y }: Grid, wobble = 0): void {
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

/** Letters and numbers at the edges; `letters` stand above or to the left. */
function lettered(pen: Pen, { x, y }: Grid, above: boolean): void {
  pen.textAlign = 'center';
  pen.textBaseline = 'middle';
  for (let i = 0; i < 10; i++) {
    const letter = 'ABCDEFGHIJ'[i];
    const [column, row] = above ? [letter, `${i + 1}`] : [`${i + 1}`, letter];
    pen.fillText(column, (x[i] + x[i + 1]) / 2, y[0] - 24);
    pen.fillText(row, x[0] - 26, (y[i] + y[i + 1]) / 2);
  }
}

function seaChart(): Sheet {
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
    rose(pen, 960, 596, 80);
    for (const grid of [CHART.me, CHART.op]) {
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
      ruled(pen, grid);
      pen.fillStyle = '#ffe9a8';
      pen.font = '800 28px "Barlow Condensed"';
      lettered(pen, grid, false);
    }
    lamp(pen, [900, 60, 800], '#ffc070', 0.22);
  });
}

/** A compass rose, engraved between the grids. */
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

function notebook(): Sheet {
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
    paper(pen, 262, 128, 1400, 834, true);
    paper(pen, 24, 290, 224, 480);
    paper(pen, 1674, 290, 228, 480);
    for (const [grid, ink] of [
      [PAPER.me, '#1c3f9c'],
      [PAPER.op, '#a01424'],
    ] as const) {
      pen.strokeStyle = ink;
      pen.lineWidth = 2.6;
      ruled(pen, grid, 3);
      pen.strokeRect(grid.x[0], grid.y[0], grid.x[10] - grid.x[0], grid.y[10] - grid.y[0]);
      pen.fillStyle = ink;
      pen.font = '800 30px "Barlow Condensed"';
      lettered(pen, grid, true);
    }
  });
}

/** Squared paper with its shadow; the large sheet has holes and a margin. */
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

/** Ships from above, bow to the right; 126 by 122 for each cell. */
const DECKS: [length: number, hull: string, tower: string][] = [
  [5, '#7c8894', 'carrier'],
  [4, '#8894a0', 'battleship'],
  [3, '#8a98a6', 'cruiser'],
  [3, '#39434e', 'submarine'],
  [2, '#94a2ae', 'destroyer'],
];

function ship([length, colour, kind]: (typeof DECKS)[number]): string {
  const [w, h] = [length * CELL[0], CELL[1]];
  const m = h / 2;
  const half = kind === 'carrier' ? 52 : kind === 'submarine' ? 31 : 42;
  const bow = kind === 'submarine' ? 70 : kind === 'carrier' ? 60 : 130;
  const hull = `M${16 + half * 0.5} ${m - half}L${w - 10 - bow} ${m - half}Q${w - 40} ${m - half * 0.9} ${w - 8} ${m}Q${w - 40} ${m + half * 0.9} ${w - 10 - bow} ${m + half}L${16 + half * 0.5} ${m + half}Q6 ${m} ${16 + half * 0.5} ${m - half}Z`;
  const turret = (x: number, way = 1, r = 19) =>
    `<g fill="url(#top)" stroke="#2a343e" stroke-width="2"><rect x="${way > 0 ? x : x - 44}" y="${m - 7}" width="44" height="4.5"/><rect x="${way > 0 ? x : x - 44}" y="${m + 2.5}" width="44" height="4.5"/><circle cx="${x}" cy="${m}" r="${r}"/></g>`;
  const house = (x: number, wide: number, high = 30) =>
    `<rect x="${x}" y="${m - high / 2}" width="${wide}" height="${high}" rx="6" fill="url(#top)" stroke="#2a343e" stroke-width="2"/><circle cx="${x + wide * 0.65}" cy="${m}" r="7" fill="#3a4650"/>`;
  const parts: Record<string, string> = {
    carrier: `<path d="M40 ${m - 14}L${w - 60} ${m - 14}M40 ${m + 22}L${w - 60} ${m + 22}" stroke="#e8eef2" stroke-width="3" stroke-dasharray="20 13"/><path d="M60 ${m + 30}L${w - 90} ${m - 26}" stroke="#ffd84a" stroke-width="3"/><rect x="${w * 0.56}" y="${m + 14}" width="84" height="22" rx="5" fill="url(#top)" stroke="#2a343e" stroke-width="2"/>`,
    battleship: `${turret(96, -1)}${house(w * 0.38, 96, 36)}${turret(w * 0.66)}${turret(w * 0.78)}`,
    cruiser: `${turret(70, -1, 16)}${house(w * 0.38, 74)}${turret(w * 0.7, 1, 16)}`,
    submarine: `<ellipse cx="${w * 0.55}" cy="${m}" rx="40" ry="11" fill="#5a6874" stroke="#1a222a" stroke-width="2"/><circle cx="${w * 0.58}" cy="${m}" r="4" fill="#c0ccd4"/>`,
    destroyer: `${house(w * 0.3, 60)}${turret(w * 0.64, 1, 15)}`,
  };
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${w}" height="${h}">
  <defs><linearGradient id="hull" x2="0" y2="1"><stop stop-color="#e4ecf2"/><stop offset=".3" stop-color="${colour}"/><stop offset=".75" stop-color="${colour}"/><stop offset="1" stop-color="#1c262e"/></linearGradient>
  <linearGradient id="top" x2="0" y2="1"><stop stop-color="#f0f4f6"/><stop offset="1" stop-color="#66737e"/></linearGradient></defs>
  <path d="${hull}" fill="url(#hull)" stroke="#18222a" stroke-width="4"/>
  <path d="${hull}" fill="none" stroke="#ffffff59" stroke-width="2" transform="translate(${w * 0.02} ${h * 0.06}) scale(.96 .88)"/>
  ${parts[kind]}</svg>`;
}

const FIRE = `<svg xmlns="http://www.w3.org/2000/svg" width="120" height="120"><defs><radialGradient id="f" cy=".72"><stop stop-color="#fff8c0"/><stop offset=".35" stop-color="#ffc02a"/><stop offset=".7" stop-color="#f0480c"/><stop offset="1" stop-color="#8a1004"/></radialGradient></defs>
<path d="M60 6C66 30 96 44 98 76C99 100 82 115 60 115C38 115 21 100 22 76C23 60 34 54 36 38C44 46 46 52 48 58C56 44 58 26 60 6Z" fill="url(#f)" stroke="#5a0a02" stroke-width="3"/><path d="M60 60C66 74 78 80 76 94C74 106 66 110 60 110C52 110 44 104 44 94C44 82 56 76 60 60Z" fill="#fff2a0"/></svg>`;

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
  ...DECKS.map((deck, k) => drawn(`ship${k}`, () => ship(deck))),
  drawn('fire', () => FIRE),
  {
    to: 'public/games/avioane/img/bg.webp',
    from: ['boards/duel.ts', '../site/games/avioane/lines.ts'],
    make: file => save(notebook(), file, 220_000, 82),
  },
];
