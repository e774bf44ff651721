import { lamp } from '../lobby/lamps.ts';
import { type Pen, type Sheet, sheet } from '../relief/canvas.ts';
import { material } from '../relief/materials.ts';
import { noise, rough } from '../relief/noise.ts';
import { relief } from '../relief/relief.ts';
import { type Source, source } from '../relief/sources.ts';
import { seeded } from '../sound/wave.ts';

// The rooms of the dice games: red lacquer with dragons, a tavern under one lamp, a casino hall.

const [W, H] = [1920, 1080];
type Colour = [number, number, number];

/** Fills the sheet point by point. */
function paint(pen: Pen, colour: (x: number, y: number) => Colour): void {
  const picture = pen.createImageData(W, H);
  for (let y = 0; y < H; y++)
    for (let x = 0; x < W; x++) {
      const i = (y * W + x) * 4;
      const point = colour(x, y);
      for (let k = 0; k < 3; k++) picture.data[i + k] = point[k];
      picture.data[i + 3] = 255;
    }
  pen.putImageData(picture, 0, 0);
}

function figure(from: Source, x: number, y: number, size: number, flip = false): Sheet {
  return sheet(W, H, pen => {
    pen.translate(x, y);
    pen.scale((flip ? -size : size) / 512, size / 512);
    pen.translate(-256, -256);
    from.draw(pen);
  });
}

function laidOn(pen: Pen, form: Sheet, metal: string, depth: number): void {
  const shadow = sheet(W, H, on => {
    on.filter = 'blur(14px)';
    on.drawImage(form, 0, 0);
    on.globalCompositeOperation = 'source-in';
    on.fillStyle = '#1a0004';
    on.fillRect(0, 0, W, H);
  });
  pen.drawImage(shadow, 9, 14);
  pen.drawImage(relief(form, material(metal), depth), 0, 0);
}

export async function lacquerRoom(): Promise<Sheet> {
  const dragon = await source('@sea-dragon');
  const cloud = await source('@fluffy-cloud');
  return sheet(W, H, pen => {
    paint(pen, (x, y) => {
      const gleam = Math.exp(-(((x - 560) / 760) ** 2 + ((y - 120) / 460) ** 2));
      const depth = 0.72 + 0.2 * rough(x / 500, y / 90) + 0.5 * gleam;
      return [128 * depth, 12 * depth, 20 * depth];
    });
    pen.globalAlpha = 0.5;
    for (const [x, y, size] of [
      [150, 950, 260],
      [1766, 930, 280],
      [1480, 240, 200],
    ])
      laidOn(pen, figure(cloud, x, y, size), 'gold', 7);
    pen.globalAlpha = 0.9;
    laidOn(pen, figure(dragon, 462, 232, 196), 'gold', 9);
    laidOn(pen, figure(dragon, 1138, 232, 196, true), 'gold', 9);
    pen.globalAlpha = 1;
    for (const x of [40, 1880]) lamp(pen, [x, 160, 420], '#ff7a2a', 0.4);
    const dusk = pen.createRadialGradient(W / 2, 380, 420, W / 2, 500, 1180);
    dusk.addColorStop(0, '#20000400');
    dusk.addColorStop(1, '#140003d8');
    pen.fillStyle = dusk;
    pen.fillRect(0, 0, W, H);
  });
}

/** Old boards of a table, and the round light of a hanging lamp. */
export function tavern(): Sheet {
  return sheet(W, H, pen => {
    paint(pen, (x, y) => {
      const board = Math.floor(y / 136);
      const seam = y % 136 < 4 ? 0.25 : 1;
      const grain = rough((x + board * 700) / 340, y / 9 + board * 3);
      const tone = seam * (0.45 + 0.75 * grain + 0.12 * (noise(x / 2, y / 2) - 0.5));
      const light = 0.24 + 1.1 * Math.exp(-(((x - 800) / 820) ** 2 + ((y - 420) / 520) ** 2));
      return [118 * tone * light, 66 * tone * light, 32 * tone * light];
    });
    lamp(pen, [800, 120, 620], '#ffb050', 0.26);
  });
}

/** A hall out of focus behind the pit: lamps, machines, people's lights. */
export function casinoHall(): Sheet {
  return sheet(W, H, pen => {
    const air = pen.createLinearGradient(0, 0, 0, H);
    air.addColorStop(0, '#2a1230');
    air.addColorStop(0.3, '#4a2036');
    air.addColorStop(0.42, '#2a1018');
    air.addColorStop(1, '#12070c');
    pen.fillStyle = air;
    pen.fillRect(0, 0, W, H);
    const rnd = seeded('craps hall');
    const colours = ['#ffb050', '#ff5a6a', '#5ad0ff', '#ffe08a', '#b06aff', '#4affa0'];
    for (let i = 0; i < 150; i++) {
      const near = rnd();
      lamp(
        pen,
        [rnd() * W, 110 + rnd() ** 1.4 * 320, 8 + near ** 2 * 44],
        colours[Math.floor(rnd() * colours.length)],
        0.1 + 0.34 * rnd(),
      );
    }
    lamp(pen, [820, 40, 900], '#ffcf8a', 0.3);
    const floor = pen.createLinearGradient(0, 560, 0, H);
    floor.addColorStop(0, '#0000');
    floor.addColorStop(1, '#080306e6');
    pen.fillStyle = floor;
    pen.fillRect(0, 560, W, H - 560);
  });
}
