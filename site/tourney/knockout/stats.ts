import { el, need } from '../../base/dom.ts';
import { fmt } from '../../base/text.ts';
import { placeBadge, showPart } from '../parts.ts';
import { countdown, startLabel } from '../time.ts';
import type { Info, Tournament } from './records.ts';

const SHOWN_PRIZES = 5;

const tile = (look: string, name: string, value: Node | string, under: Node | string = '') =>
  el(
    'section',
    { class: `pane quiet stat ${look}` },
    el('h3', {}, name),
    el('b', { class: 'value' }, value),
    el('small', {}, under),
  );

function startTile(now: Tournament | null): HTMLElement {
  const name = 'Start turneu';
  if (!now) return tile('start', name, '–');
  if (now.state === 'run') return tile('start', name, 'În joc acum');
  if (now.state === 'done') {
    return tile('start', name, 'Încheiat', now.winner ? `campion: ${now.winner.name}` : '');
  }
  return tile('start', name, startLabel(now.startAt), countdown(now.startsIn));
}

function tiles({ current: now, seats }: Info): HTMLElement[] {
  const entered = now?.registered ? `din ${now.entrants} locuri` : 'fii primul!';
  return [
    startTile(now),
    tile('', 'Jucători înscriși', now ? fmt(now.registered) : '–', now ? entered : ''),
    tile(
      '',
      !now || now.state === 'reg' ? 'Mese la start' : 'Mese active',
      now ? fmt(now.activeTables) : '–',
      `câte ${seats} locuri`,
    ),
    tile('prize', 'Premiu', now ? fmt(now.pool) : '–', now ? 'puncte' : ''),
  ];
}

function prizes(list: number[]): HTMLElement[] {
  const more = list.length - SHOWN_PRIZES;
  const rows = list
    .slice(0, SHOWN_PRIZES)
    .map((prize, i) => el('li', {}, placeBadge(i + 1), el('b', { class: 'number' }, fmt(prize))));
  return [el('ol', {}, ...rows), ...(more > 0 ? [el('p', {}, `+${more} locuri plătite`)] : [])];
}

export function showStats(info: Info): void {
  const { current: now, title, adv } = info;
  const goesOn =
    adv > 1
      ? `primii ${adv} de la fiecare masă trec mai departe`
      : 'câștigătorul fiecărei mese trece mai departe';
  if (now) need('tLine').textContent = `${title} · în fiecare zi la ${now.dailyAt} · ${goesOn}`;
  showPart('stats', () => tiles(info));
  showPart('pool', () => (now ? [`Premiu: ${fmt(now.pool)} puncte`] : ['Premiu: –']));
  showPart('prizes', () => prizes(now?.prizes ?? []));
}
