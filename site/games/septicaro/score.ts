import { need } from '../../base/dom.ts';
import { fitLine } from '../../base/fit.ts';
import { setText } from '../../base/text.ts';
import type { SepticaRoState } from './types.ts';
import { sideOf } from './words.ts';

/** Returns the name of a side: a player or a team. Spectators belong to neither side. */
function sideName(side: number, S: SepticaRoState): string {
  const own = S.me >= 0 && side === sideOf(S.me, S);
  if (!S.game?.teams)
    return own ? 'TU' : (S.seats[side]?.name.toLocaleUpperCase('ro') ?? 'ADVERSAR');
  if (S.me < 0) return `ECHIPA ${side + 1}`;
  return own ? 'ECHIPA TA' : 'ADVERSARII';
}

for (const side of need('rScore').querySelectorAll<HTMLElement>('.ours, .theirs'))
  fitLine(side.firstElementChild as HTMLElement);

/** Shows the points of both sides, the player's own side first. */
export function showScore(S: SepticaRoState): void {
  const { game } = S;
  const box = need('rScore');
  box.hidden = !game;
  if (!game) return;
  const own = sideOf(Math.max(0, S.me), S);
  for (const [side, selector] of [
    [own, '.ours'],
    [1 - own, '.theirs'],
  ] as const) {
    const [name, points, cards] = box.querySelector(selector)!.children;
    const person = !game.teams && side !== S.me && S.seats[side] !== null;
    name.toggleAttribute('data-noi18n', person);
    setText(name, sideName(side, S));
    setText(points, game.points[side]);
    const taken = game.taken.reduce(
      (sum, count, seat) => sum + (sideOf(seat, S) === side ? count : 0),
      0,
    );
    setText(cards, `${taken} cărți luate`);
  }
}
