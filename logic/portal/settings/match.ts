export interface MatchTable {
  id: string;
  name: string;
  /** The equal stake of every seat. */
  stake: number;
  /** Games for two carry none. */
  seats?: number;
  /** The length of the match: points, hands, rounds or questions, by game. */
  points?: number;
  /** Snooker: the number of red balls. */
  reds?: number;
  /** Whist: 1 plays the short sequence of hands. */
  short?: number;
  /** Bingo: the tickets of each player. */
  cards?: number;
  mode?: 'linie' | 'plin';
}

/** Bots take the free seats `botWaitSec` after the first person sat down. */
function match<Own extends object>(
  turnSec: number,
  botWaitSec: number,
  tables: MatchTable[],
  own?: Own,
) {
  return { enabled: true, rake: 0, bots: true, turnSec, botWaitSec, ...(own as Own), tables };
}

export const matchGames = {
  table: match(30, 8, [
    { id: 't1', name: 'Table · 50', stake: 50 },
    { id: 't2', name: 'Table · 250', stake: 250 },
    { id: 't3', name: 'Table · 1000', stake: 1000 },
  ]),
  table_ro: match(30, 8, [
    { id: 'tr1', name: 'Table românești · 50', stake: 50, points: 3 },
    { id: 'tr2', name: 'Table românești · 250', stake: 250, points: 5 },
    { id: 'tr3', name: 'Table românești · 1000', stake: 1000, points: 7 },
  ]),
  remi: match(40, 10, [
    { id: 'm1', name: 'Remi · 2 jucători', stake: 50, seats: 2 },
    { id: 'm2', name: 'Remi · 4 jucători', stake: 100, seats: 4 },
    { id: 'm3', name: 'Remi · 4 jucători VIP', stake: 500, seats: 4 },
  ]),
  moara: match(30, 8, [
    { id: 'mo1', name: 'Moară · 50', stake: 50 },
    { id: 'mo2', name: 'Moară · 250', stake: 250 },
    { id: 'mo3', name: 'Moară · 1000', stake: 1000 },
  ]),
  arena: match(15, 8, [
    { id: 'ar1', name: 'Arena · 1 la 1', stake: 50, seats: 2, points: 10 },
    { id: 'ar2', name: 'Arena · 4 jucători', stake: 100, seats: 4, points: 10 },
    { id: 'ar3', name: 'Arena rapidă · 5 întrebări', stake: 50, seats: 4, points: 5 },
    { id: 'ar4', name: 'Arena VIP · 6 jucători', stake: 500, seats: 6, points: 15 },
  ]),
  s66: match(25, 8, [
    { id: 'x1', name: '66 · o mână', stake: 20, points: 1 },
    { id: 'x2', name: '66 · până la 7', stake: 100, points: 7 },
    { id: 'x3', name: '66 · până la 3', stake: 50, points: 3 },
    { id: 'x4', name: '66 · până la 7 VIP', stake: 500, points: 7 },
  ]),
  nutesupara: match(20, 8, [
    { id: 'nt1', name: 'Nu te supăra · 1 la 1', stake: 50, seats: 2 },
    { id: 'nt2', name: 'Nu te supăra · 4 jucători', stake: 100, seats: 4 },
    { id: 'nt3', name: 'Nu te supăra · 3 jucători', stake: 100, seats: 3 },
    { id: 'nt4', name: 'Nu te supăra · 4 jucători VIP', stake: 500, seats: 4 },
  ]),
  biliard: match(40, 8, [
    { id: 'bi1', name: 'Biliard · 50', stake: 50 },
    { id: 'bi2', name: 'Biliard · 250', stake: 250 },
    { id: 'bi3', name: 'Biliard · 1000', stake: 1000 },
  ]),
  snooker: match(40, 8, [
    { id: 'sn1', name: 'Snooker · 50', stake: 50, reds: 6 },
    { id: 'sn2', name: 'Snooker · 250', stake: 250, reds: 10 },
    { id: 'sn3', name: 'Snooker · 1000', stake: 1000, reds: 15 },
  ]),
  avioane: match(25, 6, [
    { id: 'av1', name: 'Avioane · 50', stake: 50 },
    { id: 'av2', name: 'Avioane · 250', stake: 250 },
    { id: 'av3', name: 'Avioane · 1000', stake: 1000 },
  ]),
  navala: match(20, 6, [
    { id: 'nv1', name: 'Bătălia navală · 50', stake: 50 },
    { id: 'nv2', name: 'Bătălia navală · 250', stake: 250 },
    { id: 'nv3', name: 'Bătălia navală · 1000', stake: 1000 },
  ]),
  sah: match(
    60,
    6,
    [
      { id: 'sh1', name: 'Șah · 50', stake: 50 },
      { id: 'sh2', name: 'Șah · 250', stake: 250 },
      { id: 'sh3', name: 'Șah · 1000', stake: 1000 },
    ],
    { botLevel: 2, clockMin: 10 },
  ),
  whist: match(20, 8, [
    { id: 'wh1', name: 'Whist · 4 jucători', stake: 100, seats: 4 },
    { id: 'wh2', name: 'Whist rapid · 3 jucători', stake: 50, seats: 3, short: 1 },
    { id: 'wh3', name: 'Whist rapid · 4 jucători', stake: 100, seats: 4, short: 1 },
    { id: 'wh4', name: 'Whist · 6 jucători VIP', stake: 500, seats: 6 },
  ]),
  filcai: match(20, 8, [
    { id: 'fc1', name: 'Filcăi · o rundă', stake: 20, seats: 4, points: 1 },
    { id: 'fc2', name: 'Filcăi · 3 puncte', stake: 50, seats: 4, points: 3 },
    { id: 'fc3', name: 'Filcăi · 5 puncte', stake: 100, seats: 4, points: 5 },
    { id: 'fc4', name: 'Filcăi · 7 puncte VIP', stake: 500, seats: 4, points: 7 },
  ]),
  fazan: match(30, 8, [
    { id: 'fz1', name: 'Fazan · 1 la 1', stake: 20, seats: 2, points: 8 },
    { id: 'fz2', name: 'Fazan · 4 jucători', stake: 50, seats: 4, points: 12 },
    { id: 'fz3', name: 'Fazan · 6 jucători', stake: 100, seats: 6, points: 12 },
    { id: 'fz4', name: 'Fazan VIP · 6 jucători', stake: 500, seats: 6, points: 16 },
  ]),
  bingo: match(
    10,
    6,
    [
      { id: 'bg1', name: 'Bingo · linie', stake: 50, seats: 6, cards: 2, mode: 'linie' },
      { id: 'bg2', name: 'Bingo · bilet plin', stake: 100, seats: 6, cards: 2, mode: 'plin' },
      { id: 'bg3', name: 'Bingo VIP · linie', stake: 500, seats: 8, cards: 3, mode: 'linie' },
    ],
    { drawSec: 3 },
  ),
  remi_tabla: match(40, 10, [
    { id: 'rt1', name: 'Remi pe tablă · 2 jucători', stake: 50, seats: 2 },
    { id: 'rt2', name: 'Remi pe tablă · 4 jucători', stake: 100, seats: 4 },
    { id: 'rt3', name: 'Remi pe tablă · 4 jucători VIP', stake: 500, seats: 4 },
  ]),
  remi_cob: match(40, 10, [
    { id: 'rc1', name: 'Remi coborât · 2 jucători', stake: 50, seats: 2 },
    { id: 'rc2', name: 'Remi coborât · 4 jucători', stake: 100, seats: 4 },
    { id: 'rc3', name: 'Remi coborât · 4 jucători VIP', stake: 500, seats: 4 },
  ]),
  remi101: match(45, 10, [
    { id: 'r1a', name: 'Remi 101 · 4 jucători', stake: 50, seats: 4, points: 3 },
    { id: 'r1b', name: 'Remi 101 · 4 jucători', stake: 100, seats: 4, points: 3 },
    { id: 'r1c', name: 'Remi 101 · 4 jucători VIP', stake: 500, seats: 4, points: 5 },
  ]),
  remiro: match(40, 10, [
    { id: 'rr1', name: 'Remi România · 2 jucători', stake: 50, seats: 2 },
    { id: 'rr2', name: 'Remi România · 4 jucători', stake: 100, seats: 4 },
    { id: 'rr3', name: 'Remi România · 4 jucători VIP', stake: 500, seats: 4 },
  ]),
  septicaro: match(20, 8, [
    { id: 'r1', name: 'Șeptică · 1 la 1', stake: 20, seats: 2 },
    { id: 'r2', name: 'Șeptică · 2 contra 2', stake: 50, seats: 4 },
    { id: 'r3', name: 'Șeptică · 1 la 1 VIP', stake: 250, seats: 2 },
  ]),
  septica: match(20, 8, [
    { id: 's1', name: 'Șeptică · 1 la 1', stake: 20, seats: 2 },
    { id: 's2', name: 'Șeptică · 4 jucători', stake: 50, seats: 4 },
    { id: 's3', name: 'Șeptică · 4 jucători VIP', stake: 250, seats: 4 },
  ]),
};
