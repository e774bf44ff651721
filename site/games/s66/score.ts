import { need } from '../../base/dom.ts';
import { setText } from '../../base/text.ts';
import type { S66State } from './types.ts';

function row(id: string, name: string, points: number): void {
  const { firstElementChild: label, lastElementChild: number } = need(id);
  label?.toggleAttribute('data-noi18n', name !== 'Tu');
  setText(label, name);
  setText(number, points);
}

/** Shows the game points of the match and the card points of the current hand. */
export function showScore(S: S66State): void {
  const { game, me, seats, points = 7 } = S;
  const bottom = Math.max(0, me);
  const top = 1 - bottom;
  const own = me >= 0 ? 'Tu' : (seats[0]?.name ?? '—');
  const other = seats[top]?.name ?? '—';
  setText(need('target'), `(până la ${game?.target ?? points})`);
  row('sc1', other, game?.score[top] ?? 0);
  row('sc0', own, game?.score[bottom] ?? 0);
  row('pt1', other, game?.pts[top] ?? 0);
  row('pt0', own, game?.pts[bottom] ?? 0);
  setText(need('ptPend'), game?.pend ? `+${game.pend} după prima levată` : '');
}
