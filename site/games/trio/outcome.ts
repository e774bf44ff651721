import type { TrioResult } from '../../../logic/house/trio.ts';
import { fmt } from '../../base/text.ts';

/** Returns an amount with its sign. Zero has no sign. */
const signed = (net: number): string =>
  `${net > 0 ? '+' : net < 0 ? '−' : ''}${fmt(Math.abs(net))}`;

/** Converts a title in capitals to sentence case: "CÂȘTIGĂ DEALERUL" becomes "Câștigă dealerul". */
const sentenceCase = (title: string): string =>
  title[0] + title.slice(1).toLocaleLowerCase('ro').replace('pair plus', 'Pair Plus');

/**
 * Returns the texts of the result box and the message line. Each line consists of parts that are
 * translated separately: the name of a hand inside a longer sentence would stay Romanian.
 */
export function outcome(last: TrioResult) {
  const { win, paid, ante, hand, dealerHand, bonus, pp, ppWin } = last;
  const net = win - paid;
  const { title, line, look } = {
    fold: { title: 'AI RENUNȚAT', line: [`Ai pierdut ante-ul de ${fmt(ante)}`], look: 'lost' },
    noqual: {
      title: 'DEALERUL NU SE CALIFICĂ',
      line: ['Ante plătit 1:1, play-ul se întoarce'],
      look: '',
    },
    win: { title: 'AI BĂTUT DEALERUL!', line: [hand, ' bate ', dealerHand], look: '' },
    push: {
      title: 'EGALITATE',
      line: ['Îți primești înapoi ante-ul și play-ul'],
      look: 'even',
    },
    lose: { title: 'CÂȘTIGĂ DEALERUL', line: [dealerHand, ' bate ', hand], look: 'lost' },
  }[last.outcome];

  const details = [
    bonus > 0 && `Bonus ante +${fmt(bonus)}`,
    pp > 0 && (ppWin > 0 ? `Pair Plus +${fmt(ppWin - pp)}` : 'Pair Plus pierdut'),
  ].filter(part => part !== false);
  return {
    title: net > 0 ? `AI CÂȘTIGAT ${fmt(net)}!` : title,
    look: net > 0 ? '' : look,
    line: net === 0 ? line : [...line, ` · ${signed(net)}`],
    details: details.flatMap((part, i) => (i ? [' · ', part] : [part])),
    message: [sentenceCase(title), ` · ${signed(net)} · `, 'alege jetonul și apasă PARIAZĂ'],
  };
}
