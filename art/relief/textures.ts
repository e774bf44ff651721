import { noise, rough } from './noise.ts';

// A texture returns the height in px that a surface adds to a form at a point. More than 3 px makes
// metal look like foil.

export type Texture = (x: number, y: number) => number;

const wood: Texture = (x, y) => 2.2 * noise(x / 46, y / 5) + 1.2 * noise(x / 90, y / 2.4);
const hammered: Texture = (x, y) => 1.6 * noise(x / 17, y / 17);
const hair: Texture = (x, y) => 3 * noise(x / 3.2 + 4 * noise(x / 60, y / 60), y / 44);

const scales: Texture = (x, y) => {
  const dx = ((x + (Math.floor(y / 11) % 2) * 9) % 18) - 9;
  const dy = (y % 11) - 3;
  return 3.4 * Math.max(0, 1 - Math.hypot(dx / 10, dy / 10));
};

/** Armour: small plates laced together in rows. */
const laced: Texture = (x, y) => (y % 24) / 8 + (x % 12 < 9 ? 1.2 : 0) + (y % 24 > 20 ? 1.4 : 0);

/** Masonry: rows of stone blocks, some of which stick out a little more than others. */
const blocks: Texture = (x, y) => {
  const row = Math.floor(y / 34);
  const along = x + (row % 2) * 31 + 18 * noise(row * 7.1, 3);
  const joint = Math.min(along % 62, y % 34) < 3;
  return joint
    ? 0
    : 3 + 2 * noise(Math.floor(along / 62) * 5.7, row * 3.3) + 1.6 * rough(x / 14, y / 14);
};

/** A heap of coins in irregular positions. */
const coins: Texture = (x, y) => {
  const [row, column] = [Math.floor(y / 19), Math.floor(x / 36)];
  let top = 0;
  for (let j = row - 1; j <= row + 1; j++) {
    for (let i = column - 1; i <= column + 1; i++) {
      const dx = (x - (i + 0.5 + 0.6 * noise(i * 3.7, j * 5.1)) * 36) / 23;
      const dy = (y - (j + 0.5 + 0.5 * noise(i * 2.3, j * 7.9)) * 19) / 14;
      const d = Math.hypot(dx, dy);
      if (d < 1) top = Math.max(top, 3 + 3 * noise(i * 9.1, j * 4.3) + (d > 0.74 ? 1.6 : 0));
    }
  }
  return top;
};

/** Broken stone: irregular faces that slope in different directions, with cracks between them. */
const rock: Texture = (x, y) => {
  const u = (x + 34 * noise(x / 60, y / 60)) / 64;
  const v = (y + 34 * noise(x / 60 + 40, y / 60)) / 84;
  let [near, next, face] = [9, 9, 0];
  for (let j = Math.floor(v) - 1; j <= v + 1; j++) {
    for (let i = Math.floor(u) - 1; i <= u + 1; i++) {
      const dx = u - i - noise(i * 5.3, j * 3.1);
      const dy = v - j - noise(i * 2.7 + 90, j * 6.7);
      const d = dx * dx + dy * dy;
      if (d < near) {
        next = near;
        near = d;
        face =
          40 * (noise(i * 7.7, j * 1.9 + 50) - 0.5) * dx +
          50 * (noise(i * 1.3, j * 8.3) - 0.5) * dy;
      } else if (d < next) next = d;
    }
  }
  return face + 12 * Math.min(0.3, Math.sqrt(next) - Math.sqrt(near)) + 8 * rough(x / 24, y / 24);
};

/** Wires twisted into a rope. */
const twist: Texture = (x, y) => 2.6 * Math.abs(Math.sin((x + 0.7 * y) / 7));

/** Woven cane. */
const woven: Texture = (x, y) => {
  const over = (Math.floor(x / 22) + Math.floor(y / 14)) % 2;
  return over ? 3 * Math.sin(((x % 22) / 22) * Math.PI) : 2.6 * Math.sin(((y % 14) / 14) * Math.PI);
};

export const textures = { twist, woven, wood, hammered, hair, scales, laced, blocks, coins, rock };
