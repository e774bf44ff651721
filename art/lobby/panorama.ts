import { type Image, loadImage } from '@napi-rs/canvas';
import { type Pen, type Sheet, sheet } from '../relief/canvas.ts';
import { seeded } from '../sound/wave.ts';
import { lamp } from './lamps.ts';

// Draws the lobby's background: the blurred casino hall with lamps in front. Its left and right
// edges match, so that the page can repeat it without a visible seam.

const [W, H] = [1590, 400]; // shown at four times this size
const JOINT = 150; // width of the strip that continues from the right edge to the left one

export async function panorama(hall: string): Promise<Sheet> {
  const photo = await loadImage(hall);
  const joined = sheet(W, H, pen => {
    pen.drawImage(photo, 0, 0, W + JOINT, H);
    pen.drawImage(leftOverlap(photo), 0, 0);
  });
  // Wider than the final picture, because blurring lightens the edges.
  const wide = sheet(W + 40, H, pen => {
    for (const side of [-W, 0, W]) pen.drawImage(joined, side + 20, 0);
  });
  return sheet(W, H, pen => {
    pen.filter = 'blur(7px)';
    pen.drawImage(wide, -20, -12, W + 40, H + 24);
    pen.filter = 'none';
    addWarmLight(pen);
    const rnd = seeded('panorama');
    for (let i = 0; i < 150; i++) {
      const near = rnd() ** 2;
      const [x, y, r] = [rnd() * W, H * (0.08 + 0.8 * rnd()), 4 + 22 * near];
      const colour = ['#ffcf70', '#ffe9b8', '#ff9a4a'][i % 3];
      const strength = (0.12 + 0.24 * rnd()) * (1 - 0.6 * near);
      // A lamp that is cut off at one edge continues at the opposite one.
      for (const side of [-W, 0, W]) lamp(pen, [x + side, y, r], colour, strength);
    }
  });
}

/**
 * Adds golden light from chandeliers, and darkens floor and ceiling so that the game cards stand
 * out.
 */
function addWarmLight(pen: Pen): void {
  pen.globalCompositeOperation = 'color';
  pen.fillStyle = '#c0762c80';
  pen.fillRect(0, 0, W, H);
  pen.globalCompositeOperation = 'source-over';
  for (let i = 0; i <= 7; i++) lamp(pen, [(i * W) / 7, H * 0.42, 190], '#e89030', 0.42);
  const shade = pen.createLinearGradient(0, 0, 0, H);
  shade.addColorStop(0, '#1a060c80');
  shade.addColorStop(0.3, '#1a060c00');
  shade.addColorStop(0.62, '#1a060c10');
  shade.addColorStop(1, '#14050ad8');
  pen.fillStyle = shade;
  pen.fillRect(0, 0, W, H);
}

/**
 * Returns the strip of the photo beyond the right edge. It is laid over the left edge and fades out
 * there, which joins the two edges.
 */
const leftOverlap = (photo: Image): Sheet =>
  sheet(JOINT, H, pen => {
    pen.drawImage(photo, -W, 0, W + JOINT, H);
    pen.globalCompositeOperation = 'destination-in';
    const fade = pen.createLinearGradient(0, 0, JOINT, 0);
    fade.addColorStop(0, '#000');
    fade.addColorStop(1, '#0000');
    pen.fillStyle = fade;
    pen.fillRect(0, 0, JOINT, H);
  });
