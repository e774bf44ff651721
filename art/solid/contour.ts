import { writeFileSync } from 'node:fs';
import sharp from 'sharp';

const INK = { r: 26, g: 9, b: 4 };

/**
 * Draws a dark outline around an object, so that white pieces stay distinguishable where they
 * overlap. The outline is part of the picture, because browsers would have to calculate a CSS
 * filter for every frame.
 */
export async function contour(file: string): Promise<void> {
  const { width = 0, height = 0 } = await sharp(file).metadata();
  // The threshold leaves out the half-transparent shadow on the ground, which gets no outline.
  const body = await sharp(file).extractChannel('alpha').threshold(225).toBuffer();
  const line = await sharp(body).blur(1.3).linear(3.4, 0).toColourspace('b-w').raw().toBuffer();
  const outline = sharp({ create: { width, height, channels: 3, background: INK } }).joinChannel(
    line,
    { raw: { width, height, channels: 1 } },
  );
  const under = await outline.png().toBuffer();
  const piece = await sharp(file).toBuffer();
  const picture = sharp(under).composite([{ input: piece }]);
  writeFileSync(file, await picture.webp({ quality: 86, effort: 6 }).toBuffer());
}
