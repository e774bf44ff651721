import { el, need } from '../../base/dom.ts';
import { fitLine } from '../../base/fit.ts';
import { rovingFocus } from '../../base/roving.ts';
import { scope } from '../../base/scope.ts';
import { fmt, initial } from '../../base/text.ts';
import { showWindow } from '../../shell/window.ts';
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

function plate({ name, pid, total, won, me }: Person, seat: number, result: boolean): HTMLElement {
  const sum = result && won > 0 ? `+${short(won)}` : total > 0 ? short(total) : '';
  return el(
    'button',
    {
      type: 'button',
      class: `person${me ? ' me' : ''}`,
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
}

/** Who sits at the table, with stake or win; a press opens the player's card. */
export function peopleStrip(): (players: Person[], result: boolean) => void {
  const strip = need('players');
  let all = (): HTMLElement[] => [];
  rovingFocus(strip);
  // Phones show medals, too small for a finger: together they open the list.
  strip.addEventListener('click', ({ target }) => {
    if (target === strip)
      showWindow(need('stage'), { name: 'people', title: 'JUCĂTORI', content: all() });
  });

  return (players, result) => {
    all = () => {
      const plates = players.map((person, seat) => plate(person, seat, result));
      // In a crowd one looks for oneself first.
      return plates.sort((a, b) => Number(b.matches('.me')) - Number(a.matches('.me')));
    };
    // A plate replaced between press and release would lose the click.
    if (strip.matches(':active')) return;
    strip.replaceChildren(...all().slice(0, SHOWN));
    const more = players.length - SHOWN;
    if (more > 0) strip.append(el('span', { class: 'person more' }, `+${more} jucători`));
  };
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
