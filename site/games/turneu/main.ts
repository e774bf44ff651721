import type { EveningInfo } from '../../../logic/portal/tourneys/evening.ts';
import type { Leaderboard } from '../../../logic/portal/tourneys/records.ts';
import './lobby.css';
import { openLine } from '../../screens/tables/connection.ts';
import { showOtherTables } from '../../screens/tourney/action.ts';
import { entrance } from '../../screens/tourney/entrance.ts';
import type { EveningEvents } from '../../screens/tourney/evening.ts';
import { openLobby, tabs } from '../../screens/tourney/page.ts';
import { ranking } from '../../screens/tourney/ranking.ts';
import { changes, escort, keepReading } from '../../screens/tourney/watch.ts';
import { showAction } from './action.ts';
import { ordinaryTables, tablePage } from './addresses.ts';
import { showSchema } from './bracket.ts';
import { showFinal } from './final.ts';
import { liveStandings } from './live.ts';
import { followNews, lead } from './news.ts';
import { showStats } from './stats.ts';
import { showTables, type TableDoors } from './tables.ts';

function play(): void {
  const line = openLine<EveningEvents>('pokerturneu', {
    pushes: [
      ...(['tInfo', 'tLive', 'tStart', 'tSoon', 'tFinal'] as const),
      ...(['tNoPrize', 'tPrize', 'tDone', 'tCancel'] as const),
    ],
  });
  let info: EveningInfo | undefined;
  const isNew = changes<EveningInfo>();
  const takeToTable = escort();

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
    // A registered player who waited on this page is led to the table, even if the connection was
    // down when the tournament started.
    const waited = before?.state === 'reg' && Boolean(before.me);
    if (waited && now?.state === 'run' && now.me === 'play') lead(now.myTable);
    if (isNew(next)) {
      const waits = now?.state === 'reg' && Boolean(now.me);
      showStats(now);
      showAction(next, doors);
      showOtherTables(ordinaryTables(), now !== undefined && now.state !== 'done', waits);
      showTables(now, doors);
      showSchema(now);
      showFinal(now);
    }
    if (now) takeToTable(now, now.me === 'play' && now.myTable && tablePage(now.myTable));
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
  showAction(undefined, doors);
  keepReading(line, refresh);
  panes.openAsked();
}

openLobby(play);
