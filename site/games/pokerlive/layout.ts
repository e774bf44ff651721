import { at, type SeatLayout, type TableLayout } from '../../screens/poker/layout.ts';

// Positions of the players around the filmed table; the player's own seat comes first.

type XY = [x: number, y: number];

const seatAt = (av: XY, bet: XY, d: XY, left = false): SeatLayout => ({
  av: at(...av),
  bet: at(...bet),
  d: at(...d),
  left,
});

export const SPOTS: readonly SeatLayout[] = [
  seatAt([972, 905], [1150, 760], [828, 752]),
  seatAt([520, 800], [660, 690], [705, 748]),
  seatAt([170, 735], [400, 650], [430, 710]),
  seatAt([165, 470], [400, 555], [315, 575]),
  seatAt([1755, 470], [1520, 555], [1605, 575], true),
  seatAt([1750, 735], [1520, 650], [1490, 710], true),
  seatAt([1400, 800], [1268, 690], [1238, 752], true),
  // This seat beside the dealer is used only at private tables with eight seats.
  seatAt([430, 385], [600, 560], [575, 465]),
];

export const SEAT_ORDER: TableLayout['seatOrder'] = {
  2: [0, 4],
  3: [0, 2, 5],
  4: [0, 2, 4, 6],
  5: [0, 1, 3, 4, 6],
  6: [0, 1, 2, 3, 4, 5],
  7: [0, 1, 2, 3, 4, 5, 6],
  8: [0, 1, 2, 3, 7, 4, 5, 6],
};
