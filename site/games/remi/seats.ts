import { el, need } from '../../base/dom.ts';
import { drawing } from '../../base/icons.ts';
import type { Point } from '../../screens/match/rummy/flight.ts';
import { backView } from '../../screens/match/rummy/tile.ts';
import { type PlatePositions, seatOffset, tableSeats } from '../../screens/match/seats.ts';
import type { RemiState, Variant } from './types.ts';

const OWN = [24, 600] as const;
const OTHERS = [226, 350, 474].map(y => [24, y] as const);
const COLUMN: PlatePositions = {
  2: [OWN, ...OTHERS.slice(0, 1)],
  3: [OWN, ...OTHERS.slice(0, 2)],
  4: [OWN, ...OTHERS],
};

type Side = 'bottom' | 'left' | 'top' | 'right';
const SPOTS: Record<Side, { plate: readonly [number, number]; bubble: [number, number] }> = {
  bottom: { plate: [8, 688], bubble: [250, 700] },
  top: { plate: [800, 126], bubble: [1110, 120] },
  left: { plate: [176, 433], bubble: [360, 360] },
  right: { plate: [1466, 436], bubble: [1450, 360] },
};
/**
 * Sides of the table on which the players sit in the "România" variant: first the player's own
 * side, then the others in playing order.
 */
const ROUND: Record<number, Side[]> = {
  2: ['bottom', 'top'],
  3: ['bottom', 'left', 'right'],
  4: ['bottom', 'left', 'top', 'right'],
};
const AROUND: PlatePositions = Object.fromEntries(
  Object.entries(ROUND).map(([seats, sides]) => [seats, sides.map(side => SPOTS[side].plate)]),
);
/** Distance from the corner of a player's plate to its middle, in the "România" variant. */
const MIDDLE = { x: 160, y: 32 };
const SHOWN_TILES = 15;
const LOW_MS = 8000;

/** Shows the players' plates and, in the "România" variant, the backs of their tiles. */
export function seats(variant: Variant) {
  const ro = variant === 'ro';
  const host = need('plates');
  const sideOf = (seat: number, S: RemiState) => ROUND[S.seatsN][seatOffset(seat, S)];
  const racks = (['left', 'top', 'right'] as const).map(side => {
    const tiles = el('div', { class: `backs ${side}` });
    if (ro) host.append(tiles);
    return { side, tiles };
  });

  const line = (seat: number, { game }: RemiState): string => {
    if (!game) return '';
    const count = game.counts[seat];
    const opened = game.opened[seat];
    if (!ro) return `Piese ${count}${opened ? ' · ETALAT' : ''}`;
    return `${count} ${count === 1 ? 'piesă' : 'piese'}${opened ? ' · ETALAT' : ''}`;
  };

  const plates = tableSeats<RemiState>({
    host,
    platePositions: ro ? AROUND : COLUMN,
    line,
    low: LOW_MS,
    ...(ro && { radius: 21 }),
    decorate({ root }, seat, S) {
      if (!ro) return;
      root.dataset.side = sideOf(seat, S);
      const medal = root.querySelector('.av');
      if (medal && !medal.querySelector('svg')) medal.innerHTML = drawing('user-round');
      // In the "România" variant, the plates are too low for a label on the avatar, so the label
      // moves beside it.
      const tag = root.querySelector('.medal > .tag');
      if (tag) root.append(tag);
    },
  });

  return {
    ...plates,
    show(S: RemiState, ui: Parameters<typeof plates.show>[1]): void {
      plates.show(S, ui);
      if (!ro) return;
      for (const { side, tiles } of racks) {
        const seat = S.seats.findIndex((_, i) => sideOf(i, S) === side);
        const count = Math.min(SHOWN_TILES, S.game?.counts[seat] ?? 0);
        while (tiles.childElementCount > count) tiles.lastElementChild?.remove();
        while (tiles.childElementCount < count) tiles.append(backView());
      }
    },
    /** Returns the point at which a player's speech bubble is aimed. */
    bubbleAt(seat: number, S: RemiState): [number, number] {
      if (ro) return SPOTS[sideOf(seat, S)].bubble;
      const offset = seatOffset(seat, S);
      return offset === 0 ? [330, 600] : [330, 226 + (offset - 1) * 124];
    },
    /** Returns the point at which a player's tiles start or end their flight. */
    pointOf(seat: number, S: RemiState): Point {
      const [x, y] = plates.at(seat, S);
      return ro ? { x: x + MIDDLE.x, y: y + MIDDLE.y } : { x: x + 260, y: y + 56 };
    },
  };
}
