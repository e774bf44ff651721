/*
 * Draws the three information panels of a Whist match from the current state: the hand being
 * played, the ranking and the full score sheet. Each function hands redraw a host element, a key
 * of the values it depends on and a builder for the content. All of them accept a missing state or
 * a match that has not begun, and then show a placeholder, zero scores or nothing.
 */
import { sum, type WhistRow } from '../../../logic/cards/whist/rules.ts';
import type { WhistView } from '../../../logic/cards/whist.ts';
import { el, need } from '../../base/dom.ts';
import { cardEl, SUIT_NAMES } from '../../screens/cards/card.ts';
import { redraw } from '../../screens/match/redraw.ts';
import { nameOf, nameTag, signed } from '../../screens/match/tricks/names.ts';
import type { WhistState } from './types.ts';
import { cardsWord, suitSign } from './words.ts';

/**
 * Shows the current hand: its number of cards, trump, dealer and bids, and its number within the
 * match.
 */
export function handPanel(S: WhistState | undefined): void {
  const game = S?.game;
  if (!S || !game) {
    redraw(need('wInfo'), null, () => [el('h3', {}, 'WHIST'), el('p', {}, '1 … 8 … 1')]);
    return;
  }
  const { hand, seq, k, trump, trumpCard, dealer, bids, phase } = game;
  // The key for redraw. It holds the dealer's name as well as the seat, so another player in the
  // same seat counts as a change.
  const facts = [hand, k, trumpCard, dealer, bids, phase, nameOf(dealer, S)];
  // Hands count from 0, so the first of 24 reads 1 / 24. The minimum keeps the number at 24 / 24
  // if hand moves past the last one.
  redraw(need('wInfo'), facts, () => [
    el('h3', {}, el('span', {}, 'MÂNA'), ` ${Math.min(hand + 1, seq.length)} / ${seq.length}`),
    el(
      'div',
      { class: 'dealt' },
      el('p', { class: 'size' }, el('b', { class: 'amount' }, k), el('span', {}, cardsWord(k))),
      trump
        ? el(
            'p',
            { class: 'trump' },
            cardEl(trumpCard),
            el('span', {}, el('b', {}, 'ATU'), suitSign(trump), el('span', {}, SUIT_NAMES[trump])),
          )
        : el('b', { class: 'trump' }, 'FĂRĂ ATU'),
    ),
    el('p', {}, el('span', {}, 'Împarte:'), ' ', nameTag(dealer, S)),
    el('p', { class: 'bids' }, bidLine(game)),
    el(
      'div',
      { class: 'seq' },
      ...seq.map((cards, i) =>
        el('i', { class: i < hand ? 'done' : i === hand ? 'now' : '' }, cards),
      ),
    ),
  ]);
}

function bidLine({ bids, k, phase }: WhistView): string {
  const made = sum(bids);
  const line = `Licitat: ${made} din ${k}`;
  // The verdict waits until play starts, when the total is final. With 5 cards, bids adding up to
  // 6 mean a fight for tricks, and 4 means that some are left over.
  if (phase !== 'play') return line;
  return `${line} · ${made > k ? 'se bat pe mâini' : 'rămân mâini libere'}`;
}

/** Shows all players, sorted by their points. */
export function pointsPanel(S: WhistState | undefined): void {
  // Before the match starts, each seat counts as 0 points. Without any state the list is empty, so
  // no row is built and the S! assertions below are never reached.
  const score = S?.game?.score ?? S?.seats.map(() => 0) ?? [];
  const streak = S?.game?.streak ?? [];
  // Most points first, and equal scores keep seat order: scores of 3, 7 and 3 give seats 1, 0, 2.
  const order = [...score.keys()].sort((a, b) => score[b] - score[a] || a - b);
  const names = order.map(seat => S?.seats[seat]?.name);
  redraw(need('scoreRows'), [order, score, streak, names, S?.me], () => [
    el('h3', {}, 'PUNCTE'),
    ...order.map((seat, index) =>
      el(
        'p',
        { class: seat === S!.me ? 'me' : '' },
        el('i', {}, index + 1),
        S!.seats[seat] ? nameTag(seat, S!) : el('span', { class: 'free' }, 'Loc liber'),
        streakBadge(streak[seat] ?? 0),
        el('b', {}, score[seat]),
      ),
    ),
  ]);
}

