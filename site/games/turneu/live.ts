/*
 * Draws the live standings and keeps them current while they are followed. Opening asks for the
 * standings and turns updates on, pushes redraw the same element, and closing turns updates off.
 * The flag followed is shared by these paths and decides whether incoming standings are drawn.
 */
import type { Standings } from '../../../logic/portal/tourneys/evening.ts';
import { el, need } from '../../base/dom.ts';
import { fmt } from '../../base/text.ts';
import type { Connection } from '../../screens/tables/connection.ts';
import type { EveningEvents } from '../../screens/tourney/evening.ts';
import { prizeBadges, standingsTable } from '../../screens/tourney/standings.ts';

const SHOWN_PRIZES = 7;
const HEADINGS = ['Loc', 'Jucător', 'Jetoane', 'Masa', 'Premiu'];

function stateText({ state, left, entrants, level, final }: Standings): string {
  if (state === 'done') return 'încheiat';
  if (state === 'reg') return 'înscrieri';
  return `rămași ${left} din ${entrants} · nivelul ${level}${final ? ' · masa finală' : ''}`;
}

function show(standings: Standings | undefined): void {
  if (!standings) {
    const nothing = 'Nu e niciun turneu în desfășurare. Clasamentul apare la start.';
    return need('tLive').replaceChildren(el('p', {}, nothing));
  }
  const { name, pool, prizes, rows } = standings;
  need('tLive').replaceChildren(
    el('p', {}, `${name} · ${stateText(standings)} · fond ${fmt(pool)} puncte`),
    prizeBadges(prizes.slice(0, SHOWN_PRIZES)),
    standingsTable(rows, HEADINGS),
  );
}

/** Shows the live standings. The game server sends updates only while they are open. */
export function liveStandings(connection: Pick<Connection<EveningEvents>, 'ask' | 'on'>) {
  let followed = false;

  async function open(): Promise<void> {
    followed = true;
    const reply = await connection.ask<{ standings?: Standings }>('live', { on: true });
    // The player may have left during the wait, so the flag is checked again. A failed request
    // shows the same text as having no tournament.
    if (followed) show(reply.ok ? reply.standings : undefined);
  }

  connection.on('tLive', standings => {
    if (followed) show(standings);
  });
  // Asks again when the connection returns, which also replaces standings that went stale
  // meanwhile.
  connection.on('online', online => {
    if (online && followed) void open();
  });
  return {
    open,
    // The request is sent only if the standings were open, so closing twice sends nothing the
    // second time.
    close(): void {
      if (followed) void connection.ask('live', { on: false });
      followed = false;
    },
  };
}
