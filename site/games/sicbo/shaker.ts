import { patch } from '../../../logic/base/patch.ts';
import { el, markup, need } from '../../base/dom.ts';
import { reducedMotion, wait } from '../../base/motion.ts';
import { asianPipColour, pips } from '../../screens/dice/flat.ts';
import { createKnock } from '../../screens/dice/knock.ts';

// Animates three ivory dice on a tray: a glass dome comes down, everything shakes, and the dome
// rises.

/** Rotation that turns each face of a die to the front, in degrees about the X and Y axes. */
const FACE: Record<number, [number, number]> = {
  1: [0, 0],
  2: [90, 0],
  3: [0, -90],
  4: [0, 90],
  5: [-90, 0],
  6: [0, 180],
};
const ROLL_MS = 1500;
const YAWS = [-14, 0, 14];
/** Height of a bouncing die above the tray, in stage pixels. */
const BOUNCES = [
  { high: 120, easing: 'ease-in' },
  { high: 0, offset: 0.22, easing: 'ease-out' },
  { high: 46, offset: 0.36, easing: 'ease-in' },
  { high: 0, offset: 0.5, easing: 'ease-out' },
  { high: 14, offset: 0.6, easing: 'ease-in' },
  { high: 0, offset: 0.7 },
  { high: 0 },
];

const between = (from: number, to: number): number => from + Math.random() * (to - from);
const knock = createKnock({ ms: 50, q: 4 });

interface Cube {
  /** The element at the die's resting position. It also contains the die's shadow. */
  root: HTMLElement;
  box: HTMLElement;
  shadow: HTMLElement;
  cube: HTMLElement;
  X: number;
  Y: number;
  yaw: number;
}

const face = (n: number): HTMLElement =>
  el(
    'i',
    { class: `f${n}` },
    markup(`<svg viewBox="0 0 100 100">${pips(n, asianPipColour(n))}</svg>`),
  );

const cubes: Cube[] = YAWS.map(yaw => {
  const cube = el('span', { class: 'cube' }, ...[1, 2, 3, 4, 5, 6].map(face));
  const box = el('span', { class: 'die3d bone' }, cube);
  const shadow = el('span', { class: 'die-shadow' });
  const root = el('span', {}, shadow, box);
  need('dice').append(root);
  return { root, box, shadow, cube, X: 0, Y: 0, yaw };
});

const pose = ({ X, Y, yaw }: Cube): string =>
  `rotateX(-60deg) rotateY(${yaw}deg) rotateX(90deg) rotateX(${X}deg) rotateY(${Y}deg)`;

/** Returns the next angle from `from` onwards that looks the same as the angle `to`. */
const onward = (from: number, to: number): number => from + ((((to - from) % 360) + 360) % 360);

export function showDice(dice: number[]): void {
  cubes.forEach((each, i) => {
    const [X, Y] = FACE[dice[i]];
    patch(each, { X: onward(each.X, X), Y: onward(each.Y, Y), yaw: YAWS[i] });
    each.cube.style.transform = pose(each);
  });
}

export function mark(on: boolean): void {
  for (const { box } of cubes) box.classList.toggle('glow', on);
}

/** Rolls the dice to these faces. */
export async function rollDice(dice: number[]): Promise<void> {
  for (const [after, gain, hz] of [
    [0.32, 0.9, 1800],
    [0.36, 0.6],
    [0.74, 0.55, 2000],
    [0.78, 0.4],
    [1, 0.3],
    [1.12, 0.2],
  ])
    knock(after, gain, hz);
  cubes.forEach((each, i) => {
    const before = pose(each);
    const [X, Y] = FACE[dice[i]];
    each.X = onward(each.X, X) + 360 * Math.round(between(2, 3));
    each.Y = onward(each.Y, Y) + 360 * Math.round(between(1, 2));
    each.yaw = between(-25, 25);
    each.cube.style.transform = pose(each);
    const [x, y] = [between(-12, 12), between(-9, 9)];
    each.root.style.translate = `${x}px ${y}px`;
    if (reducedMotion()) return;
    each.cube.animate([{ transform: before }, { transform: pose(each) }], {
      duration: ROLL_MS,
      easing: 'cubic-bezier(.12,.62,.16,1)',
    });
    each.box.animate(
      BOUNCES.map(({ high, ...when }) => ({ ...when, transform: `translateY(${-high}px)` })),
      ROLL_MS,
    );
    // The higher a die, the wider and fainter its shadow.
    each.shadow.animate(
      BOUNCES.map(({ high, ...when }) => ({
        ...when,
        transform: `translate(${high / 4}px, ${high / 8}px) scale(${1 + high / 250})`,
        opacity: 1 - high / 180,
      })),
      ROLL_MS,
    );
  });
  await wait(reducedMotion() ? 300 : ROLL_MS + 50);
}

/** Lowers the dome and starts shaking; returns the function that stops it. */
export function shake(): () => void {
  const tray = need('tray');
  tray.classList.add('covered', 'shaking');
  const rattle = setInterval(() => {
    knock(0, between(0.5, 0.9));
    if (Math.random() < 0.6) knock(between(0.02, 0.05), 0.35);
  }, 55);
  return () => {
    clearInterval(rattle);
    tray.classList.remove('covered', 'shaking');
  };
}
