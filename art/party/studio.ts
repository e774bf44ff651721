import { type Pen, type Sheet, sheet } from '../relief/canvas.ts';
import { seeded } from '../relief/noise.ts';

// Draws the background of the quiz: a dark studio with light beams, and a neon ring above a floor
// that reflects it.

const [W, H] = [1920, 1080];
const FLOOR = 760;

export function studio(): Sheet {
  return sheet(W, H, pen => {
    const room = pen.createLinearGradient(0, 0, 0, H);
    room.addColorStop(0, '#030a2e');
    room.addColorStop(0.45, '#0a2a8a');
    room.addColorStop(0.7, '#061a5c');
    room.addColorStop(1, '#020720');
    pen.fillStyle = room;
    pen.fillRect(0, 0, W, H);
    pen.globalCompositeOperation = 'screen';
    beams(pen);
    sparks(pen);
    pen.globalCompositeOperation = 'source-over';
    floor(pen);
    pen.globalCompositeOperation = 'screen';
    ring(pen, 400, 860, 330, 1);
    ring(pen, 905, 900, 120, 0.5);
    pen.globalCompositeOperation = 'source-over';
  });
}

function beams(pen: Pen): void {
  pen.filter = 'blur(16px)';
  for (let i = 0; i < 12; i++) {
    const x = 80 + i * 160;
    const foot = 960 + (x - 960) * 1.7;
    const light = pen.createLinearGradient(0, 0, 0, FLOOR);
    light.addColorStop(0, i % 3 ? '#5ab4ff58' : '#b08aff58');
    light.addColorStop(1, '#2a6aff00');
    pen.fillStyle = light;
    pen.beginPath();
    pen.moveTo(x - 10, 0);
    pen.lineTo(x + 10, 0);
    pen.lineTo(foot + 90, FLOOR);
    pen.lineTo(foot - 90, FLOOR);
    pen.fill();
  }
  pen.filter = 'none';
}

/** Draws blurred lamps and screens in the background. */
function sparks(pen: Pen): void {
  const rnd = seeded(4);
  for (let i = 0; i < 70; i++) {
    const [x, y, r] = [rnd() * W, 120 + rnd() * 600, 8 + rnd() * 34];
    pen.fillStyle = ['#3a9aff', '#7a5aff', '#5ae0ff'][i % 3] + (i % 2 ? '30' : '1c');
    pen.beginPath();
    pen.arc(x, y, r, 0, 2 * Math.PI);
    pen.fill();
  }
}

function floor(pen: Pen): void {
  const gloss = pen.createLinearGradient(0, FLOOR, 0, H);
  gloss.addColorStop(0, '#1a4ab8');
  gloss.addColorStop(0.12, '#0a2068');
  gloss.addColorStop(1, '#020618');
  pen.fillStyle = gloss;
  pen.fillRect(0, FLOOR, W, H - FLOOR);
}

/** Draws a neon ring from three strokes: a wide glow, a narrow one and a white core. */
function ring(pen: Pen, y: number, wide: number, high: number, strength: number): void {
  const strokes = [
    [90, 44, '#1a6aff', 0.55],
    [34, 14, '#3aa0ff', 0.8],
    [12, 3, '#bfeaff', 1],
  ] as const;
  for (const [width, blur, colour, alpha] of strokes) {
    pen.filter = `blur(${blur}px)`;
    pen.globalAlpha = alpha * strength;
    pen.strokeStyle = colour;
    pen.lineWidth = width;
    pen.beginPath();
    pen.ellipse(W / 2, y, wide, high, 0, 0, 2 * Math.PI);
    pen.stroke();
  }
  pen.filter = 'none';
  pen.globalAlpha = 1;
}
