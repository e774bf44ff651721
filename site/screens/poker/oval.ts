import { at, type Room, type SeatLayout } from './room.ts';

// The oval table for eight, on which hold'em and five-card draw are played.

type XY = [x: number, y: number];

const place = (av: XY, bet: XY, d: XY, left = false): SeatLayout => ({
  av: at(...av),
  bet: at(...bet),
  d: at(...d),
  left,
});

export const OVAL: Omit<Room, 'own'> = {
  places: [
    place([880, 850], [900, 690], [790, 740]),
    { ...place([330, 720], [560, 650], [470, 590]), low: true },
    place([330, 300], [560, 390], [470, 430]),
    place([960, 236], [1160, 330], [1070, 310]),
    place([1590, 300], [1360, 390], [1450, 430], true),
    place([1590, 720], [1360, 650], [1450, 590], true),
    place([700, 236], [760, 340], [830, 320]),
    place([1220, 236], [1160, 340], [1090, 320]),
    // The player opposite again, with the bet beside that of the neighbour: at eight seats only.
    place([960, 236], [1075, 376], [1070, 310]),
  ],
  layout: {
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
