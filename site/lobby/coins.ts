import { need } from '../base/dom.ts';
import { reducedMotion } from '../base/motion.ts';
import { tone } from '../base/sound.ts';
import { middle, stageScale } from '../base/stage.ts';

// Animates the coins and sparks that fly over the stage when a bonus is paid. Times are counted in
// animation frames.

interface Particle {
  /** Frames since the particle started; negative while its start is delayed. */
  t: number;
  life: number;
  draw(pen: CanvasRenderingContext2D, k: number): void;
  /** Moves the particle by one frame; returns true when it has left the stage. */
  move?(): boolean;
  arrive?(): void;
}

export interface Point {
  x: number;
  y: number;
}

const WARM = ['#fff6a0', '#ffcc33', '#ffffff', '#ffe27a'];

const between = (from: number, to: number): number => from + Math.random() * (to - from);

let layer: CanvasRenderingContext2D | undefined;
let width = 0;
let height = 0;
let particles: Particle[] = [];

const newCanvas = (width: number, height: number): CanvasRenderingContext2D => {
  const canvas = document.createElement('canvas');
  canvas.width = width;
  canvas.height = height;
  return canvas.getContext('2d')!;
};

/** Reads the size of the stage, which changes when a phone is turned upright. */
function measureStage(): void {
  const stage = need('stage');
  width = stage.offsetWidth || 2500;
  height = stage.offsetHeight || 1600;
}

/**
 * Creates the canvas with no more pixels than the screen can show, to keep the animation smooth.
 */
function newLayer(): CanvasRenderingContext2D {
  measureStage();
  const scale = stageScale() * Math.min(2, devicePixelRatio || 1);
  const context = newCanvas(Math.ceil(width * scale), Math.ceil(height * scale));
  context.scale(scale, scale);
  context.canvas.className = 'coins';
  context.canvas.setAttribute('aria-hidden', 'true');
  need('stage').append(context.canvas);
  return context;
}

function frame(): void {
  const context = layer!;
  // The canvas was rounded up to full pixels, so its edge lies slightly outside the stage.
  context.clearRect(0, 0, width + 9, height + 9);
  const flying = particles;
  particles = []; // collects the particles that `arrive` adds
  const left = flying.filter(particle => {
    if (++particle.t < 0) return true;
    const gone = particle.move?.() ?? false;
    if (particle.t < particle.life && !gone) {
      context.save();
      particle.draw(context, particle.t / particle.life);
      context.restore();
      return true;
    }
    particle.arrive?.();
    return false;
  });
  particles.unshift(...left);
  if (particles.length) {
    requestAnimationFrame(frame);
    return;
  }
  context.canvas.remove();
  layer = undefined;
}

function add(...more: Particle[]): void {
  particles.push(...more);
  if (layer) return;
  layer = newLayer();
  requestAnimationFrame(frame);
}

function ring({ x, y }: Point, r: number, life: number, color: string, late = 0): Particle {
  return {
    t: -late,
    life,
    draw(context, k) {
      context.globalAlpha = (1 - k) * 0.9;
      context.lineWidth = 26 * (1 - k) + 2;
      context.strokeStyle = color;
      context.shadowColor = color;
      context.shadowBlur = 30;
      context.beginPath();
      context.arc(x, y, 40 + k * r, 0, 2 * Math.PI);
      context.stroke();
    },
  };
}

function flash({ x, y }: Point, life: number): Particle {
  return {
    t: 0,
    life,
    draw(context, k) {
      const light = context.createRadialGradient(x, y, 0, x, y, 260 * (1 - k / 2));
      light.addColorStop(0, `rgb(255 250 220 / ${1 - k})`);
      light.addColorStop(1, 'rgb(255 200 60 / 0)');
      context.fillStyle = light;
      context.beginPath();
      context.arc(x, y, 280, 0, 2 * Math.PI);
      context.fill();
    },
  };
}

// Coins and sparks are drawn once on a small canvas and then copied from it.
const SIZE = 128;
const stamps = new Map<string, HTMLCanvasElement>();

function stamp(name: string, draw: (context: CanvasRenderingContext2D) => void): HTMLCanvasElement {
  const known = stamps.get(name);
  if (known) return known;
  const context = newCanvas(SIZE, SIZE);
  context.translate(SIZE / 2, SIZE / 2);
  draw(context);
  stamps.set(name, context.canvas);
  return context.canvas;
}

const coin = (): HTMLCanvasElement =>
  stamp('coin', context => {
    const gold = context.createRadialGradient(-18, -20, 5, 0, 0, 50);
    gold.addColorStop(0, '#fffbe0');
    gold.addColorStop(0.45, '#ffcf3a');
    gold.addColorStop(1, '#c8780c');
    context.fillStyle = gold;
    context.strokeStyle = '#7a4206';
    context.lineWidth = 6;
    context.beginPath();
    context.arc(0, 0, 47, 0, 2 * Math.PI);
    context.fill();
    context.stroke();
    context.fillStyle = '#8a4a08';
    context.font = '800 66px "Barlow Condensed", sans-serif';
    context.textAlign = 'center';
    context.textBaseline = 'middle';
    context.fillText('$', 0, 4);
  });

const spark = (color: string): HTMLCanvasElement =>
  stamp(color, context => {
    context.fillStyle = color;
    context.shadowColor = color;
    context.shadowBlur = 18;
    context.beginPath();
    for (let corner = 0; corner < 8; corner++) {
      const reach = corner % 2 ? 50 * 0.35 : 50;
      const angle = (corner * Math.PI) / 4;
      context.lineTo(Math.cos(angle) * reach, Math.sin(angle) * reach);
    }
    context.fill();
  });

