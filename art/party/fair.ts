import { type Pen, type Sheet, sheet } from '../relief/canvas.ts';
import { seeded } from '../relief/noise.ts';

// Draws the background of bingo: a tent at night with striped canvas and strings of lamps, and a
// blurred fair behind them.

const [W, H] = [1920, 1080];

export function fair(): Sheet {
  return sheet(W, H, pen => {
    const night = pen.createLinearGradient(0, 0, 0, H);
    night.addColorStop(0, '#1c0a34');
    night.addColorStop(0.55, '#5a1458');
    night.addColorStop(1, '#1c0718');
    pen.fillStyle = night;
    pen.fillRect(0, 0, W, H);
    lights(pen);
    table(pen);
    canopy(pen);
    for (const sag of [90, 190]) lamps(pen, sag);
  });
}

function glow(pen: Pen, x: number, y: number, r: number, colour: string, edge = 0): void {
  const light = pen.createRadialGradient(x, y, r * edge, x, y, r);
  light.addColorStop(0, colour);
  light.addColorStop(1, `${colour.slice(0, 7)}00`);
  pen.fillStyle = light;
  pen.fillRect(x - r, y - r, 2 * r, 2 * r);
}

/** Draws the blurred lights of the fairground rides. */
function lights(pen: Pen): void {
  const rnd = seeded(12);
  const colours = ['#ff5ab0', '#ffb04a', '#7a5aff', '#ff3b6c', '#ffd88a', '#3ac0e0'];
  pen.globalCompositeOperation = 'screen';
  glow(pen, 520, 420, 700, '#c02a8a70');
  glow(pen, 1500, 520, 640, '#5a2ad070');
  for (let i = 0; i < 90; i++) {
    const r = 16 + rnd() * 60;
    const colour = colours[Math.floor(rnd() * colours.length)];
    const strength = Math.floor(40 + rnd() * 70).toString(16);
    glow(pen, rnd() * W, 170 + rnd() * 640, r, colour + strength, 0.82);
  }
  pen.globalCompositeOperation = 'source-over';
}

function table(pen: Pen): void {
  const wood = pen.createLinearGradient(0, 820, 0, H);
  wood.addColorStop(0, '#8a2a5a');
  wood.addColorStop(0.03, '#4a1034');
  wood.addColorStop(1, '#1e0616');
  pen.fillStyle = wood;
  pen.fillRect(0, 820, W, H - 820);
  pen.globalCompositeOperation = 'screen';
  for (const [x, colour] of [
    [300, '#ff6ab048'],
    [960, '#ffc06a40'],
    [1640, '#8a6aff48'],
  ] as const)
    glow(pen, x, 850, 380, colour);
  pen.globalCompositeOperation = 'source-over';
}

/** Draws the striped canvas with its scalloped edge, directly below the page's top bar. */
function canopy(pen: Pen): void {
  const wide = 96;
  pen.shadowColor = '#000c';
  pen.shadowBlur = 26;
  pen.shadowOffsetY = 12;
  for (let i = 0; i < W / wide; i++) {
    const fold = pen.createLinearGradient(i * wide, 0, (i + 1) * wide, 0);
    const [dark, light] = i % 2 ? ['#b08a94', '#ffeede'] : ['#6a0c38', '#d0286c'];
    fold.addColorStop(0, dark);
    fold.addColorStop(0.45, light);
    fold.addColorStop(1, dark);
    pen.fillStyle = fold;
    pen.beginPath();
    pen.rect(i * wide, 0, wide, 124);
    pen.arc((i + 0.5) * wide, 124, wide / 2, 0, Math.PI);
    pen.fill();
  }
  pen.shadowColor = '#0000';
  const shade = pen.createLinearGradient(0, 90, 0, 176);
  shade.addColorStop(0, '#12041c90');
  shade.addColorStop(1, '#12041c20');
  pen.fillStyle = shade;
  pen.fillRect(0, 0, W, 172);
}

function lamps(pen: Pen, sag: number): void {
  const at = (part: number) => 150 + sag * (1 - 4 * (part - 0.5) ** 2);
  pen.strokeStyle = '#12061a';
  pen.lineWidth = 4;
  pen.beginPath();
  for (let x = 0; x <= W; x += 20) pen.lineTo(x, at(x / W));
  pen.stroke();
  for (let x = 40; x < W; x += 92) {
    const y = at(x / W) + 14;
    pen.globalCompositeOperation = 'screen';
    glow(pen, x, y, 60, '#ffb04a90');
    pen.globalCompositeOperation = 'source-over';
    glow(pen, x, y, 15, '#fff4d0ff', 0.6);
  }
}
