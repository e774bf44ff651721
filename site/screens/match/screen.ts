import './match.css';
import type { Action, AnyGame, EventOf, ViewOf } from '../../../logic/match/game.ts';
import type { TableEvent } from '../../../logic/match/table.ts';
import type { Shown } from '../../../logic/portal/account.ts';
import { byId, need } from '../../base/dom.ts';
import { fitLine } from '../../base/fit.ts';
import { inRound, isInRound } from '../../base/round.ts';
import { scope } from '../../base/scope.ts';
import { esc, fmt, setText } from '../../base/text.ts';
import { toast } from '../../base/toast.ts';
import { VeskProfile } from '../../player/profile.ts';
import { soundSwitch } from '../../player/sound-switch.ts';
import { tableTitle } from '../../texts/table-title.ts';
import { invitedTo, readTables } from '../tables/arrival.ts';
import { joinChat } from '../tables/chat.ts';
import type { TableId } from '../tables/connection.ts';
import { followCredit } from '../tables/credit.ts';
import { nowAt } from '../tables/here.ts';
import '../tables/links.ts';
import { showLostLine } from '../tables/lost-line.ts';
import { ask } from '../tables/question.ts';
import { tableSounds } from '../tables/sounds.ts';
import { demoNet } from './demo.ts';
import { leaving } from './leaving.ts';
import { tableNews, tellEnd, wakeUp } from './news.ts';
import { pressPlates } from './plates.ts';
import { readOut } from './read-out.ts';
import { remoteNet } from './remote.ts';
import { hideResult } from './result.ts';
import { tellState } from './state-line.ts';
import { tableList } from './table-list.ts';
import { tourneyCall } from './tourney-call.ts';
import type { AnyState, MatchList, MatchNet, MatchOptions, TableState, Ui } from './types.ts';
import { underway } from './underway.ts';
import { countDown, showWaiting } from './waiting.ts';

const CLOCK_MS = 250;
const LOOK_MS = 3000;
/** The prize comes a moment before the news that the match has ended. */
const PRIZE_MS = 100;
const STAKE_MS = 400;

