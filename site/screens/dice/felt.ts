import { patch } from '../../../logic/base/patch.ts';
import './dice.css';
import { el, markup } from '../../base/dom.ts';
import { reducedMotion, wait } from '../../base/motion.ts';
import { scope } from '../../base/scope.ts';
import { flatSVG, pips, SKINS, type SkinName } from './flat.ts';
import { createKnock } from './knock.ts';
import { type Edge, type Motion, simulate } from './motion.ts';

// Animates dice thrown onto a felt. The numbers they show are decided before the throw.

interface Options {
  count?: number;
  /** Edge length of a die, in pixels of the felt. */
  size?: number;
  skin?: string;
  /** Share of its speed that a die keeps when it hits a wall (`walls`) or the felt (`floor`). */
  walls?: number;
  floor?: number;
  friction?: number;
  /** Returns whether dice may be heard; called before every sound. */
  sound?(): boolean;
}

interface Die {
  el: HTMLElement;
  sh: HTMLElement;
  cube: HTMLElement;
  x: number;
  y: number;
  z: number;
  X: number;
  Y: number;
  yaw: number;
  val: number;
}

/** Rotation of the cube, in degrees around the x and y axes, that turns each number to the top. */
const FACE: Record<number, [X: number, Y: number]> = {
  1: [0, 0],
  2: [90, 0],
  3: [0, -90],
  4: [0, 90],
  5: [-90, 0],
  6: [0, 180],
};

/** With reduced motion, the dice show their result at once and the game waits this long. */
const CALM_MS = 300;

const between = (from: number, to: number): number => from + Math.random() * (to - from);
const sign = (): number => (Math.random() < 0.5 ? -1 : 1);

/**
 * Returns a function that gives a die's rotation after a distance. The rotation slows down with the
 * die and ends with its number on top.
 */
function rotation({ frames }: Motion, i: number, val: number, size: number) {
  const way = Math.max(1, frames[frames.length - 1][i].dist);
  const turns = Math.max(2, Math.round(way / (2.6 * size)));
  const tx = Math.round(turns * between(0.5, 1));
  const ty = Math.max(1, turns - tx);
  const start = [between(0, 360), between(0, 360), between(0, 360)];
  const [X, Y] = FACE[val];
  const end = [X + 360 * sign() * tx, Y + 360 * sign() * ty, start[2] + between(-130, 130)];
  return (dist: number): number[] => {
    const share = 1 - (1 - Math.min(1, dist / way)) ** 1.6;
    return start.map((from, axis) => from + (end[axis] - from) * share);
  };
}

