import type { EveningInfo } from '../../../../logic/portal/tourneys/evening.ts';
import './tourney.css';
import { need } from '../../../base/dom.ts';
import { wait } from '../../../base/motion.ts';
import { scope } from '../../../base/scope.ts';
import { tableSound } from '../../../base/sound.ts';
import { toast } from '../../../base/toast.ts';
import { VeskProfile } from '../../../player/profile.ts';
import type { PokerState } from '../../../screens/poker/net.ts';
import type { PokerScreen } from '../../../screens/poker/screen.ts';
import { openConnection } from '../../../screens/tables/connection.ts';
import { ask, closeQuestion } from '../../../screens/tables/question.ts';
import type { EveningEvents } from '../../../screens/tourney/evening.ts';
import { showPrizes } from '../../../screens/tourney/evening-prizes.ts';
import { runCountdowns } from '../../../screens/tourney/time.ts';
import type { ChatMessage } from '../../../shell/social/chat.ts';
import { tourneyBar } from './bar.ts';
import { standingsBoard } from './board.ts';
import { tourneyCard } from './card.ts';

// Lets the page's poker screen show the evening tournament. The tournament has its own connection.
// While one of its tables is shown, the player's actions are sent there instead of to a regular
// table.

interface TableEvents extends EveningEvents {
  stalled?: boolean;
  state: PokerState;
  chat: ChatMessage;
  chatHistory: ChatMessage[];
}

interface Opened {
  state: PokerState;
  /** Whether the player sits at this table. */
  mine?: boolean;
}

const NO_TOURNAMENT = 'Nu e niciun turneu acum.';
/**
 * Delay before the message that a tournament was cancelled. A page that was just opened shows
 * another message first: that its table no longer exists.
 */
const CANCEL_NOTICE_MS = 1500;
/**
 * Interval for asking whether the regular table has released the player. It is shorter than the
 * delay after which the screen would open the list of tables.
 */
const LEAVE_CHECK_MS = 500;

const isInHand = ({ seats, you, result }: PokerState): boolean => {
  const me = seats[you];
  return Boolean(me?.inHand && !me.folded && !result);
};

