/*
 * Draws the panel of the current round, the match score and the sheet of finished rounds. Each
 * function hands `redraw` an element, the values that its content depends on and a function that
 * builds the content. A value newly shown in a panel therefore belongs in that list as well. Team
 * order, names and colours are worked out from the viewer's side by the team helpers.
 */
import type { FilcaiRow } from '../../../logic/cards/filcai/rules.ts';
import { el, markup, need } from '../../base/dom.ts';
import { redraw } from '../../screens/match/redraw.ts';
import { nameOf, nameTag } from '../../screens/match/tricks/names.ts';
import { FilcaiCards } from './cards.ts';
import { members, ownTeam, sideName, teams } from './teams.ts';
import type { FilcaiState } from './types.ts';

const suitSign = (suit: string): Element => markup(FilcaiCards.suit(suit));

/**
 * The class depends on who is looking: the same team is `ours` for its members and `theirs` for
 * the opponents.
 */
const look = (side: number, S: FilcaiState): string => (side === ownTeam(S) ? 'ours' : 'theirs');

/** Shows the current round: trump, dealer, and the tricks and card points of both teams. */
export function roundPanel(S: FilcaiState | undefined): void {
  const game = S?.game;
  if (!S || !game) {
    // The text shown without a game depends on no state, hence the null.
    redraw(need('wInfo'), null, () => [
      el('h3', {}, 'FILCĂI'),
      el('p', {}, '2 contra 2 · cărți ungurești'),
    ]);
    return;
  }
  const { round, ended, trump, trumpCard, dealer, taken, tricks } = game;
  // The dealer enters by name, so the panel also follows a change of the player in that seat.
  // `S.me` is included because the order and colours of the teams depend on the viewer.
  const facts = [round, ended, trumpCard, taken, tricks, nameOf(dealer, S), S.me];
  // During play `round` counts the finished rounds, so the third round has the value 2 and shows
  // 3. Once the match has ended, the value is shown as it is.
  redraw(need('wInfo'), facts, () => [
    el('h3', {}, `RUNDA ${ended ? round : round + 1}`),
    el(
      'div',
      { class: 'trump' },
      markup(FilcaiCards.el(trumpCard)),
      el('p', {}, el('b', {}, 'ATU'), suitSign(trump), el('span', {}, FilcaiCards.SUITNAME[trump])),
    ),
    el('p', {}, el('span', {}, 'Împarte:'), ' ', nameTag(dealer, S)),
    el(
      'table',
      {},
      el('tr', {}, el('td'), el('th', {}, 'levate'), el('th', {}, 'puncte')),
      ...teams(S).map(side =>
        el(
          'tr',
          { class: look(side, S) },
          el('th', {}, sideName(side, S)),
          el('td', {}, tricks[side]),
          el('td', {}, taken[side]),
        ),
      ),
    ),
  ]);
}

/** Shows the match score of both teams. */
export function scorePanel(S: FilcaiState | undefined): void {
  const game = S?.game;
  // Without a game both teams show 0. A target of 0 also leaves out the row of pips, which needs a
  // target above 1.
  const { target = 0, score = [0, 0] } = game ?? {};
  const names = S?.seats.map(seat => seat?.name);
  // The goal is left out until there is a game, and the final filter removes the null or undefined
  // left in its place.
  redraw(need('scoreRows'), [target, score, names, S?.me], () =>
    [
      el('h3', {}, 'SCOR'),
      game &&
        el(
          'p',
          { class: 'goal' },
          target === 1 ? 'o singură rundă' : `până la ${target} puncte de joc`,
        ),
      ...(S ? teams(S) : []).map(side =>
        el(
          'div',
          { class: look(side, S!) },
          el('p', {}, el('b', {}, sideName(side, S!)), el('small', {}, members(side, S!))),
          el('b', { class: 'amount' }, score[side]),
          target > 1 &&
            el(
              'div',
              { class: 'pips' },
              ...Array.from({ length: target }, (_, i) =>
                el('i', { class: i < score[side] && 'on' }),
              ),
            ),
        ),
      ),
    ].filter(part => part !== null && part !== undefined),
  );
}

/** Fills the score sheet with all finished rounds. */
export function scoreSheet(S: FilcaiState | undefined): void {
  const game = S?.game;
  if (!S || !game) {
    need('sheet').hidden = true;
    return;
  }
  const { hist, score, target } = game;
  // The note is fixed text, so a constant takes the place of the values it depends on.
  redraw(need('sheetNote'), 0, () => [
    'Punctele strânse din cărți în fiecare rundă (din 130). Mai multe puncte = 1 punct de joc; adversarii sub 33 = 2; fără nicio levată = 3.',
  ]);
  const names = S.seats.map(seat => seat?.name);
  // The number of finished rounds stands for the rows themselves, which assumes that a finished
  // row doesn't change. The table has five columns: round, trump, two teams and game points. Both
  // column spans rely on this.
  redraw(need('sheetT'), [hist.length, score, names, S.me], () => [
    el(
      'thead',
      {},
      el(
        'tr',
        {},
        el('th', {}, 'Runda'),
        el('th', {}, 'Atu'),
        ...teams(S).map(side => el('th', {}, members(side, S))),
        el('th', {}, 'Puncte de joc'),
      ),
    ),
    el(
      'tbody',
      {},
      ...(hist.length > 0
        ? hist.map(row => roundRow(row, S))
        : [el('tr', {}, el('td', { colspan: 5 }, 'Prima rundă e în desfășurare.'))]),
    ),
    el(
      'tfoot',
      {},
      el(
        'tr',
        {},
        el('th', { colspan: 2 }, 'SCOR'),
        ...teams(S).map(side => el('td', {}, score[side])),
        el('td', {}, `până la ${target}`),
      ),
    ),
  ]);
}

/**
 * Draws one finished round. A negative `win` means a tie: neither team is coloured and the last
 * cell says so. For example, if the viewer's team wins with `gp` 2, its cell is good, the other is
 * bad, and the last cell shows +2, an upward arrow and the word for a win by 2.
 */
function roundRow({ round, trump, taken, tricks, win, gp }: FilcaiRow, S: FilcaiState) {
  const result = (side: number) => (win < 0 ? '' : side === win ? 'good' : 'bad');
  const how = gp === 3 ? 'fără levată' : gp === 2 ? 'filcăi' : '';
  return el(
    'tr',
    {},
    el('td', {}, round + 1),
    el('td', {}, suitSign(trump[1])),
    ...teams(S).map(side =>
      el(
        'td',
        { class: result(side) },
        el('b', {}, taken[side]),
        ' ',
        el('small', {}, `(${tricks[side]} lev.)`),
      ),
    ),
    win < 0
      ? el('td', {}, 'egal')
      : el(
          'td',
          {},
          el('b', {}, `+${gp} ${win === ownTeam(S) ? '▲' : '▼'}`),
          ' ',
          how && el('small', {}, how),
        ),
  );
}
