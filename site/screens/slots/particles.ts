/*
 * Animates short-lived particles with one shared frame loop. The FX effects describe new
 * particles, add() stores them and starts the loop if it is idle, and tick() moves, paints and
 * discards them until none are left. Positions are in stage pixels and are scaled to the canvas
 * only when painting. With reduced motion nothing is added, so the loop doesn't start.
 */
import { need } from '../../base/dom.ts';
import { reducedMotion } from '../../base/motion.ts';
import { stageScale } from '../../base/stage.ts';

// Draws coins and sparks over the whole stage, on one canvas. Times are measured in frames of a 60
// Hz screen.

interface Particle {
  x: number;
  y: number;
  vx: number;
  vy: number;
  /**
   * Added to vy for each frame that passes.
   */
  gravity: number;
  /**
   * Half the width of a coin at its widest; a spark's size pulses around a similar value.
   */
  size: number;
  /**
   * Frames since the start. A negative age means that the particle is still waiting and isn't
   * painted.
   */
  age: number;
  life: number;
  sprite: HTMLCanvasElement;
  /** Speed at which a coin seems to rotate. */
  spin?: number;
  /**
   * Start, control point and end of a coin's curved flight (x and y of each). Without it, the
   * particle falls.
   */
  path?: [number, number, number, number, number, number];
}

const SPARKS = ['#ffe9a0', '#ffd24a', '#ffb52e', '#ffc932', '#ffffff'];
const SIZE = 64;

/** Canvas pixels per stage pixel: small screens need a lower resolution. */
const RESOLUTION = Math.min(1, Math.max(0.5, stageScale()));

const canvas = need<HTMLCanvasElement>('fx');
// The canvas has fewer pixels on small screens: a resolution of 0.5 gives 960 by 540.
canvas.width = 1920 * RESOLUTION;
canvas.height = 1080 * RESOLUTION;
const pen = canvas.getContext('2d')!;
let particles: Particle[] = [];
/**
 * Id of the scheduled frame, or 0 while the loop is idle.
 */
let request = 0;
let last = 0;

function wipe(): void {
  // paint() leaves its own transform behind, which would otherwise shift and turn the cleared
  // area.
  pen.setTransform(1, 0, 0, 1, 0, 0);
  pen.clearRect(0, 0, canvas.width, canvas.height);
}

const between = (low: number, high: number): number => low + Math.random() * (high - low);

function sprite(draw: (pen: CanvasRenderingContext2D) => void): HTMLCanvasElement {
  const image = Object.assign(document.createElement('canvas'), { width: SIZE, height: SIZE });
  const brush = image.getContext('2d')!;
  // Puts the origin in the middle, so that the drawings can be centred on (0, 0).
  brush.translate(SIZE / 2, SIZE / 2);
  draw(brush);
  return image;
}

const coinSprite = (): HTMLCanvasElement =>
  sprite(brush => {
    const disc = (radius: number, from: string, to: string) => {
      const gold = brush.createLinearGradient(0, -radius, 0, radius);
      gold.addColorStop(0, from);
      gold.addColorStop(1, to);
      brush.fillStyle = gold;
      brush.beginPath();
      brush.arc(0, 0, radius, 0, 2 * Math.PI);
      brush.fill();
    };
    disc(31, '#a8660c', '#5a2c02');
    disc(28, '#fff2b0', '#e8960e');
    disc(22, '#f5b21e', '#ffd85a');
    brush.fillStyle = '#8a4a04';
    brush.font = '800 34px "Barlow Condensed", sans-serif';
    brush.textAlign = 'center';
    brush.textBaseline = 'middle';
    brush.fillText('$', 0, 2);
  });

/** Draws a glowing star with eight points. */
const sparkSprite = (colour: string): HTMLCanvasElement =>
  sprite(brush => {
    const glow = brush.createRadialGradient(0, 0, 0, 0, 0, SIZE / 2);
    glow.addColorStop(0, colour);
    // Appends two hex digits for the opacity, so the colours in SPARKS must have the form #rrggbb.
    glow.addColorStop(0.3, `${colour}66`);
    glow.addColorStop(1, `${colour}00`);
    brush.fillStyle = glow;
    brush.fillRect(-SIZE / 2, -SIZE / 2, SIZE, SIZE);
    brush.fillStyle = colour;
    brush.beginPath();
    for (let i = 0; i < 16; i++) {
      // Odd steps are the notches between points. Steps 0, 4, 8 and 12 reach out to 28, the other
      // even ones to 17, which gives four long and four short points.
      const radius = i % 2 ? 6 : i % 4 ? 17 : 28;
      brush.lineTo(Math.cos((i * Math.PI) / 8) * radius, Math.sin((i * Math.PI) / 8) * radius);
    }
    brush.fill();
  });

let sprites: { coin: HTMLCanvasElement; sparks: HTMLCanvasElement[] } | undefined;
const getSprites = () => {
  // Drawn at first use and then shared by all particles.
  sprites ??= { coin: coinSprite(), sparks: SPARKS.map(sparkSprite) };
  return sprites;
};

function add(count: number, make: (i: number) => Omit<Particle, 'age'> & { age?: number }): void {
  if (reducedMotion()) return;
  // Schedules a frame only if none is pending; a second loop would move everything twice as fast.
  // The callback runs after this function, so it finds the new particles.
  request ||= requestAnimationFrame(tick);
  for (let i = 0; i < count; i++) particles.push({ age: 0, ...make(i) });
}

