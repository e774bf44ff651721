import { join } from 'node:path';
import { type Image, loadImage } from '@napi-rs/canvas';
import { logo } from '../brand/logo.ts';
import { clip, type Pen, type Sheet, sheet } from '../relief/canvas.ts';
import { bounds } from '../relief/relief.ts';
import { seeded } from '../sound/wave.ts';
import { lamp } from './lamps.ts';

// Draws the picture of the loading screen: the logo in the casino hall, above a table with a
// roulette wheel, cards and a slot machine. The lower edge stays plain for the progress bar.

const [W, H] = [2500, 1600];
const EDGE = 1010; // upper edge of the table
const ASSETS = join(import.meta.dirname, '../../public/assets');

export async function loadingPicture(): Promise<Sheet> {
  const hall = await load('menu/pano');
  const [wheel, cards, machine] = await Promise.all(
    ['ruleta', 'poker', 'sloturi'].map(cutOutObjects),
  );
  return sheet(W, H, pen => {
    pen.imageSmoothingQuality = 'high';
    room(pen, hall);
    drawObject(pen, wheel, [480, 1230], 840);
    drawObject(pen, machine, [2040, 1240], 780);
    drawObject(pen, cards, [W / 2, 1290], 1000);
    const name = logo(1500);
    lamp(pen, [W / 2, 270, 900], '#ffb84a', 0.5);
    pen.drawImage(name, (W - name.width) / 2, 150);
    const corners = pen.createRadialGradient(W / 2, H * 0.45, 700, W / 2, H / 2, 1750);
    corners.addColorStop(0, '#0000');
    corners.addColorStop(1, '#0b0610e0');
    pen.fillStyle = corners;
    pen.fillRect(0, 0, W, H);
  });
}

const load = (name: string): Promise<Image> => loadImage(join(ASSETS, `${name}.webp`));

/** Returns the objects from a category's lobby picture, cut out by its outline. */
async function cutOutObjects(category: string): Promise<Sheet> {
  const [photo, outline] = await Promise.all([
    load(`cat/${category}`),
    load(`cat/${category}-outline`),
  ]);
  const whole = (image: Image) =>
    sheet(image.width, image.height, pen => pen.drawImage(image, 0, 0));
  return clip(whole(photo), whole(outline));
}

/**
 * Draws an object `w` px wide, with the middle of its base at x, y. The polished table reflects it
 * faintly.
 */
function drawObject(pen: Pen, whole: Sheet, [x, y]: [x: number, y: number], w: number): void {
  const box = bounds(whole);
  const h = (w * box.h) / box.w;
  const draw = (on: Pen) => on.drawImage(whole, box.x, box.y, box.w, box.h, x - w / 2, y - h, w, h);
  pen.save();
  pen.globalAlpha = 0.25;
  pen.filter = 'blur(10px)';
  pen.translate(0, 2 * y);
  pen.scale(1, -1);
  draw(pen);
  pen.restore();
  pen.save();
  pen.shadowColor = '#000c';
  pen.shadowBlur = 40;
  pen.shadowOffsetY = 22;
  draw(pen);
  pen.restore();
}

function room(pen: Pen, hall: Image): void {
  pen.filter = 'blur(6px)';
  // The warmly lit part of the lobby's background.
  pen.drawImage(hall, 60, 0, 660, 340, -20, -20, W + 40, EDGE + 340);
  pen.filter = 'none';
  const table = pen.createLinearGradient(0, EDGE, 0, H);
  table.addColorStop(0, '#8a1424');
  table.addColorStop(0.3, '#4a0a18');
  table.addColorStop(1, '#16040a');
  pen.fillStyle = table;
  pen.fillRect(0, EDGE, W, H - EDGE);
  const gold = pen.createLinearGradient(0, 0, W, 0);
  for (const [i, colour] of ['#6a3c0c', '#ffd98a', '#fff3c8', '#e0a83c', '#6a3c0c'].entries())
    gold.addColorStop(i / 4, colour);
  pen.fillStyle = gold;
  pen.fillRect(0, EDGE - 8, W, 14);
  const rnd = seeded('loading');
  for (let i = 0; i < 90; i++) {
    const [x, y, r] = [rnd() * W, rnd() * EDGE, 12 + 60 * rnd() ** 2];
    lamp(pen, [x, y, r], ['#ffcf70', '#ffe9b8', '#ff8a4a'][i % 3], 0.1 + 0.25 * rnd());
  }
}
