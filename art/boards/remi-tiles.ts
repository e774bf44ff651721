import { mkdtempSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { type Image, loadImage } from '@napi-rs/canvas';
import { blurred, clip, overlay, type Sheet, sameSize, sheet, tint } from '../relief/canvas.ts';
import { fit, source } from '../relief/sources.ts';
import { blender } from '../solid/blender.ts';

// Draws all rummy tiles on one sheet, at twice the largest size that the page shows. Columns 1 to
// 13 are the numbers; the rows are red, blue, black and yellow. Column 14 has the red joker, the
// black joker and, in the last row, the back of a tile.

export const TILE = { w: 188, h: 260 };
const INKS = ['#c20c18', '#0d48b0', '#17121c', '#d88200'];

/**
 * Returns the sheet of tiles. `folk` tiles, for the România table, have larger numbers without a
 * dot, and jester hats as jokers.
 */
export async function tiles(folk = false): Promise<Sheet> {
  const [face, back] = [await photo('face'), await photo('back')];
  const all = sheet(14 * TILE.w, 4 * TILE.h);
  for (const [row, ink] of INKS.entries()) {
    for (let n = 1; n <= 13; n++) placeTile(all, engraved(face, number(n, folk), ink), n - 1, row);
  }
  const star = await sign(
    'M256,20 326,178 498,194 368,308 408,476 256,386 104,476 144,308 14,194 186,178Z',
    150,
  );
  const joker = folk ? await sign('@jester-hat', 160) : star;
  placeTile(all, engraved(face, joker, INKS[0]), 13, 0);
  placeTile(all, engraved(face, joker, INKS[2]), 13, 1);
  placeTile(all, back, 13, 3);
  return folk ? smaller(all, 0.7) : all;
}

const smaller = (all: Sheet, scale: number): Sheet =>
  sheet(all.width * scale, all.height * scale, pen => {
    pen.imageSmoothingQuality = 'high';
    pen.drawImage(all, 0, 0, all.width * scale, all.height * scale);
  });

const placeTile = (all: Sheet, tile: Sheet | Image, column: number, row: number) =>
  overlay(all, tile, { x: column * TILE.w, y: row * TILE.h });

async function photo(side: string) {
  const file = join(mkdtempSync(join(tmpdir(), 'tile-')), 'tile.webp');
  blender('bake.py', ['remi_tile', side], file);
  return loadImage(file);
}

const number = (n: number, large: boolean) =>
  sheet(TILE.w, TILE.h, pen => {
    pen.font = `800 ${large ? 230 : 178}px "Barlow Condensed"`;
    pen.textAlign = 'center';
    const wide = Math.min(1, (large ? 162 : 148) / pen.measureText(`${n}`).width);
    pen.translate(TILE.w / 2, 0);
    pen.save();
    pen.scale(wide, 1);
    pen.fillText(`${n}`, 0, large ? 206 : 158);
    pen.restore();
    if (large) return;
    pen.arc(0, 203, 17, 0, 7);
    pen.fill();
  });

async function sign(name: string, size: number): Promise<Sheet> {
  const form = fit(await source(name), [256, 256, size]);
  return sheet(TILE.w, TILE.h, pen => pen.drawImage(form, TILE.w / 2 - 256, 122 - 256));
}

/**
 * Returns a tile with the form engraved and filled with ink. The engraving's upper left edge casts
 * a shadow, its lower right edge catches the light.
 */
function engraved(face: Image, form: Sheet, ink: string): Sheet {
  const tile = sheet(TILE.w, TILE.h, pen => pen.drawImage(face, 0, 0));
  // The rendered ivory is almost white; this tints it cream.
  overlay(tile, clip(tint(filled(), '#f2e2c0'), tile), { mode: 'multiply', alpha: 0.55 });
  overlay(tile, tint(form, '#ffffff'), { x: 1.6, y: 2.4, alpha: 0.95 });
  overlay(tile, tint(form, '#5a3414'), { x: -1.2, y: -1.6, alpha: 0.55 });
  const cut = tint(form, ink);
  const wall = sameSize(form, pen => {
    pen.fillRect(0, 0, TILE.w, TILE.h);
    pen.globalCompositeOperation = 'destination-out';
    pen.drawImage(form, 4, 6);
  });
  overlay(cut, clip(blurred(wall, 3), form), { alpha: 0.55 });
  overlay(tile, cut);
  return tile;
}

const filled = () => sheet(TILE.w, TILE.h, pen => pen.fillRect(0, 0, TILE.w, TILE.h));
