import { VeskProfile } from '../../account/profile.ts';
import { el, need } from '../../base/dom.ts';
import { realtimeClient } from '../../base/realtime-client.ts';
import { toast } from '../../base/toast.ts';
import { type Answer, openLine } from '../../tables/connection.ts';
import { growWindows, homeButton, showPlayer, type Tab, tabs, takeCredit } from '../page.ts';
import { runCountdowns } from '../time.ts';
import { showAction, showOtherTables } from './action.ts';
import { showFinal } from './final.ts';
import { followNews, type KnockoutEvents } from './news.ts';
import { ranking } from './ranking.ts';
import type { Info, Leaderboard } from './records.ts';
import { showSchema } from './schema.ts';
import { showStats } from './stats.ts';
import { showTables, type TableDoors } from './tables.ts';
import { goTo, KT, tablePage } from './way.ts';

type Entry = Info & { credit?: number | null; moved?: boolean };

const POLL_MS = 15_000;
const REFUSED_MS = 4000;
const DONE_MS = 3500;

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
      showOtherTables(next);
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

  /** Whether the player can pay; who has entered already has. */
  function canPay(): boolean {
    const now = info?.current;
    if (!now || now.me || VeskProfile.get().credit >= now.fee) return true;
    toast('Nu ai destule puncte pentru taxa de înscriere.', REFUSED_MS);
    return false;
  }

  function entered(answer: Answer<Entry>, said: (entry: Entry) => string): void {
    if (!answer.ok) return toast(answer.error || 'Eroare.', REFUSED_MS);
    takeCredit(answer.credit);
    take(answer);
    toast(said(answer), DONE_MS);
  }

  async function send(request: string, said: string, button?: HTMLButtonElement): Promise<void> {
    if (button) button.disabled = true;
    const answer = await line.ask<Entry>(request, { game });
    if (button) button.disabled = false;
    entered(answer, () => said);
  }

  const doors: TableDoors = {
    register(button) {
      if (canPay()) void send('register', 'Te-ai înscris! Locul tău e la masă.', button);
    },
    unregister(button) {
      void send('unregister', 'Te-ai retras. Taxa s-a întors în cont.', button);
    },
    async take(table, seat) {
      if (info?.current?.state !== 'reg' || !canPay()) return;
      const answer = await line.ask<Entry>('register', { game, table, seat });
      entered(answer, ({ moved }) =>
        moved ? `Te-ai mutat la Masa ${table + 1}.` : `Te-ai înscris! Stai la Masa ${table + 1}.`,
      );
    },
  };

  const board = ranking(period => line.ask<Leaderboard>('leaderboard', { game, period }));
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

homeButton();
growWindows();
VeskProfile.ready().then(
  () => {
    showPlayer();
    VeskProfile.on('profile', showPlayer);
    if (VeskProfile.mode === 'remote') return play();
    need('tAction').replaceChildren(
      el(
        'div',
        {},
        el('h2', { class: 'title' }, 'Turneele se joacă doar online.'),
        el('p', {}, 'Conectează-te la internet ca să te înscrii și să vezi mesele.'),
      ),
    );
  },
  () => {}, // a blocking screen covers the page
);
