import { readFileSync } from 'node:fs';
import { GlobalFonts, type Image, loadImage } from '@napi-rs/canvas';
import sharp from 'sharp';
import { type Pen, type Sheet, sheet } from '../relief/canvas.ts';
import { isRed, type Suit } from './pip.ts';

// Parts that all decks share: the paper, the rank's letter and the court figures.

GlobalFonts.registerFromPath(
  new URL(
    import.meta.resolve(
      '@fontsource/barlow-condensed/files/barlow-condensed-latin-800-normal.woff2',
    ),
  ).pathname,
  'Barlow Condensed',
);

export const isCourt = (rank: string) => 'JQK'.includes(rank);

const FIGURES = new URL('../solid/courts/', import.meta.url);

/**
 * Returns a card of ivory paper with rounded corners and a thin gold edge. `draw` paints its face,
 * which is clipped to the card.
 */
export function paper(w: number, h: number, draw: (pen: Pen) => void): Sheet {
  return sheet(w, h, pen => {
    const corner = w * 0.085;
    pen.roundRect(0, 0, w, h, corner);
    pen.clip();
    const light = pen.createLinearGradient(0, 0, w, h);
    light.addColorStop(0, '#fffdf4');
    light.addColorStop(0.5, '#fdf3dc');
    light.addColorStop(1, '#ecd9b2');
    pen.fillStyle = light;
    pen.fillRect(0, 0, w, h);
    draw(pen);
    const gold = pen.createLinearGradient(0, 0, w, h);
    gold.addColorStop(0, '#ffe9a8');
    gold.addColorStop(0.5, '#b8822c');
    gold.addColorStop(1, '#f2cf7a');
    pen.strokeStyle = gold;
    pen.lineWidth = w * 0.018;
    pen.beginPath();
    pen.roundRect(w * 0.009, w * 0.009, w * 0.982, h - w * 0.018, corner * 0.95);
    pen.stroke();
  });
}

/**
 * Writes a rank, `size` px high. `y` is its top, `x` its left edge (with `middle`: its centre). The
 * ten is written narrower.
 */
export function letter(
  pen: Pen,
  rank: string,
  suit: Suit,
  { x, y, size, middle = false }: { x: number; y: number; size: number; middle?: boolean },
): void {
  pen.save();
  pen.translate(x, y + size);
  pen.scale(rank === '10' ? 0.8 : 1, 1);
  const ink = pen.createLinearGradient(0, -size, 0, 0);
  ink.addColorStop(0, isRed(suit) ? '#d8141f' : '#2a2438');
  ink.addColorStop(1, isRed(suit) ? '#a00a18' : '#0c0912');
  pen.fillStyle = ink;
  pen.font = `800 ${size / 0.7}px "Barlow Condensed"`; // capitals are 0.7 of the font size high
  pen.textAlign = middle ? 'center' : 'left';
  pen.fillText(rank, 0, 0);
  pen.restore();
}

/** Returns a court figure, `w` px wide, without the frame and suit signs of its card. */
export const court = (rank: string, suit: Suit, w: number): Promise<Image> =>
  figure(`${rank}${suit.toUpperCase()}`, w, (w * 262) / 164);

const figures = new Map<string, Promise<Image>>();

/** Returns a drawing from solid/courts, rendered at the given size. Drawings are cached. */
export function figure(name: string, w: number, h: number): Promise<Image> {
  const key = [name, w, h].join();
  const drawing = figures.get(key) ?? draw();
  figures.set(key, drawing);
  return drawing;

  async function draw() {
    const svg = readFileSync(new URL(`${name}.svg`, FIGURES), 'utf8')
      .replace(/<use [^>]*(height="55.68"|fill="none")[^>]*><\/use>/g, '')
      .replace('viewBox="-120 -168 240 336"', 'viewBox="-82 -131 164 262"')
      .replace(/ height="\d+"/, ` height="${Math.round(h)}"`)
      .replace(/ width="\d+"/, ` width="${Math.round(w)}"`);
    return loadImage(await sharp(Buffer.from(svg)).png().toBuffer());
  }
}
