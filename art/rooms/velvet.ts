import { lamp } from '../lobby/lamps.ts';
import { type Pen, type Sheet, sheet } from '../relief/canvas.ts';
import { material } from '../relief/materials.ts';
import { noise } from '../relief/noise.ts';
import { relief } from '../relief/relief.ts';
import { seeded } from '../sound/wave.ts';

// Draws the background of video poker: folds of red velvet that are darker in the middle, behind
// the game, and the gold edges of a cabinet.

const [W, H] = [1920, 1080];

export function velvetRoom(): Sheet {
  return sheet(W, H, pen => {
    folds(pen);
    const quiet = pen.createRadialGradient(W / 2, H * 0.46, 200, W / 2, H / 2, W * 0.62);
    quiet.addColorStop(0, '#1a030acc');
    quiet.addColorStop(0.55, '#1a030a66');
    quiet.addColorStop(1, '#0b0610b0');
    pen.fillStyle = quiet;
    pen.fillRect(0, 0, W, H);
    lamp(pen, [W * 0.3, -60, 700], '#ff8a4a', 0.2);
    const rnd = seeded('velvet room');
    for (let i = 0; i < 60; i++) {
      const side = i % 2 ? rnd() ** 1.6 * 330 : W - rnd() ** 1.6 * 330;
      lamp(
        pen,
        [side, rnd() * H, 6 + rnd() ** 2 * 26],
        i % 3 ? '#ffb060' : '#ff5a4a',
        0.08 + 0.2 * rnd(),
      );
    }
    for (const x of [0, W - 30]) pen.drawImage(edge(), x, 0);
  });
}

/** Draws velvet that hangs in uneven, shimmering folds. */
function folds(pen: Pen): void {
  const cloth = pen.createImageData(W, H);
  for (let x = 0; x < W; x++) {
    for (let y = 0; y < H; y++) {
      const sway = x + 26 * noise(x / 300, y / 700) + 10 * noise(x / 70, y / 260);
      const fold = 0.5 + 0.5 * Math.sin(sway / 21 + 2.4 * noise(sway / 160, 3));
      const light = 0.2 + 0.6 * fold ** 2.2 + 0.1 * (noise(x / 2.2, y / 9) - 0.5);
      const i = (y * W + x) * 4;
      cloth.data[i] = 190 * light;
      cloth.data[i + 1] = 22 * light * light;
      cloth.data[i + 2] = 44 * light;
      cloth.data[i + 3] = 255;
    }
  }
  pen.putImageData(cloth, 0, 0);
}

/** Returns the edge of the cabinet: two gold rails with a dark channel between them. */
const edge = (): Sheet =>
  sheet(30, H, pen => {
    pen.fillStyle = '#12050a';
    pen.fillRect(0, 0, 30, H);
    const rails = sheet(30, H + 60, on => {
      on.fillRect(1, 0, 12, H + 60);
      on.fillRect(18, 0, 9, H + 60);
    });
    pen.drawImage(relief(rails, material('gold'), 6), 0, -30);
  });
