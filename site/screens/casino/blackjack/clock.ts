import { need } from '../../../base/dom.ts';
import { setText } from '../../../base/text.ts';
import type { View } from './net.ts';

/**
 * Number of steps in which the ring that shows a player's remaining time becomes empty; fewer steps
 * mean fewer repaints.
 */
const STEPS = 200;

/**
 * Returns a function that restarts the countdown with each new table state. During a player's turn,
 * `turn` receives the share of time left, from 1 to 0.
 */
export function tableClock(turn: (seat: number | undefined, left: number) => void) {
  const box = need('countdown');
  const seconds = need('cdNum');
  let V: View | undefined;
  let ends = 0;
  let shown = -1;
  let running = false;

  function run(): void {
    running = V !== undefined && V.timeLeft > 0;
    if (!V || !running) return;
    const left = Math.max(0, ends - performance.now());
    if (V.phase === 'betting') setText(seconds, Math.ceil(left / 1000));
    if (V.phase === 'playing' && V.turn) {
      const part = Math.ceil((left / V.turnMs) * STEPS) / STEPS;
      if (part !== shown) turn(V.turn.seat, part);
      shown = part;
    }
    requestAnimationFrame(run);
  }

  return (view: View): void => {
    V = view;
    ends = performance.now() + view.timeLeft;
    shown = -1;
    box.hidden = view.phase !== 'betting' || view.timeLeft <= 0;
    if (view.phase !== 'playing' || !view.turn) turn(undefined, 1);
    if (!running) run();
  };
}
