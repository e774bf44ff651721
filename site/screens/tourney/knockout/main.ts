/*
 * Runs the lobby of a knockout tournament and wires its parts to one connection. Polled replies,
 * pushed events and registration replies all end in `take`, which stores the info, leads the
 * player to a table if needed and has the page redrawn. The other parts read the stored info
 * through getters, so they see the latest one. `openLobby` decides whether `play` runs at all.
 */
import type { Info } from '../../../../logic/portal/tourneys/knockout.ts';
import type { Leaderboard } from '../../../../logic/portal/tourneys/records.ts';
import { openConnection } from '../../tables/connection.ts';
import { showOtherTables } from '../action.ts';
import { openLobby, tabs } from '../page.ts';
import { ranking } from '../ranking.ts';
import { createRegistration } from '../registration.ts';
import { drawChanges, pollTournament, tableEscort } from '../updates.ts';
import { showAction } from './action.ts';
import { KT, tablePage } from './addresses.ts';
import { showSchema } from './bracket.ts';
import { goToTable, handleEvents, type KnockoutEvents } from './events.ts';
import { showFinal } from './final.ts';
import { showStats } from './stats.ts';
import { showTables } from './tables.ts';

function play(): void {
  const connection = openConnection<KnockoutEvents>('turnee', {
    pushes: ['kInfo', 'kSeat', 'kSoon', 'kAdv', 'kOut', 'kPrize', 'kDone'],
  });
  const { game } = KT;
  let info: Info | undefined;
  const takeToTable = tableEscort();

  // The callback may use `registration`, which is declared further down, because it draws an info
  // and none arrives until the setup below has run.
  const show = drawChanges<Info>(next => {
    const { current } = next;
    showStats(next);
    showAction(next, registration);
    const waits = current?.state === 'reg' && current.me !== null;
    const open = current !== null && current.state !== 'done';
    showOtherTables(tablePage(next), open, waits, current?.startsIn);
    showTables(next, registration);
    showSchema(next);
    showFinal(next);
  });

  function take(next: Info): void {
    // Has to be read before `info` is replaced. On the first info it is undefined, so opening the
    // lobby in the middle of a game doesn't count as a change from waiting to playing.
    const before = info?.current?.me?.st;
    info = next;
    const { current } = next;
    const { st, round = '' } = current?.me ?? {};
    // Players who waited in the lobby are led to their table, even if they were disconnected when
    // it opened.
    if (st === 'play' && (before === 'reg' || before === 'wait')) goToTable(round, next);
    show(next);
    // The address is passed only while the player is in play; otherwise the escort gets `false`.
    if (current) takeToTable(current, current.me?.st === 'play' && tablePage(next));
  }

  async function refresh(): Promise<void> {
    const answer = await connection.ask<Info>('info', { game });
    if (answer.ok) take(answer);
  }

  const registration = createRegistration<Info>({
    // Adds the game to each request; `data` brings the table and seat if the player chose a chair.
    ask: (request, data) => connection.ask(request, { game, ...data }),
    now: () => info?.current,
    take,
    welcome: 'Te-ai înscris! Locul tău e la masă.',
  });

  const board = ranking(
    period => connection.ask<Leaderboard>('leaderboard', { game, period }),
    'Înscrie-te și intră primul în clasament!',
  );
  const panes = tabs(tab => {
    if (tab === 'clasament') void board.open();
  });
  handleEvents({
    connection,
    take,
    info: () => info,
    // The ranking is dropped when a tournament ends. It is asked for again at once if its tab is
    // open, otherwise when the player next opens it.
    ended() {
      board.forget();
      if (panes.current() === 'clasament') void board.open();
    },
  });
  // Shows the loading text until the first info arrives.
  showAction(undefined, registration);
  pollTournament(connection, refresh);
  panes.openAsked();
}

openLobby(play);
