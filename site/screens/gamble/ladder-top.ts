/*
 * Lights up the ladder step by step, then covers the host with a layer of coins, stars and words
 * until a tap or the end of its time. `play` runs these phases in order and leaves the drawing to
 * `draw`, which hands back the element for the running sum. The returned promise is fulfilled only
 * when the layer is gone and the steps are dark again, so callers can wait for it.
 */
import './ladder-top.css';
import { byId, el } from '../../base/dom.ts';
import { countUp, reducedMotion, wait } from '../../base/motion.ts';
import { scope } from '../../base/scope.ts';

// Celebrates a player who has doubled a win up to the top of the gamble ladder.

interface Celebration {
  /** The element that the celebration covers. */
  host?: HTMLElement;
  /** The steps of the ladder, from top to bottom; they light up from the bottom. */
  rows?: Iterable<Element>;
  /**
   * Without an amount, or with 0, the line with the sum is left out and nothing is counted.
   */
  amount?: number;
  title?: string;
  sub?: string;
  sound?: () => void;
  /**
   * How long the layer stays if nobody taps it; lighting the ladder and leaving come on top.
   */
  ms?: number;
}

const between = (low: number, high: number): number => low + Math.random() * (high - low);

const repeat = (count: number, make: () => HTMLElement): HTMLElement[] =>
  Array.from({ length: count }, make);

function coin(): HTMLElement {
  const [size, fall, late] = [between(0.6, 1.3), between(1.6, 3.4), between(0, 1.6)];
  const style = `left:${between(0, 100)}%;--size:${size};--fall:${fall}s;--late:${late}s`;
  return el('i', { class: 'coin', style });
}

/**
 * Picks a direction and a distance and turns them into the x and y offsets that the style sheet
 * reads: a quarter turn and 400 give about 0 and 400.
 */
function star(): HTMLElement {
  const [turn, far] = [between(0, 2 * Math.PI), between(300, 800)];
  const flight = `--x:${Math.cos(turn) * far}px;--y:${Math.sin(turn) * far}px`;
  return el('i', { class: 'star', style: `${flight};--late:${between(0.2, 0.7)}s` });
}

function draw({ amount, title, sub }: Celebration) {
  const sum = el('b');
  const layer = el(
    'div',
    { class: 'pyrWin', role: 'status' },
    el('div', { class: 'rays' }),
    ...repeat(reducedMotion() ? 0 : 46, coin),
    ...repeat(28, star),
    el(
      'div',
      { class: 'words' },
      el('div', { class: 'steps' }, ...repeat(6, () => el('i'))),
      el('h2', { class: 'title' }, title ?? 'PIRAMIDA CÂȘTIGATĂ!'),
      amount ? el('p', { class: 'amount' }, '+', sum) : null,
      el('p', {}, sub ?? 'Ai urcat dublajul până în vârf'),
    ),
  );
  return { layer, sum };
}

async function play(request: Celebration = {}): Promise<void> {
  const { amount, sound, ms = 3800 } = request;
  const host = request.host ?? byId('stage') ?? document.body;
  // The copy lets `reverse` work without changing the caller's array, and lets the rows be gone
  // through again at the end.
  const rows = [...(request.rows ?? [])];
  rows.reverse().forEach((row, step) => {
    setTimeout(() => row.classList.add('pyrLit'), step * 90);
  });
  // Leaves a pause after the last step: six rows are lit by 450 ms and the layer comes at 790 ms.
  // From eight rows on, the limit of 900 applies.
  await wait(Math.min(900, 90 * rows.length + 250));

  const { layer, sum } = draw(request);
  host.append(layer);
  // Not awaited, so a tap can end the celebration while the sum is still counting. The curve
  // starts fast and slows down: 0.5 gives 0.875.
  if (amount) void countUp(sum, 0, amount, 1400, part => 1 - (1 - part) ** 3);
  try {
    sound?.();
  } catch {
    // without sound the celebration continues
  }
  await Promise.race([
    wait(ms),
    new Promise(tapped => layer.addEventListener('click', tapped, { once: true })),
  ]);

  for (const row of rows) row.classList.remove('pyrLit');
  layer.classList.add('leaving');
  await wait(300);
  layer.remove();
}

export const PyrWin = { play };

declare module '../../base/scope.ts' {
  interface PageScope {
    PyrWin?: typeof PyrWin;
  }
}
scope.PyrWin = PyrWin;
