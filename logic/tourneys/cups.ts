import { tournaments, tourneySah } from '../portal/settings/tournaments.ts';
import type { PortalSettings } from '../portal/settings.ts';
import { RemiEngine } from '../rummy/remi.ts';
import type { Format } from './bracket.ts';

/** A knockout tournament that is played every day. */
export interface Cup extends Format {
  /** Id of the match game that is played. */
  game: string;
  /** Id of the tournament's page; also its id in the catalogue and the ledger. */
  page: string;
  title: string;
  /** Name of the game, shown on the tables. */
  label: string;
  /** The tournament's section in the settings, if it has one. */
  section?: 'tourneyRemi' | 'tourneyRemiTabla' | 'tourneyTable';
  clockMin?: number;
  /**
   * Returns the seats of a finished match, best player first. Only needed if more than the winner
   * advances.
   */
  order?(final: unknown): number[];
}

const ROUNDS = ['Optimi', 'Sferturi', 'Semifinale', 'Finală'];
const DUEL = { rounds: ROUNDS, seats: 2, adv: 1 };
const TABLE_OF_FOUR = { rounds: ROUNDS, seats: 4, adv: 2 };

/**
 * Returns a function that ranks the players by the tiles left on their racks, with the rule that
 * decides a match when no tile is left to draw.
 */
const byRacks =
  (variant: string) =>
  (final: unknown): number[] => {
    const { Game } = RemiEngine.forVariant(variant);
    const left = (final as { hands: number[][] }).hands.map((hand, seat) => ({ hand, seat }));
    const order: number[] = [];
    while (left.length > 0) {
      const { winner } = Game.byPoints({ hands: left.map(({ hand }) => hand) }, '');
      order.push(...left.splice(winner, 1).map(({ seat }) => seat));
    }
    return order;
  };

export const cups: Cup[] = [
  {
    ...TABLE_OF_FOUR,
    game: 'remi',
    page: 'turneu_remi',
    title: tournaments.tourneyRemi.name,
    label: 'Remi Etalat',
    section: 'tourneyRemi',
    order: byRacks('remi'),
  },
  {
    ...TABLE_OF_FOUR,
    game: 'remi_tabla',
    page: 'turneu_remi_tabla',
    title: tournaments.tourneyRemiTabla.name,
    label: 'Remi pe tablă',
    section: 'tourneyRemiTabla',
    order: byRacks('tabla'),
  },
  {
    ...DUEL,
    game: 'table',
    page: 'turneu_table',
    title: tournaments.tourneyTable.name,
    label: 'Table',
    section: 'tourneyTable',
  },
  {
    ...DUEL,
    game: 'sah',
    page: 'turneu_sah',
    title: tourneySah.name,
    label: 'Șah',
    clockMin: 5,
  },
];

export function rulesOf(settings: PortalSettings, { section }: Cup): typeof tourneySah {
  const rules = section ? settings[section] : tourneySah;
  return { ...rules, fee: Math.floor(rules.fee), turnSec: rules.turnSec || tourneySah.turnSec };
}
