import '../relief/sources.ts'; // registers the fonts
import { blurred, overlay, type Sheet, sameSize, sheet, tint } from '../relief/canvas.ts';
import { enamel, material } from '../relief/materials.ts';
import { bounds, grow, relief } from '../relief/relief.ts';

// Draws the portal's logo and emblem in chiselled gold.

const letters = (text: string, size: number, space: number): Sheet =>
  sheet(size * (text.length + 1), size * 2, pen => {
    pen.font = `900 ${size}px Cinzel`;
    pen.letterSpacing = `${space}px`;
    pen.fillText(text, size * 0.4, size * 1.05); // high up, where `relief` lights a sheet more brightly
  });

/** Returns gold letters with a dark outline and a shadow. */
function carved(text: string, size: number, space = 0): Sheet {
  const form = letters(text, size, space);
  const ink = tint(grow(form, size * 0.036), '#1a0804');
  return sameSize(form, pen => {
    const on = pen.canvas as Sheet;
    overlay(on, blurred(tint(ink, '#000'), size * 0.03), { y: size * 0.03, alpha: 0.7 });
    overlay(on, ink);
    overlay(on, relief(form, material('gold'), size * 0.075, 'bevel'));
  });
}

const cropped = (art: Sheet, width: number): Sheet => {
  const { x, y, w, h } = bounds(art);
  return sheet(width, Math.round((width * h) / w), pen => {
    pen.imageSmoothingQuality = 'high';
    pen.drawImage(art, x, y, w, h, 0, 0, pen.canvas.width, pen.canvas.height);
  });
};

export const logo = (width = 900): Sheet => cropped(carved('VESKORA', 300, 12), width);

/** Draws the icon for browsers and phones: a gold V on a red disc, on a dark background. */
export function emblem(size: number): Sheet {
  const s = 1024;
  const disc = sheet(s, s, pen => {
    pen.arc(s / 2, s / 2, s * 0.44, 0, 7);
    pen.fill();
  });
  const field = grow(disc, -s * 0.034);
  const letter = cropped(carved('V', 700), s * 0.6);
  const art = sheet(s, s, pen => {
    pen.fillStyle = '#0e0918';
    pen.fillRect(0, 0, s, s);
    const on = pen.canvas as Sheet;
    overlay(on, blurred(tint(disc, '#ffb030'), 46), { alpha: 0.35 });
    overlay(on, relief(disc, material('gold'), s * 0.02));
    overlay(on, relief(field, enamel('#7a1630', 40), s * 0.02, 'bevel'));
    pen.drawImage(letter, (s - letter.width) / 2, (s - letter.height) / 2 + s * 0.02);
  });
  return sheet(size, size, pen => {
    pen.imageSmoothingQuality = 'high';
    pen.drawImage(art, 0, 0, size, size);
  });
}
