import { Refusal } from '../base/error.ts';
import { patch } from '../base/patch.ts';
import { logError } from '../base/platform.ts';
import type { Settlement } from '../base/task-queue.ts';
import { isForTurn, newTurn } from '../base/turn.ts';
import { USUAL_TABLE } from '../portal/settings/tables.ts';
import {
  BETS_CLOSED,
  type CasinoHooks,
  type CasinoPlayer,
  CasinoTable,
  type SeatedPlayer,
  withoutUndefined,
} from './casino-table.ts';

// Base of all tables where the players bet on the same round: joining and leaving, bets, early
// start, and payouts.

export type BetMap = Record<string, number>;

export interface BettingPlayer extends SeatedPlayer {
  bets: BetMap;
  lastBets: BetMap | null;
  won: number;
}

export type Hooks<Table> = CasinoHooks<Table, BettingPlayer>;

export interface Limits {
  id: string;
  name: string;
  /** `minBet` and `maxBet` apply to the sum of a player's bets in one round. */
  minBet: number;
  maxBet: number;
  maxPlayers?: number;
  betMs?: number;
  resultMs?: number;
}

const IDLE_ROUNDS = 20;

export const total = (bets: BetMap): number =>
  Object.values(bets).reduce((sum, amount) => sum + amount, 0);

export abstract class BetTable<
  Phase extends string,
  Config extends Limits,
  Event,
