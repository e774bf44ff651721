// The poker rooms. The name of a room is also the name of its section in the settings and of its
// tables on the game server.

interface PokerTable {
  id: string;
  name: string;
  sb: number;
  bb: number;
  minBuy: number;
  maxBuy: number;
  seats: number;
}

interface PokerRoom {
  /** Default settings of the room. */
  settings: ReturnType<typeof section>;
  /** The room's table picture has ten seats instead of eight. */
  hasTenSeats?: true;
  /** Ids of other games that use the tables of this room. */
  sharedBy?: string[];
}

/** Defaults of settings that a room's section doesn't contain. */
export const USUAL = { turnSec: 20, botsPerTable: 3 };
export const LEAST_SEATS = 2;

/** Returns the default settings of a room, with three tables of increasing blinds. */
function section(prefix: string, names: [string, string, string], seats: number, bots: number) {
  const blinds = [
    { sb: 5, bb: 10, minBuy: 200, maxBuy: 1000 },
    { sb: 25, bb: 50, minBuy: 1000, maxBuy: 5000 },
    { sb: 100, bb: 200, minBuy: 4000, maxBuy: 20000 },
  ];
  return {
    enabled: true,
    bots: true,
    botsPerTable: bots,
    turnSec: USUAL.turnSec,
    /** If all tables with the same blinds are full, open another one. */
    autoTables: true,
    tables: blinds.map(
      (stakes, i): PokerTable => ({ id: `${prefix}${i + 1}`, name: names[i], ...stakes, seats }),
    ),
  };
}

const rooms = {
  poker: {
    settings: section('p', ['Masa Începătorilor', 'Masa Clasică', 'Masa VIP'], 6, 3),
    sharedBy: ['pokerlive'],
  },
  draw: { settings: section('d', ['Masa Începătorilor', 'Masa Clasică', 'Masa VIP'], 5, 3) },
  pokerro: {
    settings: section('r', ['Masa Carpați', 'Masa Dunărea', 'Masa Tricolor'], 10, 5),
    hasTenSeats: true,
  },
  pokerlv: {
    settings: section('v', ['Masa Strip', 'Masa Fremont', 'Masa High Roller'], 10, 5),
    hasTenSeats: true,
  },
} satisfies Record<string, PokerRoom>;

export type PokerSection = keyof typeof rooms;
export const POKER_ROOMS: Readonly<Record<PokerSection, PokerRoom>> = rooms;

type Short<Name extends string> = Name extends `poker${infer Rest}` ? Rest : Name;
/**
 * Short room names used by the client: "ro" means `pokerro`. The room `poker` has no short name.
 */
export type PokerVariant = Exclude<Short<PokerSection>, ''>;
