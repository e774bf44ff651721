import { type Sheet, sameSize, sheet } from '../relief/canvas.ts';
import { noise, seeded } from '../relief/noise.ts';

// Draws the chess board: maple and rosewood squares with different grain in a walnut frame. The
// page adds the coordinates and a gold rope around the frame.

const SIZE = 920;
const FRAME = 40;
const SQUARE = 105;

type Colour = [number, number, number];

interface Wood {
  dark: Colour;
  light: Colour;
  /** Length and spacing of the wood grain, in px. */
  long: number;
  close: number;
}

const MAPLE: Wood = { dark: [186, 132, 74], light: [236, 196, 134], long: 150, close: 7 };
const ROSEWOOD: Wood = { dark: [72, 28, 18], light: [142, 70, 44], long: 170, close: 6 };
const WALNUT: Wood = { dark: [30, 15, 12], light: [66, 36, 24], long: 240, close: 6 };

/** Returns the colour of a plank at a point. The grain runs in the direction of `along`. */
function colourAt({ dark, light, long, close }: Wood, along: number, across: number): Colour {
  const sway = 9 * noise(along / 110, across / 60);
  const broad = noise(along / long, (across + sway) / (close * 3));
  const fine = noise(along / long, (across + sway) / close);
  const pores = noise(along / 34, across / 1.6);
  const t = 0.5 * broad + 0.34 * fine + 0.16 * pores;
  const part = Math.min(1, Math.max(0, (t - 0.5) * 1.7 + 0.5));
  return dark.map((from, i) => from + (light[i] - from) * part) as Colour;
}

export function chessBoard(): Sheet {
  const rnd = seeded(64);
  const cuts = Array.from({ length: 64 }, () => ({
    along: rnd() * 9000,
    across: rnd() * 9000,
    shade: 0.93 + rnd() * 0.14,
  }));
  const board = sheet(SIZE, SIZE);
  const pen = board.getContext('2d');
  const pixels = pen.createImageData(SIZE, SIZE);
  for (let y = 0; y < SIZE; y++) {
    for (let x = 0; x < SIZE; x++) {
      const col = Math.floor((x - FRAME) / SQUARE);
      const row = Math.floor((y - FRAME) / SQUARE);
      const inside = col >= 0 && col < 8 && row >= 0 && row < 8;
      const [r, g, b] = inside ? square(cuts, row, col, x, y) : frame(x, y);
      pixels.data.set([r, g, b, 255], (y * SIZE + x) * 4);
    }
  }
  pen.putImageData(pixels, 0, 0);
  return addDetails(board);
}

function square(
  cuts: { along: number; across: number; shade: number }[],
  row: number,
  col: number,
  x: number,
  y: number,
): Colour {
  const { along, across, shade } = cuts[row * 8 + col];
  const light = (row + col) % 2 === 0;
  const [u, v] = light ? [x, y] : [y, x];
  const colour = colourAt(light ? MAPLE : ROSEWOOD, u + along, v + across);
  return colour.map(part => part * shade) as Colour;
}

/**
 * Returns the frame's colour at a point. The grain runs along each side; the sides meet in mitred
 * corners.
 */
function frame(x: number, y: number): Colour {
  const side = Math.min(x, SIZE - 1 - x) < Math.min(y, SIZE - 1 - y);
  return side ? colourAt(WALNUT, y, x + 400) : colourAt(WALNUT, x, y);
}

/** Adds the joints between the squares, a gold line around them, and light from the upper left. */
function addDetails(wood: Sheet): Sheet {
  return sameSize(wood, pen => {
    pen.drawImage(wood, 0, 0);
    const end = SIZE - 2 * FRAME;
    pen.lineWidth = 1.4;
    for (let i = 0; i <= 8; i++) {
      const at = FRAME + i * SQUARE;
      pen.strokeStyle = '#2a100a90';
      pen.strokeRect(at, FRAME, 0, end);
      pen.strokeRect(FRAME, at, end, 0);
      pen.strokeStyle = '#ffe8c026';
      pen.strokeRect(at + 1.4, FRAME, 0, end);
      pen.strokeRect(FRAME, at + 1.4, end, 0);
    }

    const gold = pen.createLinearGradient(FRAME, FRAME, SIZE - FRAME, SIZE - FRAME);
    for (const [at, colour] of [
      [0, '#fff0b8'],
      [0.3, '#d99a34'],
      [0.5, '#ffe29a'],
      [0.75, '#a86a1c'],
      [1, '#ffdc8a'],
    ] as const) {
      gold.addColorStop(at, colour);
    }
    pen.strokeStyle = '#140806';
    pen.lineWidth = 7;
    pen.strokeRect(FRAME - 3.5, FRAME - 3.5, end + 7, end + 7);
    pen.strokeStyle = gold;
    pen.lineWidth = 3;
    pen.strokeRect(FRAME - 3, FRAME - 3, end + 6, end + 6);

    const light = pen.createRadialGradient(300, 220, 80, 420, 400, 820);
    light.addColorStop(0, '#fff2d02e');
    light.addColorStop(0.5, '#fff2d000');
    light.addColorStop(1, '#1a060060');
    pen.fillStyle = light;
    pen.fillRect(0, 0, SIZE, SIZE);
  });
}
