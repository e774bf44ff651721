import { Refusal } from '../base/error.ts';
import { record, whole } from '../base/input.ts';
import { logError, type Timer } from '../base/platform.ts';
import {
  createTaskQueue,
  defaultHost,
  type Payment,
  type Settlement,
  type TableHost,
} from '../base/task-queue.ts';
import { isForTurn, newTurn } from '../base/turn.ts';
import {
  type Action,
  type AnyGame,
  type EventOf,
  type Outcome,
  type Reply,
  refuse,
  type StateOf,
  type TableConfig,
  type ViewOf,
} from './game.ts';
import { botName } from './names.ts';
import { type NextStep, nextStep } from './next-step.ts';
import { presence } from './presence.ts';
import { divide } from './prize.ts';
import { type Human, type Identity, isHuman, isIdle, type Seat, stakeholder } from './seats.ts';

/**
 * In games with a clock for the whole match, losing on time ends the match after a single missed
 * turn. A turn of at least this length then counts twice, because the player has probably left the
 * screen; thinking about a move rarely takes so long.
 */
const LONG_TURN_MS = 180_000;

export type Phase = 'waiting' | 'playing' | 'result';

export type TableEvent =
  | { t: 'sit' | 'left' | 'nocredit'; seat: number; name: string }
  | { t: 'start'; round: number }
  | { t: 'timeout'; seat: number }
  | ({ t: 'end' } & Omit<Result<never>, 'share' | 'final'>);

export interface Result<View> {
  winner: number;
  winners: number[];
  draw: boolean;
  /** Credits paid to each winner. */
  share: number;
  name: string;
  mult: number;
  reason: string;
  prize: number;
  final: View;
  /** The seats that qualify for a tournament's next round. */
  through?: number[];
}

export interface SeatView {
  name: string;
  bot: boolean;
  pid: string | number | null;
  me: boolean;
  botLv: number;
  /**
   * Set while the player is absent: disconnected but still waited for (lost), no longer waited for
   * (gone), or on the way to the table (coming).
   */
  away?: 'lost' | 'gone' | 'coming';
  /** Milliseconds until the absent player loses the match. */
  losesIn?: number;
}

/** The table's state as one player or spectator may see it. */
export interface TableView<View> {
  id: string;
  name: string;
  stake: number;
  seatsN: number;
  rake: number;
  /** Length of the match in points, hands, rounds or questions, if the table sets it. */
  points?: number;
  phase: Phase;
  round: number;
  me: number;
  /**
   * Clients send this number with every action, to say which turn it is for. It changes with each
   * match and when the viewer's turn ends.
   */
  turnNo: number;
  timeLeft: number;
  seats: (SeatView | null)[];
  game: View | null;
  current: number;
  result: Result<View> | null;
  /** Set with the result if the viewer loses the seat because of missed turns. */
  leaves: boolean;
}

/** A row of the table list. */
export type Summary = ReturnType<MatchTable['summary']>;

export interface Hooks extends TableHost {
  /** Takes a player's stake; resolves to false if the player can't pay. */
  debit(seat: Human, amount: number): Promise<boolean>;
  credit(seat: Human, amount: number, payment: Payment): Promise<unknown>;
  /** Takes up to this amount in addition to the stake; resolves to the amount taken. */
  extra(seat: Human, amount: number): Promise<number>;
  onChange(table: MatchTable): void;
  onLeave(seat: Human, table: MatchTable): void;
  onEnd(table: MatchTable, settlements: Settlement[]): void;
  /** Returns whether players are waiting for a seat. */
  hasQueue(): boolean;
  /**
   * Returns until when free seats are reserved for humans, so that computer players don't take
   * them.
   */
  reservedUntil(): number;
  /** Returns whether a connected player receives updates; false while the connection is stalled. */
  receivesUpdates(seat: Human): boolean;
  /**
   * Calculates a computer player's action elsewhere, so that a long search doesn't block the table.
   */
  think?(game: AnyGame, g: unknown, seat: number): Promise<Action>;
}

