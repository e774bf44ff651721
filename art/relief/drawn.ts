import type { Pen } from './canvas.ts';
import { mix } from './materials.ts';
import { seeded } from './noise.ts';

// Draws small objects in shades of grey, which `recolour` replaces with the colours of a material.
// Gems consist of flat facets, because `relief` would round them.

type Point = [x: number, y: number];

function facets(pen: Pen, faces: Point[][], lightness: (face: Point[]) => number): void {
  const chance = seeded(5);
  for (const face of faces) {
    const grey = Math.max(0, Math.min(1, lightness(face) + (chance() - 0.5) * 0.4));
    pen.fillStyle = mix('#000000', '#ffffff', grey);
    pen.strokeStyle = mix('#000000', '#ffffff', Math.min(1, grey + 0.2));
    pen.lineWidth = 2;
    pen.beginPath();
    for (const [x, y] of face) pen.lineTo(x, y);
    pen.closePath();
    pen.fill();
    pen.stroke();
  }
}

const middle = (face: Point[], axis: 0 | 1) =>
  face.reduce((sum, p) => sum + p[axis], 0) / face.length;

/**
 * Draws a brilliant-cut diamond from the side. Jewellers call its flat top the table and its widest
 * line the girdle.
 */
export function diamond(pen: Pen): void {
  const table: Point[] = [136, 196, 256, 316, 376].map(x => [x, 92]);
  const girdle: Point[] = [36, 120, 210, 302, 392, 476].map(x => [x, 196]);
  const tip: Point = [256, 456];
  const waist = girdle
    .slice(1)
    .map((p, i): Point => [((p[0] + girdle[i][0]) / 2) * 0.52 + 256 * 0.48, 312]);
  const faces: Point[][] = [];
  for (let i = 0; i < 5; i++) {
    faces.push([table[i], girdle[i], girdle[i + 1]]);
    if (i < 4) faces.push([table[i], table[i + 1], girdle[i + 1]]);
    faces.push([girdle[i], girdle[i + 1], waist[i]]);
    faces.push(i ? [waist[i - 1], girdle[i], waist[i], tip] : [girdle[0], waist[0], tip]);
  }
  faces.push([waist[4], girdle[5], tip]);
  facets(pen, faces, f => {
    const above = middle(f, 1) < 190;
    const turned = f.length === 4 ? -0.12 : 0.1; // kite-shaped facets face away from the light
    return (above ? 0.9 : 0.66 + turned) - (middle(f, 0) - 100) / 900;
  });
  glint(pen, 168, 150, 54);
  glint(pen, 330, 232, 34);
}

/** Draws a star-shaped sparkle. */
function glint(pen: Pen, x: number, y: number, r: number): void {
  pen.fillStyle = '#ffffff';
  pen.beginPath();
  for (let i = 0; i < 8; i++) {
    const reach = i % 2 ? r * 0.1 : r;
    pen.lineTo(x + reach * Math.cos((i * Math.PI) / 4), y + reach * Math.sin((i * Math.PI) / 4));
  }
  pen.fill();
}

/** Draws a gem from above: eight facets around a flat centre. */
export function gem(pen: Pen): void {
  const ring = (r: number): Point[] =>
    Array.from({ length: 8 }, (_, i) => {
      const a = ((i + 0.5) * Math.PI) / 4;
      return [256 + r * Math.cos(a), 256 + r * Math.sin(a)];
    });
  const [outer, inner] = [ring(220), ring(120)];
  const faces = outer.map((p, i): Point[] => [p, outer[(i + 1) % 8], inner[(i + 1) % 8], inner[i]]);
  facets(pen, [...faces, inner], f =>
    f.length === 8 ? 0.6 : 0.5 - (middle(f, 0) + middle(f, 1) - 512) / 520,
  );
}

/** Draws a coin that lies flat, seen at an angle from above. */
export function coin(pen: Pen): void {
  const oval = (y: number, w: number, h: number) => {
    pen.beginPath();
    pen.ellipse(256, y, w, h, 0, 0, 7);
  };
  const across = (...greys: string[]) => {
    const fall = pen.createLinearGradient(40, 130, 472, 330);
    for (const [i, grey] of greys.entries()) fall.addColorStop(i / (greys.length - 1), grey);
    return fall;
  };
  pen.fillStyle = across('#808080', '#a0a0a0', '#404040', '#282828');
  oval(290, 216, 118);
  pen.fill();
  pen.fillRect(40, 236, 432, 54);
  pen.fillStyle = across('#f4f4f4', '#c0c0c0', '#a0a0a0', '#888888');
  oval(236, 216, 118);
  pen.fill();
  pen.lineWidth = 16;
  pen.strokeStyle = across('#606060', '#707070', '#e8e8e8', '#ffffff');
  oval(236, 164, 84);
  pen.stroke();
}

export function pearl(pen: Pen): void {
  const glow = pen.createRadialGradient(190, 170, 10, 256, 256, 230);
  glow.addColorStop(0, '#ffffff');
  glow.addColorStop(0.3, '#fff4ee');
  glow.addColorStop(0.62, '#ecd6e6');
  glow.addColorStop(0.86, '#a692c6');
  glow.addColorStop(1, '#d9c8f0');
  pen.fillStyle = glow;
  pen.arc(256, 256, 220, 0, 7);
  pen.fill();
}

/** Returns a function that draws an animal's eye. With `slit` the pupil is a vertical slit. */
export const eye =
  (slit = false) =>
  (pen: Pen): void => {
    const disc = (grey: string | CanvasGradient, x: number, y: number, w: number, h = w) => {
      pen.fillStyle = grey as string;
      pen.beginPath();
      pen.ellipse(x, y, w, h, 0, 0, 7);
      pen.fill();
    };
    disc('#060606', 256, 256, 220);
    const iris = pen.createRadialGradient(256, 330, 20, 256, 256, 190);
    iris.addColorStop(0, '#e0e0e0');
    iris.addColorStop(0.5, '#a8a8a8');
    iris.addColorStop(1, '#505050');
    disc(iris, 256, 256, 184);
    disc('#000000', 256, 256, slit ? 44 : 104, slit ? 168 : 104);
    disc('#ffffff', 190, 176, 46);
    disc('#d0d0d0', 316, 340, 20);
  };

/** Draws a spiral of light, used as a portal through time. */
export function vortex(pen: Pen): void {
  for (let r = 220; r > 6; r -= 4) {
    for (let i = 0; i < 90; i++) {
      const a = (i * Math.PI) / 45;
      const wave = 0.5 + 0.5 * Math.sin(4 * a + 34 * Math.log(r + 30));
      const grey = 0.12 + 0.5 * wave ** 1.6 + 0.5 * (1 - r / 220) ** 2;
      pen.fillStyle = mix('#000000', '#ffffff', Math.min(1, grey));
      pen.beginPath();
      pen.moveTo(256, 256);
      pen.arc(256, 256, r, a, a + 0.09);
      pen.fill();
    }
  }
}

/** Draws the reflection on the upper left of a glass ball. */
export function gleam(pen: Pen): void {
  const fall = pen.createLinearGradient(100, 60, 380, 460);
  fall.addColorStop(0, '#fffffff0');
  fall.addColorStop(1, '#ffffff20');
  pen.fillStyle = fall;
  pen.beginPath();
  pen.moveTo(90, 330);
  pen.bezierCurveTo(60, 180, 170, 70, 330, 70);
  pen.bezierCurveTo(210, 110, 140, 200, 90, 330);
  pen.fill();
}
