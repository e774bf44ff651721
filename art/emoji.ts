import { writeFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import sharp from 'sharp';

/** Writes an emoji as a picture, which looks the same on every device. */
export async function emoji(code: string, size: number, file: string): Promise<void> {
  const from = fileURLToPath(import.meta.resolve(`@lobehub/fluent-emoji-3d/assets/${code}.webp`));
  writeFileSync(file, await sharp(from).resize(size).webp({ quality: 80, effort: 6 }).toBuffer());
}