const defaults: Hooks = {
  ...defaultHost,
  debit: async () => true,
  credit: async () => {},
  extra: async () => 0,
  onChange: () => {},
  onLeave: () => {},
  onEnd: () => {},
  hasQueue: () => false,
  reservedUntil: () => 0,
  receivesUpdates: () => true,
};

/**
 * A table with equal stakes for any turn-based game. All tasks that wait for payments or change the
 * match run in one queue, one after another; timers only add tasks to this queue.
 */
export class MatchTable<Rules extends AnyGame = AnyGame> {
  readonly cfg: TableConfig &
    Required<Pick<TableConfig, 'seats' | 'turnMs' | 'botWaitMs' | 'rake' | 'bots'>>;
  readonly h: Hooks;
  readonly rules: Rules;
  seats: Seat[];
  phase: Phase = 'waiting';
  /** The state of the running or last match; only the rules read and change it. */
  match: StateOf<Rules> | null = null;
  result: Result<ViewOf<Rules>> | null = null;
  round = 0;
  timer: Timer = 0;
  botTimer: Timer = 0;
  deadline = 0;
  events: TableEvent[] = [];
  readonly presence = presence(this);
  private readonly work: ReturnType<typeof createTaskQueue>;
  /**
   * Set while the result is shown for a second period, for players who couldn't see it in the
   * first.
   */
  resultProlonged = false;
  private turnStartedAt = 0;
  private closing = false;
  private scheduled?: NextStep;

  constructor(cfg: TableConfig, hooks: Partial<Hooks>, rules: Rules) {
    this.cfg = { seats: 2, turnMs: 30000, botWaitMs: 8000, rake: 0, bots: true, ...cfg };
    this.h = { ...defaults, ...hooks };
    this.work = createTaskQueue(this.h);
    this.rules = rules;
    this.seats = Array(this.cfg.seats).fill(null);
  }

  get id(): string {
    return this.cfg.id;
  }

  /** The published name of `rules`. */
  get G(): Rules {
    return this.rules;
  }

  /** The published name of `match`. */
  get g(): StateOf<Rules> | null {
    return this.match;
  }

  /** Settles when all tasks queued so far have finished. */
  get lock(): Promise<unknown> {
    return this.work.lastTask;
  }

  /** Takes a seat and returns its index; throws an error with the message for the player. */
  sit(player: Identity, wanted?: number | null): number {
    const held = this.seatOf(player.uid);
    if (held >= 0) return held;
    if (this.phase === 'playing') {
      throw new Refusal('Partida a început. Așteaptă următoarea sau alege altă masă.');
    }
    const asked = whole(wanted, 0, this.seats.length - 1);
    const seat =
      asked !== undefined && !this.seats[asked] ? asked : this.seats.findIndex(other => !other);
    if (seat < 0) throw new Refusal('Masa este plină.');

    const fresh = { staked: 0, left: false, turnNo: 0, hasActed: false, missedTurns: 0 };
    this.seats[seat] = { bot: false, ...fresh, ...player };
    this.emit({ t: 'sit', seat, name: player.name });
    this.waitStart();
    this.changed();
    return seat;
  }

  stand(uid: Identity['uid']): Promise<void> {
    return this.serial(async () => {
      const seat = this.seatOf(uid);
      const leaver = this.seats[seat];
      if (!isHuman(leaver)) return;
      // The request to leave proves that the player is connected, even if the page already shows
      // another table.
      leaver.absence = undefined;

      // A match that is already decided is settled first, even if its winner is the one who leaves.
      const outcome = this.phase === 'playing' ? this.rules.over(this.match) : null;
      if (outcome) await this.finish(outcome);

      if (this.phase === 'playing') await this.leaveMatch(leaver, seat);
      else this.freeSeat(leaver, seat);
      this.changed();
    });
  }

