import { readFileSync } from 'node:fs';
import sharp from 'sharp';

// Draws the walls and lights from the game's field.json over the picture of the pinball table, to
// check that they match: `npx tsx solid/pinball-proof.ts table.webp proof.webp`

type Point = [x: number, y: number];
const field = JSON.parse(
  readFileSync(new URL('../../logic/pinball/field.json', import.meta.url), 'utf8'),
);
const { width, height, top } = field.picture;
const { arch, lights, targets, flipper } = field;

const line = (points: Point[], look: string) => `<polyline points="${points.join(' ')}" ${look}/>`;
const disc = ([x, y]: Point, r: number, look = '') =>
  `<circle cx="${x}" cy="${y}" r="${r}" ${look}/>`;
const box = ([x, y]: Point, wide: number, high: number) =>
  `<rect x="${x - wide / 2}" y="${y - high / 2}" width="${wide}" height="${high}"/>`;

const curve = Array.from({ length: arch.steps + 1 }, (_, i): Point => {
  const t = Math.PI * (1 + i / arch.steps);
  return [arch.x + arch.wide * Math.cos(t), arch.y + arch.high * Math.sin(t)];
});

const drawing = `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 ${top} ${width} ${height}" fill="none" stroke-width="2">
  <g stroke="#00ffff">
    ${line(curve, '')}
    ${field.walls.map((wall: { from: Point; to: Point }) => line([wall.from, wall.to], '')).join('')}
    ${field.bumpers.map((b: { x: number; y: number; r: number }) => disc([b.x, b.y], b.r)).join('')}
    ${targets.x.map((x: number) => box([x, targets.y], targets.wide, targets.high)).join('')}
    ${disc([field.saucer.x, field.saucer.y], field.saucer.r)}
  </g>
  <g stroke="#ff20ff">
    ${Object.values(field.letters as Record<string, Point[]>)
      .flat()
      .map(at => disc(at, lights.letter))
      .join('')}
    ${lights.values.at.map((at: Point) => box(at, lights.values.wide, lights.values.high)).join('')}
    ${lights.multiball.at.map((at: Point) => disc(at, lights.multiball.r)).join('')}
    ${disc([lights.jackpot.x, lights.jackpot.y], lights.jackpot.r)}
    ${Object.values(lights.missions.at as Record<string, Point>)
      .map(at => box(at, lights.missions.wide, lights.missions.high))
      .join('')}
    ${lights.multipliers.at.map((at: Point) => disc(at, lights.multipliers.r)).join('')}
  </g>
  <g stroke="#30ff30">
    ${Object.values(field.ramps as Record<string, { path: Point[] }>)
      .map(ramp => line(ramp.path, ''))
      .join('')}
    ${disc(field.lane.rest, field.ball)}
    ${field.flippers
      .map(({ side, x, y }: { side: number; x: number; y: number }) => {
        const tip: Point = [
          x - side * Math.cos(flipper.rest) * flipper.long,
          y + Math.sin(flipper.rest) * flipper.long,
        ];
        return disc([x, y], flipper.thick) + disc(tip, flipper.tip) + line([[x, y], tip], '');
      })
      .join('')}
  </g>
</svg>`;

const [picture, proof] = process.argv.slice(2);
await sharp(picture)
  .resize(width, height)
  .composite([{ input: Buffer.from(drawing) }])
  .webp({ quality: 80 })
  .toFile(proof);
