import { Path2D } from '@napi-rs/canvas';
import { overlay, type Sheet, sheet, tint } from '../relief/canvas.ts';
import { enamel, material } from '../relief/materials.ts';
import { grow, relief } from '../relief/relief.ts';

// Draws the four suit signs, flat or in enamel with a thin gold edge.

export type Suit = 's' | 'h' | 'd' | 'c';
export const isRed = (suit: Suit) => suit === 'h' || suit === 'd';

// SVG path of each suit, in a square from −50 to 50.
const forms: Record<Suit, string> = {
  h: 'M0 46C-14 30-48 8-48-18-48-36-36-46-24-46-12-46-4-38 0-28 4-38 12-46 24-46 36-46 48-36 48-18 48 8 14 30 0 46Z',
  d: 'M0-50C10-30 24-14 40 0 24 14 10 30 0 50-10 30-24 14-40 0-24-14-10-30 0-50Z',
  s: 'M0-50C12-30 46-10 46 16 46 32 34 40 23 40 14 40 8 36 4 30 5 40 9 46 17 50H-17C-9 46-5 40-4 30-8 36-14 40-23 40-34 40-46 32-46 16-46-10-12-30 0-50Z',
  c: 'M0-50C13-50 23-40 23-27 23-20 20-14 15-10 18-12 22-13 26-13 39-13 48-3 48 9 48 22 38 32 26 32 16 32 8 26 4 18 5 34 9 44 18 50H-18C-9 44-5 34-4 18-8 26-16 32-26 32-38 32-48 22-48 9-48-3-39-13-26-13-22-13-18-12-15-10-20-14-23-20-23-27-23-40-13-50 0-50Z',
};

/** Returns a suit as a flat shape, `size` px high, in the middle of a sheet. */
export function suitShape(suit: Suit, size: number, colour = '#000'): Sheet {
  return sheet(size * 1.2, size * 1.2, pen => {
    pen.translate(size * 0.6, size * 0.6);
    pen.scale(size / 100, size / 100);
    pen.fillStyle = colour;
    pen.fill(new Path2D(forms[suit]));
  });
}

/** Returns an SVG of the flat suits in a row; pages show them beside the rank. */
export const suitRow = (suits: Suit[]): string => {
  const draw = (suit: Suit, i: number) =>
    `<path fill="${isRed(suit) ? '#c8101c' : '#17131f'}" transform="translate(${i * 100 + 50} 50)" d="${forms[suit]}"/>`;
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${suits.length * 100} 100">${suits.map(draw).join('')}</svg>
`;
};

const drawn = new Map<string, Sheet>();

/** Returns a suit in domed enamel with a gold edge and a soft shadow. */
export function pip(suit: Suit, size: number): Sheet {
  const known = drawn.get(suit + size);
  if (known) return known;
  const scale = 2; // drawn at twice the size, for smooth edges
  const whole = suitShape(suit, size * scale);
  const stone = grow(whole, -0.022 * size * scale);
  const colour = isRed(suit) ? enamel('#d3111f', 90) : enamel('#2b2740', 90);
  const made = sheet(size * 1.2, size * 1.2, pen => {
    pen.imageSmoothingQuality = 'high';
    pen.shadowColor = '#2a100066';
    pen.shadowBlur = size * 0.05;
    pen.shadowOffsetY = size * 0.025;
    const thing = relief(whole, material('gold'), 0.05 * size * scale, 'bevel');
    overlay(thing, tint(stone, '#1a0508'));
    overlay(thing, relief(stone, colour, 0.17 * size * scale));
    pen.drawImage(thing, 0, 0, size * 1.2, size * 1.2);
  });
  drawn.set(suit + size, made);
  return made;
}
