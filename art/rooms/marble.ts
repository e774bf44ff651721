import { type Pen, type Sheet, sheet } from '../relief/canvas.ts';
import { material, rgb } from '../relief/materials.ts';
import { noise, rough } from '../relief/noise.ts';
import { relief } from '../relief/relief.ts';

// Draws the baccarat table from above: black marble with white veins, an inlaid green cloth, and a
// gold edge between them.

const [W, H] = [1920, 1080];
const FELT: Box = [246, 188, 1428, 608, 110];

type Box = [x: number, y: number, w: number, h: number, corner: number];

export function marbleTable(): Sheet {
  return sheet(W, H, pen => {
    stone(pen);
    const shade = sheet(W, H, on => {
      on.filter = 'blur(16px)';
      on.fillStyle = '#000c';
      on.roundRect(...grown(FELT, 14));
      on.fill();
    });
    pen.drawImage(shade, 0, 6);
    pen.drawImage(cloth(), 0, 0);
    pen.drawImage(inlay(), 0, 0);
  });
}

const grown = ([x, y, w, h, corner]: Box, by: number): Box => [
  x - by,
  y - by,
  w + 2 * by,
  h + 2 * by,
  corner + by,
];

/**
 * Draws the marble. Its veins follow the lines where a noise field has its middle value; a second
 * field adds finer veins.
 */
function stone(pen: Pen): void {
  const rock = pen.createImageData(W, H);
  const [dark, deep, vein] = ['#0b0c10', '#1b1d24', '#d9e2e0'].map(rgb);
  for (let y = 0; y < H; y++) {
    for (let x = 0; x < W; x++) {
      const [u, v] = [(x + 0.6 * y) / 420, (y - 0.25 * x) / 300];
      const sway = 2.2 * rough(u + 7, v + 3);
      const crest = (cloud: number) => 1 - Math.min(1, Math.abs(2 * cloud - 1) * 9);
      const wide = crest(rough(u + sway, v + 0.7 * sway));
      const fine = crest(rough(2.7 * u + 1.6 * sway + 40, 2.7 * v + 20));
      const strong = noise(u * 1.7 + 60, v * 1.7) ** 2;
      const white = Math.min(1, 0.62 * strong * wide ** 3 + 0.3 * strong * fine ** 5);
      const depth = rough(u * 2.2 + 90, v * 2.2);
      // The reflection of a lamp in the upper left.
      const gleam = 34 * Math.exp(-(((x - 330) / 620) ** 2 + ((y - 120) / 380) ** 2));
      const i = (y * W + x) * 4;
      for (let k = 0; k < 3; k++) {
        const ground = dark[k] + (deep[k] - dark[k]) * depth;
        rock.data[i + k] = ground + (vein[k] - ground) * white + gleam * [0.8, 0.9, 1][k];
      }
      rock.data[i + 3] = 255;
    }
  }
  pen.putImageData(rock, 0, 0);
}

/** Returns the cloth, which is brighter where the cards will be dealt and shows its fibres. */
function cloth(): Sheet {
  return sheet(W, H, pen => {
    pen.beginPath();
    pen.roundRect(...FELT);
    pen.clip();
    const light = pen.createRadialGradient(900, 380, 60, 960, 480, 860);
    light.addColorStop(0, '#12805a');
    light.addColorStop(0.5, '#0a5a3e');
    light.addColorStop(1, '#04301f');
    pen.fillStyle = light;
    pen.fillRect(0, 0, W, H);
    const fibres = pen.getImageData(0, 0, W, H);
    for (let i = 0; i < W * H; i++) {
      const [x, y] = [i % W, Math.floor(i / W)];
      const lift = 1 + 0.15 * (noise(x / 1.7, y / 3.1) + noise(x / 3.3 + 50, y / 1.6) - 1);
      for (let k = 0; k < 3; k++) fibres.data[i * 4 + k] *= lift;
    }
    const cut = sheet(W, H, on => on.putImageData(fibres, 0, 0));
    pen.drawImage(cut, 0, 0);
    pen.filter = 'blur(12px)';
    pen.strokeStyle = '#000b';
    pen.lineWidth = 26;
    pen.beginPath();
    pen.roundRect(...grown(FELT, 4));
    pen.stroke();
  });
}

const inlay = (): Sheet => {
  const line = (by: number, width: number) =>
    sheet(W, H, pen => {
      pen.lineWidth = width;
      pen.beginPath();
      pen.roundRect(...grown(FELT, by));
      pen.stroke();
    });
  return sheet(W, H, pen => {
    pen.drawImage(relief(line(7, 14), material('gold'), 7), 0, 0);
    pen.drawImage(relief(line(26, 4), material('gold'), 2), 0, 0);
    pen.globalAlpha = 0.55;
    pen.drawImage(relief(line(-16, 3), material('gold'), 2), 0, 0);
  });
};
