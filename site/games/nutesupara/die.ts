import { el, need } from '../../base/dom.ts';
import { skipsMotion, wait } from '../../base/motion.ts';

const ROLL_MS = 550;
const REST_MS = 160;

/** Positions of the dots in a 3 × 3 grid, as `row / column`. */
const CELLS = ['1 / 1', '1 / 3', '2 / 1', '2 / 2', '2 / 3', '3 / 1', '3 / 3'];
const PIPS = [[4], [2, 6], [2, 4, 6], [1, 2, 6, 7], [1, 2, 4, 6, 7], [1, 2, 3, 5, 6, 7]];
/** Rotation of each side of the cube around the x and y axes, in degrees. */
const SIDES = [
  [0, 0],
  [90, 0],
  [0, 90],
  [0, -90],
  [-90, 0],
  [0, 180],
];

const pose = (value: number, turns = 0): string => {
  const [x, y] = SIDES[value - 1];
  return `rotateX(${-x + 360 * turns}deg) rotateY(${-y - 360 * turns}deg)`;
};

/** Controls the die, a cube that tumbles and then shows its value on the front. */
export function tumblingDie(press: () => void) {
  const button = need<HTMLButtonElement>('die');
  const cube = need('pips');
  const side = (value: number, more: Node[], name: string) => {
    const [x, y] = SIDES[value - 1];
    return el('i', { class: name, style: `--x: ${x}deg; --y: ${y}deg` }, ...more);
  };
  cube.replaceChildren(
    // A slightly smaller cube inside fills the gaps between the rounded corners.
    ...PIPS.map((_, i) => side(i + 1, [], 'core')),
    ...PIPS.map((pips, i) => {
      const dots = pips.map(cell => el('b', { style: `grid-area: ${CELLS[cell - 1]}` }));
      return side(i + 1, dots, i === 5 ? 'six' : '');
    }),
  );
  let shown = 6;
  cube.style.transform = pose(shown);
  button.addEventListener('click', press);

  return {
    button,
    show(value: number): void {
      shown = value;
      cube.style.transform = pose(value);
    },
    async roll(value: number, colour: number): Promise<void> {
      button.dataset.colour = String(colour);
      const from = pose(shown, -2);
      this.show(value);
      if (skipsMotion()) return;
      const options = { duration: ROLL_MS, easing: 'cubic-bezier(0.25, 0.6, 0.4, 1)' };
      cube.animate([{ transform: from }, { transform: pose(value) }], options);
      button.animate(
        [
          { translate: '0 0', scale: 1 },
          { translate: '10px -58px', scale: 1.18, offset: 0.4 },
          { translate: '0 0', scale: 1, offset: 0.75 },
          { translate: '0 -12px', scale: 1.02, offset: 0.87 },
          { translate: '0 0', scale: 1 },
        ],
        ROLL_MS,
      );
      await wait(ROLL_MS + REST_MS);
    },
  };
}
