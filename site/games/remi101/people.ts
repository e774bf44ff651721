/*
 * Shows the other players around the table: plate, total, glow for the current turn, opening
 * badge, tile backs and last discard. `otherPlayers` builds all three sides once, and each `show`
 * finds the seat that belongs to a side, with -1 for none. The elements are reused between states,
 * so `show` must set or hide each part every time. Positions come from the layout data, and seats
 * are counted relative to the player.
 */
import { el, need } from '../../base/dom.ts';
import { fitLine } from '../../base/fit.ts';
import { middle } from '../../base/stage.ts';
import { setText } from '../../base/text.ts';
import { arrive, type Point } from '../../screens/match/rummy/flight.ts';
import { backView, type Looks, showTile } from '../../screens/match/rummy/tile.ts';
import { seatOffset } from '../../screens/match/seats.ts';
import { positionAt, SEAT_POSITIONS, type Side } from './layout.ts';
import { nameOf, type R1State, runningHand } from './types.ts';

/**
 * Sides of the table on which the other players sit, for each number of seats, in playing order
 * after the player's own seat.
 */
const ROUND: Record<number, Side[]> = {
  2: ['top'],
  3: ['right', 'left'],
  4: ['right', 'top', 'left'],
};
const MOST_TILES = 23;
const TOP_STEP = 46;
const LEAN = 17;

/**
 * The offset counts from the player's own seat, so 1 is subtracted to index the list. With three
 * seats, offset 2 gives index 1, "left"; the player's own seat gives index -1 and so undefined.
 */
const sideOf = (seat: number, S: Pick<R1State, 'me' | 'seatsN'>): Side | undefined =>
  ROUND[S.seatsN][seatOffset(seat, S) - 1];

/** Returns the seat whose discards the player may take. Spectators see the table from seat 0. */
export const seatBefore = ({ me, seatsN }: R1State): number =>
  (Math.max(0, me) - 1 + seatsN) % seatsN;

/** Positions the backs of another player's tiles along their rack. */
function place(tiles: HTMLElement, side: Side): void {
  // The four numbers mean different things: for the top they are x, y, width and height, for the
  // sides the centres of the first and last tile.
  const [a, b, c, d] = SEAT_POSITIONS[side].rack;
  const count = tiles.childElementCount;
  for (const [i, tile] of [...tiles.children].entries()) {
    const { style } = tile as HTMLElement;
    if (side === 'top') {
      // Tiles close up when the rack gets too narrow, keeping 40 for the last one. On a rack 700
      // wide, 23 tiles get a step of min(46, 660 / 22) = 30, and the row stays centred. `Math.max`
      // avoids dividing by zero for a single tile.
      const step = Math.min(TOP_STEP, (c - 40) / Math.max(1, count - 1));
      style.translate = `${a + c / 2 + (i - (count - 1) / 2) * step - 20}px ${b}px`;
      continue;
    }
    // Five tiles lie at 0, 0.25, 0.5, 0.75 and 1 of the way; a single tile lies in the middle.
    const part = count > 1 ? i / (count - 1) : 0.5;
    style.translate = `${a + (c - a) * part - 22}px ${b + (d - b) * part - 34}px`;
    const lean = side === 'left' ? -LEAN : LEAN;
    style.transform = `rotate(${lean}deg) skewX(${-lean / 2}deg) rotate(90deg)`;
  }
}

function player(side: Side, looks: Looks) {
  const { ring, plate, badge, discard } = SEAT_POSITIONS[side];
  const [x, , wide, high] = ring;
  const name = fitLine(el('b', { 'data-noi18n': true }));
  const nobody = el('b', {}, 'Loc liber');
  const total = el('b', { class: 'number' });
  const who = el('div', { class: 'who' }, name, nobody, el('p', {}, 'Puncte: ', total));
  const glow = el('div', { class: 'ring' });
  const opened = el('span', { class: 'tag opened' });
  const tiles = el('div', { class: `backs ${side}` });
  const thrown = el('figure', { hidden: true });
  const top = el('span', { role: 'img' });
  thrown.append(top, el('figcaption', {}, 'aruncată'));
  // The width runs from the plate's left edge to 16 before the ring's right edge: a ring at 100,
  // 300 wide, with the plate at 180 gives 204.
  positionAt(who, [...plate, x + wide - plate[0] - 16, high]);
  positionAt(glow, ring);
  positionAt(opened, badge);
  positionAt(thrown, discard);
  need('plates').append(tiles, who, glow, opened);
  need('r1Discs').append(thrown);

  return {
    middle: () => middle(glow),
    show(S: R1State | undefined, seat: number, from?: Point): void {
      const taken = Boolean(S?.seats[seat]);
      const game = seat < 0 ? null : S?.game;
      // At a table with fewer than four seats, this side has no seat.
      who.hidden = S !== undefined && seat < 0;
      name.hidden = !taken;
      nobody.hidden = taken;
      if (S && taken) setText(name, nameOf(S, seat));
      setText(total, game?.totals[seat] ?? 0);
      const turn = game && S && runningHand(S) && S.current === seat;
      glow.classList.toggle('on', Boolean(turn));
      showOpened(opened, game?.opened[seat] ?? null);

      const count = Math.min(MOST_TILES, game?.counts[seat] ?? 0);
      while (tiles.childElementCount > count) tiles.lastElementChild?.remove();
      while (tiles.childElementCount < count) tiles.append(backView());
      // This must follow the two loops, because the spacing depends on the final number of backs.
      place(tiles, side);

      // The discard that the player may take is left out here.
      const tile = S && seat !== seatBefore(S) ? (game?.discards[seat].top ?? null) : null;
      thrown.hidden = tile === null;
      if (tile === null) return;
      // The tile shown last is remembered on the element, so drawing the same state again does not
      // repeat the movement.
      const fresh = top.dataset.tile !== String(tile);
      top.dataset.tile = String(tile);
      showTile(top, tile, looks);
      if (fresh) arrive(top, from);
    },
  };
}

export function showOpened(badge: HTMLElement, opened: 'sets' | 'pairs' | null): void {
  badge.hidden = !opened;
  if (opened) setText(badge, opened === 'pairs' ? 'PERECHI' : 'DESCHIS');
}

/** Shows the other players: names, points, racks and discards. */
export function otherPlayers(looks: Looks) {
  const sides = {
    top: player('top', looks),
    left: player('left', looks),
    right: player('right', looks),
  };
  return {
    /** `from`: the point from which the newest discard moves to its position. */
    show(S: R1State | undefined, from?: Point): void {
      for (const [side, each] of Object.entries(sides)) {
        const seat = S ? S.seats.findIndex((_, i) => sideOf(i, S) === side) : -1;
        each.show(S, seat, from);
      }
    },
    // Gives undefined for the player's own seat, which has no side here.
    pointOf(seat: number, S: R1State): Point | undefined {
      const side = sideOf(seat, S);
      return side && sides[side].middle();
    },
  };
}
