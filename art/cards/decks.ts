import { type Image, loadImage } from '@napi-rs/canvas';
import { type Pen, type Sheet, sheet, tint } from '../relief/canvas.ts';
import { grow } from '../relief/relief.ts';
import { court, figure as drawing, isCourt, letter, paper } from './paper.ts';
import { pip, type Suit, suitShape } from './pip.ts';

// Draws the playing cards. Each kind of game has its own design, because it shows the cards in
// another size: card tables, solitaire, video poker, classic poker and the gamble feature of slots.

export type Face = (rank: string, suit: Suit) => Promise<Sheet>;

/**
 * Card for the card tables, 216 by 304 px. Rank and suit are side by side at the top, so that they
 * stay visible whether cards overlap sideways or downwards.
 */
export const tableFace: Face = async (rank, suit) => {
  const [w, h] = [216, 304];
  const figure = isCourt(rank) && (await court(rank, suit, 150));
  return paper(w, h, pen => {
    const beside = rank === '10' ? 106 : 92;
    if (figure) {
      print(pen, figure, { x: 56, y: 56, w: 150, h: 239 });
      drawMargin(pen, suit, beside, 46, 56);
    }
    letter(pen, rank, suit, { x: 15, y: 15, size: 64 });
    stamp(pen, suit, beside, 46, 56);
    if (!figure) stamp(pen, suit, 112, 196, rank === 'A' ? 178 : 152);
  });
};

/**
 * Card for solitaire, without rank and suit at the top: the page writes them, to fit its columns.
 */
export const columnFace: Face = async (rank, suit) => {
  const [w, h] = [216, 304];
  const figure = isCourt(rank) && (await court(rank, suit, 150));
  return paper(w, h, pen => {
    if (figure) print(pen, figure, { x: (w - 150) / 2, y: 58, w: 150, h: 239 });
    else stamp(pen, suit, w / 2, 186, rank === 'A' ? 178 : 152);
  });
};

/** Card for video poker, 524 by 716 px. Rank and suit are large, to read five cards at a glance. */
export const modernFace: Face = async (rank, suit) => {
  const [w, h] = [524, 716];
  const figure = isCourt(rank) && (await court(rank, suit, 392));
  return paper(w, h, pen => {
    // Jacks are drawn facing in the opposite direction to queens and kings. They are mirrored,
    // which leaves the left side free for rank and suit.
    if (figure) {
      print(pen, figure, { x: 116, y: 48, w: 390, h: 622, mirrored: rank === 'J' });
      drawMargin(pen, suit, 84, 300, 116);
      letter(pen, rank, suit, { x: 36, y: 42, size: 170 });
      stamp(pen, suit, 84, 300, 116);
    } else {
      letter(pen, rank, suit, { x: 36, y: 42, size: 220 });
      stamp(pen, suit, 102, 352, 132);
      stamp(pen, suit, 330, 500, rank === 'A' ? 372 : 320);
    }
  });
};

/** Draws a court figure. Blending with `multiply` gives its white areas the ivory of the paper. */
function print(
  pen: Pen,
  figure: Image,
  { x, y, w, h, mirrored }: { x: number; y: number; w: number; h: number; mirrored?: boolean },
): void {
  pen.save();
  pen.globalCompositeOperation = 'multiply';
  pen.translate(x + w / 2, y);
  if (mirrored) pen.scale(-1, 1);
  pen.drawImage(figure, -w / 2, 0, w, h);
  pen.restore();
}

// Positions of the suit signs on number cards: the column (left, middle or right), and the row from
// 0 (top) to 1 (bottom). Signs in the lower half are drawn upside down.
const L = -1;
const M = 0;
const R = 1;
const places: Record<string, [column: number, row: number][]> = {
  A: [[M, 0.5]],
  2: two(),
  3: [...two(), [M, 0.5]],
  4: four(),
  5: [...four(), [M, 0.5]],
  6: six(),
  7: [...six(), [M, 0.25]],
  8: [...six(), [M, 0.25], [M, 0.75]],
  9: [...eight(), [M, 0.5]],
  10: [...eight(), [M, 1 / 6], [M, 5 / 6]],
};
function two(): [number, number][] {
  return [
    [M, 0],
    [M, 1],
  ];
}
function four(): [number, number][] {
  return [L, R].flatMap((side): [number, number][] => [
    [side, 0],
    [side, 1],
  ]);
}
function six(): [number, number][] {
  return [...four(), [L, 0.5], [R, 0.5]];
}
function eight(): [number, number][] {
  return [L, R].flatMap(side => [0, 1 / 3, 2 / 3, 1].map((row): [number, number] => [side, row]));
}

/**
 * Classic card, 460 by 632 px: rank and suit in two corners, as many suit signs as the rank says,
 * and double-headed court figures.
 */
