import './match.css';
import type { Action, AnyGame, EventOf, ViewOf } from '../../../logic/match/game.ts';
import type { TableEvent } from '../../../logic/match/table.ts';
import type { ShownMatch } from '../../../logic/portal/account.ts';
import { byId, need } from '../../base/dom.ts';
import { fitLine } from '../../base/fit.ts';
import { isInRound, setInRound } from '../../base/round.ts';
import { scope } from '../../base/scope.ts';
import { esc, fmt, setText } from '../../base/text.ts';
import { toast, toastUntilBack } from '../../base/toast.ts';
import { VeskProfile } from '../../player/profile.ts';
import { soundSwitch } from '../../player/sound-switch.ts';
import { tableTitle } from '../../texts/table-title.ts';
import { readTables, tableInAddress } from '../tables/arrival.ts';
import { joinChat } from '../tables/chat.ts';
import type { TableId } from '../tables/connection.ts';
import { followCredit } from '../tables/credit.ts';
import { setCurrentTable } from '../tables/current-table.ts';
import '../tables/links.ts';
import { watchConnection } from '../tables/connection-message.ts';
import type { WaysOut } from '../tables/leaving.ts';
import { ask } from '../tables/question.ts';
import { tableSounds } from '../tables/sounds.ts';
import { announceState } from './announce-state.ts';
import { demoNet } from './demo.ts';
import { addMissedEnd, tableEventHandler } from './events.ts';
import { leaving } from './leaving.ts';
import { pendingAction } from './pending-action.ts';
import { openProfileOnClick } from './plates.ts';
import { remoteNet } from './remote.ts';
import { hideResult, isResultNoticed } from './result.ts';
import { seatSummons } from './seat-summons.ts';
import { tableList } from './table-list.ts';
import { showTableStatus } from './table-status.ts';
import type { AnyState, MatchList, MatchNet, MatchOptions, TableState, Ui } from './types.ts';
import { countDown, isSeatNoticed, showWaiting } from './waiting.ts';

const CLOCK_MS = 250;
const FRIEND_SEARCH_MS = 3000;
/**
 * Delays the credit display. The prize is paid just before the event that ends the match, and would
 * otherwise reveal the winner too early.
 */
const CREDIT_DELAY_MS = 100;
const STAKE_DELAY_MS = 400;

