/*
 * Describes the poker tournament page as data for tournamentPage: its texts, top picture, sort
 * orders and related games. The keys of sorts are the same as those of SORTS in tables.ts, so a
 * new order needs an entry in both.
 */
import { tournamentPage } from '../../pages/markup/tournament.ts';

/**
 * The hour is plain text here, while showStats uses dailyAt and falls back to 20:00.
 */
export const page = tournamentPage({
  title: 'Turneu de poker · Poker România',
  heading: 'Turneu de poker',
  description:
    "Turneu de poker în fiecare seară la 20:00: Texas Hold'em la mesele Poker România, cu clasament și premii în puncte virtuale.",
  hero: '/games/turneu/img/hero.webp',
  line: "Texas Hold'em la mesele Poker România · în fiecare seară la 20:00",
  live: true,
  sorts: {
    std: 'Sortează: Standard',
    players: 'Cei mai mulți jucători',
    chips: 'Cele mai multe jetoane',
  },
  ranking: 'Clasamentul turneelor',
  rankingLine: 'Punctele câștigate la turnee.',
  rule: 'Premiile se dau doar jucătorilor care au jucat efectiv la masă (au făcut singuri mutările în cel puțin câteva mâini; cine doar stă la masă și lasă mâinile să se paseze automat nu primește premiu, iar premiul trece la următorul jucător).',
  related: {
    heading: 'Jocuri de poker',
    games: 'pokerro pokerlv poker draw starpoker vpdeluxe vpoker doiari trio caribbean oasis',
  },
});
