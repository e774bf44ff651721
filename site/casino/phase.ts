import { need } from '../base/dom.ts';
import { setText } from '../base/text.ts';

export interface Phase {
  text: string;
  /** Milliseconds left, where the phase counts down. */
  left?: number;
  /** The whole time that counts down; without it the bar stays empty. */
  of?: number;
  look?: 'late' | 'closed';
}

/** The bar that says what may be done and for how long; it follows the clock by itself. */
export function phaseBar(now: () => Phase): void {
  const bar = need('phaseBar');
  const [text, time, fill] = ['phaseTxt', 'phaseTime', 'phaseFill'].map(id => need(id));
  const draw = (): void => {
    const { text: words, left, of, look = '' } = now();
    setText(text, words);
    setText(time, left === undefined ? '' : Math.ceil(left / 1000));
    if (bar.dataset.look !== look) bar.dataset.look = look;
    fill.style.transform = `scaleX(${left !== undefined && of ? Math.min(1, left / of) : 0})`;
    requestAnimationFrame(draw);
  };
  draw();
}