/** Starts a match screen. Call it once, after the player's profile has been loaded. */
function start<G extends AnyGame>(options: MatchOptions<G>): Ui<G> {
  type State = TableState<ViewOf<G>, EventOf<G>>;
  const { game, title, Engine, think, lobbyLine, bubbleAt } = options;
  const stage = need('stage');
  const play = tableSounds(options.sounds);
  const remote = VeskProfile.mode === 'remote';
  const net: MatchNet<State> = remote ? remoteNet(game) : demoNet(game, Engine, think);
  let S: State | null = null;
  let receivedAt = 0;
  const pending = pendingAction();

  const state = () => S;
  const seated = () => S !== null && S.me >= 0;
  /**
   * Whether the table list covers a table where the player has no seat. Events and notices of that
   * table are then ignored.
   */
  const ignoresTable = () => !seated() && !need('lobby').hidden;
  const timeLeft = () => (S ? Math.max(0, S.timeLeft - (Date.now() - receivedAt)) : 0);

  const show = (next: State) => {
    // Checked before the new state applies, so that players who lose their seat while the list is
    // open are still told why.
    const ignored = ignoresTable();
    const before = S;
    S = next;
    receivedAt = Date.now();
    pending.update(next);
    addMissedEnd(next, before);
    setCurrentTable(next.id);
    // At a tournament table, players lose the match even if they leave before it begins.
    const due = next.phase === 'waiting' && leave.atTourney();
    const staked = isInRound();
    setInRound(seated() && (next.phase === 'playing' || due));
    if (staked && !isInRound()) leave.matchEnded();
    // Some games let a seated player open the table list. It must not cover a match that has begun.
    if (!staked && isInRound()) list.hide();
    const turns = !Engine.Game.quietTimeout;
    showTableStatus(next, { turns, wait: () => void ui.sit(null), stopWaiting });
    nameTable(next);
    need('seatCtl').hidden = next.me < 0;
    showWaiting(next);
    countDown(timeLeft());
    const ev = ignored ? [] : next.ev;
    for (const event of ev) handleEvent(event as TableEvent, next, before);
    if (!ignored) announceState(next, before, turns, options.eventText);
    if (next.phase !== 'result') hideResult();
    options.render(next, ev, ui);
    if (next.phase !== 'playing') tourney.matchEnded();
  };

  /**
   * Switches to another table. If that fails, the page keeps following the current one, and the
   * reason is returned.
   */
  const watch = async (id: TableId): Promise<string | undefined> => {
    const reply = await net.watch(id);
    if (reply.ok) {
      list.hide();
      show(reply.state);
      return undefined;
    }
    if (S) void net.watch(S.id);
    return reply.error || 'Masa nu mai există.';
  };

  const goTable = async (id: TableId) => {
    const refusal = await watch(id);
    if (refusal) {
      toast(refusal, 3000);
      await list.show();
      // Seats at tournament tables are assigned, so other players can only watch.
    } else if (seated() || (!leave.atTourney() && (await takeSeat(id, null, 3500))))
      notifyQueuePosition();
    else await showOwnSeat();
  };
  /**
   * Tells players who wanted a seat their position on the waiting list. Later only the top bar
   * shows it.
   */
  const notifyQueuePosition = () => {
    const pos = S?.phase === 'waiting' || seated() ? 0 : S?.queuePos;
    const text = `Partida e în desfășurare: ești pe lista de așteptare (locul ${pos}). Te așezi automat la următoarea partidă.`;
    if (pos) toast(text, 5000);
  };

  /**
   * Takes a seat. If none is free, the player joins the waiting list, and the top bar shows the
   * position.
   */
  const takeSeat = async (id: TableId, seat: number | null, refusalMs: number) => {
    const reply = await net.sit(id, seat);
    if (!reply.ok) toast(reply.error || 'Nu te poți așeza.', refusalMs);
    else if (reply.state) show(reply.state);
    else if (S && reply.pos) show({ ...S, timeLeft: timeLeft(), ev: [], queuePos: reply.pos });
    return reply.ok;
  };
  const stopWaiting = async () => {
    await net.unqueue();
    // The player may have been given a seat just before leaving the waiting list.
    if (seated()) void leave.standUp();
    else await list.show();
  };

  const ui: Ui<G> = {
    $: byId,
    fmt,
    esc,
    toast(text, ms) {
      if (!ignoresTable()) toast(text, ms);
    },
    modal: ask,
    play,
    stage,
    get S() {
      return S;
    },
    me: seated,
    myTurn: () => seated() && S?.phase === 'playing' && S.current === S.me,
    sending: pending.running,
    mayAct: () => ui.myTurn() && !ui.sending(),
    timeLeft,
    async act(action, turn = S?.turnNo) {
      const { type }: Action = action;
      const answer = net.act(action, turn);
      // Changing a computer player's level isn't a move, so the player can act without waiting for
      // the reply.
      const reply = await (type === 'botLv' ? answer : pending.track(answer, S?.turnNo));
      if (!reply.ok && reply.error) toast(reply.error, 3200);
      return reply;
    },
    lobby: net.lobby,
    goTable,
    leaveTable: () => leave.leaveTable(),
    async sit(seat) {
      if (S) await takeSeat(S.id, seat, 3200);
    },
  };

  const handleEvent = tableEventHandler({
    state,
    play,
    resultDelay: () => (S && Number(options.resultDelay?.(S, S.ev))) || 0,
  });
  const list = tableList({
    title,
    net,
    lobbyLine,
    atTable: () => S !== null,
    async choose(id, seatedAt) {
      if (!seatedAt) return goTable(id);
      const refusal = await watch(seatedAt);
      if (refusal) toast(refusal, 3000);
    },
    toSeat: found => toOwnSeat(found),
  });
  const tourney = seatSummons<State>({
    net,
    state,
    show(next) {
      list.hide();
      show(next);
    },
  });
  const leave = leaving({ game, net, state, showTables: () => void list.show() });

  const press = (id: string, act: (event: Event) => void) =>
    need(id).addEventListener('click', act);
  press('btnLobby', () => void list.show());
  press('btnInfo', () => {
    need('info').hidden = false;
  });
  press('infoClose', () => {
    need('info').hidden = true;
  });
  press('waitSit', ({ timeStamp }) => isSeatNoticed(timeStamp) && void ui.sit(null));
  press('rAgain', ({ timeStamp }) => isResultNoticed(timeStamp) && hideResult());
  press('rLobby', ({ timeStamp }) => {
    if (!isResultNoticed(timeStamp)) return;
    hideResult();
    // Spectators have no seat to give up.
    if (seated()) void leave.standUp(() => void list.show());
    else void list.show();
  });

  net.on('state', show);
  net.on('gone', refusal => {
    if (leave.atTourney()) return leave.toTourney();
    S = null;
    toast(refusal || 'Masa nu mai există.', 3500);
    void list.show();
  });
  net.on('seated', async ({ id, fromQueue, waitMs }) => {
    // When a tournament begins, the player may still be in another match, which perhaps only another
    // tab shows. The server knows that match, so that the player is asked before leaving it.
    if (waitMs) return showOwnSeat();
    const refusal = await watch(id);
    if (refusal) return toast(refusal, 3500);
    if (!fromQueue) return;
    toast('S-a eliberat un loc: te-ai așezat la masă!', 3500);
    play('start');
  });
  net.on('queueMsg', ({ text }) => toastUntilBack(text));
  watchConnection(net.on);

  fitLine(need('tName'));
  followCredit(CREDIT_DELAY_MS);
  // Updates the warning about missing credit, for example after a bonus. The delay avoids a false
  // warning when the stake has just been taken because a match begins.
  VeskProfile.on('profile', () => setTimeout(() => S && showWaiting(S), STAKE_DELAY_MS));
  soundSwitch();
  openProfileOnClick(stage, state);
  joinChat({
    stage,
    net,
    bubbleAt(pid) {
      const seat = S?.seats.findIndex(other => other && other.pid === pid) ?? -1;
      return S && seat >= 0 ? bubbleAt?.(seat, S) : undefined;
    },
  });
  setInterval(() => {
    if (!S) return;
    countDown(timeLeft());
    options.tick?.(S, ui);
  }, CLOCK_MS);
  setInterval(() => {
    // While the friends window is open, the player may be about to invite a friend, so no computer
    // player should take the free seat yet.
    if (seated() && S?.phase === 'waiting' && stage.querySelector('.soc-hub')) net.keepBotsAway();
  }, FRIEND_SEARCH_MS);
  scope.VeskTables = {
    goTo: goTable,
    ...leave.waysOut,
    plays: isInRound,
    waits: () => leave.atTourney() || (!seated() && Boolean(S?.queuePos)),
  };

  /**
   * Opens the table where the player has a seat, after a reload or reconnection, or when a
   * tournament has assigned one. Resolves to false if the player has no seat or the table can't be
   * opened.
   */
  const toOwnSeat = async ({ seatedAt, calledTo }: MatchList): Promise<boolean> => {
    if (!seatedAt || (seatedAt !== S?.id && (await watch(seatedAt)))) return false;
    if (calledTo) tourney.ask(calledTo);
    return true;
  };
  /**
   * Makes sure that the page shows the player's seat. Otherwise the next match there would take a
   * stake unnoticed.
   */
  const showOwnSeat = async () => {
    const reply = await net.lobby();
    if (reply.ok) await toOwnSeat(reply);
  };
  net.on('online', online => {
    if (online && S) void showOwnSeat();
  });

  const open = async () => {
    const wanted = await tableInAddress();
    const reply = await readTables(net.lobby, list.show);
    // While the list was loading, a table may have opened, for example that of an accepted
    // invitation.
    if (S || (await toOwnSeat(reply))) return;
    // Players who follow an invitation link see the table and its stake before they take a seat.
    if (wanted && !(await watch(wanted))) return notifyQueuePosition();
    if (reply.queuedAt && !(await watch(reply.queuedAt))) return;
    await list.show(reply);
  };
  void open();
  return ui;
}

function nameTable({ name, stake, seatsN, rake }: AnyState): void {
  setText(need('tName'), tableTitle(name).toLocaleUpperCase('ro'));
  const house = rake ? ` · comision ${Math.round(rake * 100)}%` : '';
  const stakes = `Miză ${fmt(stake)} · Pot ${fmt(stake * seatsN)}${house}`;
  // Tournament tables have no stake.
  setText(need('tLimits'), stake > 0 ? stakes : '');
}

export const MatchUI = { start };

declare module '../../base/scope.ts' {
  interface PageScope {
    MatchUI?: typeof MatchUI;
    VeskTables?: Partial<WaysOut> & {
      /** Moves the open table screen to another table. */
      goTo(id: TableId, lost?: ShownMatch): unknown;
      /** Whether a match, a hand or a tournament would be lost by leaving. */
      plays?(): boolean;
      /**
       * Whether the player can't invite friends to the table, because the player is waiting for a
       * seat or playing in a tournament.
       */
      waits?(): boolean;
    };
  }
}
scope.MatchUI = MatchUI;
