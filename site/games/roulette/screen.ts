import type { RouletteRow, RouletteView } from '../../../logic/casino/roulette.ts';
import { VeskProfile } from '../../player/profile.ts';
import { betTable } from '../../screens/casino/bet-table.ts';
import { betConsole } from '../../screens/casino/console.ts';
import { announcedBets } from './announced-bets.ts';
import { bettingBoard } from './board.ts';
import type { Layout } from './layout.ts';
import { rouletteNet } from './net.ts';
import { disc, rouletteRound } from './round.ts';
import { rules } from './rules.ts';
import type { Wheel, WheelEvents } from './wheel.ts';

/**
 * The parts that each roulette page draws in its own way. Tables, bets and rounds are the same on
 * all.
 */
interface RouletteLook {
  layout: Layout;
  wheel(events: WheelEvents): Wheel;
}

const NOTES = {
  eu: 'Ruletă europeană: 37 de numere (0–36). Toți jucătorii pariază pe aceeași roată.',
  us: 'Ruletă americană: 38 de numere (0, 00 și 1–36). Toți jucătorii pariază pe aceeași roată.',
};

/** Starts a roulette page as soon as the player's profile is loaded. */
export async function startRoulette({ layout, wheel }: RouletteLook): Promise<void> {
  await VeskProfile.ready();
  const net = rouletteNet();
  const board = bettingBoard(layout, {
    isOpen: () => !bets.refusal(),
    place: key => void bets.place(key),
    takeBack: key => bets.takeBack(key),
  });
  const bets = betConsole({
    net,
    board,
    waitingText: others =>
      others === 1
        ? 'Roata pornește când apasă SPIN și celălalt jucător'
        : `Roata pornește când apasă SPIN și ceilalți ${others} jucători`,
    onRefresh: () => announced.refresh(),
  });
  const announced = announcedBets(bets, board);

  betTable<RouletteView, RouletteRow>({
    net,
    bets,
    show: rouletteRound(bets, board, wheel),
    face: {
      closed: 'Ruleta este temporar indisponibilă.',
      note: NOTES[rules.variant],
      belongsToPage: row => (row.variant ?? 'eu') === rules.variant,
      lastResults: ({ last }) => last.map(disc),
      noResultsText: 'roata așteaptă jucători',
    },
    words: {
      welcome: 'Alege jetonul și atinge masa',
      later: 'Pleci după ce se oprește roata',
      warning: 'Pleci de la masă. Pariurile din runda care se învârte se plătesc normal în cont.',
    },
    pageOf({ variant }) {
      if (variant === rules.variant) return undefined;
      return variant === 'us' ? 'roulette_us' : 'roulette';
    },
  });
}
