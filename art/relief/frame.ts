import { blurred, clip, overlay, type Sheet, sheet, tint } from './canvas.ts';
import type { Game } from './game.ts';
import { material } from './materials.ts';
import { patterned } from './plate.ts';
import { grow, relief } from './relief.ts';
import { path } from './sources.ts';
import { drawSymbol } from './symbol.ts';

// Draws the frame around the reels of a slot machine: two metal edges, a decorated band between
// them, and a stud on each corner. The studs need `ROOM` px of free space on all sides.

const ROOM = 52;
const BAND = 24;

export interface Box {
  x: number;
  y: number;
  wide: number;
  high: number;
}

export type Border = keyof typeof borders;

// Decorations of the band, on a height of 24 px. Each is repeated at intervals of `every` px.
const borders = {
  rope: {
    every: 22,
    form: 'M0,17C6,18 10,14 13,10C16,6 19,4 24,5C24,9 21,9 18,13C14,19 7,22 0,20Z',
  },
  beads: { every: 18, form: 'M12,5A7,7 0 1 1 11.9,5Z' },
  waves: {
    every: 30,
    form: 'M0,19C6,18 5,6 14,5C21,5 22,14 16,14C13,14 13,10 16,10C10,8 11,17 22,18C26,18 28,18 30,19V21H0Z',
  },
  bamboo: { every: 64, form: 'M1,7H59V17H1ZM60,5H63V19H60Z' },
  lamps: { every: 44, form: 'M22,4A8,8 0 1 1 21.9,4Z' },
  key: { every: 32, form: 'M0,18H5V5H27V15H13V11H23V9H9V18H32V21H0Z' },
  chain: {
    every: 34,
    form: 'M4,12A8,6 0 1 1 20,12A8,6 0 1 1 4,12ZM8,12A4,3 0 1 0 16,12A4,3 0 1 0 8,12ZM20,10H34V14H20Z',
  },
  laurel: { every: 26, form: 'M0,12Q8,2 24,7Q16,13 0,12ZM0,12Q8,22 24,17Q16,11 0,12Z' },
  thorns: { every: 30, form: 'M0,10L8,10L14,3L16,10L30,10V14L22,14L16,21L14,14H0Z' },
  steps: { every: 40, form: 'M2,20V15H8V10H14V5H26V10H32V15H38V20Z' },
  cogs: {
    every: 28,
    form: 'M10,4H16V7L20,9L23,7L25,11L22,13L22,16L17,19H9L4,16V13L1,11L3,7L6,9L10,7Z',
  },
  bones: {
    every: 48,
    form: 'M4,6C8,3 12,6 11,9H35C34,6 38,3 42,6C46,9 44,11 42,12C44,13 46,15 42,18C38,21 34,18 35,15H11C12,18 8,21 4,18C0,15 2,13 4,12C2,11 0,9 4,6Z',
  },
  stitch: { every: 34, form: 'M17,3L26,12L17,21L8,12ZM0,9L3,12L0,15ZM34,9L31,12L34,15Z' },
  leaves: { every: 30, form: 'M0,20Q4,6 15,4Q26,6 30,20Q20,12 15,20Q10,12 0,20Z' },
  lotus: {
    every: 32,
    form: 'M16,3Q21,10 16,20Q11,10 16,3ZM4,7Q14,12 13,20Q4,17 4,7ZM28,7Q18,12 19,20Q28,17 28,7Z',
  },
  flames: {
    every: 28,
    form: 'M2,21C0,12 8,12 8,3C14,6 12,11 16,12C18,9 17,6 19,4C26,12 26,18 22,21Z',
  },
  tube: { every: 400, form: 'M6,9H394V15H6Z' },
  runes: {
    every: 30,
    form: 'M4,4H7V20H4ZM7,6L13,11L7,14V11L9,10L7,9ZM18,4H21V10L26,5V9L21,13V20H18Z',
  },
} satisfies Record<string, { every: number; form: string }>;

