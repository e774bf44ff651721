import { need } from '../../../base/dom.ts';
import { cardEl } from '../../cards/card.ts';
import { fan } from '../../cards/fan.ts';
import { fly, type Point } from '../../cards/flight.ts';
import type { Plate } from '../../tables/plate.ts';
import { type PlatePositions, seatOffset, tableSeats } from '../seats.ts';
import type { AnyState } from '../types.ts';

/** Horizontal centres of the other players' plates, by the number of other players. */
const MIDDLES: Record<number, number[]> = { 1: [960], 2: [640, 1280], 3: [480, 960, 1440] };
const TOP = 120;
const HALF = 145;
const FLIGHT_MS = 90;

interface Options<S> {
  /** Top-left corner of the viewer's own plate. */
  own: readonly [x: number, y: number];
  fan: Parameters<typeof fan>[1];
  counts(S: S): readonly number[] | undefined;
  line(seat: number, S: S): string;
  decorate?(plate: Plate, seat: number, S: S): void;
}

/**
 * Shows the players' plates: the viewer's own, and the others along the far side of the table with
 * their cards face down.
 */
export function sheddingSeats<S extends AnyState>({ own, fan: look, ...game }: Options<S>) {
  const platePositions: PlatePositions = Object.fromEntries(
    Object.entries(MIDDLES).map(([others, middles]) => [
      Number(others) + 1,
      [own, ...middles.map(x => [x - HALF, TOP] as const)],
    ]),
  );
  const held = new WeakMap<Plate, number>();
  const showFan = (plate: Plate, count: number) => {
    if (held.get(plate) === count) return;
    held.set(plate, count);
    plate.root.querySelector('.card-fan')?.remove();
    if (count > 0) plate.root.append(fan(count, look));
  };

  const seats = tableSeats<S>({
    host: need('plates'),
    platePositions,
    line: game.line,
    decorate(plate, seat, S) {
      const count = S.seats[seat] && seat !== S.me ? game.counts(S)?.[seat] : 0;
      showFan(plate, count ?? 0);
      game.decorate?.(plate, seat, S);
    },
  });

  /**
   * Returns the centre of a seat's plate, which is also used as the position of the player's hand.
   */
  const middleOf = (seat: number, S: S): Point => {
    const [x, y] = seats.at(seat, S);
    return { x: x + HALF, y: y + 46 };
  };

  return {
    show: seats.show,
    tick: seats.tick,
    middleOf,
    /** Animates face-down cards from the stock to another player. */
    animateDraw(seat: number, S: S, count: number, from: Point, wait = 0): void {
      const { x, y } = middleOf(seat, S);
      for (let i = 0; i < count; i++) {
        const way = { from, to: { x, y: y + 110 }, ms: 380, delay: wait + i * FLIGHT_MS };
        void fly(cardEl(undefined, 'given'), { ...way, scale: [1, 0.7], turn: [0, 180] });
      }
    },
    /**
     * Returns the point at which a seat's chat bubble points; `low` is its vertical position at the
     * viewer's own plate.
     */
    bubbleAt: (seat: number, S: S, low: number): [number, number] =>
      seatOffset(seat, S) === 0 ? [1110, low] : [middleOf(seat, S).x + 150, 110],
  };
}
