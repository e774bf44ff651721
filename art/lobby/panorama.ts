import { type Image, loadImage } from '@napi-rs/canvas';
import { type Sheet, sheet } from '../relief/canvas.ts';
import { seeded } from '../sound/wave.ts';
import { lamp } from './lamps.ts';

// The lobby's background: the photographed hall out of focus, its ends joined, lamps before it.

const [W, H] = [1590, 400]; // shown four times as large
const JOINT = 150; // so much of the photograph lies beyond the right end

export async function panorama(hall: string): Promise<Sheet> {
  const photo = await loadImage(hall);
  const joined = sheet(W, H, pen => {
    pen.drawImage(photo, 0, 0, W + JOINT, H);
    pen.drawImage(beyond(photo), 0, 0);
  });
  // It reaches beyond the finished sheet on all sides, or blurring would lighten the edges.
  const wide = sheet(W + 40, H, pen => {
    for (const side of [-W, 0, W]) pen.drawImage(joined, side + 20, 0);
  });
  return sheet(W, H, pen => {
    pen.filter = 'blur(4px)';
    pen.drawImage(wide, -20, -12, W + 40, H + 24);
    pen.filter = 'none';
    const rnd = seeded('panorama');
    for (let i = 0; i < 120; i++) {
      const [x, y, r] = [rnd() * W, H * (0.1 + 0.75 * rnd()), 3 + 13 * rnd() ** 2];
      const colour = ['#ffcf70', '#ffe9b8', '#ff9a5a'][i % 3];
      // What stands over an end comes in again at the other.
      for (const side of [-W, 0, W]) lamp(pen, [x + side, y, r], colour, 0.1 + 0.22 * rnd());
    }
  });
}

/** What the picture has no room for on the right opens it on the left, and fades there. */
const beyond = (photo: Image): Sheet =>
  sheet(JOINT, H, pen => {
    pen.drawImage(photo, -W, 0, W + JOINT, H);
    pen.globalCompositeOperation = 'destination-in';
    const fade = pen.createLinearGradient(0, 0, JOINT, 0);
    fade.addColorStop(0, '#000');
    fade.addColorStop(1, '#0000');
    pen.fillStyle = fade;
    pen.fillRect(0, 0, JOINT, H);
  });