export const classicFace: Face = async (rank, suit) => {
  const [w, h] = [460, 632];
  const figure = isCourt(rank) && (await court(rank, suit, 324));
  return paper(w, h, pen => {
    if (figure) drawPanel(pen, 68, 57, 324, 518, () => pen.drawImage(figure, 68, 57, 324, 518));
    const size = rank === 'A' ? 240 : 96;
    for (const [column, row] of places[rank] ?? []) {
      const [x, y] = [w / 2 + column * 92, 122 + row * 388];
      upsideDown(pen, x, y, row > 0.5, () => stamp(pen, suit, x, y, size));
    }
    for (const lower of [false, true])
      upsideDown(pen, w / 2, h / 2, lower, () => {
        letter(pen, rank, suit, { x: 38, y: 26, size: 58, middle: true });
        stamp(pen, suit, 38, 118, 42);
      });
  });
};

/** Card for the gamble feature of slot machines, 320 by 456 px: one large suit over fine lines. */
export const gambleFace: Face = async (rank, suit) => {
  const [w, h] = [320, 456];
  return paper(w, h, pen => {
    pen.strokeStyle = '#a8803c40';
    pen.lineWidth = 1;
    pen.beginPath();
    for (let turn = 0; turn < 24; turn++) {
      const a = (turn * Math.PI) / 12;
      pen.moveTo(w / 2 + Math.cos(a) * 46 + 74, h / 2 + Math.sin(a) * 46);
      pen.arc(w / 2 + Math.cos(a) * 46, h / 2 + Math.sin(a) * 46, 74, 0, 7);
    }
    pen.stroke();
    pen.strokeStyle = '#a8803c90';
    pen.beginPath();
    pen.roundRect(56, 26, w - 112, h - 52, 18);
    pen.stroke();
    stamp(pen, suit, w / 2, h / 2, 190);
    for (const lower of [false, true])
      upsideDown(pen, w / 2, h / 2, lower, () => {
        letter(pen, rank, suit, { x: 34, y: 24, size: 44, middle: true });
        stamp(pen, suit, 34, 96, 36);
      });
  });
};

const JESTER = new URL('jester.webp', import.meta.url);

/** Returns the joker card: a jester in front of a rising sun. */
export const joker = async (w: number, h: number): Promise<Sheet> => {
  const [sun, fool] = await Promise.all([drawing('joker', w * 2, h * 2), loadImage(JESTER)]);
  return paper(w, h, pen => {
    pen.imageSmoothingQuality = 'high';
    pen.drawImage(sun, 0, 0, w, h);
    pen.save();
    pen.shadowColor = '#3a1000a0';
    pen.shadowBlur = 22;
    pen.shadowOffsetY = 9;
    pen.drawImage(fool, 0.04 * w, 0.03 * h, 0.92 * w, 0.92 * h);
    pen.restore();
  });
};

function stamp(pen: Pen, suit: Suit, x: number, y: number, size: number): void {
  const thing = pip(suit, size);
  pen.drawImage(thing, x - thing.width / 2, y - thing.height / 2);
}

/**
 * Paints a margin in the colour of the paper around a suit, to separate it from the figure behind.
 */
function drawMargin(pen: Pen, suit: Suit, x: number, y: number, size: number): void {
  const shape = tint(grow(suitShape(suit, size * 1.1), size * 0.045), '#fef6e4');
  pen.drawImage(shape, x - shape.width / 2, y - shape.height / 2);
}

function upsideDown(pen: Pen, x: number, y: number, turned: boolean, draw: () => void): void {
  pen.save();
  pen.translate(x, y);
  if (turned) pen.rotate(Math.PI);
  pen.translate(-x, -y);
  draw();
  pen.restore();
}

/** Draws a framed panel on a card. `draw` paints its content, which is clipped to the frame. */
function drawPanel(pen: Pen, x: number, y: number, w: number, h: number, draw: () => void): void {
  pen.save();
  pen.beginPath();
  pen.roundRect(x, y, w, h, w * 0.045);
  pen.save();
  pen.clip();
  pen.fillStyle = '#fffaec';
  pen.fillRect(x, y, w, h);
  draw();
  pen.restore();
  pen.strokeStyle = '#b8822c';
  pen.lineWidth = w * 0.014;
  pen.stroke();
  pen.restore();
}

export const SUITS: Suit[] = ['s', 'h', 'd', 'c'];

/**
 * Returns all faces of a deck on one sheet, with a row for each suit and a column for each rank.
 */
export async function deckSheet(face: Face, ranks: string[]): Promise<Sheet> {
  const first = await face(ranks[0], SUITS[0]);
  const all = sheet(first.width * ranks.length, first.height * SUITS.length);
  const pen = all.getContext('2d');
  for (const [row, suit] of SUITS.entries())
    for (const [column, rank] of ranks.entries())
      pen.drawImage(await face(rank, suit), column * first.width, row * first.height);
  return all;
}
