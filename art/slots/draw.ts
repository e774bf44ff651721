import { overlay, type Sheet, sheet } from '../relief/canvas.ts';
import { addFrame, type Box, drawConsole } from '../relief/frame.ts';
import type { Game, Picture } from '../relief/game.ts';
import { drawScene } from '../relief/scene.ts';
import { drawSymbol, type SymbolArt } from '../relief/symbol.ts';

// Draws the pictures of a slot machine's page.

const STANDARD_REELS: Box = { x: 146, y: 132, wide: 1492, high: 732 };
const DESK_TOP = 896;

export async function drawSymbolPicture(game: Game, symbol: SymbolArt): Promise<Sheet> {
  const art = await drawSymbol(game, symbol);
  return sheet(256, 256, pen => {
    pen.imageSmoothingQuality = 'high';
    pen.drawImage(art, 0, 0, 256, 256);
  });
}

/** Returns the page's background: the scene with the frame around the reels, and the console. */
export async function drawBackground(game: Game): Promise<Sheet> {
  const art = await drawScene(game.scene);
  const reels = game.reels ?? STANDARD_REELS;
  // The reels cover this area, so a plain colour keeps the file small.
  const pen = art.getContext('2d');
  pen.fillStyle = '#000';
  pen.fillRect(reels.x, reels.y, reels.wide, reels.high);
  if (game.frame.border && !game.frame.file) await addFrame(art, game, reels);
  if (game.frame.desk) overlay(art, drawConsole(game), { y: DESK_TOP });
  return drawScene(game.controls ?? [], art);
}

/** Returns only the frame, for games that show it over the reels. */
export async function drawReelFrame(game: Game): Promise<Sheet> {
  const art = sheet(1920, 1080);
  await addFrame(art, game, game.reels ?? STANDARD_REELS);
  return art;
}

export async function drawPicture({ layers, box }: Picture): Promise<Sheet> {
  const art = await drawScene(layers);
  return box ? sheet(box.wide, box.high, pen => pen.drawImage(art, -box.x, -box.y)) : art;
}
