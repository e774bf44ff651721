import { el, need } from '../../base/dom.ts';
import { stageScale, toStage } from '../../base/stage.ts';
import type { Board } from '../../screens/casino/console.ts';
import { laidChips } from '../../screens/casino/laid-chips.ts';
import type { Layout, Spot } from './layout.ts';
import { rules } from './rules.ts';

const NAMES: Record<string, string> = {
  n: 'Număr',
  sp: 'Cal',
  tr: 'Trio',
  st: 'Stradă',
  co: 'Careu (4 numere)',
  li: 'Linie (6 numere)',
  dz: 'Duzină',
  cl: 'Coloană',
  fb: 'Primele cinci',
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

/** What a bet is called and pays. */
function describe(key: string): string {
  const name = NAMES[typeOf(key)];
  const info = rules.betInfo(key);
  if (!info || !key.includes(':')) return name;
  const numbers = info.nums.length <= 6 ? ` ${info.nums.map(rules.label).join(', ')}` : '';
  return `${name}${numbers} (plătește ${info.pay}:1)`;
}

interface Hands {
  place(key: string): void;
  takeBack(key: string): void;
}

export interface RouletteBoard extends Board {
  light(keys: string[], on: boolean): void;
  /** Sends the chips of lost bets away. */
  sweep(n: number): void;
  /** Marks the cell of the number that came. */
  win(n?: number): void;
}

export function bettingBoard({ cells, spots }: Layout, { place, takeBack }: Hands): RouletteBoard {
  const board = need('rBoard');
  const tip = need('tip');
  const host = el('div', { class: 'chips' });
  const buttons = new Map<string, HTMLElement>();
  const centre = new Map<string, { x: number; y: number }>();
  const chips = laidChips(host, key => centre.get(key));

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

  function addSpot(spot: Spot, look: string, label = ''): void {
    const { key, x, y, w, h } = spot;
    const style = `left:${x}px;top:${y}px;width:${w}px;height:${h}px`;
    const name = `Pariu ${describe(key)}`;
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
      if (event.pointerType !== 'mouse') return;
      light([key], true);
      tip.textContent = describe(key);
      tip.hidden = false;
      const box = button.getBoundingClientRect();
      const middle = toStage({ clientX: box.left + box.width / 2, clientY: box.top });
      const left = Math.min(middle.x - 60, 1892 - tip.offsetWidth);
      // Right under the top bar it would hide the time left.
      const below = middle.y < 255;
      const top = below ? middle.y + box.height / stageScale() + 16 : middle.y - 12;
      tip.classList.toggle('below', below);
      tip.style.cssText = `left:${left}px;top:${top}px;--tail:${middle.x - left}px`;
    });
    button.addEventListener('pointerleave', () => {
      light([key], false);
      tip.hidden = true;
    });
    buttons.set(key, button);
    centre.set(key, { x: x + w / 2, y: y + h / 2 });
    board.append(button);
  }

  for (const cell of cells) addSpot(cell, `cell ${cell.look ?? ''}`, cell.label);
  for (const spot of spots) if (rules.betInfo(spot.key)) addSpot(spot, 'spot');
  board.append(host);

  return {
    light,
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
