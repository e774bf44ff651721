/*
 * Fills the text line and the figures about the tournament: players, tables, start and prize. The
 * state decides which figures are chosen, since registration shows plans and later states show
 * real numbers. Without an evening, dashes replace the numbers, and the pool and prizes get empty
 * input.
 */
import type { Evening } from '../../../logic/portal/tourneys/evening.ts';
import { need } from '../../base/dom.ts';
import { fmt } from '../../base/text.ts';

import { winnerName } from '../../screens/tourney/evening.ts';
import { figure, topPrizes } from '../../screens/tourney/figures.ts';
import { showPart } from '../../screens/tourney/parts.ts';
import { countdown, startLabel } from '../../screens/tourney/time.ts';

/**
 * Missing values read as level 1 and blinds 0/0; level 3 with blinds 50 and 100 gives 'nivel 3 ·
 * 50/100'.
 */
const levelText = ({ level = 1, blinds: [sb, bb] = [0, 0] }: Evening): string =>
  `nivel ${level} · ${fmt(sb)}/${fmt(bb)}`;

function startFigure(now: Evening): HTMLElement {
  const name = 'Start turneu';
  if (now.state === 'run') return figure('start', name, 'În joc acum', levelText(now));
  if (now.state === 'done') return figure('start', name, 'Încheiat', `campion: ${winnerName(now)}`);
  return figure('start', name, startLabel(now.startAt), countdown(now.startsIn ?? 0));
}

function figures(now: Evening | undefined): HTMLElement[] {
  const players = 'Jucători înscriși';
  if (!now) {
    return [
      figure('', players, '–'),
      figure('', 'Mese active', '–'),
      figure('start', 'Start turneu', '–'),
      figure('prize', 'Premiu', '–'),
    ];
  }
  const { state, planned, humans = 0, left = 0 } = now;
  const prize = figure('prize', 'Premiu', fmt(now.pool), 'puncte');
  // Planned computer players are added to the people: 12 people and 20 planned bots show as 32.
  // Without a plan, only the people count.
  if (state === 'reg') {
    return [
      figure('', players, fmt(humans + (planned?.bots ?? 0)), 'la mese'),
      figure('', 'Mese la start', fmt(planned?.tables), `câte ${now.seats} locuri`),
      startFigure(now),
      prize,
    ];
  }
  // A tournament that has ended shows 0 active tables, even if its state still lists some.
  const active = state === 'run' ? now.tables.length : 0;
  return [
    figure('', players, fmt(now.registered), `rămași ${fmt(left)}`),
    figure('', 'Mese active', `${active}`, state === 'run' && now.final ? 'masa finală' : ''),
    startFigure(now),
    prize,
  ];
}

export function showStats(now: Evening | undefined): void {
  const game = "Texas Hold'em la mesele Poker România";
  // The evening's own name appears only during play; otherwise the line gives the daily hour.
  need('tLine').textContent =
    now?.state === 'run'
      ? `${now.name} · ${game}`
      : `${game} · în fiecare seară la ${now?.dailyAt ?? '20:00'}`;
  showPart('stats', () => figures(now));
  showPart('pool', () => (now ? [`Premiu: ${fmt(now.pool)} puncte`] : []));
  showPart('prizes', () => topPrizes(now?.prizes ?? []));
}
