import './seats.css';
import { el } from '../../base/dom.ts';
import { setText } from '../../base/text.ts';
import { type Plate, plate } from '../tables/plate.ts';
import { turnTime } from './turn.ts';
import type { AnyState } from './types.ts';

type Point = readonly [x: number, y: number];

/**
 * Where the plates stand for each number of seats: the upper left corner of the own one, then of
 * the others in the order in which they play after it.
 */
export type Places = Record<number, readonly Point[]>;

/** How many places after the own seat a seat lies; onlookers see the table from seat 0. */
export const placeOf = (seat: number, { me, seatsN }: Viewed): number =>
  (seat - Math.max(0, me) + seatsN) % seatsN;

type Viewed = Pick<AnyState, 'me' | 'seatsN'>;

interface SeatsOptions<S extends AnyState> {
  host: HTMLElement;
  /** A function where the number of seats alone does not tell it. */
  places: Places | ((seat: number, S: Viewed) => Point);
  /** The line under a player's name. */
  line?(seat: number, S: S): string;
  /** Adds what only this game shows on a taken or free plate. */
  dress?(plate: Plate, seat: number, S: S): void;
  /** The radius of the turn's ring. */
  radius?: number;
  /** From how many milliseconds on the time is low. */
  low?: number;
}

interface Hand {
  timeLeft(): number;
  me(): boolean;
  sit(seat: number): unknown;
}

/** The players' plates round a table. They stay with their seats; only their places change. */
export function tableSeats<S extends AnyState>(options: SeatsOptions<S>) {
  const { host, places, line, dress, radius, low } = options;
  const time = turnTime(low);
  let plates: Plate[] = [];
  let shown: S | undefined;
  let ui: Hand | undefined;

  const build = (count: number) => {
    for (const { root } of plates) root.remove();
    plates = Array.from({ length: count }, (_, seat) => {
      const root = el('div', { onClick: () => isFree(seat) && ui?.sit(seat) });
      host.append(root);
      return plate(root, { radius });
    });
  };
  /** Whether this player may take the chair. */
  const isFree = (seat: number) =>
    Boolean(shown && ui && !shown.seats[seat] && shown.phase !== 'playing' && !ui.me());

  const at = (seat: number, S: Viewed): Point =>
    typeof places === 'function' ? places(seat, S) : places[S.seatsN][placeOf(seat, S)];

  const tick = () => {
    const turn = shown?.phase === 'playing' ? shown.current : -1;
    const left = time.left(ui?.timeLeft() ?? 0);
    if (plates[turn]) plates[turn].ring.show(left.part, left.low);
  };

  return {
    /** The upper left corner of a seat's plate. */
    at,
    plate: (seat: number): Plate | undefined => plates[seat],
    /** Call it with every state; `goesOn` as for `turnTime`. */
    show(S: S, handle: Hand, goesOn = false): void {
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
        dress?.(each, seat, S);
      }
      tick();
    },
    /** Call it on every tick of the screen. */
    tick,
  };
}
