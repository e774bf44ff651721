import { el, need } from '../../base/dom.ts';
import { calm } from '../../base/motion.ts';
import { rootHref } from '../../base/place.ts';
import { chipOf, pilePicture, short } from '../../casino/chips.ts';
import { rules } from './rules.ts';

// The betting board in its own units, 960 by 450: visible cells, and over them the invisible spots
// on lines and corners.

interface Spot {
  key: string;
  x: number;
  y: number;
  w: number;
  h: number;
}

interface Cell extends Spot {
  label: string;
  /** "red", "black", "green" or the shape of an even chance. */
  look?: string;
}

const WIDTH = 960;
const LEFT = 78;
const US = rules.variant === 'us';
const range = (n: number): number[] => [...Array(n).keys()];

function cells(): Cell[] {
  const numbers = range(36).map(i => {
    const n = i + 1;
    const [column, row] = [Math.floor(i / 3), 2 - (i % 3)];
    const look = rules.color(n);
    return {
      key: `n:${n}`,
      x: LEFT + 67 * column,
      y: 14 + 90 * row,
      w: 67,
      h: 90,
      label: `${n}`,
      look,
    };
  });
  const zeros: Cell[] = US
    ? [
        { key: 'n:37', x: 14, y: 14, w: 64, h: 135, label: '00', look: 'green' },
        { key: 'n:0', x: 14, y: 149, w: 64, h: 135, label: '0', look: 'green' },
      ]
    : [{ key: 'n:0', x: 14, y: 14, w: 64, h: 270, label: '0', look: 'green' }];
  const columns = range(3).map(row => ({
    ...{ key: `cl:${3 - row}`, x: 882, y: 14 + 90 * row, w: 64, h: 90, label: '2:1' },
  }));
  const dozens = ['1–12', '13–24', '25–36'].map((label, i) => ({
    ...{ key: `dz:${i + 1}`, x: LEFT + 268 * i, y: 284, w: 268, h: 70, label },
  }));
  const chances: [string, string, string?][] = [
    ['low', '1–18'],
    ['even', 'PAR'],
    ['red', '', 'diamond red'],
    ['black', '', 'diamond black'],
    ['odd', 'IMPAR'],
    ['high', '19–36'],
  ];
  const even = chances.map(([key, label, look], i) => ({
    ...{ key, x: LEFT + 134 * i, y: 354, w: 134, h: 70, label, look },
  }));
  return [...zeros, ...numbers, ...columns, ...dozens, ...even];
}

/** Lines and corners between the cells; the wheel's rules say which of them are bets. */
function hotSpots(): Spot[] {
  const spots: Spot[] = [];
  const add = (key: string, x: number, y: number, w: number, h: number) => {
    if (rules.betInfo(key)) spots.push({ key, x, y, w, h });
  };
  for (const column of range(12)) {
    for (const row of range(3)) {
      const n = 3 * column + 3 - row;
      const [x, y] = [LEFT + 67 * column, 14 + 90 * row];
      if (row < 2) add(`sp:${n - 1}-${n}`, x + 12, y + 80, 43, 20);
      if (column < 11) add(`sp:${n}-${n + 3}`, x + 57, y + 14, 20, 62);
      if (row < 2 && column < 11) add(`co:${n - 1}-${n}-${n + 2}-${n + 3}`, x + 55, y + 78, 24, 24);
      if (row === 2) add(`st:${n}`, x + 12, 274, 43, 20);
      if (row === 2 && column < 11) add(`li:${n}`, x + 55, 272, 24, 24);
    }
  }
  if (US) {
    add('sp:0-37', 26, 139, 40, 20);
    add('sp:37-3', 68, 28, 20, 62);
    add('sp:37-2', 68, 116, 20, 21);
    add('sp:0-2', 68, 161, 20, 21);
    add('sp:0-1', 68, 208, 20, 62);
    add('tr:37-2-3', 66, 92, 24, 24);
    add('tr:0-37-2', 66, 137, 24, 24);
    add('tr:0-1-2', 66, 182, 24, 24);
    add('fb:0', 66, 272, 24, 24);
  } else {
    add('sp:0-3', 68, 28, 20, 62);
    add('sp:0-2', 68, 118, 20, 62);
    add('sp:0-1', 68, 208, 20, 62);
    add('tr:0-2-3', 66, 92, 24, 24);
    add('tr:0-1-2', 66, 182, 24, 24);
  }
  return spots;
}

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
export function describe(key: string): string {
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

export function bettingBoard({ place, takeBack }: Hands) {
  const board = need('rBoard');
  const tip = need('tip');
  const chips = el('div', { class: 'chips' });
  const buttons = new Map<string, HTMLElement>();
  const centre = new Map<string, { x: number; y: number }>();
  const lying = new Map<string, { chip: HTMLElement; amount: number }>();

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
      const middle = x + w / 2;
      const left = Math.min(middle - 60, WIDTH - tip.offsetWidth);
      // Above the top row it would hide the time left.
      const below = y < 54;
      const top = below ? y + h + 14 : y - 10;
      tip.classList.toggle('below', below);
      tip.style.cssText = `left:${left}px;top:${top}px;--tail:${middle - left}px`;
    });
    button.addEventListener('pointerleave', () => {
      light([key], false);
      tip.hidden = true;
    });
    buttons.set(key, button);
    centre.set(key, { x: x + w / 2, y: y + h / 2 });
    board.append(button);
  }

  for (const cell of cells()) addSpot(cell, `cell ${cell.look ?? ''}`, cell.label);
  for (const spot of hotSpots()) addSpot(spot, 'spot');
  board.append(chips, tip);

  return {
    light,
    /** Lays the chips as the map says; only what changed is touched. */
    show(bets: Record<string, number>): void {
      for (const [key, { chip }] of lying) {
        if (bets[key]) continue;
        chip.remove();
        lying.delete(key);
      }
      for (const [key, amount] of Object.entries(bets)) {
        const held = lying.get(key);
        const at = centre.get(key);
        if (held?.amount === amount || !at) continue;
        held?.chip.remove();
        const picture = rootHref(pilePicture(chipOf(amount)));
        const style = `left:${at.x}px;top:${at.y}px;background-image:url("${picture}")`;
        const chip = el('b', { class: 'chip placed', style }, short(amount));
        chips.append(chip);
        lying.set(key, { chip, amount });
      }
    },
    /** Blinks what a new bet covers. */
    flash(keys: string[]): void {
      const blink = (cell: HTMLElement) => {
        cell.classList.add('blink');
        setTimeout(() => cell.classList.remove('blink'), 1300);
      };
      for (const key of keys) {
        if (INSIDE.includes(typeOf(key))) each([key], blink);
        else blink(buttons.get(key)!);
      }
    },
    /** Sends the chips of lost bets away. */
    sweep(n: number): void {
      for (const [key, { chip }] of lying) {
        if (rules.betInfo(key)?.nums.includes(n)) continue;
        lying.delete(key);
        chip.classList.add('lost');
        setTimeout(() => chip.remove(), calm() ? 0 : 700);
      }
    },
    /** Marks the cell of the number that came. */
    win(n?: number): void {
      for (const cell of buttons.values()) cell.classList.remove('won');
      if (n !== undefined) cellOf(n)?.classList.add('won');
    },
  };
}