  /**
   * Applies a player's action; `turn` is the turn number that the client sent with it. Rejects with
   * a message for the player if there is no running match or the player has no seat.
   */
  act(uid: Identity['uid'], action: Action, turn?: unknown): Promise<Reply> {
    return this.serial(() => {
      const seat = this.seatOf(uid);
      const player = this.seats[seat];
      if (!isHuman(player)) throw new Refusal('Nu stai la masă.');
      if (action?.type === 'botLv') {
        const level = Math.round(Number(action.level));
        player.botLv = level >= 1 && level <= 10 ? level : 0;
        this.changed();
        return { ok: true };
      }
      if (this.phase !== 'playing') throw new Refusal('Partida nu a început.');
      // If turns are only countdowns to the next question or bingo ball, clients can't send the
      // action that ends a turn.
      if (
        this.rules.quietTimeout &&
        action?.type === this.rules.auto(this.match, seat, this.h.rnd).type
      ) {
        return refuse('Acțiune necunoscută.');
      }
      // Any attempted action shows that the player is active, except for moves that the page plays
      // by itself.
      if (action?.auto !== true) {
        player.hasActed = true;
        player.missedTurns = 0;
      }
      if (!isForTurn(player.turnNo, turn)) {
        // A player who presses again after moving is told that it isn't their turn, not that time
        // ran out.
        const late = this.rules.quietTimeout || this.rules.current(this.match) === seat;
        return refuse(late ? 'Timpul a expirat.' : 'Nu e rândul tău.');
      }
      return this.doAct(seat, () => action, false);
    });
  }

  /**
   * Marks the player as disconnected; `silentMs` is how long the connection has already been
   * silent.
   */
  away(uid: Identity['uid'], silentMs = 0): void {
    const player = this.seats[this.seatOf(uid)];
    if (!isHuman(player) || player.absence) return;
    player.absence = { since: this.h.now() - silentMs, autoPlayed: 0 };
    this.reschedule();
  }

  /** Marks the player as on the way to the seat, which is kept for at most `ms` milliseconds. */
  expect(uid: Identity['uid'], ms: number): void {
    const player = this.seats[this.seatOf(uid)];
    if (!isHuman(player)) return;
    const now = this.h.now();
    player.absence = { since: now, arriveBy: now + ms, autoPlayed: 0 };
    this.reschedule();
  }

  /** Returns whether the player is still on the way to the seat. */
  expects(uid: Identity['uid']): boolean {
    const player = this.seats[this.seatOf(uid)];
    return isHuman(player) && player.absence?.arriveBy !== undefined;
  }

  /**
   * Marks the player as present again; returns how many turns were played automatically meanwhile.
   */
  back(uid: Identity['uid']): number {
    const player = this.seats[this.seatOf(uid)];
    if (!isHuman(player) || !player.absence) return 0;
    const { autoPlayed } = player.absence;
    this.presence.markPresent(player);
    this.reschedule();
    return autoPlayed;
  }

  view(uid?: Identity['uid']): TableView<ViewOf<Rules>> {
    const { id, name, stake, seats: seatsN, rake, points } = this.cfg;
    const me = this.seatOf(uid);
    const own = this.seats[me];
    return {
      id,
      name,
      stake,
      seatsN,
      rake,
      points,
      phase: this.phase,
      round: this.round,
      me,
      turnNo: isHuman(own) ? own.turnNo : 0,
      timeLeft: this.deadline ? Math.max(0, this.deadline - this.h.now()) : 0,
      seats: this.seats.map(
        (seat, i) =>
          seat && {
            name: seat.name,
            bot: seat.bot,
            pid: isHuman(seat) ? (seat.pid ?? null) : null,
            me: i === me,
            botLv: isHuman(seat) ? (seat.botLv ?? 0) : 0,
            ...this.absenceOf(seat),
          },
      ),
      game: this.match ? this.rules.view(this.match, me) : null,
      current: this.phase === 'playing' ? this.rules.current(this.match) : -1,
      result: this.phase === 'result' ? this.result : null,
      leaves: this.phase === 'result' && isHuman(own) && isIdle(own),
    };
  }

