import { readFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { loadImage } from '@napi-rs/canvas';
import { type Sheet, sheet } from '../relief/canvas.ts';
import { seeded } from '../sound/wave.ts';

// Draws patterns that repeat on large surfaces.

/**
 * Returns faint noise that makes large gradients look less like plastic. It has only four
 * strengths, to keep the file small.
 */
export const grain = (): Sheet =>
  sheet(128, 128, pen => {
    const rnd = seeded('grain');
    const points = pen.createImageData(128, 128);
    for (let i = 0; i < points.data.length; i += 4) {
      points.data.fill(255, i, i + 3);
      points.data[i + 3] = Math.floor(rnd() * 4) * 6;
    }
    pen.putImageData(points, 0, 0);
  });

/** Returns lilies in a thin lattice, the pattern of the red title bars of windows. */
export async function lilies(): Promise<Sheet> {
  const icons = fileURLToPath(import.meta.resolve('@iconify-json/game-icons/icons.json'));
  const lily = JSON.parse(readFileSync(icons, 'utf8')).icons['fleur-de-lys'].body;
  const places = ['64 64', '0 0', '128 0', '0 128', '128 128']; // the corners join when it repeats
  const flowers = places.map(
    place => `<g transform="translate(${place}) scale(.082) translate(-256 -256)">${lily}</g>`,
  );
  const lattice = 'M64 0Q72 56 128 64Q72 72 64 128Q56 72 0 64Q56 56 64 0';
  const drawing = await loadImage(
    Buffer.from(
      `<svg xmlns="http://www.w3.org/2000/svg" width="128" height="128" color="#ffd98a">
        <g opacity=".1">${flowers.join('')}
        <path d="${lattice}" fill="none" stroke="#ffd98a" stroke-width="1.2"/></g></svg>`,
    ),
  );
  return sheet(128, 128, pen => pen.drawImage(drawing, 0, 0));
}
