import type { Remi101 } from './match.ts';
import { faceVal, isWild, WILD_PTS } from './okey.ts';

/** Which player closed the hand by getting rid of all tiles, and how. */
export interface Close {
  seat: number;
  /** Whether the last discard was a wild tile. */
  wild: boolean;
  /**
   * Whether the player opened with melds and closed in a single turn of the first round, before
   * anyone else had opened.
   */
  atOnce: boolean;
}

/**
 * Returns the points that each seat gets for this hand. `close` is null if the tiles ran out before
 * a player closed.
 */
export function scoresOf(g: Remi101, close: Close | null): number[] {
  return g.hands.map(
    (hand, seat) => g.pen[seat] + (close ? cost(g, seat, close) : wildPts(g, hand)),
  );
}

const wildPts = ({ okey }: Remi101, hand: number[]): number =>
  WILD_PTS * hand.filter(tile => isWild(tile, okey)).length;

function cost({ hands, okey, opened }: Remi101, seat: number, close: Close): number {
  const { wild, atOnce } = close;
  const won = seat === close.seat;
  if (atOnce) return (won ? -202 : 404) * (wild ? 2 : 1);
  const times = (opened[close.seat] === 'pairs' ? 2 : 1) * (wild ? 2 : 1);
  if (won) return -101 * times;
  if (!opened[seat]) return Math.min(404, 202 * times);
  const left = hands[seat].reduce((sum, tile) => sum + faceVal(tile, okey), 0);
  return left * times * (opened[seat] === 'pairs' ? 2 : 1);
}

export function reasonOf({ opened }: Remi101, close: Close | null): string {
  if (!close) return 'teancurile s-au terminat';
  if (close.atOnce) return 'a închis dintr-o dată';
  if (close.wild) return 'a închis cu jokerul';
  return opened[close.seat] === 'pairs' ? 'a închis cu perechi' : 'a închis';
}