> extends CasinoTable<BettingPlayer, Event | BetEvent> {
  readonly cfg: Config & Required<Limits>;
  /** The players by `uid`, in the order in which they joined. */
  readonly players = new Map<CasinoPlayer['uid'], BettingPlayer>();
  phase: Phase | 'idle' | 'betting' | 'result' = 'idle';
  round = 0;
  /**
   * Number of the current betting period. Clients send it with every action, so that late ones are
   * rejected.
   */
  turnNo = 0;
  betsOpen = false;
  protected winners: { name: string; won: number }[] = [];

  constructor(cfg: Config, hooks: Partial<Hooks<never>>) {
    super(hooks);
    this.cfg = {
      maxPlayers: USUAL_TABLE.maxPlayers,
      betMs: 20_000,
      resultMs: 5000,
      ...withoutUndefined(cfg),
    };
  }

  get id(): string {
    return this.cfg.id;
  }

  get name(): string {
    return this.cfg.name;
  }

  /** Returns whether this table offers a bet with this key. */
  protected abstract validKey(key: string): boolean;
  /**
   * Starts the round. `fast`: all players with bets are ready, so there is no need to wait for late
   * bets.
   */
  protected abstract startRound(fast: boolean): void;
  /** Returns the payout of one bet, including the stake. */
  protected abstract returned(key: string, amount: number): number;
  protected abstract isWinner(settled: Settlement): boolean;

  private seated(uid: CasinoPlayer['uid']): BettingPlayer {
    const player = this.players.get(uid);
    if (!player) throw new Refusal('Nu stai la masă.');
    return player;
  }

  join(player: CasinoPlayer): void {
    if (this.players.has(player.uid)) return;
    if (this.players.size >= this.cfg.maxPlayers) throw new Refusal('Masa este plină.');
    const fresh = { bets: {}, lastBets: null, idle: 0, leaving: false, won: 0, ready: false };
    this.players.set(player.uid, { ...player, ...fresh });
    this.emit({ t: 'join', name: player.name });
    if (this.phase === 'idle') this.openBets();
    this.changed();
  }

  protected openBets(): void {
    this.phase = 'betting';
    this.betsOpen = true;
    this.turnNo = newTurn();
    this.deadline = this.hooks.now() + this.cfg.betMs;
    for (const player of this.players.values()) patch(player, { won: 0, ready: false });
    this.emit({ t: 'betting', round: this.round + 1 });
    this.work.after(this.cfg.betMs, () => this.startRound(false));
    this.changed();
  }

  private takesBets(turn: unknown): boolean {
    return this.betsOpen && isForTurn(this.turnNo, turn);
  }

  /**
   * Replaces all bets of a player for this round. `turn` is the `turnNo` that the client last
   * received.
   */
  setBets(uid: CasinoPlayer['uid'], wanted: unknown, turn?: unknown): Promise<number> {
    return this.work.serial(async () => {
      const player = this.seated(uid);
      if (!this.takesBets(turn)) this.refuseLateBet(player);
      const bets = this.clean(wanted);
      const sum = total(bets);
      const { minBet, maxBet } = this.cfg;
      if (sum > 0 && sum < minBet) throw new Refusal(`Pariul minim pe rundă este ${minBet}.`);
      if (sum > maxBet) throw new Refusal(`Pariul maxim pe rundă este ${maxBet}.`);

      const isStored = await this.changeStake(player, sum - total(player.bets), () => {
        patch(player, { bets, idle: 0 });
      });
      if (!isStored) throw new Refusal('Pariurile s-au închis.');
      this.emit({ t: 'bet', name: player.name, total: sum });
      this.changed();
      return sum;
    });
  }

  private clean(wanted: unknown): BetMap {
    const bets: BetMap = {};
    for (const [key, value] of Object.entries(wanted ?? {})) {
      const amount = Math.floor(Number(value)) || 0;
      if (amount <= 0) continue;
      if (!this.validKey(key) || !Number.isSafeInteger(amount)) throw new Refusal('Pariu invalid.');
      bets[key] = amount;
    }
    return bets;
  }

  /** Marks the player as ready. The round starts early once all players with bets are ready. */
  requestSpin(uid: CasinoPlayer['uid'], turn?: unknown): Promise<{ waiting: number }> {
    return this.work.serial(() => {
      const player = this.seated(uid);
      if (this.phase !== 'betting' || !this.takesBets(turn)) throw new Refusal(BETS_CLOSED);
      if (total(player.bets) === 0) throw new Refusal('Pune întâi un pariu.');
      player.ready = true;
      this.emit({ t: 'ready', name: player.name });
      const waiting = this.waiting();
      if (waiting === 0) this.startRound(true);
      else this.changed();
      return { waiting };
    });
  }

  protected waiting(): number {
    return [...this.players.values()].filter(({ bets, ready }) => total(bets) > 0 && !ready).length;
  }

  /** Closes betting: from now on, the bets of this round can't be changed. */
  protected closeBets(): void {
    this.betsOpen = false;
    for (const player of this.players.values()) {
      if (total(player.bets) > 0) player.lastBets = { ...player.bets };
      else player.idle += 1;
    }
  }

  /** Pays all players and schedules the next round. */
  protected async settle(announce: () => void): Promise<void> {
    this.phase = 'result';
    this.betsOpen = false;
    const settled: Settlement[] = [];
    // Loop over a copy, because the table may be closed and emptied while payments are still
    // running.
    for (const player of [...this.players.values()]) {
      const staked = total(player.bets);
      if (staked === 0) continue;
      const won = Object.entries(player.bets).reduce(
        (sum, [key, amount]) => sum + this.returned(key, amount),
        0,
      );
      player.won = won;
      player.bets = {};
      await this.pay(player, won, { payout: true, staked });
      settled.push({ uid: player.uid, name: player.name, staked, won });
    }
    if (this.closed) return;
    this.winners = settled
      .filter(entry => this.isWinner(entry))
      .sort((a, b) => b.won - a.won)
      .slice(0, 5)
      .map(({ name, won }) => ({ name, won }));
    announce();
    try {
      this.hooks.onRoundEnd(this, settled);
    } catch (error) {
      logError(error);
    }
    this.deadline = this.hooks.now() + this.cfg.resultMs;
    this.work.after(this.cfg.resultMs, () => this.endRound());
    this.changed();
  }

  private endRound(): void {
    for (const player of [...this.players.values()])
      if (player.leaving || player.idle >= IDLE_ROUNDS) this.remove(player, !player.leaving);
    if (this.players.size > 0) this.openBets();
    else this.changed();
  }

  leave(uid: CasinoPlayer['uid']): Promise<void> {
    return this.work.serial(async () => {
      const player = this.players.get(uid);
      if (!player) return;
      if (this.betsOpen || this.phase === 'betting' || this.phase === 'idle') {
        await this.refund(player);
        this.remove(player);
      } else player.leaving = true;
      this.changed();
    });
  }

  /** Keeps the seat of a player who left but returns before the round has ended. */
  stay(uid: CasinoPlayer['uid']): void {
    const player = this.players.get(uid);
    if (!player?.leaving) return;
    player.leaving = false;
    this.changed();
  }

  private async refund(player: BettingPlayer): Promise<void> {
    const open = total(player.bets);
    player.bets = {};
    if (open > 0) await this.pay(player, open, { refund: true });
  }

  private remove(player: BettingPlayer, wasIdle = false): void {
    if (!this.players.delete(player.uid)) return;
    this.hooks.onLeave(player, this, wasIdle);
    if (this.players.size > 0) return;
    this.work.stop();
    this.phase = 'idle';
    this.deadline = 0;
    this.betsOpen = false;
  }

  /**
   * Closes the table permanently. Bets are refunded, unless the round is already being paid out.
   */
  async close(): Promise<void> {
    this.closed = true;
    this.betsOpen = false;
    this.work.stop();
    const players = [...this.players.values()];
    if (this.phase !== 'result') for (const player of players) await this.refund(player);
    for (const player of players) this.remove(player);
  }

  /** Returns the part of the table's state that only this player may see. */
  own(uid: CasinoPlayer['uid']) {
    const me = this.players.get(uid);
    return {
      you: me !== undefined,
      myBets: { ...me?.bets },
      myLast: me?.lastBets ?? null,
      myWon: me?.won ?? 0,
      myReady: me?.ready ?? false,
    };
  }

  /** Returns the part of the table's state that is the same for all players and spectators. */
  protected shared() {
    const { id, name, minBet, maxBet, betMs } = this.cfg;
    return {
      id,
      name,
      minBet,
      maxBet,
      betMs,
      phase: this.phase,
      round: this.round,
      timeLeft: this.timeLeft(),
      betsOpen: this.betsOpen,
      turnNo: this.turnNo,
      readyWait: this.waiting(),
      winners: this.phase === 'result' ? this.winners : [],
    };
  }

  /** Returns the list of players; `me` marks the player who sees it. */
  protected playerList(uid: CasinoPlayer['uid']) {
    return [...this.players.values()].map(player => ({
      name: player.name,
      pid: player.pid ?? null,
      total: total(player.bets),
      won: player.won,
      me: player.uid === uid,
    }));
  }

  protected row() {
    const { id, name, minBet, maxBet, maxPlayers: seats } = this.cfg;
    const players = this.players.size;
    return {
      id,
      name,
      minBet,
      maxBet,
      seats,
      players,
      humans: players,
      running: this.phase !== 'idle',
      people: [...this.players.values()].map(({ uid, name }) => ({ uid, name })),
    };
  }
}

/** The part of a betting table that its host uses. It is the same for all games. */
export type AnyBetTable<View = object, Row = object> = Pick<
  BetTable<string, Limits, unknown>,
  | 'id'
  | 'name'
  | 'phase'
  | 'betsOpen'
  | 'players'
  | 'join'
  | 'setBets'
  | 'requestSpin'
  | 'leave'
  | 'stay'
  | 'own'
  | 'close'
> & {
  drainEvents(): { t: string }[];
  view(uid: CasinoPlayer['uid']): View;
  summary(): Row;
};

export type BetEvent =
  | { t: 'join' | 'ready'; name: string }
  | { t: 'betting'; round: number }
  | { t: 'bet'; name: string; total: number };
