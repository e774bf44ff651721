import { LINE_COLORS, LINES } from '../../../logic/slots/lines.ts';
import { type SlotSymbol, winningCounts } from '../../../logic/slots/theme.ts';
import { el, markup, need } from '../../base/dom.ts';
import { fmt, setText } from '../../base/text.ts';
import { MAX_LINES } from './config.ts';
import { S, totalBet } from './state.ts';
import { picture, theme } from './theme.ts';

// Shows the pay table: what every symbol pays at the current bet.

const row = (text: string, amount?: number): HTMLElement =>
  el('li', {}, text, amount !== undefined && el('b', {}, fmt(amount)));

function jackpotRows(): HTMLElement[] {
  const prizes = Object.entries(theme.jackpots ?? {}).reverse();
  return prizes.map(([count, [name, times]], i) =>
    row(`${count}${i === 0 ? '+' : ''} × ${name} `, times * totalBet()),
  );
}

function paysOf(symbol: SlotSymbol): HTMLElement[] {
  const stake = symbol.scatter ? totalBet() : S.bet;
  const pays = winningCounts(symbol).map(count => row(`${count} × `, symbol.pays[count] * stake));
  if (symbol.jackpot) return [...jackpotRows(), ...pays];
  if (pays.length > 0) return pays;
  if (symbol.wild) return [row(theme.expandWild ? 'WILD · se întinde pe rolă' : 'WILD')];
  const balls = Object.entries(theme.plinko?.balls ?? {}).reverse();
  return balls.map(([count, number]) => row(`${count} × ${number} bile`));
}

function lineDiagram(line: number): Element {
  const points = LINES[line].map((at, reel) => `${19 + 20 * reel},${16 + 22 * at}`);
  const dots = [0, 1, 2].flatMap(at => [0, 1, 2, 3, 4].map(reel => [19 + 20 * reel, 16 + 22 * at]));
  const colour = LINE_COLORS[line];
  return markup(
    `<svg viewBox="0 0 118 76" role="img" aria-label="Linia ${line + 1}">
      ${dots.map(([x, y]) => `<circle cx="${x}" cy="${y}" r="3"/>`).join('')}
      <polyline points="${points.join(' ')}" stroke="${colour}"/>
      <text x="3" y="12" fill="${colour}">${line + 1}</text>
    </svg>`,
  );
}

export function openPayTable(): void {
  const lines = S.lines === 1 ? '1 linie' : `${S.lines} linii`;
  setText(need('infoSub'), `Valori pentru pariul curent: ${S.bet} pe linie · ${lines}`);
  const entries = theme.symbols.map((symbol, i) =>
    el(
      'div',
      { class: 'pay' },
      el('img', { src: picture(i), alt: '' }),
      el('small', {}, symbol.name),
      el('ul', {}, ...paysOf(symbol)),
    ),
  );
  need('paygrid').replaceChildren(...entries.reverse());
  need('linegrid').replaceChildren(
    ...LINES.slice(0, MAX_LINES).map((_, line) => lineDiagram(line)),
  );
  need('info').hidden = false;
}
