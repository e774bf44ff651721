import { Path2D } from '@napi-rs/canvas';
import { clip, overlay, type Sheet, sheet } from '../relief/canvas.ts';
import { enamel, material } from '../relief/materials.ts';
import { grow, relief } from '../relief/relief.ts';

// Draws the card backs: lacquer with a golden lattice and a medallion in the middle.

const COLOURS = { red: ['#d8202e', '#6a0a18'], black: ['#4a4358', '#0e0b16'] };

export function back(
  w: number,
  h: number,
  { colour = 'red', sign }: { colour?: keyof typeof COLOURS; sign?: string } = {},
): Sheet {
  const [light, dark] = COLOURS[colour];
  const [corner, edge] = [w * 0.085, w * 0.055];
  const medal = w * 0.25;
  return sheet(w, h, pen => {
    pen.roundRect(0, 0, w, h, corner);
    pen.clip();
    const rim = pen.createLinearGradient(0, 0, w, h);
    for (const [at, ink] of ['#fff3c8', '#d99a30', '#8a5716', '#ffe09a'].entries())
      rim.addColorStop(at / 3, ink);
    pen.fillStyle = rim;
    pen.fillRect(0, 0, w, h);

    const field = sheet(w, h, on => {
      on.roundRect(edge / 2, edge / 2, w - edge, h - edge, corner * 0.8);
      on.clip();
      const ground = on.createRadialGradient(w * 0.45, h * 0.38, 0, w / 2, h / 2, h * 0.62);
      ground.addColorStop(0, light);
      ground.addColorStop(1, dark);
      on.fillStyle = ground;
      on.fillRect(0, 0, w, h);
      on.strokeStyle = '#ffd98a80';
      on.lineWidth = w * 0.006;
      const step = (w - 3 * edge) / 8;
      on.beginPath();
      for (let x = -h - step * 8; x < w + h; x += step) {
        on.moveTo(w / 2 + x, h / 2 - h);
        on.lineTo(w / 2 + x + 2 * h, h / 2 + h);
        on.moveTo(w / 2 - x, h / 2 - h);
        on.lineTo(w / 2 - x - 2 * h, h / 2 + h);
      }
      on.stroke();
      on.strokeStyle = '#ffdf9a';
      on.lineWidth = w * 0.009;
      on.beginPath();
      on.roundRect(edge * 1.4, edge * 1.4, w - edge * 2.8, h - edge * 2.8, corner * 0.55);
      on.stroke();
    });
    pen.drawImage(field, 0, 0);
    pen.shadowColor = '#0009';
    pen.shadowBlur = w * 0.05;
    pen.shadowOffsetY = w * 0.02;
    pen.drawImage(
      medallion(medal * 2, light, sign),
      w / 2 - medal,
      h / 2 - medal,
      medal * 2,
      medal * 2,
    );
  });
}

/** Returns an enamel medallion with a gold rim. It shows the given sign, or a compass rose. */
function medallion(size: number, colour: string, sign?: string): Sheet {
  const s = size * 2;
  const disc = sheet(s, s, pen => {
    pen.arc(s / 2, s / 2, s * 0.46, 0, 7);
    pen.fill();
  });
  const inner = grow(disc, -0.05 * s);
  const medal = relief(disc, material('gold'), s * 0.03);
  overlay(medal, relief(inner, enamel(colour, 60), s * 0.03, 'bevel'));
  const emblem = sheet(s, s, pen => {
    pen.translate(s / 2, s / 2);
    if (sign) {
      pen.font = `900 ${s * 0.62}px Cinzel`;
      pen.textAlign = 'center';
      pen.fillText(sign, 0, s * 0.22);
      return;
    }
    pen.scale(s / 512, s / 512);
    pen.fill(
      new Path2D(
        'M0-180 30-72 100-100 72-30 180 0 72 30 100 100 30 72 0 180-30 72-100 100-72 30-180 0-72-30-100-100-30-72Z',
      ),
    );
  });
  overlay(medal, clip(relief(emblem, material('gold'), s * 0.03, 'bevel'), inner));
  return medal;
}
