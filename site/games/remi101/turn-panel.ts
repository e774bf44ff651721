import { need } from '../../base/dom.ts';
import { setText } from '../../base/text.ts';
import { turnTime } from '../../screens/match/turn.ts';
import { nameOf, type R1State, type R1Ui, runningHand } from './types.ts';

const LOW_MS = 6000;

/** Shows whose turn it is and how much time is left. */
export function turnPanel() {
  const panel = need('r1Turn');
  const name = panel.querySelector('b')!;
  const time = turnTime(LOW_MS);
  return {
    begin: time.begin,
    tick(S: R1State, ui: R1Ui): void {
      const runs = runningHand(S) !== null;
      panel.classList.toggle('on', runs);
      if (!runs) return;
      const mine = S.current === S.me;
      const { part, low, text } = time.left(ui.timeLeft());
      name.toggleAttribute('data-noi18n', !mine);
      setText(name, mine ? 'Rândul tău!' : nameOf(S, S.current));
      setText(panel.querySelector('time'), text.padStart(5, '0'));
      panel.style.setProperty('--part', String(part ?? 0));
      panel.classList.toggle('mine', mine);
      panel.classList.toggle('low', low);
    },
  };
}
