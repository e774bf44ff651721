/*
 * Fills the pay table with an entry for each symbol of the theme and then shows it. The amounts
 * are worked out again on each opening, so they follow the current bet.
 */
import { winningCounts } from '../../../logic/slots/theme.ts';
import { el, need } from '../../base/dom.ts';
import { fmt, setText } from '../../base/text.ts';
import { picture, theme } from '../../screens/slots/theme.ts';
import { totalBet } from './state.ts';

/** Opens the pay table with the payouts for the current bet. */
export function openPayTable(): void {
  setText(need('infoSub'), `Valori pentru miza curentă: ${fmt(totalBet())}`);
  const entries = theme.symbols.map((symbol, i) => {
    const { name, pays } = symbol;
    // The pays are multiples of the total bet: a value of 2 at a total bet of 50 is listed as 100.
    const rows = winningCounts(symbol).map(count =>
      el('li', {}, `${count} × `, el('b', {}, fmt(pays[count] * totalBet()))),
    );
    const image = el('img', { src: picture(i), alt: '' });
    return el('div', { class: 'pay' }, image, el('small', {}, name), el('ul', {}, ...rows));
  });
  need('paygrid').replaceChildren(...entries);
  need('info').hidden = false;
}