/** Starts a match screen; call it once, when the player is known. */
function start<G extends AnyGame>(options: MatchOptions<G>): Ui<G> {
  type State = TableState<ViewOf<G>, EventOf<G>>;
  const { game, title, Engine, think, lobbyLine, bubbleAt } = options;
  const stage = need('stage');
  const play = tableSounds(options.sounds);
  const remote = VeskProfile.mode === 'remote';
  const net: MatchNet<State> = remote ? remoteNet(game) : demoNet(game, Engine, think);
  let S: State | null = null;
  let arrived = 0;
  const pending = underway();

  const state = () => S;
  const seated = () => S !== null && S.me >= 0;
  /** Nobody is told at the table list what goes on at a table where they have no seat. */
  const isApart = () => !seated() && !need('lobby').hidden;
  const timeLeft = () => (S ? Math.max(0, S.timeLeft - (Date.now() - arrived)) : 0);

  const show = (next: State) => {
    // Whoever loses the seat under the open list still hears why.
    const apart = isApart();
    const before = S;
    S = next;
    arrived = Date.now();
    pending.look(next);
    tellEnd(next, before);
    nowAt(next.id);
    // Whoever leaves a tournament's table before its match has lost it, too.
    const due = next.phase === 'waiting' && leave.atTourney();
    const staked = isInRound();
    inRound(seated() && (next.phase === 'playing' || due));
    if (staked && !isInRound()) leave.matchEnded();
    const turns = !Engine.Game.quietTimeout;
    tellState(next, { turns, wait: () => void ui.sit(null), stopWaiting });
    nameTable(next);
    need('seatCtl').hidden = next.me < 0;
    showWaiting(next);
    countDown(timeLeft());
    const ev = apart ? [] : next.ev;
    for (const event of ev) hear(event as TableEvent, next, before);
    if (!apart) readOut(next, before, turns, options.told);
    if (next.phase !== 'result') hideResult();
    options.render(next, ev, ui);
    if (next.phase !== 'playing') tourney.matchEnded();
  };

  /** Follows a table; on a refusal the shown one is followed again. */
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
      // At a tournament's table others only look on.
    } else if (seated() || (!leave.atTourney() && (await takeSeat(id, null, 3500)))) tellWaiting();
    else await findSeat();
  };
  /** To whoever has come for a seat: later only the top bar tells. */
  const tellWaiting = () => {
    const pos = S?.phase === 'waiting' || seated() ? 0 : S?.queuePos;
    const text = `Partida e în desfășurare: ești pe lista de așteptare (locul ${pos}). Te așezi automat la următoarea partidă.`;
    if (pos) toast(text, 5000);
  };

  /** Where there is no seat the answer is a place on the waiting list, which the top bar tells. */
  const takeSeat = async (id: TableId, seat: number | null, refusalMs: number) => {
    const reply = await net.sit(id, seat);
    if (!reply.ok) toast(reply.error || 'Nu te poți așeza.', refusalMs);
    else if (reply.state) show(reply.state);
    else if (S && reply.pos) show({ ...S, timeLeft: timeLeft(), ev: [], queuePos: reply.pos });
    return reply.ok;
  };
  const stopWaiting = async () => {
    await net.unqueue();
    // The seat may have come just before.
    if (seated()) void leave.standUp();
    else await list.show();
  };

  const ui: Ui<G> = {
    $: byId,
    fmt,
    esc,
    toast(text, ms) {
      if (!isApart()) toast(text, ms);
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
      wakeUp();
      const { type }: Action = action;
      const answer = net.act(action, turn);
      // A computer's level is no move: the player may go on at once.
      const reply = await (type === 'botLv' ? answer : pending.follow(answer, S?.turnNo));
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

  const hear = tableNews({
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
  const tourney = tourneyCall<State>({
    net,
    state,
    show(next) {
      list.hide();
      show(next);
    },
  });
  const leave = leaving({ game, net, state, showTables: () => void list.show() });

  const press = (id: string, act: () => void) => need(id).addEventListener('click', act);
  press('btnLobby', () => void list.show());
  press('btnInfo', () => {
    need('info').hidden = false;
  });
  press('infoClose', () => {
    need('info').hidden = true;
  });
  press('waitSit', () => void ui.sit(null));
  press('rAgain', hideResult);
  press('rLobby', () => {
    hideResult();
    // An onlooker has no seat to give up.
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
    if (waitMs && seated() && S?.phase === 'playing') return tourney.ask({ id, waitMs });
    const refusal = await watch(id);
    if (refusal) return toast(refusal, 3500);
    if (!fromQueue) return;
    toast('S-a eliberat un loc: te-ai așezat la masă!', 3500);
    play('start');
  });
  net.on('queueMsg', ({ text }) => toast(text, 4000));
  showLostLine(net.on);

  fitLine(need('tName'));
  followCredit(PRIZE_MS);
  // A bonus may make the next stake good; a stake just taken belongs to a match that begins.
  VeskProfile.on('profile', () => setTimeout(() => S && showWaiting(S), STAKE_MS));
  soundSwitch();
  pressPlates(stage, state);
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
    // Somebody who looks through the friends has not called yet.
    if (seated() && S?.phase === 'waiting' && stage.querySelector('.soc-hub')) net.look();
  }, LOOK_MS);
  scope.VeskTables = {
    goTo: goTable,
    mayLeave: leave.mayLeave,
    leave: leave.leave,
    plays: isInRound,
    waits: () => leave.atTourney() || (!seated() && Boolean(S?.queuePos)),
  };

  /** After a reload or a lost line, or sent here by a tournament; false for whoever has none. */
  const toOwnSeat = async ({ seatedAt, calledTo }: MatchList): Promise<boolean> => {
    if (!seatedAt || (seatedAt !== S?.id && (await watch(seatedAt)))) return false;
    if (calledTo) tourney.ask(calledTo);
    return true;
  };
  /** The next match at a seat that the page does not show would take a stake unseen. */
  const findSeat = async () => {
    const reply = await net.lobby();
    if (reply.ok) await toOwnSeat(reply);
  };
  net.on('online', online => {
    if (online && S) void findSeat();
  });

  const open = async () => {
    const wanted = await invitedTo();
    const reply = await readTables(net.lobby, list.show);
    // The open list may have led to a table meanwhile.
    if (S || (await toOwnSeat(reply))) return;
    // Whoever comes by a link sees the table and its stake first.
    if (wanted && !(await watch(wanted))) return tellWaiting();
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
  // At a tournament's tables nothing is staked.
  setText(need('tLimits'), stake > 0 ? stakes : '');
}

export const MatchUI = { start };

declare module '../../base/scope.ts' {
  interface PageScope {
    MatchUI?: typeof MatchUI;
    VeskTables?: {
      /** Moves the open table screen to another table. */
      goTo(id: TableId, lost?: Shown): unknown;
      /**
       * Asks a player who would lose something by leaving, and answers what may be lost, or false;
       * nothing where there is nothing to lose. Throws the sentence for whoever has to finish first.
       */
      mayLeave?(): Promise<Shown | false | undefined>;
      /** Whether a match, a hand or a tournament would be lost by leaving. */
      plays?(): boolean;
      /** Whether there is no seat to offer to friends: the player waits for one, or plays a tournament. */
      waits?(): boolean;
      /**
       * Gives up the seat before the page goes, and asks about anything that would be lost beyond
       * `lost`; false for whoever stays.
       */
      leave?(lost?: Shown): Promise<boolean>;
    };
  }
}
scope.MatchUI = MatchUI;
