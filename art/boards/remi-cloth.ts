import { mkdtempSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import sharp from 'sharp';
import { blender } from '../solid/blender.ts';

// Draws the rummy tables. Blender renders the bare table on the veranda once, and each variant adds
// its own cloth. The cloths are drawn in 2D, because that keeps threads and stitches sharper than a
// rendering of this size.

const W = 1920;
const H = 1080;
/**
 * The cloth is wider than the picture, so that its left and right hems don't show under tiles and
 * buttons.
 */
const CLOTH = { x: -60, y: 98, w: 2040, h: 654 };
const BAND = 40;

interface Cloth {
  colour: string;
  hem: string;
  thread: string;
  /** Cross-stitch pattern of the hem: a string for each row, `x` for each stitch. */
  stitch: string[];
}
const CLOTHS: Record<string, Cloth> = {
  remi: {
    colour: '#386a24',
    hem: '#173c10',
    thread: '#f6e8bc',
    stitch: ['...x...', '..x.x..', '.x.x.x.', 'x.xxx.x', '.x.x.x.', '..x.x..', '...x...'],
  },
  tabla: {
    colour: '#28559e',
    hem: '#12306a',
    thread: '#f6e8c4',
    stitch: ['x...x...', '.x.x.x.x', '..x...x.', '.x.x.x.x', 'x...x...', '........', 'x.x.x.x.'],
  },
  cob: {
    colour: '#0c6a72',
    hem: '#06414a',
    thread: '#f4dca8',
    stitch: ['..x.x..', '.xx.xx.', 'xx...xx', '...x...', 'xx...xx', '.xx.xx.', '..x.x..'],
  },
};
export const CLOTH_NAMES = Object.keys(CLOTHS);

let photo: string | undefined;

/** Writes the picture of the table with the named cloth, in afternoon light. */
export async function rummyTable(name: string, file: string): Promise<void> {
  if (!photo) {
    photo = join(mkdtempSync(join(tmpdir(), 'veranda-')), 'veranda.webp');
    blender('bake.py', ['remi_veranda', '--samples', '40'], photo);
  }
  const layer = (drawing: string) => ({ input: Buffer.from(svg(drawing)) });
  const table = sharp(photo).composite([layer(drawCloth(CLOTHS[name])), layer(afternoon())]);
  await table.webp({ quality: 82, effort: 6 }).toFile(file);
}

const svg = (drawing: string): string =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${W}" height="${H}">${drawing}</svg>`;

const rect = (x: number, y: number, w: number, h: number, look: string): string =>
  `<rect x="${x}" y="${y}" width="${w}" height="${h}" ${look}/>`;

const noise = (id: string, frequency: string, strength: string, seed: number): string =>
  `<filter id="${id}" x="0" y="0" width="100%" height="100%">
    <feTurbulence type="fractalNoise" baseFrequency="${frequency}" numOctaves="2" seed="${seed}"/>
    <feColorMatrix values="0 0 0 0 0  0 0 0 0 0  0 0 0 0 0  ${strength}"/>
  </filter>`;

function drawCloth({ colour, hem, thread, stitch }: Cloth): string {
  const { x, y, w, h } = CLOTH;
  const all = (look: string) => rect(x, y, w, h, `rx="5" ${look}`);
  const inside = (d: number, look: string) => rect(x + d, y + d, w - 2 * d, h - 2 * d, look);
  const border = `M${x} ${y}h${w}v${h}h${-w}ZM${x + BAND} ${y + BAND}v${h - 2 * BAND}h${w - 2 * BAND}v${2 * BAND - h}Z`;
  return `
    <filter id="lies"><feGaussianBlur stdDeviation="7"/></filter>
    ${rect(x + 3, y + 6, w, h, 'rx="8" fill="#000" opacity=".62" filter="url(#lies)"')}
    ${all(`fill="${colour}"`)}
    <path d="${border}" fill="${hem}" fill-rule="evenodd"/>
    ${inside(6, `fill="none" stroke="${thread}" stroke-width="2" opacity=".7"`)}
    ${inside(BAND - 5, `fill="none" stroke="${thread}" stroke-width="2" opacity=".7"`)}
    ${inside(BAND + 6, `fill="none" stroke="${thread}" stroke-width="1.4" stroke-dasharray="7 4" opacity=".55"`)}
    <g fill="${thread}" opacity=".86">${drawHem(stitch)}</g>
    ${noise('weft', '.035 .8', '2.4 0 0 0 -.8', 3)}${noise('warp', '.8 .035', '2.4 0 0 0 -.8', 8)}
    ${all('filter="url(#weft)" opacity=".2"')}${all('filter="url(#warp)" opacity=".2"')}
    ${folds()}`;
}

/** Returns the stitched pattern along all four sides of the hem, with a star in each corner. */
function drawHem(stitch: string[]): string {
  const { x, y, w, h } = CLOTH;
  const size = 3.4;
  const wide = stitch[0].length;
  const mark = stitch
    .flatMap((row, r) =>
      [...row].map((cell, c) =>
        cell === 'x'
          ? `M${((c - wide / 2) * size).toFixed(1)} ${((r - 3.5) * size).toFixed(1)}h3v3h-3Z`
          : '',
      ),
    )
    .join('');
  const step = (wide + 1) * size;
  const marks: string[] = [];
  const along = (from: number, length: number, at: (place: number) => string) => {
    const count = Math.round(length / step);
    for (let i = 0; i < count; i++) marks.push(at(from + ((i + 0.5) * length) / count));
  };
  const put = (px: number, py: number, turn: number) =>
    `<path d="${mark}" transform="translate(${px.toFixed(1)} ${py.toFixed(1)}) rotate(${turn})"/>`;
  const half = BAND / 2;
  for (const side of [y + half, y + h - half]) {
    along(x + BAND, w - 2 * BAND, place => put(place, side, 0));
  }
  for (const side of [x + half, x + w - half]) {
    along(y + BAND, h - 2 * BAND, place => put(side, place, 90));
  }
  const corners = [x + half, x + w - half].flatMap(px =>
    [y + half, y + h - half].map(
      py => `<path d="M0-13 4-4 13 0 4 4 0 13-4 4-13 0-4-4Z" transform="translate(${px} ${py})"/>`,
    ),
  );
  return [...marks, ...corners].join('');
}

/** Draws the creases that remain where the cloth was folded. */
function folds(): string {
  const { x, y, w, h } = CLOTH;
  const crease = (across: boolean, at: number) => {
    const line = (d: number, ink: string) =>
      across ? rect(x, at + d, w, 2.5, `fill="${ink}"`) : rect(at + d, y, 2.5, h, `fill="${ink}"`);
    return line(0, '#000') + line(2.5, '#fff');
  };
  const lines = [0.25, 0.5, 0.75].map(part => crease(false, x + w * part)).join('');
  return `<filter id="crease"><feGaussianBlur stdDeviation="1.6"/></filter>
    <g opacity=".1" filter="url(#crease)">${lines}${crease(true, y + h / 2)}</g>`;
}

const LEAF =
  'M0 34C-3 24-5 18-8 14-16 22-26 24-36 20-30 14-28 8-29 2-38 2-46-4-50-12-40-14-33-17-29-22-34-30-34-40-28-48-20-42-13-40-7-41-6-49-3-56 0-62 3-56 6-49 7-41 13-40 20-42 28-48 34-40 34-30 29-22 33-17 40-14 50-12 46-4 38 2 29 2 28 8 30 14 36 20 26 24 16 22 8 14 5 18 3 24 0 34Z';

/**
 * Draws sunlight with soft shadows of vine leaves. They fall on the table's upper and side edges,
 * away from the player's tiles.
 */
function afternoon(): string {
  let state = 20;
  const chance = () => {
    state = (state * 16807) % 2147483647;
    return state / 2147483647;
  };
  const leaves: string[] = [];
  const branch = (x: number, y: number, dx: number, dy: number, count: number) => {
    for (let i = 0; i < count; i++) {
      const px = x + dx * i + (chance() - 0.5) * 90;
      const py = y + dy * i + (chance() - 0.5) * 90;
      const size = 0.8 + chance() * 0.7;
      const turn = Math.round(chance() * 360);
      leaves.push(
        `<path d="${LEAF}" transform="translate(${px.toFixed(0)} ${py.toFixed(0)}) rotate(${turn}) scale(${size.toFixed(2)})"/>`,
      );
    }
  };
  branch(40, 90, 62, 14, 12);
  branch(10, 180, 16, 60, 16);
  branch(1240, 100, 64, 16, 11);
  branch(1860, 190, -6, 66, 14);
  return `
    <defs>
      <filter id="soft" x="-5%" y="-5%" width="110%" height="110%"><feGaussianBlur stdDeviation="5"/></filter>
      <radialGradient id="sun" cx=".4" cy=".3" r=".62">
        <stop offset="0" stop-color="#fff0b4" stop-opacity=".26"/><stop offset=".55" stop-color="#ffd98a" stop-opacity=".12"/><stop offset="1" stop-color="#ffd98a" stop-opacity="0"/>
      </radialGradient>
      <radialGradient id="dusk" cx=".44" cy=".42" r=".74">
        <stop offset=".4" stop-color="#04080a" stop-opacity="0"/><stop offset="1" stop-color="#04080a" stop-opacity=".5"/>
      </radialGradient>
    </defs>
    ${rect(0, 0, W, H, 'fill="url(#sun)"')}
    <g filter="url(#soft)" opacity=".34">${leaves.join('')}</g>
    ${rect(0, 0, W, H, 'fill="url(#dusk)"')}`;
}
