import { need } from '../../base/dom.ts';
import { setText } from '../../base/text.ts';

export interface Phase {
  text: string;
  /** Milliseconds left, if the phase has a countdown. */
  leftMs?: number;
  /** Total duration of the countdown; without it the bar stays empty. */
  totalMs?: number;
  look?: 'late' | 'closed';
}

/** Controls the status bar, which shows the current phase and counts down its remaining time. */
export function phaseBar(): (phase: Phase) => void {
  const bar = need('phaseBar');
  const [text, time, fill] = ['phaseTxt', 'phaseTime', 'phaseFill'].map(id => need(id));
  let next: ReturnType<typeof setTimeout> | undefined;
  let running: Animation | undefined;

  const count = (ends: number): void => {
    const left = Math.max(0, ends - performance.now());
    const seconds = Math.ceil(left / 1000);
    setText(time, seconds);
    if (seconds > 0) next = setTimeout(count, left - 1000 * (seconds - 1) + 1, ends);
  };

  const show = ({ text: words, leftMs, totalMs, look }: Phase): void => {
    setText(text, words);
    bar.dataset.look = look ?? '';
    clearTimeout(next);
    if (leftMs === undefined) setText(time, '');
    else count(performance.now() + leftMs);
    running?.cancel();
    // The browser animates the bar by itself, without a script running for each frame.
    running = fill.animate(
      {
        transform: [
          `scaleX(${leftMs && totalMs ? Math.min(1, leftMs / totalMs) : 0})`,
          'scaleX(0)',
        ],
      },
      { duration: leftMs ?? 0, fill: 'forwards' },
    );
  };
  show({ text: 'MASA AȘTEAPTĂ JUCĂTORI' });
  return show;
}
