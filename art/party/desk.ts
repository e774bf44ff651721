import { type Pen, type Sheet, sheet } from '../relief/canvas.ts';
import { noise, seeded } from '../relief/noise.ts';

// Draws the background of the word game Fazan: an old school desk with a leather pad, a notebook,
// an hourglass and a quill. The page places its texts on these objects.

const [W, H] = [1920, 1080];

export function schoolDesk(): Sheet {
  return sheet(W, H, pen => {
    oak(pen);
    pad(pen);
    turned(pen, 285, 480, -3, notebook);
    turned(pen, 1392, 455, 24, feather);
    lamp(pen);
    turned(pen, 1722, 305, 0, hourglass);
    turned(pen, 1740, 547, 4, label);
  });
}

function turned(pen: Pen, x: number, y: number, degrees: number, draw: (pen: Pen) => void): void {
  pen.save();
  pen.translate(x, y);
  pen.rotate((degrees * Math.PI) / 180);
  draw(pen);
  pen.restore();
}

function shadow(pen: Pen, blur: number, down: number): void {
  pen.shadowColor = '#0a0402c0';
  pen.shadowBlur = blur;
  pen.shadowOffsetX = down / 2;
  pen.shadowOffsetY = down;
}

/** Draws oak boards with long fibres and dark joints. */
function oak(pen: Pen): void {
  const wood = pen.createImageData(W, H);
  const board = 216;
  for (let y = 0; y < H; y++) {
    const nth = Math.floor(y / board);
    const edge = Math.min(y % board, board - (y % board));
    const joint = edge < 3 ? 0.35 : 1;
    for (let x = 0; x < W; x++) {
      const bend = 22 * noise(x / 420 + nth * 7, y / 150);
      const ring = Math.abs(Math.sin((y + bend * 4 + nth * 40) / 17 + noise(x / 300, nth * 9) * 3));
      const fibre = noise(x / 46 + nth * 31, y * 0.9);
      const light = (0.56 + 0.2 * ring + 0.26 * fibre) * joint;
      wood.data.set([146 * light, 88 * light, 44 * light, 255], (y * W + x) * 4);
    }
  }
  pen.putImageData(wood, 0, 0);
}

function pad(pen: Pen): void {
  pen.save();
  shadow(pen, 30, 12);
  const leather = pen.createLinearGradient(500, 230, 1500, 880);
  leather.addColorStop(0, '#1c6a4c');
  leather.addColorStop(1, '#0a3626');
  pen.fillStyle = leather;
  pen.beginPath();
  pen.roundRect(470, 236, 1082, 646, 26);
  pen.fill();
  pen.restore();
  pen.strokeStyle = '#e0b45a';
  for (const [inset, width] of [
    [16, 4],
    [25, 1.5],
  ]) {
    pen.lineWidth = width;
    pen.beginPath();
    pen.roundRect(470 + inset, 236 + inset, 1082 - 2 * inset, 646 - 2 * inset, 18);
    pen.stroke();
  }
}

function notebook(pen: Pen): void {
  const [wide, high] = [440, 510];
  pen.save();
  shadow(pen, 34, 16);
  pen.fillStyle = '#7a1a26';
  pen.beginPath();
  pen.roundRect(-wide / 2 - 10, -high / 2 - 8, wide + 22, high + 18, 12);
  pen.fill();
  pen.restore();
  const paper = pen.createLinearGradient(-wide / 2, 0, wide / 2, 0);
  paper.addColorStop(0, '#d8c8a0');
  paper.addColorStop(0.06, '#fbf3dc');
  paper.addColorStop(1, '#efe2c0');
  pen.fillStyle = paper;
  pen.fillRect(-wide / 2, -high / 2, wide, high);
  pen.strokeStyle = '#6a9ac850';
  pen.lineWidth = 2;
  for (let y = -high / 2 + 56; y < high / 2; y += 28) {
    pen.beginPath();
    pen.moveTo(-wide / 2, y);
    pen.lineTo(wide / 2, y);
    pen.stroke();
  }
  for (let y = -high / 2 + 22; y < high / 2; y += 34) {
    pen.fillStyle = '#3a2418';
    pen.beginPath();
    pen.arc(-wide / 2 + 12, y, 6, 0, 2 * Math.PI);
    pen.fill();
    pen.strokeStyle = '#d8d8e0';
    pen.lineWidth = 5;
    pen.beginPath();
    pen.arc(-wide / 2 - 2, y, 14, -2.6, 0.2);
    pen.stroke();
  }
}

