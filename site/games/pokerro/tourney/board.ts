import type { Standings } from '../../../../logic/portal/tourneys/evening.ts';
import { need } from '../../../base/dom.ts';
import { fmt } from '../../../base/text.ts';
import type { Connection } from '../../../screens/tables/connection.ts';
import { closeQuestion } from '../../../screens/tables/question.ts';
import type { EveningEvents } from '../../../screens/tourney/evening.ts';
import { prizeBadges, standingsTable } from '../../../screens/tourney/standings.ts';
import { trapFocus } from '../../../shell/focus.ts';

const HEADINGS = ['LOC', 'JUCĂTOR', 'JETOANE', 'MASA', 'PREMIU'];

function stateText({ state, left, entrants, level, final }: Standings): string {
  if (state === 'done') return 'încheiat';
  return `rămași ${left} din ${entrants} · nivelul ${level}${final ? ' · MASA FINALĂ' : ''}`;
}

function draw(standings: Standings | undefined): void {
  const subtitle = standings
    ? `${standings.name} · ${stateText(standings)} · fond ${fmt(standings.pool)}`
    : 'Nu e niciun turneu acum.';
  need('tbTitle').textContent = standings?.state === 'done' ? 'REZULTATE' : 'CLASAMENT LIVE';
  need('tbSub').textContent = subtitle;
  need('tbPrizes').replaceChildren(...(standings ? [prizeBadges(standings.prizes)] : []));
  need('tbList').replaceChildren(...(standings ? [standingsTable(standings.rows, HEADINGS)] : []));
}

/** The window with the tournament's standings. While it is open, the game server sends updates. */
export function standingsBoard(connection: Pick<Connection<EveningEvents>, 'ask' | 'on'>) {
  const box = need('tBoard');
  let release: (() => void) | undefined;
  const isOpen = (): boolean => release !== undefined;

  async function ask(data: { on?: true }): Promise<void> {
    const reply = await connection.ask<{ standings?: Standings }>('live', data);
    if (isOpen()) draw(reply.ok ? reply.standings : undefined);
  }

  function close(): void {
    if (!isOpen()) return;
    box.hidden = true;
    release?.();
    release = undefined;
    void connection.ask('live', { on: false });
  }

  need('tbClose').addEventListener('click', close);
  need('tbX').addEventListener('click', close);
  box.addEventListener('click', event => {
    if (event.target === box) close();
  });
  connection.on('tLive', standings => {
    if (isOpen()) draw(standings);
  });
  connection.on('online', online => {
    if (online && isOpen()) void ask({ on: true });
  });

  return {
    open(): void {
      closeQuestion();
      box.hidden = false;
      release ??= trapFocus(box, close);
      need('tbSub').textContent = 'Se încarcă…';
      void ask({ on: true });
    },
    /**
     * Reads the standings again after the tournament: the final results differ from the last
     * update.
     */
    refresh(): void {
      if (isOpen()) void ask({});
    },
  };
}
