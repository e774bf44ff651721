import { at, type SeatLayout, type TableLayout } from './layout.ts';

// Positions on the oval table for up to eight players, used for hold'em and five-card draw.

type XY = [x: number, y: number];

export const seatAt = (av: XY, bet: XY, d: XY, left = false): SeatLayout => ({
  av: at(...av),
  bet: at(...bet),
  d: at(...d),
  left,
});

export const OVAL: Omit<TableLayout, 'own'> = {
  spots: [
    seatAt([880, 850], [900, 690], [790, 740]),
    seatAt([330, 720], [560, 650], [470, 590]),
    seatAt([330, 300], [530, 450], [470, 530]),
    seatAt([960, 236], [1160, 330], [790, 300]),
    seatAt([1590, 300], [1390, 450], [1450, 530], true),
    seatAt([1590, 720], [1360, 650], [1450, 590], true),
    // Three spots for the top row with seven or eight seats. Their bets lie in one row above the
    // pot.
    seatAt([655, 236], [655, 352], [808, 352]),
    seatAt([1265, 236], [1265, 352], [1112, 352]),
    seatAt([960, 236], [960, 352], [808, 352]),
  ],
  seatOrder: {
    2: [0, 3],
    3: [0, 2, 4],
    4: [0, 2, 3, 4],
    5: [0, 1, 2, 4, 5],
    6: [0, 1, 2, 3, 4, 5],
    7: [0, 1, 2, 6, 7, 4, 5],
    8: [0, 1, 2, 6, 8, 7, 4, 5],
  },
  deck: at(960, 540),
  pot: at(960, 402),
};