  summary() {
    const { id, name, seq, stake, seats, points = 0, reds = 0 } = this.cfg;
    return {
      id,
      name,
      seq,
      stake,
      seats,
      points,
      reds,
      players: this.players().length,
      taken: this.seats.filter(seat => seat).length,
      running: this.phase === 'playing',
    };
  }

  drainEvents(): (TableEvent | EventOf<Rules>)[] {
    return [...this.events.splice(0), ...(this.match ? this.rules.drain(this.match) : [])];
  }

  /** Closes the table: waits for payments in progress, then refunds a running match. */
  close(): Promise<void> {
    this.closing = true;
    this.clear();
    return this.serial(async () => {
      if (this.phase === 'playing') await this.refund();
      this.clear();
      const leaving = this.humans();
      this.seats.fill(null);
      this.phase = 'waiting';
      this.match = null;
      this.closing = false;
      for (const player of leaving) this.callHook(() => this.h.onLeave(player, this));
    });
  }

  seatOf(uid?: Identity['uid']): number {
    return this.seats.findIndex(seat => isHuman(seat) && seat.uid === uid);
  }

  humans(): Human[] {
    return this.players().filter(player => !player.left);
  }

  private players(): Human[] {
    return this.seats.filter(isHuman);
  }

  private emit(event: TableEvent): void {
    this.events.push(event);
  }

  private changed(): void {
    this.callHook(() => this.h.onChange(this));
  }

  /** Calls one of the host's hooks; if it fails, the error is reported and the table continues. */
  private callHook(hook: () => void): void {
    try {
      hook();
    } catch (error) {
      logError(error);
    }
  }

  private serial<T>(task: () => T | Promise<T>): Promise<T> {
    return this.work.serial(task);
  }

  private clear(): void {
    this.work.stop();
    this.timer = 0;
    this.botTimer = 0;
    this.scheduled = undefined;
  }

  private absenceOf(seat: Seat): Pick<SeatView, 'away'> {
    if (!isHuman(seat) || !seat.absence) return {};
    const losesIn = this.presence.forfeitAt(seat) - this.h.now();
    return {
      away: seat.absence.arriveBy ? 'coming' : this.presence.isLate(seat) ? 'gone' : 'lost',
      ...(this.phase === 'playing' && losesIn < Infinity && { losesIn: Math.max(0, losesIn) }),
    };
  }

  /**
   * Updates the schedule. Call this whenever the return values of the host's hooks may have
   * changed.
   */
  reschedule(): void {
    this.plan();
    this.changed();
  }

  /**
   * Sets the timer for the next automatic step; a running timer continues if nothing has changed.
   */
  private plan(): void {
    this.presence.updateWaiting();
    if (this.phase === 'waiting') this.freeAbsentSeats();
    const due = nextStep(this, this.scheduled);
    if (due && due === this.scheduled) return;
    this.clear();
    this.scheduled = due;
    // While it is no player's turn, clients keep showing the countdown of the previous turn.
    if (due || this.phase === 'waiting') this.deadline = due?.shown ?? 0;
    if (!due) return;
    const timer = this.work.after(due.at - this.h.now(), () => this.run(due));
    if (due.step === 'think') this.botTimer = timer;
    else this.timer = timer;
  }

  private run({ step, seat }: NextStep): unknown {
    switch (step) {
      case 'start':
        return this.start();
      case 'think':
        return this.playBot(seat);
      case 'timeout':
        return this.playTimedOutTurn(seat);
      case 'lose':
        return this.giveUp(seat);
      case 'clear':
        if (!this.resultProlonged && this.humans().some(player => this.cannotSeeResult(player))) {
          this.resultProlonged = true;
          this.clear();
          return this.plan();
        }
        this.removeBots();
        this.match = null;
        this.phase = 'waiting';
    }
    this.waitStart();
    this.changed();
  }

