// Functions that calculate SVG paths.

export const oval = (x: number, y: number, wide: number, high = wide, hole = false) => {
  const way = hole ? 0 : 1; // holes are drawn in the opposite direction
  return `M${x - wide},${y}A${wide},${high} 0 1 ${way} ${x + wide},${y}A${wide},${high} 0 1 ${way} ${x - wide},${y}Z`;
};

/** Returns a flower seen from above. Its `count` petals reach from radius `from` to radius `to`. */
export function petals(count: number, from: number, to: number, wide: number, turn = 0): string {
  const at = (radius: number, angle: number) =>
    `${(256 + radius * Math.sin(angle)).toFixed(1)},${(256 - radius * Math.cos(angle)).toFixed(1)}`;
  const middle = (from + to) * 0.55;
  const side = (2 * wide) / middle;
  return Array.from({ length: count }, (_, i) => {
    const angle = turn + (i * 2 * Math.PI) / count;
    const [root, tip] = [at(from, angle), at(to, angle)];
    return `M${root}Q${at(middle, angle - side)} ${tip}Q${at(middle, angle + side)} ${root}Z`;
  }).join('');
}

/** Returns one turn of a coil of thick wire, seen from the front. Its ends are at height `y`. */
export const coil = (y: number) =>
  `M92,${y}C96,${y + 62} 416,${y + 62} 420,${y}L420,${y + 36}C416,${y + 100} 96,${y + 100} 92,${y + 36}Z`;

// A cross-stitch pattern as on the sleeves of folk shirts, in two colours: `#` and `o`.
const MOTIF = [
  '......#......',
  '.....###.....',
  '#...##o##...#',
  '##.##ooo##.##',
  '.###o.#.o###.',
  '..#o.###.o#..',
  '.#o.##o##.o#.',
  '..#o.###.o#..',
  '.###o.#.o###.',
  '##.##ooo##.##',
  '#...##o##...#',
  '.....###.....',
  '......#......',
];
export const cells = (mark: string) =>
  MOTIF.flatMap((row, y) =>
    [...row].map((cell, x) =>
      cell === mark ? `M${80 + x * 27.2},${80 + y * 27.2}h23v23h-23Z` : '',
    ),
  ).join('');

/** Returns every second stripe of a market stall's awning, with scallops at the lower edge. */
export const awning = (y: number, high: number, wide: number, odd = 0) =>
  Array.from({ length: Math.ceil(960 / wide) + 1 }, (_, i) => {
    const x = (2 * i - odd) * wide;
    return `M${x},${y}h${wide}v${high}a${wide / 2},${wide / 2} 0 0 1 ${-wide},0Z`;
  }).join('');

export const box = (x: number, y: number, wide: number, high: number) =>
  `M${x},${y}h${wide}v${high}h${-wide}Z`;
