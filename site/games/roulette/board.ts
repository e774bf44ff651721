import { el, need } from '../../base/dom.ts';
import { rovingFocus } from '../../base/roving.ts';
import { stageScale, toStage } from '../../base/stage.ts';
import type { Board } from '../../screens/casino/console.ts';
import { laidChips } from '../../screens/casino/laid-chips.ts';
import { fingerBets } from './finger.ts';
import type { Layout, Spot } from './layout.ts';
import { rules } from './rules.ts';

const DOZENS: Record<string, string> = { dz: 'Duzină', cl: 'Coloană' };
/** Bets on certain numbers, and those that lie outside them. */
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
/** Bets that lie inside the numbers; they light their numbers when placed. */
const INSIDE = ['n', 'sp', 'tr', 'st', 'co', 'li', 'fb'];
const typeOf = (key: string): string => key.split(':')[0];

/** Few numbers are told one by one; of many, where they begin and end. */
function told(nums: number[]): string {
  if (nums.length <= 6) return nums.map(rules.label).join(', ');
  const [first, second] = nums;
  return `${second === first + 1 ? `${first}–` : `${first}, ${second} … `}${nums[nums.length - 1]}`;
}

/** What a bet is called and pays. Who sees the board needs no numbers where it lights twelve. */
function describe(key: string, seen = true): string {
  const type = typeOf(key);
  const info = rules.betInfo(key);
  if (!info || !key.includes(':')) return OUTSIDE[type];
  if (seen && type in DOZENS) return `${DOZENS[type]} (plătește ${info.pay}:1)`;
  return `${ON_NUMBERS[type]} ${told(info.nums)} (plătește ${info.pay}:1)`;
}

interface Hands {
  place(key: string): void;
  /** Answers whether there was anything to take. */
  takeBack(key: string): boolean;
}

export interface RouletteBoard extends Board {
  light(keys: string[], on: boolean): void;
  /** Sends the chips of lost bets away. */
  sweep(n: number): void;
  /** Marks the cell of the number that came. */
  win(n?: number): void;
}

export function bettingBoard(layout: Layout, { place, takeBack }: Hands): RouletteBoard {
  const board = need('rBoard');
  const tip = need('tip');
  const host = el('div', { class: 'chips' });
  const buttons = new Map<string, HTMLElement>();
  const centre = new Map<string, { x: number; y: number }>();
  const chips = laidChips(host, key => centre.get(key));
  let pointed: string | undefined;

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

  /** Lights what a bet covers and says what it is; without one, no longer. */
  function point(key?: string, away = 12): void {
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
    // Right under the top bar it would hide the time left.
    const below = middle.y < 255;
    const top = below ? middle.y + box.height / stageScale() + away + 4 : middle.y - away;
    tip.classList.toggle('below', below);
    tip.style.cssText = `left:${left}px;top:${top}px;--tail:${middle.x - left}px`;
  }

  function addSpot({ key, x, y, w, h }: Spot, look: string, label = ''): void {
    const style = `left:${x}px;top:${y}px;width:${w}px;height:${h}px`;
    const name = `Pariu ${describe(key, false)}`;
    const button = el(
      'button',
      { type: 'button', class: look, style, 'aria-label': name, onclick: () => place(key) },
      label && el('span', {}, label),
    );
    button.addEventListener('contextmenu', event => {
      event.preventDefault();
      takeBack(key);
    });
    // Touches would leave the light on.
    button.addEventListener('pointerenter', event => {
      if (event.pointerType === 'mouse') point(key);
    });
    button.addEventListener('pointerleave', () => point());
    button.addEventListener('keyup', () => point(key));
    button.addEventListener('blur', () => point());
    buttons.set(key, button);
    centre.set(key, { x: x + w / 2, y: y + h / 2 });
    board.append(button);
  }

  const { cells } = layout;
  const spots = layout.spots.filter(({ key }) => rules.betInfo(key));
  for (const cell of cells) addSpot(cell, `cell ${cell.look ?? ''}`, cell.label);
  for (const spot of spots) addSpot(spot, 'spot');
  board.append(host);
  // Above the finger, not under it.
  fingerBets(board, { cells, spots }, { point: key => point(key, 90), place, takeBack });

  const enterAt = rovingFocus(board, '.spot');
  // The keyboard begins with the simplest bet; later it is where it was.
  let entry = buttons.get('red');

  return {
    light,
    enter() {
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
    sweep: n => chips.sweep(key => rules.betInfo(key)?.nums.includes(n) === true),
    win(n) {
      for (const cell of buttons.values()) cell.classList.remove('won');
      if (n !== undefined) cellOf(n)?.classList.add('won');
    },
  };
}
