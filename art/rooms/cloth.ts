import { type Pen, type Sheet, sheet } from '../relief/canvas.ts';
import { noise, seeded } from '../relief/noise.ts';

// What the Romanian backgammon case lies on: a linen cloth with cross-stitched bands at both ends,
// in the sun that comes through a tree.

const [W, H] = [1920, 1080];
const STITCH = 9;
const RED = '#a8121c';
const BLACK = '#2b1418';

/** Half of one band, from its middle outwards, in stitches. */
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

/** Threads of uneven strength, over and under each other. */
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

/** The colour of a stitch, so far from the band's middle and from that of its lozenge. */
function stitchAt(across: number, along: number): string | undefined {
  const [near, far] = [Math.min(across, along), Math.max(across, along)];
  const ring = across + along;
  if (across === HALF) return RED;
  if (across === HALF - 1) return undefined;
  if (ring === 12 || (ring === 11 && near % 2 === 1)) return RED;
  if (ring > 12) return across + (REPEAT / 2 - along) < 3 || ring > 19 ? BLACK : undefined;
  if (ring <= 1) return BLACK;
  // A star of eight petals.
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

/** Two threads, the upper one in the light. */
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
  // The case covers the middle: plain, it weighs nothing.
  pen.fillStyle = '#c9ab80';
  pen.fillRect(380, 180, 1350, 790);
}

/** Twigs between the cloth and the sun, on both sides of the case. */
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