function streakBadge(streak: number): HTMLElement | undefined {
  // A run has to be at least two long to be shown. The sign tells its kind: 3 becomes ▲3 and -4
  // becomes ▼4.
  if (Math.abs(streak) < 2) return undefined;
  return streak > 0
    ? el('small', { class: 'good', title: 'reușite la rând' }, `▲${streak}`)
    : el('small', { class: 'bad', title: 'ratări la rând' }, `▼${-streak}`);
}

/** Shows the results of all hands of the match, and the hands still to come. */
export function scoreSheet(S: WhistState | undefined): void {
  const game = S?.game;
  if (!S || !game) {
    need('sheet').hidden = true;
    return;
  }
  const { hist, seq, score, ended } = game;
  const own = (seat: number) => (seat === S.me ? 'me' : '');
  // The constant key fits because this explanation depends on nothing in the match.
  redraw(need('sheetNote'), 0, () => [
    el('span', {}, 'În fiecare căsuță:'),
    ' ',
    el('b', {}, 'luate / licitate'),
    ' ',
    el('span', {}, 'și punctele mâinii. Exact = 5 + licitația; altfel minus diferența.'),
  ]);
  const names = score.map((_, seat) => nameOf(seat, S));
  // The length stands in for the finished rows, which is enough as long as rows are only added and
  // not altered. The hands left in seq after that many entries are the ones still to come, the
  // first being the running one. Their wide cell spans the trump column plus one column per
  // player, so 5 columns with four players.
  redraw(need('sheetT'), [hist.length, seq, score, ended, names], () => [
    el(
      'thead',
      {},
      el(
        'tr',
        {},
        el('th', {}, 'Cărți'),
        el('th', {}, 'Atu'),
        ...score.map((_, seat) => el('th', { class: own(seat) }, nameTag(seat, S))),
      ),
    ),
    el(
      'tbody',
      {},
      ...hist.map(row =>
        el(
          'tr',
          {},
          el('td', {}, row.k),
          el('td', {}, row.trump ? suitSign(row.trump[1]) : '—'),
          ...score.map((_, seat) => cell(row, seat, own(seat))),
        ),
      ),
      ...seq
        .slice(hist.length)
        .map((cards, i) =>
          el(
            'tr',
            { class: i === 0 ? 'coming running' : 'coming' },
            el('td', {}, cards),
            el('td', { colspan: score.length + 1 }, i === 0 && !ended && el('span', {}, 'acum')),
          ),
        ),
    ),
    el(
      'tfoot',
      {},
      el(
        'tr',
        {},
        el('th', { colspan: 2 }, 'TOTAL'),
        ...score.map((points, seat) => el('td', { class: own(seat) }, points)),
      ),
    ),
  ]);
}

/**
 * The bold figure includes the bonus, which is also shown separately when it isn't 0. A bid of 2
 * met exactly, with 7 points and a bonus of 10, shows 2/2, a total of 17 and the 10 beside it.
 */
function cell({ bids, taken, pts, bonus }: WhistRow, seat: number, own: string): HTMLElement {
  const look = taken[seat] === bids[seat] ? 'good' : 'bad';
  return el(
    'td',
    { class: `${look} ${own}` },
    el('small', {}, `${taken[seat]}/${bids[seat]}`),
    ' ',
    el('b', {}, signed(pts[seat] + bonus[seat])),
    ' ',
    bonus[seat] !== 0 && el('small', { class: 'bonus' }, `${signed(bonus[seat])} premiu`),
  );
}