export function tourneyMode(screen: PokerScreen): void {
  // Tournaments need the game server.
  if (VeskProfile.mode !== 'remote') return;
  const connection = openConnection<TableEvents>('pokerturneu', {
    pushes: [
      ...([
        'state',
        'chat',
        'chatHistory',
        'tInfo',
        'tLive',
        'tStart',
        'tMoved',
        'tFinal',
      ] as const),
      ...(['tOut', 'tNoPrize', 'tPrize', 'tDone', 'tCancel'] as const),
    ],
  });
  /**
   * Id of the tournament table that the player only watches. Undefined at the player's own table,
   * because the tournament may move the player to another one.
   */
  let watchedTable: string | undefined;
  const playing = (): boolean => screen.tourney !== undefined;
  let opening = false;

  const board = standingsBoard(connection);
  const bar = tourneyBar(board.open);
  const card = tourneyCard({
    ask: request => connection.ask(request),
    toTable: () => void open(),
    toBoard: board.open,
  });

  function end(): void {
    screen.tourney = undefined;
    screen.forget();
    bar.hide();
  }

  async function open(table?: string | null): Promise<boolean> {
    opening = true;
    const reply = await connection.ask<Opened>('watch', table ? { id: table } : {});
    opening = false;
    if (!reply.ok) {
      toast(reply.error || NO_TOURNAMENT, 3000);
      return false;
    }
    const { state, mine } = reply;
    // A player who agrees to leave the regular table doesn't agree to leave the tournament.
    if (!playing()) closeQuestion();
    screen.tourney = { end };
    watchedTable = mine ? undefined : state.id;
    screen.closeList();
    need('buyin').hidden = true;
    screen.forget();
    screen.show(state);
    if (!mine) toast('Privești o masă din turneu. Lobby-ul turneului: butonul Înapoi.', 3500);
    else if (state.seats[state.you]?.sitOut) connection.send('sitback', {});
    return true;
  }

  /**
   * Last state of the regular table that the page follows, even while a tournament table is shown.
   */
  let regularTable: PokerState | undefined;

  /**
   * Leaves the seat at a regular table. Returns false while the player is in a hand there, even in
   * a new one that the page has not shown yet.
   */
  async function hasLeft({ id, handNo }: PokerState): Promise<boolean> {
    const reply = await regularNet.leave({ id, round: handNo });
    return reply.ok && reply.left === true;
  }

  /**
   * Leaves the regular table after its current hand, which returns the player's chips. There is no
   * timeout: missing a few tournament hands costs less than giving up the pot of this hand.
   */
  async function leaveRegularTable(): Promise<void> {
    while (regularTable && (isInHand(regularTable) || !(await hasLeft(regularTable))))
      await wait(LEAVE_CHECK_MS);
  }

  function toList(): void {
    end();
    void screen.openList();
  }

  // Actions of the player

  const { net } = screen;
  const regularNet = { ...net };
  net.act = (action, amount, turn) =>
    playing()
      ? connection.sendNow('act', { action, amount, turn })
      : regularNet.act(action, amount, turn);
  net.sitout = () => (playing() ? connection.sendNow('sitout') : regularNet.sitout());
  net.sitback = () => (playing() ? connection.sendNow('sitback') : regularNet.sitback());
  net.chat = text => (playing() ? connection.ask('chat', { text }) : regularNet.chat(text));
  net.leave = async lost => {
    if (!playing()) return regularNet.leave(lost);
    toList();
    toast('Ești în continuare în turneu: mâinile tale se pasează până revii.', 3800);
    return { ok: true, left: true };
  };

  // Messages from the game server

  net.on('state', state => {
    regularTable = state;
  });
  net.on('gone', () => {
    regularTable = undefined;
  });

  const take = (info: EveningInfo): void => {
    card.take(info);
    // Once registration for the next tournament has begun, the tables of the last one no longer
    // exist.
    if (playing() && info.current?.state === 'reg') toList();
  };
  /** Counts how often the connection was opened or lost. */
  let connectionChanges = 0;
  connection.on('online', async online => {
    const now = ++connectionChanges;
    if (!online) return;
    const again = playing() ? open(watchedTable) : undefined;
    const info = await connection.ask<EveningInfo>('info');
    if (info.ok) take(info);
    // If the table has closed meanwhile, opens the list of tables instead of leaving the table's
    // last state on the screen. If the connection has changed again, the newer call of this handler
    // does it.
    if ((await again) === false && now === connectionChanges && playing()) toList();
  });
  // The poker screen shows its connection message for the tournament, too.
  connection.on('stalled', stalled => net.emit('stalled', stalled));
  connection.on('tInfo', take);
  connection.on('state', state => {
    if (playing()) screen.show(state);
  });
  connection.on('chat', message => net.emit('chat', message));
  connection.on('chatHistory', messages => net.emit('chatHistory', messages));

  connection.on('tStart', async ({ name, back }) => {
    if (playing() || opening) return;
    const shown = screen.state();
    const seated = shown !== undefined && shown.you >= 0;
    if (back && seated) {
      toast('Turneul tău e în desfășurare. Deschide lista ca să revii la masă.', 4000);
      return;
    }
    tableSound('deal');
    if (seated) {
      opening = true;
      regularTable = shown;
      if (isInHand(shown)) {
        toast(`A început turneul: ${name}! Termină mâna, apoi te ducem la masa ta.`, 4000);
      }
      await leaveRegularTable();
      toast(`A început turneul: ${name}! Jetoanele tale se întorc în cont.`, 4000);
    } else toast(back ? 'Te-ai întors în turneu' : `A început turneul: ${name}!`, 3000);
    void open();
  });
  connection.on('tMoved', ({ from, to }) =>
    toast(`Te-ai mutat la ${to} (${from} s-a reorganizat)`, 3500),
  );
  connection.on('tFinal', ({ players }) => {
    if (!playing()) return;
    tableSound('win');
    toast(`MASA FINALĂ: au rămas ${players} jucători!`, 4000);
  });
  connection.on('tOut', ({ place, entrants }) =>
    ask(
      'AI FOST ELIMINAT',
      `Ai terminat pe locul ${place} din ${entrants}. Dacă ai intrat la premii, primești premiul la sfârșitul turneului.`,
      [
        ['CLASAMENT', 'gold', board.open],
        ['LA LISTA MESELOR', 'ghost', toList],
      ],
    ),
  );
  showPrizes(connection);
  connection.on('tDone', ({ winner }) => {
    if (playing() && winner) toast(`Turneul s-a încheiat. Câștigător: ${winner.name}`, 5000);
    board.refresh();
  });
  connection.on('tCancel', async ({ why }) => {
    await wait(CANCEL_NOTICE_MS);
    toast(`Turneul a fost anulat: ${why} Taxa ți-a fost returnată.`, 4500);
  });

  runCountdowns();
  scope.VeskTourney = {
    lobbyCard: card.drawIn,
    open,
    onTable(state) {
      if (!playing() || !state.tour) return bar.hide();
      // Friends can't be invited to a tournament table.
      scope.VeskCurrentTable = null;
      bar.show(state.tour);
    },
  };
}
