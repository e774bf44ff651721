import { blurred, lay, type Pen, type Sheet, sheet } from '../relief/canvas.ts';
import { mix } from '../relief/materials.ts';
import { seeded } from '../sound/wave.ts';

// The hall in which the lobby stands: columns and arches, machines and tables in their light,
// chandeliers above. It is only ever seen out of focus, so light and rhythm matter, not detail.

const ZONES = ['#c8203c', '#e07818', '#c89a18', '#2f9a3c', '#1a86b0', '#5a3ad0', '#b02a90'];
const ARCH = 480; // from column to column
const FLOOR = 0.71; // of the height

const colourAt = (u: number): string => {
  const place = Math.min(0.9999, Math.max(0, u)) * (ZONES.length - 1);
  const zone = Math.floor(place);
  return mix(ZONES[zone], ZONES[zone + 1], place - zone);
};

export function hall(w: number, h: number, colour = (x: number) => colourAt(x / w)): Sheet {
  const rnd = seeded('hall');
  const ground = h * FLOOR;
  const room = sheet(w, h, pen => {
    for (let x = 0; x < w; x += ARCH) arch(pen, x, ground, colour(x + ARCH / 2), rnd);
    for (let x = 0; x <= w; x += ARCH) column(pen, x, ground, colour(x));
  });
  const out = sheet(w, h);
  const pen = out.getContext('2d');
  lay(out, blurred(room, 3));
  floor(pen, room, w, h, colour);
  for (let x = ARCH / 2; x < w; x += ARCH) chandelier(out, x, h * 0.2, colour(x), rnd);
  for (let i = 0; i < w / 26; i++) {
    const [x, y] = [rnd() * w, h * (0.3 + rnd() ** 1.5 * 0.5)];
    lamp(
      pen,
      x,
      y,
      10 + rnd() ** 2 * 44,
      mix(colour(x), '#ffe2a0', 0.35 + rnd() * 0.5),
      0.16 + rnd() * 0.3,
    );
  }
  return out;
}

/** What stands between two columns: a lit wall, a red drape, machines with glowing screens. */
function arch(pen: Pen, x: number, ground: number, colour: string, rnd: () => number): void {
  const wall = pen.createRadialGradient(
    x + ARCH / 2,
    ground * 0.62,
    20,
    x + ARCH / 2,
    ground * 0.6,
    ground,
  );
  wall.addColorStop(0, mix(colour, '#ffd890', 0.55));
  wall.addColorStop(0.35, colour);
  wall.addColorStop(1, mix(colour, '#12040c', 0.82));
  pen.fillStyle = mix(colour, '#1a0810', 0.8);
  pen.fillRect(x, 0, ARCH, ground);
  pen.fillStyle = wall;
  pen.beginPath();
  pen.moveTo(x + 50, ground);
  pen.lineTo(x + 50, ground * 0.42);
  pen.arc(x + ARCH / 2, ground * 0.42, ARCH / 2 - 50, Math.PI, 0);
  pen.lineTo(x + ARCH - 50, ground);
  pen.fill();
  pen.strokeStyle = '#f0b450';
  pen.lineWidth = 12;
  pen.stroke();

  const machines = 4;
  const wide = (ARCH - 130) / machines;
  for (let i = 0; i < machines; i++) {
    const left = x + 65 + i * wide;
    const high = 250 + 50 * (i % 2);
    pen.fillStyle = mix(colour, '#0c0410', 0.72);
    pen.beginPath();
    pen.roundRect(left + 4, ground - high, wide - 8, high, [26, 26, 0, 0]);
    pen.fill();
    const screens = ['#ffe9a8', '#ffb84a', '#ff6a8a', '#7ae0ff', '#b088ff'];
    const [first, second] = [screens[Math.floor(rnd() * 5)], screens[Math.floor(rnd() * 5)]];
    pen.fillStyle = first;
    pen.fillRect(left + 14, ground - high + 26, wide - 28, 46);
    pen.fillStyle = second;
    pen.fillRect(left + 14, ground - high + 92, wide - 28, 66);
  }
}

function column(pen: Pen, x: number, ground: number, colour: string): void {
  const shaft = pen.createLinearGradient(x - 42, 0, x + 42, 0);
  const stone = mix('#c89458', colour, 0.3);
  for (const [at, ink] of [
    [0, mix(stone, '#1a0a08', 0.75)],
    [0.28, mix(stone, '#fff0c8', 0.55)],
    [0.5, stone],
    [1, mix(stone, '#14060a', 0.85)],
  ] as const)
    shaft.addColorStop(at, ink);
  pen.fillStyle = shaft;
  pen.fillRect(x - 42, 0, 84, ground);
  pen.fillStyle = '#ffcf6a';
  for (const [y, wide, high] of [
    [ground * 0.36, 62, 26],
    [ground * 0.4, 52, 10],
    [ground - 44, 58, 44],
  ])
    pen.fillRect(x - wide, y, wide * 2, high);
}

/** A polished floor: the room again upside down, darker, under a carpet of light. */
function floor(pen: Pen, room: Sheet, w: number, h: number, colour: (x: number) => string): void {
  const ground = h * FLOOR;
  pen.save();
  pen.beginPath();
  pen.rect(0, ground, w, h - ground);
  pen.clip();
  pen.filter = 'blur(14px)';
  pen.translate(0, ground * 2);
  pen.scale(1, -1);
  pen.drawImage(room, 0, 0);
  pen.restore();
  const across = pen.createLinearGradient(0, 0, w, 0);
  for (let i = 0; i <= 12; i++)
    across.addColorStop(i / 12, `${mix(colour((i * w) / 12), '#1c060c', 0.72)}c8`);
  pen.fillStyle = across;
  pen.fillRect(0, ground, w, h - ground);
}

function chandelier(on: Sheet, x: number, y: number, colour: string, rnd: () => number): void {
  const pen = on.getContext('2d');
  lamp(pen, x, y + 20, 330, mix(colour, '#ffcf70', 0.75), 0.5);
  for (const [radius, high, lamps] of [
    [150, 60, 13],
    [104, 10, 10],
    [56, -36, 7],
  ])
    for (let i = 0; i < lamps; i++) {
      const a = (i / (lamps - 1)) * Math.PI;
      const size = 13 + rnd() * 8;
      lamp(pen, x + radius * Math.cos(a), y + high + 26 * Math.sin(a), size, '#fff3cc', 0.95);
    }
}

/** A lamp out of focus: an even disc with a soft edge, added to what it stands before. */
function lamp(pen: Pen, x: number, y: number, r: number, colour: string, strength: number): void {
  const light = pen.createRadialGradient(x, y, 0, x, y, r);
  const soft = r > 100;
  const part = (share: number) =>
    `${colour}${Math.round(strength * share * 255)
      .toString(16)
      .padStart(2, '0')}`;
  light.addColorStop(0, part(1));
  light.addColorStop(soft ? 0.4 : 0.82, part(soft ? 0.35 : 0.85));
  light.addColorStop(1, part(0));
  pen.save();
  pen.globalCompositeOperation = 'lighter';
  pen.fillStyle = light;
  pen.fillRect(x - r, y - r, r * 2, r * 2);
  pen.restore();
}
