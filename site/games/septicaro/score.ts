import { need } from '../../base/dom.ts';
import { setText } from '../../base/text.ts';
import type { SepticaRoState } from './types.ts';
import { sideOf } from './words.ts';

/** The points of both sides, the viewer's first. */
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
    const rival = S.seats[1 - own]?.name.toLocaleUpperCase('ro');
    const label = game.teams
      ? ['ECHIPA TA', 'ADVERSARII'][Number(side !== own)]
      : side === own
        ? 'TU'
        : (rival ?? 'ADVERSAR');
    name.toggleAttribute('data-noi18n', !game.teams && side !== own && rival !== undefined);
    setText(name, label);
    setText(points, game.points[side]);
    const taken = game.taken.reduce(
      (sum, count, seat) => sum + (sideOf(seat, S) === side ? count : 0),
      0,
    );
    setText(cards, `${taken} cărți luate`);
  }
}
