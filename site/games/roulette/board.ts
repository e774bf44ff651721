import { el, need } from '../../base/dom.ts';
import { rovingFocus } from '../../base/roving-focus.ts';
import { stageScale, toStage } from '../../base/stage.ts';
import type { Board } from '../../screens/casino/console.ts';
import { placedChips } from '../../screens/casino/placed-chips.ts';
import { followPosition } from './board-position.ts';
import type { Layout, Spot } from './layout.ts';
import { rules } from './rules.ts';
import { touchBets } from './touch-bets.ts';

const DOZENS: Record<string, string> = { dz: 'Duzină', cl: 'Coloană' };
/** Names of the bets that cover certain numbers, by the type in their key. */
const ON_NUMBERS: Record<string, string> = {
  n: 'Număr',
  sp: 'Cal',
  tr: 'Trio',
  st: 'Stradă',
  co: 'Careu (4 numere)',
  li: 'Linie (6 numere)',
  fb: 'Primele cinci',
  ...DOZENS,
};
const OUTSIDE: Record<string, string> = {
  red: 'roșu',
  black: 'negru',
  even: 'par',
  odd: 'impar',
  low: '1–18',
  high: '19–36',
};
/** Types of inside bets. Placing one makes the cells of the numbers it covers blink. */
const INSIDE = ['n', 'sp', 'tr', 'st', 'co', 'li', 'fb'];
const typeOf = (key: string): string => key.split(':')[0];

/** Lists up to six numbers in full and shortens longer lists, for example to "13–24". */
function numbersText(nums: number[]): string {
  if (nums.length <= 6) return nums.map(rules.label).join(', ');
  const [first, second] = nums;
  return `${second === first + 1 ? `${first}–` : `${first}, ${second} … `}${nums[nums.length - 1]}`;
}

/**
 * Returns a bet's name and payout. `seen`: the player sees the numbers of a dozen or column light
 * up, so the text doesn't list them.
 */
function describe(key: string, seen = true): string {
  const type = typeOf(key);
  const info = rules.betInfo(key);
  if (!info || !key.includes(':')) return OUTSIDE[type];
  if (seen && type in DOZENS) return `${DOZENS[type]} (plătește ${info.pay}:1)`;
  return `${ON_NUMBERS[type]} ${numbersText(info.nums)} (plătește ${info.pay}:1)`;
}

interface BoardActions {
  /** Whether the player may bet now. */
  isOpen(): boolean;
  /** Places a bet, or tells the player why that isn't possible. */
  place(key: string): void;
  /** Removes the player's chips from a bet; returns whether there were any. */
  takeBack(key: string): boolean;
}

export interface RouletteBoard extends Board {
  light(keys: string[], on: boolean): void;
  /** Removes the chips of all bets that lose when the number `n` wins. */
  sweep(n: number): void;
  /** Marks the cell of the winning number; without a number, removes the mark. */
  win(n?: number): void;
}

export function bettingBoard(
  layout: Layout,
  { isOpen, place, takeBack }: BoardActions,
): RouletteBoard {
  const board = need('rBoard');
  const tip = need('tip');
  const host = el('div', { class: 'chips' });
  const buttons = new Map<string, HTMLElement>();
  const centre = new Map<string, { x: number; y: number }>();
  const chips = placedChips(host, key => centre.get(key));
  let pointed: string | undefined;

  const isStill = followPosition(board);
  /**
   * Places a bet by mouse or touch. Ignores presses while the board moves, because they would hit
   * another bet.
   */
  const press = (key: string, { timeStamp }: Event): void => {
    if (isStill(timeStamp) || !isOpen()) place(key);
  };

  const cellOf = (n: number) => buttons.get(`n:${n}`);
  const each = (keys: string[], change: (cell: HTMLElement) => void) => {
    for (const key of keys)
      for (const n of rules.betInfo(key)?.nums ?? []) {
        const cell = cellOf(n);
        if (cell) change(cell);
      }
  };

  function light(keys: string[], on: boolean): void {
    each(keys, cell => void cell.classList.toggle('lit', on));
  }

  /**
   * Highlights the numbers that a bet covers and shows the bet's tooltip. Without `key`, hides
   * both.
   */
  function highlight(key?: string, away = 12): void {
    if (pointed) light([pointed], false);
    pointed = key;
    const button = key && buttons.get(key);
    tip.hidden = !button;
    if (!button) return;
    light([key], true);
    tip.textContent = describe(key);
    const box = button.getBoundingClientRect();
    const middle = toStage({ clientX: box.left + box.width / 2, clientY: box.top });
    const left = Math.min(middle.x - 60, 1892 - tip.offsetWidth);
    // Near the top of the board, the tooltip would cover the countdown, so it goes below the bet.
    const below = middle.y < 255;
    const top = below ? middle.y + box.height / stageScale() + away + 4 : middle.y - away;
    tip.classList.toggle('below', below);
    tip.style.cssText = `left:${left}px;top:${top}px;--tail:${middle.x - left}px`;
  }

  function addSpot({ key, x, y, w, h }: Spot, look: string, label = ''): void {
    const style = `left:${x}px;top:${y}px;width:${w}px;height:${h}px`;
    const name = `Pariu ${describe(key, false)}`;
    // Clicks by keyboard have the `detail` 0.
    const onclick = (event: MouseEvent) => (event.detail === 0 ? place(key) : press(key, event));
    const button = el(
      'button',
      { type: 'button', class: look, style, 'aria-label': name, onclick },
      label && el('span', {}, label),
    );
    button.addEventListener('contextmenu', event => {
      event.preventDefault();
      takeBack(key);
    });
    // Ignores touches, because the highlight would stay on after them.
    button.addEventListener('pointerenter', event => {
      if (event.pointerType === 'mouse') highlight(key);
    });
    button.addEventListener('pointerleave', () => highlight());
    button.addEventListener('keyup', () => highlight(key));
    button.addEventListener('blur', () => highlight());
    buttons.set(key, button);
    centre.set(key, { x: x + w / 2, y: y + h / 2 });
    board.append(button);
  }

  const { cells } = layout;
  const spots = layout.spots.filter(({ key }) => rules.betInfo(key));
  for (const cell of cells) addSpot(cell, `cell ${cell.look ?? ''}`, cell.label);
  for (const spot of spots) addSpot(spot, 'spot');
  board.append(host);
  // Under a finger, the tooltip needs a distance of 90 pixels, so that the finger doesn't hide it.
  touchBets(
    board,
    { cells, spots },
    { highlight: key => highlight(key, 90), place: press, takeBack },
  );

  const enterAt = rovingFocus(board, '.spot');
  // The keyboard focus starts on "red", the simplest bet. Later it returns to its last position.
  let entry = buttons.get('red');

  return {
    light,
    focus() {
      enterAt(entry);
      entry = undefined;
    },
    show: chips.show,
    flash(keys) {
      const blink = (cell: HTMLElement) => {
        cell.classList.add('blink');
        setTimeout(() => cell.classList.remove('blink'), 1300);
      };
      for (const key of keys) {
        if (INSIDE.includes(typeOf(key))) each([key], blink);
        else blink(buttons.get(key)!);
      }
    },
    sweep: n => chips.removeLost(key => rules.betInfo(key)?.nums.includes(n) === true),
    win(n) {
      for (const cell of buttons.values()) cell.classList.remove('won');
      if (n !== undefined) cellOf(n)?.classList.add('won');
    },
  };
}
