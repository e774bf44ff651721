/*
 * Describes four rummy games that share one engine and differ in `variant`, the value by which
 * `forVariant` in remi.ts picks the rules. In each entry `seats` repeats the seat numbers of the
 * three tables in `settings`, in the same order. The table ids have a prefix for each game (`m`,
 * `rt`, `rc`, `rr`), so no two of the four games share an id.
 */
import { type MatchFacts, section } from '../match/facts.ts';
import { game } from '../portal/entry.ts';

/**
 * There is no `variant` here, and for a missing one `forVariant` falls back to the classic game.
 */
export const remi: MatchFacts = {
  entry: game('remi', 'Remi', { badge: 'MULTIPLAYER', multi: true, cat: 'remi', order: 1 }),
  engine: 'RemiEngine',
  seats: [2, 4, 4],
  settings: section(40, 10, [
    { id: 'm1', name: 'Remi · 2 jucători', stake: 50, seats: 2 },
    { id: 'm2', name: 'Remi · 4 jucători', stake: 100, seats: 4 },
    { id: 'm3', name: 'Remi · 4 jucători VIP', stake: 500, seats: 4 },
  ]),
};

export const remiTabla: MatchFacts = {
  entry: game('remi_tabla', 'Remi pe tablă', {
    img: 'char_remi',
    badge: 'NOU',
    multi: true,
    cat: 'remi',
    order: 2,
  }),
  engine: 'RemiEngine',
  variant: 'tabla',
  seats: [2, 4, 4],
  settings: section(40, 10, [
    { id: 'rt1', name: 'Remi pe tablă · 2 jucători', stake: 50, seats: 2 },
    { id: 'rt2', name: 'Remi pe tablă · 4 jucători', stake: 100, seats: 4 },
    { id: 'rt3', name: 'Remi pe tablă · 4 jucători VIP', stake: 500, seats: 4 },
  ]),
};

export const remiCob: MatchFacts = {
  entry: game('remi_cob', 'Remi coborât', {
    img: 'char_remi',
    badge: 'NOU',
    multi: true,
    cat: 'remi',
    order: 3,
  }),
  engine: 'RemiEngine',
  variant: 'cob',
  seats: [2, 4, 4],
  settings: section(40, 10, [
    { id: 'rc1', name: 'Remi coborât · 2 jucători', stake: 50, seats: 2 },
    { id: 'rc2', name: 'Remi coborât · 4 jucători', stake: 100, seats: 4 },
    { id: 'rc3', name: 'Remi coborât · 4 jucători VIP', stake: 500, seats: 4 },
  ]),
};

/**
 * The order 1.5 lies between the 1 of `remi` and the 2 of `remiTabla`, so the other entries keep
 * their whole numbers.
 */
export const remiRo: MatchFacts = {
  entry: game('remiro', 'Remi România', { badge: 'NOU', multi: true, cat: 'remi', order: 1.5 }),
  engine: 'RemiEngine',
  variant: 'ro',
  seats: [2, 4, 4],
  settings: section(40, 10, [
    { id: 'rr1', name: 'Remi România · 2 jucători', stake: 50, seats: 2 },
    { id: 'rr2', name: 'Remi România · 4 jucători', stake: 100, seats: 4 },
    { id: 'rr3', name: 'Remi România · 4 jucători VIP', stake: 500, seats: 4 },
  ]),
};
