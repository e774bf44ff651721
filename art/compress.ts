import { readFileSync, writeFileSync } from 'node:fs';
import sharp from 'sharp';

/**
 * Compresses a finished picture again with WebP's slowest and most effective setting, optionally
 * scaled to `width`. This about halves the file without visible loss.
 */
export async function compress(file: string, width?: number, quality = 72): Promise<void> {
  const picture = sharp(readFileSync(file)).resize({ width });
  writeFileSync(file, await picture.webp({ quality, effort: 6 }).toBuffer());
}
