import './lobby.css';
import { VeskProfile } from '../../account/profile.ts';
import { realtimeClient } from '../../base/realtime-client.ts';
import { toast } from '../../base/toast.ts';
import { openLine } from '../../tables/connection.ts';
import { showOtherTables } from '../../tourney/action.ts';
import { entrance } from '../../tourney/entrance.ts';
import type { EveningEvents, EveningInfo } from '../../tourney/evening.ts';
import { openLobby, type Tab, tabs } from '../../tourney/page.ts';
import { ranking } from '../../tourney/ranking.ts';
import type { Leaderboard } from '../../tourney/records.ts';
import { runCountdowns } from '../../tourney/time.ts';
import { showAction } from './action.ts';
import { showFinal } from './final.ts';
import { liveStandings } from './live.ts';
import { followNews, lead } from './news.ts';
import { showSchema } from './schema.ts';
import { showStats } from './stats.ts';
import { showTables, type TableDoors } from './tables.ts';
import { goTo, ordinaryTables, tablePage } from './way.ts';

const POLL_MS = 15_000;

const query = new URLSearchParams(location.search);

function play(): void {
  const line = openLine<EveningEvents>('pokerturneu', {
    pushes: ['tInfo', 'tLive', 'tStart', 'tSoon', 'tFinal', 'tDone', 'tCancel'],
  });
  let info: EveningInfo | undefined;
  let drawn = '';
  /** Whoever came through a notice is taken to the table as soon as there is one. */
  let going = query.get('go') === '1' || query.get('table') === 'go';
  let noted = false;

  const live = liveStandings(line);
  const board = ranking(
    period => line.ask<Leaderboard>('leaderboard', { period }),
    'Înscrie-te diseară și intră primul în clasament!',
  );
  const panes = tabs(tab => {
    if (tab === 'live') void live.open();
    else live.close();
    if (tab === 'clasament') void board.open();
  });
  const doors: TableDoors = {
    ...entrance<EveningInfo>({
      ask: (request, data) => line.ask(request, data),
      now: () => info?.current,
      take,
      welcome: 'Te-ai înscris! La start te ducem la masa ta.',
    }),
    follow: () => panes.open('live'),
  };

  function take(next: EveningInfo): void {
    const before = info?.current;
    info = next;
    const now = next.current ?? undefined;
    // Whoever waited here is led to the table, even if the line was down at the start.
    const waited = before?.state === 'reg' && before.me !== '';
    if (waited && now?.state === 'run' && now.me === 'play') lead(now.myTable);
    // Most news repeat what is shown; drawn anew, a button under the finger would lose its press.
    const seen = JSON.stringify({ ...next, current: now && { ...now, startsIn: 0 } });
    if (seen !== drawn) {
      drawn = seen;
      const waits = now?.state === 'reg' && now.me !== '';
      showStats(now);
      showAction(next, doors);
      showOtherTables(ordinaryTables(), now !== undefined && now.state !== 'done', waits);
      showTables(now, doors);
      showSchema(now);
      showFinal(now);
    }
    go();
  }

  function go(): void {
    const now = info?.current;
    if (!going || !now) return;
    if (now.state === 'run' && now.me === 'play' && now.myTable) {
      going = false;
      goTo(tablePage(now.myTable));
    } else if (now.state === 'reg' && now.me && !noted) {
      noted = true;
      toast('Ești înscris. La start te ducem automat la masa ta — ține pagina deschisă.', 6000);
    } else if (now.state === 'done') going = false;
  }

  async function refresh(): Promise<void> {
    const answer = await line.ask<EveningInfo>('info');
    if (answer.ok) take(answer);
  }

  line.on('tInfo', take);
  followNews(line, () => {
    board.forget();
    if (panes.current() === 'clasament') void board.open();
  });
  line.on('online', online => {
    if (online) void refresh();
  });
  realtimeClient(VeskProfile.connection().base).catch(() =>
    toast('Nu mă pot conecta la server. Verifică internetul.', 5000),
  );
  showAction(undefined, doors);
  setInterval(refresh, POLL_MS);
  runCountdowns();
  const asked = query.get('fila');
  if (asked === 'live' || asked === 'clasament' || asked === 'finala') {
    panes.open(asked satisfies Tab);
  }
}

openLobby(play);