  /**
   * Returns whether the player can't see the result now but may soon be back. The table then shows
   * the result once more before the next match takes a stake.
   */
  private cannotSeeResult(player: Human): boolean {
    return player.absence ? !this.presence.isLate(player) : !this.h.receivesUpdates(player);
  }

  /** Frees the seats of absent and idle players, so that they don't pay for the next match. */
  private freeAbsentSeats(): void {
    this.seats.forEach((seat, i) => {
      if (!isHuman(seat) || !(this.presence.isLate(seat) || isIdle(seat))) return;
      this.seats[i] = null;
      // The countdown is shorter at a full table, so it restarts when a seat becomes free.
      this.clear();
      this.callHook(() => this.h.onLeave(seat, this));
    });
  }

  /**
   * Restarts the countdown to the next match. To let a running countdown continue, call
   * `reschedule` instead.
   */
  private waitStart(): void {
    if (this.phase !== 'waiting') return;
    this.clear();
    this.plan();
  }

  private async start(): Promise<void> {
    this.clear();
    this.addBots();
    if ((await this.takeStakes()) && !this.closing && this.startMatch()) {
      this.next();
    } else {
      await this.refund();
      this.removeBots();
      this.waitStart();
    }
    this.changed();
  }

  private addBots(): void {
    const staked = this.cfg.stake;
    this.seats.forEach((seat, i) => {
      if (seat) return;
      const taken = this.seats.flatMap(other => other?.name ?? []);
      this.seats[i] = { bot: true, name: botName(taken, this.h.rnd), staked };
    });
  }

  /**
   * Returns whether all seats have computer players. This happens only in tournaments, where other
   * players may watch.
   */
  hasOnlyBots(): boolean {
    return this.seats.every(seat => seat?.bot);
  }

  private removeBots(): void {
    this.seats = this.seats.map(seat => (isHuman(seat) ? seat : null));
  }

  /**
   * Takes the stakes and returns whether all players paid. A player who can't pay loses the seat,
   * which others may then take.
   */
  private async takeStakes(): Promise<boolean> {
    const { stake } = this.cfg;
    let complete = true;
    for (const [seat, player] of [...this.seats.entries()]) {
      if (!isHuman(player)) continue;
      player.staked = 0;
      player.hasActed = false;
      player.delayedOthersMs = undefined;
      if (await this.h.debit(player, stake).catch(reportAndReturn(false))) {
        player.staked = stake;
        continue;
      }
      complete = false;
      this.seats[seat] = null;
      this.emit({ t: 'nocredit', seat, name: player.name });
      this.callHook(() => this.h.onLeave(player, this));
    }
    return complete;
  }

  /**
   * Refunds all stakes, even to players who left: the match was never decided, so nobody lost it.
   */
  private async refund(): Promise<void> {
    for (const player of this.seats.map(stakeholder)) {
      if (!player?.staked) continue;
      await this.h.credit(player, player.staked, { refund: true }).catch(logError);
      player.staked = 0;
    }
  }

  /**
   * Starts the match; returns false if the game fails to start, so that the stakes are refunded.
   */
  private startMatch(): boolean {
    const players = this.seats.map(seat => ({
      name: seat?.name ?? '',
      bot: !isHuman(seat),
      botLv: isHuman(seat) ? (seat.botLv ?? 0) : 0,
    }));
    try {
      this.match = this.rules.newGame(players, this.h.rnd, this.cfg);
    } catch (error) {
      logError(error);
      return false;
    }
    this.round++;
    this.phase = 'playing';
    this.result = null;
    this.renewTurnNumbers(this.seats);
    this.emit({ t: 'start', round: this.round });
    return true;
  }

