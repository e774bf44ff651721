import { clip, overlay, type Pen, type Sheet, sameSize, sheet, tint } from './canvas.ts';
import { finish } from './finish.ts';
import type { Game } from './game.ts';
import { type Material, material } from './materials.ts';
import { neon } from './neon.ts';
import { plate } from './plate.ts';
import { type Cut, grow, recolour, relief, relight } from './relief.ts';
import { ribbon } from './ribbon.ts';
import { fit, isPath, type Place, pieces, points, type Source, source } from './sources.ts';

// Draws the symbols of slot machines. A symbol is a stack of parts on a square of 512 px. One
// outline, shadow, colour wash and rim light for all parts make them look like a single object.

export interface Figure {
  of: string; // see sources.ts
  at?: Place; // default: the whole symbol; paths keep the position in which they are drawn
  in?: string; // `wood, gold`: materials, largest piece first; all further pieces get the last
  without?: number; // number of a piece to leave out
  on?: string; // material of the wire between and around the pieces
  edge?: string; // material of a raised border, for letters and badges
  r?: number; // px over which the form rises from its edge: lines 4–8, metal 12–20, bodies 30–60
  cut?: Cut;
  turn?: number;
  flip?: boolean;
  twin?: boolean; // adds a mirrored copy: horns, lapels, wings
  share?: number; // how much a 3D emoji takes on the colour of the material, 0 to 1
}
export interface SymbolArt {
  plate?: boolean; // puts the symbol on the game's plate; used for people and heads
  letter?: string; // a playing card's letter; needs no parts
  in?: string; // colour of this letter; default: the game's
  parts?: Figure[];
  ribbon?: 'WILD' | 'SCATTER' | 'BONUS';
}

/** Returns copies of a part in several places: `many({ of: '*pearl' }, 48, '60,134 176,96')`. */
export const many = (part: Figure, size: number, places: string): Figure[] =>
  points(places).map(([x, y]) => ({ ...part, at: [x, y, size] }));

export async function drawSymbol(game: Game, symbol: SymbolArt): Promise<Sheet> {
  const art = sheet(512, 512);
  const whole: Place = symbol.ribbon ? [256, 218, 396] : [256, 256, 436];
  if (symbol.plate) addPart(art, plate(game));
  if (symbol.letter)
    addPart(art, await letter(game, symbol.letter, symbol.in ?? game.letters ?? game.colours[2]));
  for (const part of symbol.parts ?? []) {
    addPart(art, await drawPart(part, part.at ?? (isPath(part.of) ? undefined : whole)));
  }
  return symbol.ribbon ? ribbon(game, symbol.ribbon, art) : finish(game, art);
}

/** Lays a part on top of the others. Its soft shadow falls only on them, not on the background. */
function addPart(art: Sheet, part: Sheet): void {
  const pen = art.getContext('2d');
  pen.save();
  pen.globalCompositeOperation = 'source-atop';
  pen.shadowColor = '#08030cc0';
  pen.shadowBlur = 14;
  pen.shadowOffsetX = 5;
  pen.shadowOffsetY = 8;
  pen.drawImage(part, 0, 0);
  pen.restore();
  pen.drawImage(part, 0, 0);
}

/** Returns one part as a lit form. Scenes use it, too, on sheets of other sizes. */
export async function drawPart(part: Figure, place?: Place, side = 512): Promise<Sheet> {
  const names = part.in?.split(', ') ?? [];
  const from = await source(part.of, names);
  // With `twin`, a path is the right half of a symmetrical drawing, and the whole drawing is fitted
  // into its place. Any other source is fitted first and then gets a mirrored copy on the opposite
  // side of the symbol.
  const whole = part.twin && isPath(part.of) ? { ...from, draw: withMirrored(from.draw) } : from;
  const shape = fit(whole, place, part.turn, part.flip, side);
  if (part.twin && whole === from) overlay(shape, mirrored(shape));
  if (part.without !== undefined) removePiece(shape, part.without);
  if (from.kind === 'painting') return shape;
  const art = surface(shape, from.kind, part, names.map(material));
  return part.edge ? edged(shape, art, material(part.edge)) : art;
}

function removePiece(shape: Sheet, unwanted: number): void {
  const pen = shape.getContext('2d');
  const image = pen.getImageData(0, 0, shape.width, shape.height);
  pieces(shape).forEach((piece, i) => {
    if (piece === unwanted) image.data[i * 4 + 3] = 0;
  });
  pen.putImageData(image, 0, 0);
}

function edged(shape: Sheet, inside: Sheet, metal: Material): Sheet {
  const art = relief(grow(shape, 12), metal, 9, 'bevel');
  overlay(art, tint(grow(shape, 1.5), '#12060c'));
  overlay(art, inside);
  return art;
}

function surface(shape: Sheet, kind: Source['kind'], part: Figure, materials: Material[]): Sheet {
  const [first, ...more] = materials;
  if (kind === 'stone') return first ? recolour(shape, first) : shape;
  if (kind === 'object') return relight(shape, part.r, first, part.share);
  if (!part.on && !more.length) return relief(shape, first ?? material('gold'), part.r, part.cut);

  // A dark base lies under all pieces and fills the gaps between them. With `on`, its visible parts
  // become a wire of that material.
  const body = grow(grow(shape, 14), -8);
  const art = tint(body, '#0b0610');
  if (part.on) overlay(art, relief(clip(body, grow(shape, 1), true), material(part.on), 6));
  overlay(
    art,
    relief(shape, [first, ...more], part.r, part.cut, more.length ? pieces(shape) : undefined),
  );
  return art;
}

const withMirrored = (draw: (pen: Pen) => void) => (pen: Pen) => {
  draw(pen);
  pen.save();
  pen.translate(512, 0);
  pen.scale(-1, 1);
  draw(pen);
  pen.restore();
};

const mirrored = (s: Sheet) =>
  sameSize(s, pen => {
    pen.scale(-1, 1);
    pen.drawImage(s, -s.width, 0);
  });

async function letter(game: Game, text: string, inside: string): Promise<Sheet> {
  const at: Place = [256, 256, text.length > 1 ? 400 : 372];
  if (game.neon) return neon(fit(await source(`~${text}`), at), inside, game.neon);
  return drawPart({ of: `=${text}`, in: inside, edge: game.metal, r: 15, cut: 'bevel' }, at);
}
