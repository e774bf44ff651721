import { type Pen, type Sheet, sheet } from '../relief/canvas.ts';
import { noise, seeded } from '../relief/noise.ts';

// Draws the background of Romanian backgammon: a linen cloth with a cross-stitched band at both
// ends, in sunlight that falls through a tree.

const [W, H] = [1920, 1080];
const STITCH = 9;
const RED = '#a8121c';
const BLACK = '#2b1418';

/** Half the width of a cross-stitched band, in stitches. */
const HALF = 13;
const REPEAT = 24;
const BANDS = [170, 1786];

export function embroideredCloth(): Sheet {
  return sheet(W, H, pen => {
    linen(pen);
    for (const x of BANDS) band(pen, x);
    sun(pen);
  });
}

/** Draws the woven threads of the linen, each slightly lighter or darker. */
function linen(pen: Pen): void {
  const cloth = pen.createImageData(W, H);
  for (let y = 0; y < H; y++) {
    for (let x = 0; x < W; x++) {
      const over = (Math.floor(x / 3) + Math.floor(y / 3)) % 2 === 0;
      const thread = over ? noise(x / 60, y / 3) : noise(x / 3 + 50, y / 60);
      const light = 0.86 + 0.1 * thread + (over ? 0.03 : 0);
      const i = (y * W + x) * 4;
      cloth.data.set([238 * light, 222 * light, 190 * light, 255], i);
    }
  }
  pen.putImageData(cloth, 0, 0);
}

/**
 * Returns the colour of a stitch. `across` and `along` are its distances from the middle of the
 * band and from the middle of the repeated diamond pattern.
 */
function stitchAt(across: number, along: number): string | undefined {
  const [near, far] = [Math.min(across, along), Math.max(across, along)];
  const ring = across + along;
  if (across === HALF) return RED;
  if (across === HALF - 1) return undefined;
  if (ring === 12 || (ring === 11 && near % 2 === 1)) return RED;
  if (ring > 12) return across + (REPEAT / 2 - along) < 3 || ring > 19 ? BLACK : undefined;
  if (ring <= 1) return BLACK;
  // A star with eight petals.
  return far <= 5 && near !== 0 && near !== far && ring <= 8 ? RED : undefined;
}

function band(pen: Pen, middle: number): void {
  const rows = Math.ceil(H / STITCH / 2) + 1;
  for (let row = -rows; row <= rows; row++) {
    const along = Math.abs(((row % REPEAT) + REPEAT + REPEAT / 2) % REPEAT) - REPEAT / 2;
    for (let column = -HALF; column <= HALF; column++) {
      const colour = stitchAt(Math.abs(column), Math.abs(along));
      if (colour) stitch(pen, middle + column * STITCH, H / 2 + row * STITCH, colour);
    }
  }
}

/** Draws a cross-stitch: two crossed threads with a shadow and a highlight. */
function stitch(pen: Pen, x: number, y: number, colour: string): void {
  const far = STITCH / 2 - 1;
  const thread = (way: number, stroke: string, width: number, shift = 0) => {
    pen.strokeStyle = stroke;
    pen.lineWidth = width;
    pen.beginPath();
    pen.moveTo(x - far, y - far * way + shift);
    pen.lineTo(x + far, y + far * way + shift);
    pen.stroke();
  };
  pen.lineCap = 'round';
  thread(1, '#3a100a50', 4.4, 1.4);
  thread(-1, '#3a100a50', 4.4, 1.4);
  thread(1, colour, 3.8);
  thread(-1, colour, 3.8);
  thread(-1, '#ffffff38', 1.1, -0.7);
}

function sun(pen: Pen): void {
  const glow = pen.createRadialGradient(260, 60, 100, 700, 420, 1500);
  glow.addColorStop(0, '#fff4cc80');
  glow.addColorStop(0.45, '#ffdc9a30');
  glow.addColorStop(1, '#b0642878');
  pen.fillStyle = glow;
  pen.fillRect(0, 0, W, H);
  pen.globalAlpha = 0.34;
  pen.drawImage(shade(), 0, 0);
  pen.globalAlpha = 1;
  // The backgammon board covers the middle, so a plain colour there keeps the file small.
  pen.fillStyle = '#c9ab80';
  pen.fillRect(380, 180, 1350, 790);
}

/** Returns the shadows of twigs on both sides of the backgammon board. */
function shade(): Sheet {
  const rnd = seeded(5);
  return sheet(W, H, pen => {
    pen.filter = 'blur(9px)';
    pen.fillStyle = '#4a2a1c';
    for (let twig = 0; twig < 14; twig++) {
      let [x, y] = [twig % 3 ? rnd() * 300 - 60 : 1600 + rnd() * 300, (twig / 14) * H];
      let way = 0.3 + rnd() * 1.2;
      for (let nth = 0; nth < 7; nth++) {
        x += Math.cos(way) * 44;
        y += Math.sin(way) * 44;
        way += (rnd() - 0.5) * 0.5;
        leaf(pen, x, y, way + (nth % 2 ? 0.8 : -0.8) + (rnd() - 0.5) * 0.4, 70 + rnd() * 34);
      }
    }
  });
}

function leaf(pen: Pen, x: number, y: number, way: number, long: number): void {
  const at = (along: number, aside: number): [number, number] => [
    x + long * (Math.cos(way) * along - Math.sin(way) * aside),
    y + long * (Math.sin(way) * along + Math.cos(way) * aside),
  ];
  pen.beginPath();
  pen.moveTo(x, y);
  pen.quadraticCurveTo(...at(0.4, 0.42), ...at(1, 0));
  pen.quadraticCurveTo(...at(0.4, -0.42), x, y);
  pen.fill();
}