  /** Invalidates actions that these players sent for an earlier turn. */
  private renewTurnNumbers(seats: Seat[]): void {
    for (const seat of seats) if (isHuman(seat)) seat.turnNo = newTurn();
  }

  /** Settles the match if it is over; otherwise starts the timer for the current turn. */
  private next(): void {
    this.clear();
    this.turnStartedAt = this.h.now();
    const outcome = this.rules.over(this.match);
    if (outcome) this.serial(() => this.finish(outcome)).catch(logError);
    else this.plan();
  }

  private async giveUp(seat: number): Promise<void> {
    const player = this.seats[seat];
    if (isHuman(player)) await this.leaveMatch(player, seat);
    this.changed();
  }

  private playTimedOutTurn(seat: number): void {
    const player = this.seats[seat];
    if (!isHuman(player)) return;
    if (!this.rules.quietTimeout) {
      this.emit({ t: 'timeout', seat });
      if (player.absence) player.absence.autoPlayed++;
    }
    this.doAct(seat, () => this.rules.auto(this.match, seat, this.h.rnd), true);
  }

  private playBot(seat: number): Reply | undefined {
    const own = () => this.doAct(seat, () => this.rules.bot(this.match, seat, this.h.rnd), true);
    if (!this.h.think || !this.rules.slowBot) return own();

    // The task queue stays free during the calculation, so that players can still resign or leave.
    const still = this.work.still();
    this.h.think(this.rules, this.match, seat).then(
      action => still(() => this.doAct(seat, () => action, true)),
      () => still(own),
    );
  }

  private doAct(seat: number, choose: () => Action, timed: boolean): Reply {
    // A decided match accepts no more actions; it is only waiting for its payouts.
    if (this.phase !== 'playing' || this.rules.over(this.match)) return { ok: false };
    const awaited = timed ? this.awaitedPlayers() : [];
    let reply = this.applyAction(seat, choose);
    if (!reply.ok && !timed) return reply;
    if (!reply.ok)
      reply = this.applyAction(seat, () => this.rules.auto(this.match, seat, this.h.rnd));
    this.countMissedTurns(awaited);
    this.next();
    if (!reply.ok) return reply;
    // If turns are only countdowns to the next question or bingo ball, a turn ends for all players
    // when its time has run out.
    if (this.rules.quietTimeout) this.renewTurnNumbers(timed ? this.seats : []);
    else if (timed || this.rules.current(this.match) !== seat)
      this.renewTurnNumbers([this.seats[seat]]);
    this.changed();
    return { ok: true };
  }

  /** Returns the connected players whose action the game is waiting for. */
  private awaitedPlayers(): Human[] {
    const { rules, match } = this;
    const isAwaited = (seat: number) =>
      rules.quietTimeout ? rules.isAwaited?.(match, seat) : rules.current(match) === seat;
    return this.seats.filter(isHuman).filter(player => {
      return !player.absence && isAwaited(this.seats.indexOf(player));
    });
  }

  /**
   * Counts a missed turn for each of these players whose turn has ended. A turn may consist of
   * several actions, such as drawing and discarding a card.
   */
  private countMissedTurns(players: Human[]): void {
    const awaited = this.awaitedPlayers();
    const isLong = this.rules.ownClocks && this.h.now() - this.turnStartedAt >= LONG_TURN_MS;
    for (const player of players) {
      if (!awaited.includes(player)) player.missedTurns += isLong ? 2 : 1;
    }
  }

  /**
   * Passes an action to the game. An exception in the rules counts as a rejected action, so that
   * the match can continue.
   */
  private applyAction(seat: number, choose: () => Action): Reply {
    const missed = this.seats.map(other => isHuman(other) && this.presence.isLate(other));
    try {
      this.rules.setAbsent?.(this.match, missed);
      return this.rules.act(this.match, seat, record(choose()) as Action, this.h.rnd);
    } catch (error) {
      logError(error);
      return { ok: false, error: 'Mutare nepermisă.' };
    }
  }

