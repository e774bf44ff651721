import { mkdirSync, readdirSync, writeFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { lay, type Sheet, sheet } from '../relief/canvas.ts';
import { addFrame, type Box, drawDesk } from '../relief/frame.ts';
import type { Game } from '../relief/game.ts';
import { drawScene } from '../relief/scene.ts';
import { drawSymbol } from '../relief/symbol.ts';

// Every slot machine is one file of data beside this one, named like the game.

const KB = 1024;
const STANDARD_REELS: Box = { x: 146, y: 132, wide: 1492, high: 732 };
const DESK_TOP = 896;

const folder = (path: string) => fileURLToPath(new URL(path, import.meta.url));

export const slotIds = readdirSync(folder('.'))
  .map(file => file.replace('.ts', ''))
  .filter(id => id !== 'draw');

const load = async (id: string): Promise<Game> => (await import(`./${id}.ts`)).game;

/** Draws all pictures of a game, or only those named. */
export async function drawSlot(id: string, only: string[] = []): Promise<void> {
  const game = await load(id);
  const out = folder(`../../public/games/${id}/assets/img`);
  mkdirSync(out, { recursive: true });
  const wanted = (name: string) => !only.length || only.includes(name);

  for (const [name, symbol] of Object.entries({ ...game.symbols, ...game.extras })) {
    if (!wanted(name)) continue;
    const art = await drawSymbol(game, symbol);
    writeFileSync(`${out}/${name}.webp`, packed(smaller(art, 256), 88, 25 * KB));
  }
  if (wanted('bg')) writeFileSync(`${out}/bg.webp`, packed(await stage(game), 84, 220 * KB));
  const { file } = game.frame;
  if (file && wanted(file)) {
    const ring = sheet(1920, 1080);
    await addFrame(ring, game, game.reels ?? STANDARD_REELS);
    writeFileSync(`${out}/${file}.webp`, packed(ring, 84, 220 * KB));
  }
  for (const [name, { layers, box }] of Object.entries(game.pictures ?? {})) {
    if (!wanted(name)) continue;
    const art = await drawScene(layers);
    const part = box && sheet(box.wide, box.high, pen => pen.drawImage(art, -box.x, -box.y));
    writeFileSync(`${out}/${name}.webp`, packed(part ?? art, 84, 220 * KB));
  }
}

/** The scene with all that stands still on it: the ring round the reels and the console. */
async function stage(game: Game): Promise<Sheet> {
  const art = await drawScene(game.scene);
  const reels = game.reels ?? STANDARD_REELS;
  // Nobody sees the scene behind the drums: a plain ground keeps the file small.
  const pen = art.getContext('2d');
  pen.fillStyle = '#000';
  pen.fillRect(reels.x, reels.y, reels.wide, reels.high);
  if (game.frame.border && !game.frame.file) await addFrame(art, game, reels);
  if (game.frame.desk) lay(art, drawDesk(game), { y: DESK_TOP });
  return drawScene(game.controls ?? [], art);
}

export const slotScene = async (id: string) => drawScene((await load(id)).scene);

/** The object that stands for the game, large and without its ribbon. */
export async function slotHero(id: string): Promise<Sheet> {
  const game = await load(id);
  const symbol = game.symbols[game.hero ?? Object.keys(game.symbols)[0]];
  return drawSymbol(game, { ...symbol, ribbon: undefined });
}

function smaller(art: Sheet, size: number): Sheet {
  return sheet(size, size, pen => {
    pen.imageSmoothingQuality = 'high';
    pen.drawImage(art, 0, 0, size, size);
  });
}

function packed(art: Sheet, quality: number, most: number): Buffer {
  const file = art.toBuffer('image/webp', quality);
  return file.length > most && quality > 40 ? packed(art, quality - 4, most) : file;
}
