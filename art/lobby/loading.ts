import { join } from 'node:path';
import { type Image, loadImage } from '@napi-rs/canvas';
import { logo } from '../brand/logo.ts';
import { lay, type Pen, type Sheet, sheet } from '../relief/canvas.ts';
import { seeded } from '../sound/wave.ts';
import { lamp } from './lamps.ts';

// The first thing that anybody sees: the name in the lit hall, wheel, cards and slot machine on a
// table before it. The lower edge stays quiet for the bar.

const [W, H] = [2500, 1600];
const EDGE = 1010; // where the table begins
const ASSETS = join(import.meta.dirname, '../../public/assets');

export async function loadingPicture(): Promise<Sheet> {
  const [hall, wheel, cards, machine] = await Promise.all(
    ['menu/pano', 'cat/ruleta-front', 'cat/poker-front', 'cat/sloturi-front'].map(name =>
      loadImage(join(ASSETS, `${name}.webp`)),
    ),
  );
  const things = sheet(W, H, pen => {
    pen.imageSmoothingQuality = 'high';
    stand(pen, wheel, 560, 1.5);
    stand(pen, machine, 1940, 1.5);
    stand(pen, cards, W / 2, 1.75);
  });
  return sheet(W, H, pen => {
    room(pen, hall);
    mirror(pen, things);
    lay(pen.canvas as Sheet, things);
    const name = logo(1500);
    lamp(pen, [W / 2, 330, 900], '#ffb84a', 0.5);
    pen.drawImage(name, (W - name.width) / 2, 210);
    const corners = pen.createRadialGradient(W / 2, H * 0.45, 700, W / 2, H / 2, 1750);
    corners.addColorStop(0, '#0000');
    corners.addColorStop(1, '#0b0610e0');
    pen.fillStyle = corners;
    pen.fillRect(0, 0, W, H);
  });
}

const FOOT = 1300;

function stand(pen: Pen, thing: Image, x: number, scale: number): void {
  const [w, h] = [thing.width * scale, thing.height * scale];
  pen.drawImage(thing, x - w / 2, FOOT - h, w, h);
}

function room(pen: Pen, hall: Image): void {
  pen.filter = 'blur(6px)';
  // The warm rooms, a little larger than in the lobby.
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

/** The polished table shows what stands on it. */
function mirror(pen: Pen, things: Sheet): void {
  pen.save();
  pen.translate(0, 2 * FOOT - 30);
  pen.scale(1, -1);
  pen.globalAlpha = 0.22;
  pen.filter = 'blur(9px)';
  pen.drawImage(things, 0, 0);
  pen.restore();
}