  /**
   * Removes a player from a running match; the stake is lost. If the table has only two seats, or
   * no other human player is left, the match ends at once. Otherwise a computer player takes over.
   */
  private async leaveMatch(leaver: Human, seat: number): Promise<void> {
    leaver.left = true;
    this.emit({ t: 'left', seat, name: leaver.name });
    if (this.seats.length === 2 || this.humans().length === 0) {
      const winner = this.seats.length === 2 ? 1 - seat : this.firstOther(seat);
      await this.finish({ winner, mult: 1, reason: 'forfeit' });
      return;
    }
    const { name, staked } = leaver;
    this.seats[seat] = { bot: true, name, staked, wasHuman: leaver };
    this.callHook(() => this.h.onLeave(leaver, this));
    this.next();
  }

  private freeSeat(leaver: Human, seat: number): void {
    // A player who asks to leave isn't idle.
    leaver.missedTurns = 0;
    this.seats[seat] = null;
    this.callHook(() => this.h.onLeave(leaver, this));
    if (this.humans().length === 0) {
      this.removeBots();
      this.phase = 'waiting';
    }
    this.waitStart();
  }

  private firstOther(seat: number): number {
    return seat === 0 ? 1 : 0;
  }

  private async finish(outcome: Outcome): Promise<void> {
    if (this.phase !== 'playing') return;
    this.clear();
    this.phase = 'result';
    this.resultProlonged = false;
    const { stake, rake } = this.cfg;
    const mult = Math.max(1, outcome.mult ?? 1);
    const extra = mult > 1 ? await this.takeExtra(outcome.winner, stake * (mult - 1)) : 0;
    const { winners, prize, share } = divide(outcome, stake * this.seats.length, rake, extra);
    const settlements = await this.pay(winners, share);

    const names = winners.map(seat => this.seats[seat]?.name ?? '');
    const facts = {
      winner: outcome.winner,
      winners,
      draw: outcome.draw ?? false,
      name: outcome.winners?.length ? names.join(' & ') : names[0],
      mult,
      reason: outcome.reason ?? '',
      prize,
    };
    this.result = { ...facts, share, final: this.rules.view(this.match, -1) };
    this.emit({ t: 'end', ...facts });
    this.callHook(() => this.h.onEnd(this, settlements));

    this.freeLeavers();
    this.clear();
    this.plan();
    this.changed();
  }

  /**
   * Collects what the losers owe in addition to their stakes, and returns the sum. For computer
   * players and players who left, the amount is counted, but not collected.
   */
  private async takeExtra(winner: number, want: number): Promise<number> {
    let sum = 0;
    for (const [seat, loser] of this.seats.entries()) {
      if (seat === winner) continue;
      const asks = isHuman(loser) && !loser.left;
      sum += asks ? await this.h.extra(loser, want).catch(reportAndReturn(0)) : want;
    }
    return sum;
  }

  private async pay(winners: number[], share: number): Promise<Settlement[]> {
    const { stake } = this.cfg;
    const settlements: Settlement[] = [];
    for (const [i, seat] of this.seats.entries()) {
      const player = stakeholder(seat);
      if (!player) continue;
      const won = isHuman(seat) && winners.includes(i) ? share : 0;
      const payment = { payout: true, staked: player.staked || stake } as const;
      await this.h.credit(player, won, payment).catch(logError);
      settlements.push({ uid: player.uid, name: player.name, staked: stake, won });
    }
    return settlements;
  }

  private freeLeavers(): void {
    this.seats.forEach((seat, i) => {
      if (!stakeholder(seat)?.left) return;
      this.seats[i] = null;
      if (isHuman(seat)) this.callHook(() => this.h.onLeave(seat, this));
    });
  }
}

/**
 * Returns an error handler for credit hooks: it reports the error and returns a safe default value.
 */
const reportAndReturn =
  <T>(answer: T) =>
  (error: unknown): T => {
    logError(error);
    return answer;
  };
