import './seats.css';
import { el } from '../../base/dom.ts';
import { setText } from '../../base/text.ts';
import { type Plate, plate } from '../tables/plate.ts';
import { turnTime } from './turn.ts';
import type { AnyState } from './types.ts';

type Point = readonly [x: number, y: number];

/**
 * Positions of the players' plates for each number of seats: the top-left corner of the viewer's
 * own plate, then those of the others in playing order.
 */
export type PlatePositions = Record<number, readonly Point[]>;

/**
 * Returns the number of seats from the viewer's own seat to this one, in playing order; for
 * spectators, from seat 0.
 */
export const seatOffset = (seat: number, { me, seatsN }: Viewed): number =>
  (seat - Math.max(0, me) + seatsN) % seatsN;

type Viewed = Pick<AnyState, 'me' | 'seatsN'>;

interface SeatsOptions<S extends AnyState> {
  host: HTMLElement;
  /** A function if the positions depend on more than the number of seats. */
  platePositions: PlatePositions | ((seat: number, S: Viewed) => Point);
  /** Returns the text under a player's name. */
  line?(seat: number, S: S): string;
  /** Adds what only this game shows on a plate, whether its seat is taken or free. */
  decorate?(plate: Plate, seat: number, S: S): void;
  /** Radius of the ring that shows the time left in a turn. */
  radius?: number;
  /** Remaining time in milliseconds below which the ring warns the player. */
  low?: number;
}

interface SeatActions {
  timeLeft(): number;
  me(): boolean;
  sit(seat: number): unknown;
}

/**
 * Draws the players' plates around a table. Each plate stays with its seat, and moves when the
 * viewer takes another seat.
 */
export function tableSeats<S extends AnyState>(options: SeatsOptions<S>) {
  const { host, platePositions, line, decorate, radius, low } = options;
  const time = turnTime(low);
  let plates: Plate[] = [];
  let shown: S | undefined;
  let ui: SeatActions | undefined;

  const build = (count: number) => {
    for (const { root } of plates) root.remove();
    plates = Array.from({ length: count }, (_, seat) => {
      const root = el('div', { onClick: () => isFree(seat) && ui?.sit(seat) });
      host.append(root);
      return plate(root, { radius });
    });
  };
  /** Whether the viewer may take this seat. */
  const isFree = (seat: number) =>
    Boolean(shown && ui && !shown.seats[seat] && shown.phase !== 'playing' && !ui.me());

  const at = (seat: number, S: Viewed): Point =>
    typeof platePositions === 'function'
      ? platePositions(seat, S)
      : platePositions[S.seatsN][seatOffset(seat, S)];

  const tick = () => {
    const turn = shown?.phase === 'playing' ? shown.current : -1;
    const left = time.left(ui?.timeLeft() ?? 0);
    if (plates[turn]) plates[turn].ring.show(left.part, left.low);
  };

  return {
    /** Returns the top-left corner of a seat's plate. */
    at,
    plate: (seat: number): Plate | undefined => plates[seat],
    /**
     * Draws the plates; call it with every state. `goesOn` means that the state belongs to the same
     * turn as the last one.
     */
    show(S: S, handle: SeatActions, goesOn = false): void {
      shown = S;
      ui = handle;
      time.begin(S, goesOn);
      if (plates.length !== S.seatsN) build(S.seatsN);
      for (const [seat, each] of plates.entries()) {
        const player = S.seats[seat];
        const [x, y] = at(seat, S);
        each.root.style.left = `${x}px`;
        each.root.style.top = `${y}px`;
        each.show(seat, player, S.phase === 'playing' && S.current === seat);
        each.root.classList.toggle('free', isFree(seat));
        const waits = S.phase === 'waiting' ? 'Așteaptă jucător' : '';
        if (line) setText(each.line, player ? line(seat, S) : waits);
        decorate?.(each, seat, S);
      }
      tick();
    },
    /** Updates the time left; call it on every tick of the screen. */
    tick,
  };
}
