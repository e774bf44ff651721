/*
 * Shows the key figures of a knockout tournament: entrants, tables, start and prize money.
 * `showStats` redraws each part from the info it is given, and a dash stands in for figures that
 * need a current tournament when there is none.
 */
import type { Info, Tournament } from '../../../../logic/portal/tourneys/knockout.ts';
import { need } from '../../../base/dom.ts';
import { fmt } from '../../../base/text.ts';
import { figure, topPrizes } from '../figures.ts';
import { showPart } from '../parts.ts';
import { countdown, startLabel } from '../time.ts';

function startTile(now: Tournament | null): HTMLElement {
  const name = 'Start turneu';
  if (!now) return figure('start', name, '–');
  if (now.state === 'run') return figure('start', name, 'În joc acum');
  if (now.state === 'done') {
    return figure('start', name, 'Încheiat', now.winner ? `campion: ${now.winner.name}` : '');
  }
  // Only registration is left at this point, so the start still lies ahead and can be counted down
  // to.
  return figure('start', name, startLabel(now.startAt), countdown(now.startsIn));
}

function tiles({ current: now, seats }: Info): HTMLElement[] {
  // With 12 of 64 places taken, the tile shows 12 and "din 64 locuri" under it. At 0 it invites
  // the player to be the first; without a tournament the text is not used.
  const entered = now?.registered ? `din ${now.entrants} locuri` : 'fii primul!';
  return [
    figure('', 'Jucători înscriși', now ? fmt(now.registered) : '–', now ? entered : ''),
    figure(
      '',
      !now || now.state === 'reg' ? 'Mese la start' : 'Mese active',
      now ? fmt(now.activeTables) : '–',
      `câte ${seats} locuri`,
    ),
    startTile(now),
    figure('prize', 'Premiu', now ? fmt(now.pool) : '–', now ? 'puncte' : ''),
  ];
}

export function showStats(info: Info): void {
  const { current: now, title, adv } = info;
  const goesOn =
    adv > 1
      ? `primii ${adv} de la fiecare masă trec mai departe`
      : 'câștigătorul fiecărei mese trece mai departe';
  // The daily time comes from the current tournament, so without one the line keeps whatever text
  // it had.
  if (now) need('tLine').textContent = `${title} · în fiecare zi la ${now.dailyAt} · ${goesOn}`;
  showPart('stats', () => tiles(info));
  showPart('pool', () => (now ? [`Premiu: ${fmt(now.pool)} puncte`] : ['Premiu: –']));
  // A missing tournament or prize list counts as an empty list, which clears prizes shown before.
  showPart('prizes', () => topPrizes(now?.prizes ?? []));
}
