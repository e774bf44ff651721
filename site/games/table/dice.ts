import { distance, type Step } from '../../../logic/boards/backgammon/board.ts';
import { el, need } from '../../base/dom.ts';
import { reducedMotion } from '../../base/motion.ts';
import { diceSound } from './dice-sound.ts';

const FACES = [1, 2, 3, 4, 5, 6];

/** Returns the value of the die that a move uses. */
function moveDie({ from, to }: Step, seat: number, dice: readonly number[]): number {
  const far = distance(seat, from);
  if (to !== 'off') return far - distance(seat, to);
  return dice.includes(far) ? far : Math.max(...dice);
}

/** Creates a die that shows its value in front when it has stopped rolling. */
function cube(value: number, dark: boolean): HTMLElement {
  const others = FACES.filter(face => face !== value);
  const sides = [value, ...others].map(face => el('i', { style: `--face: ${face - 1}` }));
  const name = { role: 'img', 'aria-label': `zar ${value}` };
  return el('div', { class: `die${dark ? ' r' : ''}`, ...name }, el('div', {}, ...sides));
}

export function diceArea() {
  const area = need('dice');
  let shown = '';
  const clear = () => {
    if (shown) area.replaceChildren();
    shown = '';
  };
  return {
    clear,
    /** Shows the dice of a throw. `key` identifies the throw; a new one makes the dice roll in. */
    show(key: string, dice: readonly number[], seat: number, used: Step[]): void {
      const [x, y] = dice;
      if (shown !== key) {
        shown = key;
        const values = x === y ? [x, x, x, x] : [x, y];
        area.replaceChildren(...values.map(value => cube(value, seat === 1)));
        for (const die of area.children) die.classList.toggle('roll', !reducedMotion());
        diceSound();
      }
      const left = used.map(step => moveDie(step, seat, dice));
      for (const [i, die] of [...area.children].entries()) {
        const at = left.indexOf(x === y ? x : dice[i]);
        if (at >= 0) left.splice(at, 1);
        die.classList.toggle('used', at >= 0);
      }
    },
  };
}