/** Draws a picture at this position, scaled to the radius `r`. */
function drawPicture(
  context: CanvasRenderingContext2D,
  picture: HTMLCanvasElement,
  { x, y }: Point,
  r: number,
  { turn = 0, width = 1 },
): void {
  context.translate(x, y);
  context.rotate(turn);
  context.scale((r / 50) * width, r / 50);
  context.drawImage(picture, -SIZE / 2, -SIZE / 2);
}

/** Draws a coin that becomes narrow and wide again, as if it were spinning. */
const drawCoin = (context: CanvasRenderingContext2D, at: Point, r: number, turn: number): void =>
  drawPicture(context, coin(), at, r, { width: Math.abs(Math.cos(turn)) * 0.9 + 0.1 });

const drawSpark = (
  context: CanvasRenderingContext2D,
  at: Point,
  r: number,
  t: number,
  color: string,
): void =>
  drawPicture(context, spark(color), at, r * (0.6 + 0.4 * Math.sin(0.3 * t)), { turn: 0.08 * t });

interface Thrown {
  speed: [number, number];
  /** Additional upward speed. */
  lift: number;
  gravity: number;
  size: [number, number];
  life: [number, number];
  /** Colour of a spark; without a colour, coins are thrown. */
  color?: string;
}

/** Creates a coin or spark that is thrown in a random direction and falls down. */
function thrownParticle(
  from: Point,
  { speed, lift, gravity, size, life, color }: Thrown,
): Particle {
  const angle = between(0, 2 * Math.PI);
  const force = between(...speed);
  const at = { ...from };
  const v = { x: Math.cos(angle) * force, y: Math.sin(angle) * force - lift };
  const r = between(...size);
  const spin = between(0.08, 0.22);
  return {
    t: 0,
    life: between(...life),
    move() {
      v.y += gravity;
      v.x *= 0.985;
      at.x += v.x;
      at.y += v.y;
      return at.y > height + 70;
    },
    draw(context, k) {
      context.globalAlpha = Math.min(1, (1 - k) * (color ? 1 : 3));
      if (color) drawSpark(context, at, r, this.t, color);
      else drawCoin(context, at, r, this.t * spin);
    },
  };
}

function sparks(count: number, from: Point, kind: Thrown, colors: string[]): void {
  for (let i = 0; i < count; i++)
    add(thrownParticle(from, { ...kind, color: colors[i % colors.length] }));
}

function boom(): void {
  rising(90, 0.45, 0.22, 'sine');
  rising(160, 0.3, 0.12, 'sawtooth');
  [1320, 1760, 2093].forEach((hz, i) => {
    rising(hz, 0.25, 0.05, 'triangle', 50 * (i + 1));
  });
}

/** Plays a tone that rises in pitch while it fades out. */
function rising(
  hz: number,
  seconds: number,
  volume: number,
  shape: OscillatorType,
  after = 0,
): void {
  tone({ hz, toHz: hz * 1.5, slide: 0.6, ms: seconds * 1000, volume, shape, after });
}

export const CoinFx = {
  /** Returns the centre of an element on the stage, or null if the element is hidden. */
  at(element: Element): Point | null {
    const { width, height } = element.getBoundingClientRect();
    return width && height ? middle(element) : null;
  },

  center(): Point {
    measureStage();
    return { x: width / 2, y: height / 2 };
  },

  burst(from: Point): void {
    boom();
    if (reducedMotion()) return;
    add(flash(from, 34), ring(from, 420, 34, '#ffd84a'), ring(from, 640, 46, '#fff3b0', 6));
    for (let i = 0; i < 46; i++)
      add(
        thrownParticle(from, {
          speed: [7, 24],
          lift: 6,
          gravity: 0.55,
          size: [20, 34],
          life: [55, 85],
        }),
      );
    sparks(
      60,
      from,
      { speed: [4, 16], lift: 3, gravity: 0.2, size: [10, 22], life: [40, 70] },
      WARM,
    );
  },

  /**
   * Lets coins fly from one point to another. Calls back when the first and when the last coin
   * arrives.
   */
  fly(from: Point, to: Point, count: number, onFirst: () => void, onLast: () => void): void {
    if (reducedMotion()) {
      onFirst();
      setTimeout(onLast, 300);
      return;
    }
    let arrived = 0;
    for (let i = 0; i < count; i++) {
      const start = { x: from.x + between(-90, 90), y: from.y + between(-60, 60) };
      const end = { x: to.x + between(-50, 50), y: to.y + between(-12, 12) };
      const bend = {
        x: (from.x + to.x) / 2 + between(-420, 420),
        y: Math.min(from.y, to.y) + between(-80, 260),
      };
      const r = between(20, 28);
      const spin = between(0.1, 0.22);
      add({
        t: -Math.floor(1.8 * i),
        life: 52,
        draw(context, k) {
          const e = k < 0.5 ? 2 * k * k : 1 - (2 - 2 * k) ** 2 / 2;
          const on = (axis: 'x' | 'y') =>
            (1 - e) ** 2 * start[axis] + 2 * (1 - e) * e * bend[axis] + e * e * end[axis];
          drawCoin(context, { x: on('x'), y: on('y') }, r, this.t * spin);
        },
        arrive() {
          rising(1800 + (arrived % 5) * 160, 0.12, 0.035, 'triangle');
          arrived++;
          if (arrived === 1) onFirst();
          if (arrived === count) onLast();
        },
      });
    }
  },

  sparkle(from: Point): void {
    if (reducedMotion()) return;
    sparks(
      24,
      from,
      { speed: [3, 10], lift: 2, gravity: 0.18, size: [8, 16], life: [30, 50] },
      WARM.slice(0, 3),
    );
  },
};
