import { el, need } from '../../base/dom.ts';
import { fitLine } from '../../base/fit.ts';
import { scope } from '../../base/scope.ts';
import { fmt, initial } from '../../base/text.ts';
import { showWindow } from '../../shell/window.ts';
import { seatColour } from '../tables/seat-colour.ts';
import { shortAmount } from './chips.ts';

export interface Person {
  name: string;
  pid: string | number | null;
  total: number;
  won: number;
  me: boolean;
}

const SHOWN = 8;

const openProfile = ({ pid }: Person): void => void (pid && scope.SocialUI?.player(Number(pid)));

/**
 * Draws the players' name plates, the player's own first. Avatars keep the colour of their seat.
 */
const plates = (players: Person[], result: boolean, tag: 'span' | 'button') =>
  players
    .map((person, seat) => {
      const { name, total, won, me, pid } = person;
      const sum = result && won > 0 ? `+${shortAmount(won)}` : total > 0 ? shortAmount(total) : '';
      const plate = el(
        tag,
        { class: `person${me ? ' me' : ''}`, disabled: tag === 'button' && pid === null },
        el(
          'i',
          { class: 'avatar', style: `--color:${seatColour(seat)}`, 'data-noi18n': true },
          initial(name),
        ),
        fitLine(el('span', { class: 'name', 'data-noi18n': true }, name)),
        me && el('span', {}, '(tu)'),
        sum && el('b', {}, sum),
      );
      return { person, plate };
    })
    .sort((a, b) => Number(b.person.me) - Number(a.person.me));

/**
 * Shows the players at the table with their stakes or wins. A click on a name plate opens that
 * player's profile. With the keyboard, and on phones, where the plates are too small for a finger,
 * a list of all players opens instead.
 */
export function peopleStrip(): (players: Person[], result: boolean) => void {
  const strip = need('players');
  let shown: ReturnType<typeof plates> = [];
  let list = () => plates([], false, 'button');

  strip.addEventListener('click', ({ target }) => {
    const pressed = shown.find(({ plate }) => plate.contains(target as Node));
    if (pressed) return openProfile(pressed.person);
    const content = list().map(({ person, plate }) => {
      plate.addEventListener('click', () => openProfile(person));
      return plate;
    });
    showWindow(need('stage'), { name: 'people', title: 'JUCĂTORI', content });
  });

  return (players, result) => {
    list = () => plates(players, result, 'button');
    // If a plate were replaced between press and release, the click would be lost.
    if (strip.matches(':active')) return;
    shown = plates(players, result, 'span').slice(0, SHOWN);
    strip.replaceChildren(...shown.map(({ plate }) => plate));
    strip.hidden = shown.length === 0;
    const more = players.length - SHOWN;
    const others = more === 1 ? '+1 jucător' : `+${more} jucători`;
    if (more > 0) strip.append(el('span', { class: 'person' }, others));
  };
}

export function showWinners(winners: { name: string; won: number }[]): void {
  const strip = need('winners');
  strip.replaceChildren(
    ...winners.map(({ name, won }) =>
      el('span', {}, fitLine(el('i', { 'data-noi18n': true }, name)), el('b', {}, ` +${fmt(won)}`)),
    ),
  );
  strip.hidden = winners.length === 0;
}
