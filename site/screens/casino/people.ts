import { el, need } from '../../base/dom.ts';
import { fitLine } from '../../base/fit.ts';
import { scope } from '../../base/scope.ts';
import { fmt, initial } from '../../base/text.ts';
import { enamel } from '../tables/enamel.ts';
import { short } from './chips.ts';

export interface Person {
  name: string;
  pid: string | number | null;
  total: number;
  won: number;
  me: boolean;
}

const SHOWN = 8;

/** Who sits at the table, with stake or win; a press opens the player's card. */
export function showPeople(players: Person[], result: boolean): void {
  const strip = need('players');
  // A plate replaced between press and release would lose the click.
  if (strip.matches(':active')) return;
  const plates = players.slice(0, SHOWN).map(({ name, pid, total, won, me }, seat) => {
    const sum = result && won > 0 ? `+${short(won)}` : total > 0 ? short(total) : '';
    return el(
      'button',
      {
        type: 'button',
        class: 'person',
        disabled: pid === null,
        onclick: () => scope.SocialUI?.player(Number(pid)),
      },
      el(
        'i',
        { class: 'avatar', style: `--color:${enamel(seat)}`, 'data-noi18n': true },
        initial(name),
      ),
      fitLine(el('span', { class: 'name', 'data-noi18n': true }, name)),
      me && el('span', {}, '(tu)'),
      sum && el('b', {}, sum),
    );
  });
  const more = players.length - SHOWN;
  const rest =
    more > 0 &&
    el('button', { type: 'button', class: 'person', disabled: true }, `+${more} jucători`);
  strip.replaceChildren(...plates, ...(rest ? [rest] : []));
}

export function showWinners(winners: { name: string; won: number }[]): void {
  const strip = need('winners');
  strip.replaceChildren(
    ...winners.map(({ name, won }) =>
      el('span', {}, el('i', { 'data-noi18n': true }, name), el('b', {}, ` +${fmt(won)}`)),
    ),
  );
  strip.hidden = winners.length === 0;
}
