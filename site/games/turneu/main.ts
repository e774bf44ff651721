/*
 * Runs the tournament lobby: it opens the connection, sets up the tabs and passes each new state
 * to the functions that draw the page. States arrive by push or by refresh, and registration is
 * handed the same function, take. That function compares the new state with the one kept in info,
 * stores it and then draws.
 */
import type { EveningInfo } from '../../../logic/portal/tourneys/evening.ts';
import type { Leaderboard } from '../../../logic/portal/tourneys/records.ts';
import './lobby.css';
import { openConnection } from '../../screens/tables/connection.ts';
import { showOtherTables } from '../../screens/tourney/action.ts';
import type { EveningEvents } from '../../screens/tourney/evening.ts';
import { openLobby, tabs } from '../../screens/tourney/page.ts';
import { ranking } from '../../screens/tourney/ranking.ts';
import { createRegistration } from '../../screens/tourney/registration.ts';
import { drawChanges, pollTournament, tableEscort } from '../../screens/tourney/updates.ts';
import { showAction } from './action.ts';
import { ordinaryTables, tablePage } from './addresses.ts';
import { showSchema } from './bracket.ts';
import { followEvents, goToTable } from './events.ts';
import { showFinal } from './final.ts';
import { liveStandings } from './live.ts';
import { showStats } from './stats.ts';
import { showTables, type TableActions } from './tables.ts';

function play(): void {
  const connection = openConnection<EveningEvents>('pokerturneu', {
    pushes: [
      ...(['tInfo', 'tLive', 'tStart', 'tSoon', 'tFinal'] as const),
      ...(['tNoPrize', 'tPrize', 'tDone', 'tCancel'] as const),
    ],
  });
  let info: EveningInfo | undefined;
  const takeToTable = tableEscort();

  const live = liveStandings(connection);
  const board = ranking(
    period => connection.ask<Leaderboard>('leaderboard', { period }),
    'Înscrie-te diseară și intră primul în clasament!',
  );
  // Any tab other than 'live' closes the standings, which does nothing if they weren't open.
  const panes = tabs(tab => {
    if (tab === 'live') void live.open();
    else live.close();
    if (tab === 'clasament') void board.open();
  });
  const actions: TableActions = {
    ...createRegistration<EveningInfo>({
      ask: (request, data) => connection.ask(request, data),
      // A function rather than a value, because info is replaced with each new state.
      now: () => info?.current,
      take,
      welcome: 'Te-ai înscris! La start te ducem la masa ta.',
    }),
    follow: () => panes.open('live'),
  };

  const show = drawChanges<EveningInfo>(next => {
    const now = next.current ?? undefined;
    // An empty me counts as not registered.
    const waits = now?.state === 'reg' && Boolean(now.me);
    showStats(now);
    showAction(next, actions);
    showOtherTables(ordinaryTables(), now !== undefined && now.state !== 'done', waits);
    showTables(now, actions);
    showSchema(now);
    showFinal(now);
  });

  function take(next: EveningInfo): void {
    const before = info?.current;
    info = next;
    const now = next.current ?? undefined;
    // A registered player who waited on this page is led to the table, even if the connection was
    // down when the tournament started.
    const waited = before?.state === 'reg' && Boolean(before.me);
    // Only the step from registration to play leads to the table. The first state after loading
    // has no earlier one, so opening this page in mid-tournament doesn't trigger it.
    if (waited && now?.state === 'run' && now.me === 'play') goToTable(now.myTable);
    show(next);
    if (now) takeToTable(now, now.me === 'play' && now.myTable && tablePage(now.myTable));
  }

  async function refresh(): Promise<void> {
    const answer = await connection.ask<EveningInfo>('info');
    // After a failed request the page keeps the state drawn last.
    if (answer.ok) take(answer);
  }

  connection.on('tInfo', take);
  // After forget, the ranking is opened at once only if its tab is showing; otherwise the tab
  // callback opens it on the next visit.
  followEvents(connection, () => {
    board.forget();
    if (panes.current() === 'clasament') void board.open();
  });
  // Draws the action area before the first state has arrived.
  showAction(undefined, actions);
  pollTournament(connection, refresh);
  panes.openAsked();
}

openLobby(play);
