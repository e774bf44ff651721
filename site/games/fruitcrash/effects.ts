import { el, need } from '../../base/dom.ts';
import { reducedMotion, restartAnimation } from '../../base/motion.ts';
import { fmt } from '../../base/text.ts';
import { middle } from './geometry.ts';

// Short animations over the grid.

function show(ms: number, name: string, [x, y]: [number, number], text = '', style = ''): void {
  const each = el('i', { class: name, style: `left:${x}px;top:${y}px;${style}` }, text);
  need('fxLayer').append(each);
  setTimeout(() => each.remove(), ms);
}

/** Lets sparks fly out of a cell that is removed. */
export function burst(cell: [number, number]): void {
  if (reducedMotion()) return;
  for (let i = 0; i < 7; i++) {
    const [turn, far] = [Math.random() * 2 * Math.PI, 40 + Math.random() * 90];
    const way = `--x:${Math.cos(turn) * far}px;--y:${Math.sin(turn) * far}px`;
    show(750, 'fcSpark', middle(cell), '', way);
  }
}

/** Shows the amount of a win, rising from the middle of the winning cells. */
export function floatAmount(cells: [number, number][], amount: number): void {
  const centres = cells.map(middle);
  const mean = (axis: 0 | 1) => centres.reduce((sum, at) => sum + at[axis], 0) / centres.length;
  show(1150, 'fcAmount', [mean(0), mean(1)], `+${fmt(amount)}`);
}

export function showCascade(mult: number): void {
  const tag = need('cascadeTag');
  tag.textContent = `CASCADĂ ×${mult}`;
  restartAnimation(tag, 'on');
}

/** Highlights the multiplier that currently applies; −1 highlights none. */
export function lightMultiplier(index: number): void {
  [...need('mults').children].forEach((plate, i) => {
    plate.classList.toggle('on', i === index);
  });
}

export function lightPays(symbols: number[]): void {
  [...need('payRows').children].forEach((row, i) => {
    row.classList.toggle('on', symbols.includes(i));
  });
}