async function drawFrame(game: Game, { wide, high }: Box): Promise<Sheet> {
  const { border = 'beads', band, stud, inlay = game.metal, glow } = game.frame;
  const [w, h] = [wide + 2 * ROOM, high + 2 * ROOM];
  const ring = (inset: number, thick: number) =>
    sheet(w, h, pen => {
      const out = ROOM - BAND + inset;
      pen.beginPath();
      pen.roundRect(out, out, w - 2 * out, h - 2 * out, Math.max(2, 10 - inset));
      pen.rect(out + thick, out + thick, w - 2 * (out + thick), h - 2 * (out + thick));
      pen.fill('evenodd');
    });
  const metal = material(game.metal);
  const whole = ring(0, BAND);
  const art = sheet(w, h);
  overlay(art, blurred(tint(grow(whole, 4), '#000000'), 10), { y: 6, alpha: 0.8 });
  overlay(art, tint(grow(whole, 3), '#0b0610'));
  overlay(art, relief(whole, material(band), 12));

  const { every, form } = borders[border];
  const one = path(form);
  const laid = sheet(w, h, pen => {
    for (const [x, y, length, turn] of [
      [ROOM, ROOM - BAND, wide, 0],
      [w - ROOM + BAND, ROOM, high, 90],
      [w - ROOM, h - ROOM + BAND, wide, 180],
      [ROOM - BAND, h - ROOM, high, 270],
    ]) {
      pen.save();
      pen.translate(x, y);
      pen.rotate((turn * Math.PI) / 180);
      const count = Math.round(length / every);
      for (let i = 0; i < count; i++) {
        pen.save();
        pen.translate((i * length) / count, 0);
        one.draw(pen);
        pen.restore();
      }
      pen.restore();
    }
  });
  overlay(art, tint(grow(laid, 2), '#1a0806'), { alpha: 0.8 });
  overlay(art, relief(laid, material(inlay), 5));
  if (glow)
    for (const px of [14, 5]) overlay(art, blurred(tint(laid, glow), px), { mode: 'screen' });
  for (const edge of [ring(0, 5), ring(BAND - 5, 5)]) overlay(art, relief(edge, metal, 3));

  const corner = await drawSymbol(game, { parts: [{ of: stud, in: game.metal }] });
  const pen = art.getContext('2d');
  pen.imageSmoothingQuality = 'high';
  const size = 56;
  const at = ROOM - BAND / 2 - size / 2;
  for (const x of [at, w - at - size])
    for (const y of [at, h - at - size]) pen.drawImage(corner, x, y, size, size);
  return art;
}

/** Draws the frame around the reels into the scene. */
export async function addFrame(scene: Sheet, game: Game, reels: Box): Promise<void> {
  overlay(scene, await drawFrame(game, reels), { x: reels.x - ROOM, y: reels.y - ROOM });
}

/** Draws the console below the reels: a slab between two metal edges. */
export function drawConsole(game: Game): Sheet {
  const [w, h] = [1920, 184];
  const slab = sheet(w, h, pen => pen.fillRect(-20, 8, w + 40, h - 30));
  const rail = sheet(w, h, pen => pen.fillRect(-20, h - 24, w + 40, 40));
  const front = material(game.frame.desk ?? game.frame.band);
  const art = relief(slab, front, 4, 'bevel');
  overlay(art, clip(patterned(game.plate.pattern, w, h), slab), { mode: 'overlay', alpha: 0.3 });
  const shade = art.getContext('2d').createLinearGradient(0, 0, 0, h);
  shade.addColorStop(0, '#0000');
  shade.addColorStop(1, '#000000a0');
  overlay(art, clip(tint(slab, shade), slab));
  overlay(art, relief(rail, front, 12));
  for (const y of [0, h - 26]) {
    const edge = sheet(w, h, pen => pen.fillRect(-20, y, w + 40, y ? 5 : 10));
    overlay(art, tint(grow(edge, 2), '#0b0610'));
    overlay(art, relief(edge, material(game.metal), 5));
  }
  return art;
}
