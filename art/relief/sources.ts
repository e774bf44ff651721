import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { GlobalFonts, loadImage, Path2D } from '@napi-rs/canvas';
import { type Pen, type Sheet, sheet } from './canvas.ts';
import { coin, diamond, eye, gem, gleam, pearl, vortex } from './drawn.ts';
import { face } from './face.ts';
import { bounds } from './relief.ts';
import { shapes } from './shapes/index.ts';

// `source` returns a shape or picture by name. All are drawn on a square of 512 px; `fit` scales
// them and puts them in place.
//   @seahorse   silhouette from the icon package
//   1f42c       3D emoji, by its code point
//   =K  ~K      letters, with and without serifs
//   *diamond    drawn in drawn.ts or shapes/; *woman and *man are faces, whose `in` lists the
//               colours of skin, lips, eyes and brows
//   M96,84H420  SVG path

export interface Source {
  kind: 'form' | 'object' | 'stone' | 'painting'; // lit by `relief`, `relight`, `recolour` or nothing
  draw: (pen: Pen) => void;
}
export type Place = [x: number, y: number, size: number]; // middle and longer side
export type Point = [x: number, y: number];

/** Parses points in SVG notation: `60,134 176,96`. */
export const points = (text: string) => text.split(' ').map(p => p.split(',').map(Number) as Point);

const packaged = createRequire(import.meta.url).resolve;
const font = (file: string, name: string) =>
  GlobalFonts.registerFromPath(packaged(`@fontsource/${file}`), name);
font('cinzel/files/cinzel-latin-900-normal.woff2', 'Cinzel');
font('barlow-condensed/files/barlow-condensed-latin-800-normal.woff2', 'Barlow Condensed');

const icons: Record<string, { body: string }> = JSON.parse(
  readFileSync(packaged('@iconify-json/game-icons/icons.json'), 'utf8'),
).icons;

const drawn: Record<string, Source['draw']> = {
  coin,
  diamond,
  gem,
  pearl,
  vortex,
  eye: eye(),
  'slit-eye': eye(true),
};

export async function source(name: string, colours: string[] = []): Promise<Source> {
  const rest = name.slice(1);
  if (name[0] === '@') return silhouette(rest);
  if (name[0] === '=') return letters(rest, 'Cinzel');
  if (name[0] === '~') return letters(rest, 'Barlow Condensed');
  if (isPath(name)) return path(shapes[rest] ?? name);
  if (rest === 'woman' || rest === 'man') return { kind: 'painting', draw: face(rest, colours) };
  if (rest === 'gleam') return { kind: 'painting', draw: gleam };
  if (name[0] === '*') {
    if (drawn[rest]) return { kind: 'stone', draw: drawn[rest] };
    const known = Object.keys({ ...drawn, ...shapes, gleam, woman: 0, man: 0 }).join(', ');
    throw new Error(`Nothing drawn is called ${rest}. There are: ${known}`);
  }
  const picture = await loadImage(packaged(`@lobehub/fluent-emoji-3d/assets/${name}.webp`));
  return {
    kind: 'object',
    draw: pen => {
      pen.imageSmoothingQuality = 'high';
      pen.drawImage(picture, 41, 41, 430, 430);
    },
  };
}

/**
 * Returns whether a source is a path. Paths keep the position in which they are drawn; all other
 * sources are scaled and moved into their place.
 */
export const isPath = (name: string) =>
  name[0] === 'M' || (name[0] === '*' && name.slice(1) in shapes);

export function path(d: string): Source {
  const line = new Path2D(d);
  return { kind: 'form', draw: pen => pen.fill(line) };
}

function silhouette(name: string): Source {
  if (!icons[name]) throw new Error(`No silhouette ${name}`);
  return path([...icons[name].body.matchAll(/ d="([^"]+)"/g)].map(m => m[1]).join(' '));
}

const letters = (text: string, face: string): Source => ({
  kind: 'form',
  draw: pen => {
    pen.font = `900 300px "${face}"`;
    const size = Math.min(1, 480 / pen.measureText(text).width); // scales down words that are too wide
    pen.font = `900 ${300 * size}px "${face}"`;
    pen.textAlign = 'center';
    pen.fillText(text, 256, 360);
  },
});

/**
 * Draws a source, scaled so that its visible part fills `place`. Without a place it stays as it is.
 */
export function fit(
  { draw }: Source,
  place: Place | undefined,
  turn = 0,
  flip = false,
  side = 512,
): Sheet {
  if (!place) return sheet(side, side, draw);
  const [x, y, size] = place;
  const box = bounds(sheet(512, 512, draw));
  const scale = size / Math.max(box.w, box.h);
  return sheet(side, side, pen => {
    pen.translate(x, y);
    pen.rotate((turn * Math.PI) / 180);
    pen.scale(flip ? -scale : scale, scale);
    pen.translate(-box.x - box.w / 2, -box.y - box.h / 2);
    draw(pen);
  });
}

/**
 * Returns for each pixel the piece of the silhouette to which it belongs. The largest piece is 0,
 * the next one 1.
 */
export function pieces(shape: Sheet): Uint8Array {
  const { width: w, height: h } = shape;
  const px = shape.getContext('2d').getImageData(0, 0, w, h).data;
  const piece = new Int32Array(w * h).fill(-1);
  const sizes: number[] = [];
  const todo: number[] = [];
  const around = [-1, 1, -w, w];
  for (let start = 0; start < piece.length; start++) {
    if (piece[start] >= 0 || px[start * 4 + 3] < 128) continue;
    const id = sizes.push(0) - 1;
    piece[start] = id;
    todo.push(start);
    for (let i = todo.pop(); i !== undefined; i = todo.pop()) {
      sizes[id]++;
      for (const step of around) {
        const next = i + step;
        if (!px[next * 4 + 3] || piece[next] >= 0) continue;
        piece[next] = id;
        // Half-transparent pixels at the edge belong to the piece, but the search doesn't continue
        // from them.
        if (px[next * 4 + 3] >= 128) todo.push(next);
      }
    }
  }
  const order = sizes.map((_, id) => id).sort((a, b) => sizes[b] - sizes[a]);
  const place = Uint8Array.from(sizes, (_, id) => Math.min(255, order.indexOf(id)));
  return Uint8Array.from(piece, id => (id < 0 ? 0 : place[id]));
}
