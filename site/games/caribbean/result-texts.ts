import type { StudResult } from '../../../logic/house/stud.ts';
import { fmt } from '../../base/text.ts';

/**
 * Returns the texts of the result box. The parts of a line are translated separately, because the
 * name of a hand inside a longer sentence would stay Romanian.
 */
export function resultTexts(last: StudResult, pay: number) {
  const { win, paid, ante, hand, dealerHand } = last;
  const net = `${win >= paid ? '+' : '−'}${fmt(Math.abs(win - paid))}`;
  return {
    fold: { title: 'AI RENUNȚAT', line: [`Ai pierdut ante-ul de ${fmt(ante)}`], look: 'lost' },
    noqual: {
      title: 'DEALERUL NU SE CALIFICĂ',
      line: [`Ante plătit 1:1 · primești ${fmt(win)}`, ` · ${net}`],
      look: '',
    },
    win: {
      title: `AI CÂȘTIGAT ${fmt(win)}!`,
      line: [hand, `: raise plătit ${pay}:1`, ` · ${net}`],
      look: '',
    },
    push: { title: 'EGALITATE', line: [`Îți primești înapoi ${fmt(win)}`], look: 'even' },
    lose: {
      title: 'CÂȘTIGĂ DEALERUL',
      line: [dealerHand, ' bate ', hand, ` · ${net}`],
      look: 'lost',
    },
  }[last.outcome];
}
