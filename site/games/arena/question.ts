/*
 * Shows the question, its number and the time left, and counts down before the first one. `show`
 * draws a new state, and `tick` changes just what depends on the time. `show` ends with `tick`, so
 * the timer fits the new state at once.
 */
import { need } from '../../base/dom.ts';
import { restartAnimation } from '../../base/motion.ts';
import { setText } from '../../base/text.ts';
import type { ArenaState } from './types.ts';

const LOW_MS = 5000;
const LONG = 70;

/** Shows the question with its timer, and the countdown before the first question. */
export function questionBox() {
  const [category, count, text] = ['qCat', 'qNum', 'qText'].map(id => need(id));
  const [fill, seconds, intro] = ['qBarFill', 'timeTxt', 'intro'].map(id => need(id));
  let shown = '';

  const tick = ({ game }: ArenaState, left: number): void => {
    const open = game?.stage === 'q';
    const idle = game?.stage === 'intro' ? 1 : 0;
    // Clamped to 0–1: with 3750 of 15000 ms left the bar is a quarter full. Outside a question it
    // is full during the intro and empty otherwise.
    const part = open ? Math.min(1, Math.max(0, left / game.qMs)) : idle;
    fill.style.transform = `scaleX(${part})`;
    // Rounded up, so 4200 ms shows 5, and 0 appears only when the time is over.
    setText(seconds, open ? Math.ceil(left / 1000) : '');
    need('qBox').classList.toggle('low', open && left < LOW_MS);
    if (game?.stage === 'intro') setText(need('introNum'), Math.max(1, Math.ceil(left / 1000)));
  };

  return {
    tick,
    show(S: ArenaState, left: number): void {
      const { game, phase } = S;
      const q = game?.q;
      setText(category, q?.cat ?? 'Cultură generală');
      if (game && q) {
        // `idx` counts from 0, and the number shown never exceeds the total.
        const nth = Math.min(game.idx + 1, game.total);
        setText(count, `Întrebarea ${nth}/${game.total}`);
      } else setText(count, game ? `${game.total} întrebări` : '');
      const ready = game ? 'Pregătiți-vă!' : '';
      setText(text, q?.q ?? (phase === 'waiting' ? 'Se așteaptă jucători…' : ready));
      // Questions are never translated; they stay in the language in which they were written.
      text.toggleAttribute('data-noi18n', Boolean(q));
      text.classList.toggle('long', Array.from(q?.q ?? '').length > LONG);
      const key = q ? `${game.idx} ${q.q}` : '';
      // The same question is drawn many times, for instance when somebody answers, and must not
      // enter again.
      if (key && key !== shown) restartAnimation(text, 'enter');
      shown = key;
      intro.hidden = !(game?.stage === 'intro' && phase === 'playing');
      tick(S, left);
    },
  };
}
