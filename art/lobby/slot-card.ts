import {
  blurred,
  clip,
  overlay,
  type Pen,
  type Sheet,
  sameSize,
  sheet,
  tint,
} from '../relief/canvas.ts';
import type { Game } from '../relief/game.ts';
import { mix } from '../relief/materials.ts';
import { drawScene } from '../relief/scene.ts';
import { drawSymbol } from '../relief/symbol.ts';
import { seeded } from '../sound/wave.ts';
import { lamp } from './lamps.ts';

// Draws the lobby card of a slot machine: its main symbol and two others on a polished table, in
// front of the game's blurred scene.

const SIZE = 960; // scaled down by half at the end
const GROUND = 760; // y of the main symbol's base

export async function slotCard(game: Game, id: string): Promise<Sheet> {
  const [main, left, right] = await Promise.all(
    game.card.map(name => drawSymbol(game, { ...game.symbols[name], ribbon: undefined })),
  );
  const things = sameSize(sheet(SIZE, SIZE), pen => {
    drawSymbolAt(pen, tint(left, '#000'), [212, GROUND - 80, 470, -7], 0.4);
    drawSymbolAt(pen, left, [200, GROUND - 92, 460, -7]);
    drawSymbolAt(pen, right, [760, GROUND - 92, 460, 7]);
    drawSymbolAt(
      pen,
      blurred(tint(main, '#000000'), 12),
      [SIZE / 2 + 14, GROUND + 14, 710, 0],
      0.55,
    );
    drawSymbolAt(pen, main, [SIZE / 2, GROUND, 710, 0]);
  });
  const card = await drawScenery(game, id);
  const pen = card.getContext('2d');
  drawReflection(pen, things);
  overlay(card, things);
  return sheet(SIZE / 2, SIZE / 2, on => {
    on.imageSmoothingQuality = 'high';
    on.drawImage(card, 0, 0, SIZE / 2, SIZE / 2);
    darkenCorners(on);
  });
}

/** Draws a symbol with the middle of its base at x, y, tilted by `lean` degrees. */
function drawSymbolAt(
  pen: Pen,
  thing: Sheet,
  [x, y, size, lean]: [x: number, y: number, size: number, lean: number],
  alpha = 1,
): void {
  pen.save();
  pen.globalAlpha = alpha;
  pen.imageSmoothingQuality = 'high';
  pen.translate(x, y);
  pen.rotate((lean * Math.PI) / 180);
  pen.drawImage(thing, -size / 2, -size * 0.95, size, size);
  pen.restore();
}

/**
 * Returns the card's background: the game's blurred scene with lamps in its colours, and a polished
 * table with a gold edge.
 */
async function drawScenery({ scene, colours }: Game, id: string): Promise<Sheet> {
  const [night, shadow, body, light, accent] = colours;
  const rnd = seeded(id);
  const far = await drawScene(scene);
  return sheet(SIZE, SIZE, pen => {
    pen.filter = 'blur(14px)';
    pen.drawImage(far, 640, 60, 1000, 1000, -20, -40, SIZE + 40, SIZE + 40);
    pen.filter = 'none';
    lamp(pen, [SIZE / 2, 420, 560], light, 0.42);
    for (let i = 0; i < 34; i++) {
      const at: [number, number, number] = [rnd() * SIZE, rnd() * 640, 12 + rnd() ** 2 * 46];
      lamp(pen, at, [light, body, accent][i % 3], 0.12 + 0.3 * rnd());
    }
    const top = GROUND - 130;
    const polish = pen.createLinearGradient(0, top, 0, SIZE);
    polish.addColorStop(0, mix(shadow, light, 0.25));
    polish.addColorStop(0.25, shadow);
    polish.addColorStop(1, mix(night, shadow, 0.35));
    pen.fillStyle = polish;
    pen.fillRect(0, top, SIZE, SIZE - top);
    const edge = pen.createLinearGradient(0, 0, SIZE, 0);
    for (const [i, gold] of ['#8a5716', '#ffe9a8', '#e0a83c', '#ffd98a', '#7a4a12'].entries())
      edge.addColorStop(i / 4, gold);
    pen.fillStyle = edge;
    pen.fillRect(0, top - 5, SIZE, 9);
  });
}

function drawReflection(pen: Pen, things: Sheet): void {
  const faint = clip(
    blurred(things, 5),
    sheet(SIZE, SIZE, on => {
      const fade = on.createLinearGradient(0, GROUND, 0, GROUND - 200);
      fade.addColorStop(0, '#0008');
      fade.addColorStop(1, '#0000');
      on.fillStyle = fade;
      on.fillRect(0, 0, SIZE, SIZE);
    }),
  );
  pen.save();
  pen.translate(0, 2 * GROUND - 14);
  pen.scale(1, -1);
  pen.drawImage(faint, 0, 0);
  pen.restore();
}

/** Darkens the corners, as on the other lobby cards. */
function darkenCorners(pen: Pen): void {
  const half = SIZE / 4;
  const dark = pen.createRadialGradient(half, half * 0.95, half * 0.75, half, half, half * 1.5);
  dark.addColorStop(0, '#0000');
  dark.addColorStop(1, '#0009');
  pen.fillStyle = dark;
  pen.fillRect(0, 0, SIZE / 2, SIZE / 2);
}
