import type { Remi101 } from './match.ts';
import { faceVal, isWild, WILD_PTS } from './okey.ts';

/** Who emptied the hand, and how. */
export interface Close {
  seat: number;
  /** The last discard was wild. */
  wild: boolean;
  /** Opened and closed with melds in one play of the first go-round, before anybody else opened. */
  atOnce: boolean;
}

/** What the hand costs each seat; nobody closes when the stacks run out. */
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
