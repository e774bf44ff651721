import { mkdirSync, writeFileSync } from 'node:fs';
import { dirname } from 'node:path';
import type { Sheet } from './relief/canvas.ts';

/**
 * Writes a WebP file. If it has more than `most` bytes, the quality is lowered in steps until the
 * file fits or the quality is 40 or less.
 */
export function save(art: Sheet, file: string, most: number, quality = 88): void {
  const picture = art.toBuffer('image/webp', quality);
  if (picture.length > most && quality > 40) return save(art, file, most, quality - 4);
  mkdirSync(dirname(file), { recursive: true });
  writeFileSync(file, picture);
}
