import type { Pen } from '../relief/canvas.ts';

/** Adds the light of an out-of-focus lamp to the picture. `strength` is between 0 and 1. */
export function lamp(
  pen: Pen,
  [x, y, r]: [x: number, y: number, radius: number],
  colour: string,
  strength: number,
): void {
  const light = pen.createRadialGradient(x, y, 0, x, y, r);
  const shade = (share: number) =>
    colour +
    Math.round(255 * strength * share)
      .toString(16)
      .padStart(2, '0');
  // Small lamps are blurred discs with a visible edge, large ones a soft glow.
  const [middle, edge] = r > 100 ? [0.4, 0.35] : [0.84, 0.8];
  light.addColorStop(0, shade(1));
  light.addColorStop(middle, shade(edge));
  light.addColorStop(1, shade(0));
  pen.save();
  pen.globalCompositeOperation = 'lighter';
  pen.fillStyle = light;
  pen.fillRect(x - r, y - r, r * 2, r * 2);
  pen.restore();
}
