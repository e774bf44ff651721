import { VeskProfile } from '../../account/profile.ts';
import { realtimeClient } from '../../base/realtime-client.ts';
import { toast } from '../../base/toast.ts';
import { openLine } from '../../tables/connection.ts';
import { showOtherTables } from '../action.ts';
import { entrance } from '../entrance.ts';
import { openLobby, type Tab, tabs } from '../page.ts';
import { ranking } from '../ranking.ts';
import type { Leaderboard } from '../records.ts';
import { runCountdowns } from '../time.ts';
import { showAction } from './action.ts';
import { showFinal } from './final.ts';
import { followNews, type KnockoutEvents } from './news.ts';
import type { Info } from './records.ts';
import { showSchema } from './schema.ts';
import { showStats } from './stats.ts';
import { showTables } from './tables.ts';
import { goTo, KT, tablePage } from './way.ts';

const POLL_MS = 15_000;

const query = new URLSearchParams(location.search);

function play(): void {
  const line = openLine<KnockoutEvents>('turnee', {
    pushes: ['kInfo', 'kSeat', 'kSoon', 'kAdv', 'kOut', 'kPrize', 'kDone'],
  });
  const { game } = KT;
  let info: Info | undefined;
  let drawn = '';
  /** Whoever came through a notice is taken to the table as soon as there is one. */
  let going = query.get('go') === '1' || query.get('table') === 'go';
  let noted = false;

  function take(next: Info): void {
    info = next;
    const { current } = next;
    // Most news repeat what is shown; drawn anew, a button under the finger would lose its press.
    const seen = JSON.stringify({ ...next, current: current && { ...current, startsIn: 0 } });
    if (seen !== drawn) {
      drawn = seen;
      showStats(next);
      showAction(next, doors);
      const waits = current?.state === 'reg' && current.me !== null;
      showOtherTables(tablePage(next), current !== null && current.state !== 'done', waits);
      showTables(next, doors);
      showSchema(next);
      showFinal(next);
    }
    go();
  }

  function go(): void {
    const now = info?.current;
    if (!going || !now) return;
    if (now.state === 'run' && now.me?.st === 'play') {
      going = false;
      goTo(tablePage(info));
    } else if (now.state === 'reg' && now.me && !noted) {
      noted = true;
      toast('Ești înscris. La start te ducem automat la masa ta — ține pagina deschisă.', 6000);
    } else if (now.state === 'done') going = false;
  }

  async function refresh(): Promise<void> {
    const answer = await line.ask<Info>('info', { game });
    if (answer.ok) take(answer);
  }

  const doors = entrance<Info>({
    ask: (request, data) => line.ask(request, { game, ...data }),
    now: () => info?.current,
    take,
    welcome: 'Te-ai înscris! Locul tău e la masă.',
  });

  const board = ranking(
    period => line.ask<Leaderboard>('leaderboard', { game, period }),
    'Înscrie-te și intră primul în clasament!',
  );
  const panes = tabs(tab => {
    if (tab === 'clasament') void board.open();
  });
  followNews({
    line,
    take,
    info: () => info,
    ended() {
      board.forget();
      if (panes.current() === 'clasament') void board.open();
    },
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
  if (asked === 'clasament' || asked === 'finala') panes.open(asked satisfies Tab);
}

openLobby(play);