/** Draws the quill: a copper-coloured feather with dark bars, and a nib at its lower end. */
function feather(pen: Pen): void {
  const outline = () => {
    pen.beginPath();
    pen.moveTo(0, -210);
    pen.bezierCurveTo(44, -130, 46, 20, 6, 130);
    pen.lineTo(-6, 130);
    pen.bezierCurveTo(-46, 20, -44, -130, 0, -210);
  };
  pen.save();
  shadow(pen, 18, 14);
  const copper = pen.createLinearGradient(-44, 0, 44, 0);
  copper.addColorStop(0, '#b0541a');
  copper.addColorStop(0.5, '#f4c27a');
  copper.addColorStop(1, '#a84a16');
  pen.fillStyle = copper;
  outline();
  pen.fill();
  pen.restore();
  pen.save();
  outline();
  pen.clip();
  pen.strokeStyle = '#3a1408';
  pen.lineWidth = 9;
  for (let y = -190; y < 140; y += 27) {
    pen.beginPath();
    pen.moveTo(-50, y - 20);
    pen.quadraticCurveTo(-20, y + 4, 0, y + 7);
    pen.quadraticCurveTo(20, y + 4, 50, y - 20);
    pen.stroke();
  }
  pen.restore();
  pen.strokeStyle = '#fff0d0';
  pen.lineWidth = 4;
  pen.beginPath();
  pen.moveTo(0, -200);
  pen.lineTo(0, 218);
  pen.stroke();
  pen.fillStyle = '#20141a';
  pen.beginPath();
  pen.moveTo(-4, 206);
  pen.lineTo(4, 206);
  pen.lineTo(0, 236);
  pen.fill();
}

/** Draws the hourglass without sand, because the page animates the sand. */
function hourglass(pen: Pen): void {
  const bulbs = () => {
    pen.beginPath();
    pen.moveTo(-66, -128);
    pen.bezierCurveTo(-74, -46, -10, -30, -7, 0);
    pen.bezierCurveTo(-10, 30, -74, 46, -66, 128);
    pen.lineTo(66, 128);
    pen.bezierCurveTo(74, 46, 10, 30, 7, 0);
    pen.bezierCurveTo(10, -30, 74, -46, 66, -128);
    pen.closePath();
  };
  const brass = pen.createLinearGradient(-100, 0, 100, 0);
  for (const [at, colour] of [
    [0, '#6a4010'],
    [0.25, '#ffe9a0'],
    [0.5, '#d89a30'],
    [0.8, '#8a5414'],
    [1, '#e8b850'],
  ] as const)
    brass.addColorStop(at, colour);
  pen.save();
  shadow(pen, 26, 18);
  pen.fillStyle = brass;
  for (const x of [-88, 78]) pen.fillRect(x, -130, 10, 260);
  for (const y of [-156, 126]) {
    pen.beginPath();
    pen.roundRect(-106, y, 212, 30, 9);
    pen.fill();
  }
  pen.restore();
  const glass = pen.createLinearGradient(-70, 0, 70, 0);
  glass.addColorStop(0, '#d8fff070');
  glass.addColorStop(0.5, '#e8fff828');
  glass.addColorStop(1, '#a8e0d870');
  pen.fillStyle = glass;
  bulbs();
  pen.fill();
  pen.strokeStyle = '#f0fffa90';
  pen.lineWidth = 3;
  bulbs();
  pen.stroke();
}

/** Draws the paper below the hourglass, on which the page writes the remaining time. */
function label(pen: Pen): void {
  shadow(pen, 20, 10);
  const paper = pen.createLinearGradient(0, -85, 0, 85);
  paper.addColorStop(0, '#fff8e2');
  paper.addColorStop(1, '#ead9b0');
  pen.fillStyle = paper;
  pen.beginPath();
  pen.roundRect(-142, -86, 284, 172, 8);
  pen.fill();
}

/**
 * Lights the middle of the desk with a warm lamp, darkens the corners and adds a few ink stains.
 */
function lamp(pen: Pen): void {
  const warm = pen.createRadialGradient(820, 330, 60, 940, 480, 1150);
  warm.addColorStop(0, '#ffe6a050');
  warm.addColorStop(0.4, '#ffcf7a14');
  warm.addColorStop(0.72, '#06180f60');
  warm.addColorStop(1, '#020a06c0');
  pen.fillStyle = warm;
  pen.fillRect(0, 0, W, H);
  const rnd = seeded(2);
  pen.fillStyle = '#14204a30';
  for (let i = 0; i < 26; i++) {
    pen.beginPath();
    const r = 1 + rnd() * 7;
    pen.arc(1560 + rnd() * 300, 740 + rnd() * 150, r, 0, 2 * Math.PI);
    pen.fill();
  }
}
