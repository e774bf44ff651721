import { writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { sheet } from './canvas.ts';
import { fit, pieces, source } from './sources.ts';

// `npx tsx relief/pieces.ts @clownfish @seahorse` draws each silhouette with its pieces numbered.
// The property `in` of a figure lists the materials in the order of these numbers.

const names = process.argv.slice(2);
const side = 512;
const out = sheet(side * names.length, side, pen => {
  pen.fillStyle = '#ddd8e0';
  pen.fillRect(0, 0, side * names.length, side);
});
const pen = out.getContext('2d');
pen.textAlign = 'center';
pen.lineWidth = 5;
for (const [n, name] of names.entries()) {
  const shape = fit(await source(name), [side / 2, side / 2, 460]);
  const px = shape.getContext('2d').getImageData(0, 0, side, side).data;
  const piece = pieces(shape);
  const count = piece.reduce((most, i) => Math.max(most, i), 0) + 1;
  const points: number[][] = Array.from({ length: count }, () => []);
  for (let i = 0; i < piece.length; i++) if (px[i * 4 + 3] > 200) points[piece[i]].push(i);
  points.forEach((own, piece) => {
    pen.fillStyle = `hsl(${piece * 47} 65% ${42 + (piece % 3) * 12}%)`;
    for (const i of own) pen.fillRect(n * side + (i % side), (i / side) | 0, 1, 1);
  });
  pen.font = '800 26px "Barlow Condensed"';
  points.forEach((own, piece) => {
    const i = own[own.length >> 1];
    const at = [n * side + (i % side), ((i / side) | 0) + 9] as const;
    pen.strokeStyle = '#ffffff';
    pen.strokeText(`${piece}`, ...at);
    pen.fillStyle = '#000000';
    pen.fillText(`${piece}`, ...at);
  });
}
const file = join(tmpdir(), 'pieces.png');
writeFileSync(file, out.toBuffer('image/png'));
console.log(file);