function create(felt: HTMLElement, options: Options = {}) {
  const { count = 2, size = 80, walls = 0.6, floor = 0.32, friction = 2.6, sound } = options;
  const skin = (options.skin ?? 'red') in SKINS ? (options.skin ?? 'red') : 'red';
  const { pip, outline } = SKINS[skin as SkinName];
  const knock = createKnock({ ms: 60, q: 3, isAudible: sound });
  const dice = Array.from({ length: count }, makeDie);
  let stop: (() => void) | undefined;

  function makeDie(): Die {
    const face = (n: number) =>
      el(
        'i',
        { class: `f${n}` },
        markup(`<svg viewBox="0 0 100 100">${pips(n, pip, outline)}</svg>`),
      );
    const cube = el('span', { class: 'cube' }, ...[1, 2, 3, 4, 5, 6].map(face));
    const root = el('span', { class: `die3d ${skin}`, style: `--s:${size}px` }, cube);
    const sh = el('span', { class: 'die-shadow', style: `--s:${size}px` });
    felt.append(sh, root);
    const die = { el: root, sh, cube, x: 0, y: 0, z: 0, X: 0, Y: 0, yaw: 0, val: 1 };
    draw(die);
    return die;
  }

  function draw({ el: root, sh, cube, x, y, z, X, Y, yaw }: Die): void {
    const k = Math.max(0.35, 1 - z / (4 * size));
    root.style.transform = `translate3d(${x - size / 2}px, ${y - size / 2}px, ${size / 2 + z}px)`;
    cube.style.transform = `rotateZ(${yaw}deg) rotateX(${X}deg) rotateY(${Y}deg)`;
    const [sx, sy] = [x + 0.25 * z - 0.75 * size, y + 0.12 * z - 0.75 * size];
    sh.style.transform = `translate3d(${sx}px, ${sy}px, 0) scale(${0.75 + 0.6 * (1 - k)})`;
    sh.style.opacity = String(k);
  }

  const glow = (on: boolean): void => {
    for (const die of dice) die.el.classList.toggle('glow', on);
  };

  function place(vals: number[], at?: [number, number][]): void {
    const { clientWidth: w, clientHeight: h } = felt;
    dice.slice(0, vals.length).forEach((die, i) => {
      const off = i - (count - 1) / 2;
      const lies = i % 2 ? 0.55 * h - 0.25 * size : 0.55 * h + 0.15 * size;
      const [x, y] = at?.[i] ?? [w / 2 + off * 1.45 * size, lies];
      const [X, Y] = FACE[vals[i]];
      patch(die, { x, y, z: 0, X, Y, yaw: off * 17 + 8, val: vals[i] });
      draw(die);
    });
  }

  function roll(vals: number[], { from = 'near' }: { from?: string } = {}): Promise<void> {
    stop?.();
    glow(false);
    const thrown = dice.slice(0, vals.length);
    const edge = ['far', 'right', 'left'].includes(from) ? (from as Edge) : 'near';
    const { clientWidth: w, clientHeight: h } = felt;
    const motion = simulate({ w, h, size, walls, floor, friction }, thrown.length, edge);
    const { frames } = motion;
    const turned = thrown.map((_, i) => rotation(motion, i, vals[i], size));
    const show = (at: number): void => {
      thrown.forEach((die, i) => {
        const { x, y, z, dist } = frames[at][i];
        const last = at === frames.length - 1;
        const [X, Y, yaw] = turned[i](last ? Number.POSITIVE_INFINITY : dist);
        patch(die, { x, y, z, X, Y, yaw, val: vals[i] });
        draw(die);
      });
    };
    if (reducedMotion()) {
      show(frames.length - 1);
      knock(0, 0.6, 2000);
      return wait(CALM_MS);
    }
    playSounds(motion);

    return new Promise(done => {
      const ms = (frames.length * 1000) / 60;
      let start: number | undefined;
      let pending = requestAnimationFrame(play);
      // Also resolves the promise of an interrupted throw, so that its caller can continue.
      stop = () => {
        cancelAnimationFrame(pending);
        done();
      };
      function play(now: number): void {
        start ??= now;
        const at = Math.min(frames.length - 1, Math.floor(((now - start) / ms) * frames.length));
        show(at);
        if (at < frames.length - 1) pending = requestAnimationFrame(play);
        else {
          stop = undefined;
          done();
        }
      }
    });
  }

  function playSounds({ hits }: Motion): void {
    const loud = { wall: 0.9, dice: 0.7, floor: 0.55 };
    let last = Number.NEGATIVE_INFINITY;
    for (const { at, kind, force } of hits) {
      if (kind === 'floor' && at - last < 0.03) continue;
      last = at;
      const hz = kind === 'wall' ? between(1500, 2100) : between(2400, 4000);
      knock(at, loud[kind] * (0.35 + 0.65 * force), hz);
    }
  }

  return {
    place,
    throw: roll,
    glow,
    visible(on: boolean): void {
      for (const die of dice) die.el.hidden = die.sh.hidden = !on;
    },
    dice,
    knock,
  };
}

export const DiceTable = { create, flatSVG, FACE };

declare module '../../base/scope.ts' {
  interface PageScope {
    DiceTable?: typeof DiceTable;
  }
}
scope.DiceTable = DiceTable;