function tick(time: number): void {
  // At 120 Hz a step is half a frame, so the speed is the same on all screens. The limit of 3
  // prevents a jump after a pause, and the first step counts as one frame.
  const frames = last ? Math.min(3, ((time - last) * 60) / 1000) : 1;
  wipe();
  for (const particle of particles) {
    move(particle, frames);
    if (particle.age >= 0) paint(particle);
  }
  // Particles that have fallen well below the stage, which is 1080 high, go before their life
  // ends.
  particles = particles.filter(({ age, life, y }) => age < life && y < 1150);
  // The particles just removed were painted in this tick, and no later tick would erase them.
  if (particles.length === 0) wipe();
  request = particles.length > 0 ? requestAnimationFrame(tick) : 0;
  // Becomes 0 when the loop stops, so that the idle time isn't counted at the next start.
  last = request && time;
}

function move(particle: Particle, frames: number): void {
  particle.age += frames;
  if (particle.path) {
    const [x0, y0, x1, y1, x2, y2] = particle.path;
    const k = Math.min(1, Math.max(0, particle.age / particle.life));
    // Starts and ends the flight gently: after a quarter of the time, e is about 0.16. It then
    // serves as the position on a quadratic Bézier curve.
    const e = k * k * (3 - 2 * k);
    const mix = (a: number, b: number, c: number) =>
      (1 - e) ** 2 * a + 2 * e * (1 - e) * b + e * e * c;
    particle.x = mix(x0, x1, x2);
    particle.y = mix(y0, y1, y2);
    return;
  }
  particle.vy += particle.gravity * frames;
  particle.x += particle.vx * frames;
  particle.y += particle.vy * frames;
}

function paint({ x, y, size, age, life, sprite: image, spin }: Particle): void {
  const left = 1 - age / life;
  // Sparks fade evenly over their life. Coins stay opaque until a third of it is left: with a life
  // of 220, until about frame 147.
  pen.globalAlpha = Math.max(0, spin ? Math.min(1, 3 * left) : left);
  if (spin) {
    // Narrows the coin and widens it again, so that it seems to turn. It keeps at least a tenth of
    // its width and never vanishes.
    const wide = Math.abs(Math.cos(age * spin)) * 0.9 + 0.1;
    pen.setTransform(wide * RESOLUTION, 0, 0, RESOLUTION, x * RESOLUTION, y * RESOLUTION);
    pen.drawImage(image, -size, -size, 2 * size, 2 * size);
    return;
  }
  // The radius swings between 0.4 and 2 times the size while the spark slowly turns.
  const radius = 2 * size * (0.6 + 0.4 * Math.sin(0.3 * age));
  const [cos, sin] = [RESOLUTION * Math.cos(0.08 * age), RESOLUTION * Math.sin(0.08 * age)];
  pen.setTransform(cos, sin, -sin, cos, x * RESOLUTION, y * RESOLUTION);
  pen.drawImage(image, -radius, -radius, 2 * radius, 2 * radius);
}

const still = { vx: 0, vy: 0, gravity: 0 };

export const FX = {
  sparkle: (x: number, y: number, count: number): void =>
    add(count, () => {
      const [turn, speed] = [between(0, 2 * Math.PI), between(2, 9)];
      return {
        x,
        y,
        vx: Math.cos(turn) * speed,
        vy: Math.sin(turn) * speed - 2,
        gravity: 0.18,
        size: between(8, 18),
        life: between(35, 60),
        sprite: getSprites().sparks[Math.floor(between(0, SPARKS.length))],
      };
    }),

  // Coins start at different heights above the stage, so they don't all appear at once.
  rain: (count: number): void =>
    add(count, () => ({
      x: between(0, 1920),
      y: between(-600, -40),
      vx: between(-1.5, 1.5),
      vy: between(2, 7),
      gravity: 0.25,
      size: between(22, 36),
      life: 260,
      spin: between(0.08, 0.2),
      sprite: getSprites().coin,
    })),

  // Coins start at the lower edge and rise roughly 350 to 800 pixels before they fall back.
  fountain: (count: number): void =>
    add(count, () => ({
      x: between(860, 1060),
      y: 1080,
      vx: between(-9, 9),
      vy: -between(20, 30),
      gravity: 0.55,
      size: between(22, 34),
      life: 220,
      spin: between(0.08, 0.2),
      sprite: getSprites().coin,
    })),

  /** Sends coins in a curve from one point to another, one after the other. */
  coinsTo: (x0: number, y0: number, x1: number, y1: number, count: number): void =>
    add(count, i => {
      // The path begins at the coin's own start. Each coin sets off 1.6 frames after the one
      // before: the tenth waits 14.4 frames, then flies for 48.
      const [x, y] = [x0 + between(-60, 60), y0 + between(-20, 20)];
      const bow = [between(1100, 1800), between(300, 700)] as const;
      return {
        ...still,
        x,
        y,
        path: [x, y, ...bow, x1 + between(-40, 40), y1],
        size: between(18, 26),
        age: -1.6 * i,
        life: 48,
        spin: between(0.1, 0.2),
        sprite: getSprites().coin,
      };
    }),

  // A frame that is already scheduled still runs, finds no particles and ends the loop.
  clear: (): void => {
    particles = [];
    wipe();
  },
};
