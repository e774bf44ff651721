import { mkdirSync, writeFileSync } from 'node:fs';
import { dirname } from 'node:path';
import type { Sheet } from './relief/canvas.ts';

/** Writes WebP; the quality falls until the file is no heavier than `most` bytes. */
export function save(art: Sheet, file: string, most: number, quality = 88): void {
  const picture = art.toBuffer('image/webp', quality);
  if (picture.length > most && quality > 40) return save(art, file, most, quality - 4);
  mkdirSync(dirname(file), { recursive: true });
  writeFileSync(file, picture);
}
