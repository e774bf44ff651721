import type { TourneyPlayer } from '../../../logic/portal/tourneys/evening.ts';
import { el } from '../../base/dom.ts';
import { fmt } from '../../base/text.ts';
import { avatar } from '../../screens/tourney/parts.ts';
import { count, occupied } from '../../screens/tourney/records.ts';

type Seat = TourneyPlayer | null;

/** Lets the player choose a free seat. Without this, free seats are only shown. */
export interface Choice {
  table: number;
  registered: boolean;
  take(table: number, seat: number): void;
}

/** Positions of the chairs in the table's picture, in per cent of its size; one for each seat. */
const CHAIRS = [
  [50, 92],
  [24, 86],
  [8, 62],
  [10, 30],
  [30, 8],
  [50, 5],
  [70, 8],
  [90, 30],
  [92, 62],
  [76, 86],
];
/** Index of the chair that only tables for ten players have. */
const TOP = 5;

function mark(player: Seat, seat: number, choice?: Choice): HTMLElement | null {
  if (player) {
    const { name, chips } = player;
    const medal = avatar(name);
    medal.title = chips === undefined ? name : `${name} · ${fmt(chips)}`;
    return medal;
  }
  if (!choice) return null;
  const { table, registered, take } = choice;
  return el(
    'button',
    {
      type: 'button',
      title: `Loc liber – apasă ca să ${registered ? 'te muți aici' : 'te înscrii pe acest loc'}`,
      'aria-label': `Loc liber la Masa ${table + 1}, locul ${seat + 1}: înscrie-te`,
      onClick: () => take(table, seat),
    },
    '+',
  );
}

/** Returns a table seen from above, with the players who sit at it. */
export function seatMap(players: Seat[], choice?: Choice): HTMLElement {
  const ten = players.length >= CHAIRS.length;
  const chairs = ten ? CHAIRS : CHAIRS.toSpliced(TOP, 1);
  return el(
    'div',
    { class: 'map' },
    el('img', { src: `img/masa${ten ? '' : '-9'}.webp`, alt: '', width: 960, height: 700 }),
    ...players.slice(0, chairs.length).map((player, seat) =>
      el(
        'span',
        {
          class: player?.me && 'me',
          style: `left:${chairs[seat][0]}%;top:${chairs[seat][1]}%`,
        },
        mark(player, seat, choice),
      ),
    ),
  );
}

/** Returns the list of players at a table: the viewer first, computer players last. */
export function names(players: Seat[], open = false): HTMLElement | null {
  if (players.length === 0) return null;
  const seated = occupied({ players });
  const free = players.length - seated.length;
  const who =
    seated.length === 0
      ? 'Niciun jucător la masă încă'
      : `${count(seated.length, 'jucător', 'jucători')} la masă`;
  const freeSeats = free > 0 ? ` · ${count(free, 'loc liber', 'locuri libere')}` : '';
  const invitation = free > 0 && open ? ' – apasă pe un loc ca să te înscrii' : '';
  const rank = ({ me, bot }: TourneyPlayer): number => (me ? 0 : bot ? 2 : 1);
  // The chips are shown only if they differ; at the start, all players have the same number.
  const differ = new Set(seated.map(({ chips }) => chips)).size > 1;
  return el(
    'div',
    { class: 'names' },
    el('p', {}, `${who}${freeSeats}${invitation}`),
    el(
      'ul',
      {},
      ...seated
        .toSorted((a, b) => rank(a) - rank(b))
        .map(({ name, me, chips }) =>
          el(
            'li',
            { class: me ? 'me' : '' },
            el('span', {}, name),
            me && el('i', { class: 'tag' }, 'TU'),
            differ && chips !== undefined && el('b', { class: 'number' }, fmt(chips)),
          ),
        ),
    ),
  );
}
