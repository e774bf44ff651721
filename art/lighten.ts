import { readFileSync, writeFileSync } from 'node:fs';
import sharp from 'sharp';

/**
 * Encodes a finished picture once more, as wide as it is shown and with all the care that takes
 * time: half the bytes, and nobody sees it.
 */
export async function lighten(file: string, width?: number, quality = 72): Promise<void> {
  const picture = sharp(readFileSync(file)).resize({ width });
  writeFileSync(file, await picture.webp({ quality, effort: 6 }).toBuffer());
}
