import { Refusal } from '../base/error.ts';
import { patch } from '../base/patch.ts';
import { report } from '../base/platform.ts';
import {
  type Machine,
  machine,
  type Payment,
  type Settlement,
  tableWork,
} from '../base/table-work.ts';
import { isMeantFor, newTurn } from '../base/turn.ts';

// What all tables share at which everybody bets on the same round: seats, one map of bets for
// each player, the call to start early, settlement, and the rules by which a player leaves.

export type BetMap = Record<string, number>;

export interface CasinoPlayer {
  uid: string | number;
  name: string;
  /** The id that other players may see. */
  pid?: string | number | null;
}

export interface Guest extends CasinoPlayer {
  bets: BetMap;
  lastBets: BetMap | null;
  /** Rounds in a row that closed without a bet. */
  idle: number;
  leaving: boolean;
  won: number;
  ready: boolean;
}

export interface Hooks<Table> extends Machine {
  /** Takes credit; false when the player has too little. */
  debit(player: Guest, amount: number): Promise<boolean>;
  credit(player: Guest, amount: number, payment: Payment): Promise<unknown>;
  onChange(table: Table): void;
  onLeave(player: Guest, table: Table): void;
  onRoundEnd(table: Table, settled: Settlement[]): void;
}

const defaults: Hooks<unknown> = {
  ...machine,
  debit: async () => true,
  credit: async () => {},
  onChange() {},
  onLeave() {},
  onRoundEnd() {},
};

export interface Limits {
  id: string;
  name: string;
  /** For all bets of one round together. */
  minBet: number;
  maxBet: number;
  maxPlayers?: number;
  betMs?: number;
  resultMs?: number;
}

const IDLE_ROUNDS = 20;
const CLOSED = 'Pariurile s-au închis pentru această rundă.';

export const total = (bets: BetMap): number =>
  Object.values(bets).reduce((sum, amount) => sum + amount, 0);

export abstract class BetTable<Phase extends string, Config extends Limits, Event> {
  readonly cfg: Config & Required<Limits>;
  /** By uid, in the order of joining. */
  readonly players = new Map<CasinoPlayer['uid'], Guest>();
  phase: Phase | 'idle' | 'betting' | 'result' = 'idle';
  round = 0;
  /** Begins when bets open; whatever is pressed names it. */
  turnNo = 0;
  betsOpen = false;
  /** When the next step comes; 0: none is due. */
  deadline = 0;
  closed = false;
  protected readonly hooks: Hooks<this>;
  protected winners: { name: string; won: number }[] = [];
  private events: (Event | BetEvent)[] = [];
  private readonly work: ReturnType<typeof tableWork>;

  constructor(cfg: Config, hooks: Partial<Hooks<never>>) {
    this.cfg = { maxPlayers: 30, betMs: 20_000, resultMs: 5000, ...defined(cfg) };
    this.hooks = { ...defaults, ...defined(hooks) } as Hooks<this>;
    this.work = tableWork(this.hooks);
  }

  get id(): string {
    return this.cfg.id;
  }

  get name(): string {
    return this.cfg.name;
  }

  /** Whether the table takes a bet of that name. */
  protected abstract validKey(key: string): boolean;
  /** Starts the round; fast when nobody is left to wait for. */
  protected abstract startRound(fast: boolean): void;
  /** What comes back for one bet, the stake included. */
  protected abstract returned(key: string, amount: number): number;
  protected abstract isWinner(settled: Settlement): boolean;

  /** Money moves on one chain: an operation starts when the one before has ended. */
  protected serial<T>(task: () => T | Promise<T>): Promise<T> {
    return this.work.serial(task);
  }

  protected emit(event: Event | BetEvent): void {
    this.events.push(event);
  }

  protected changed(): void {
    this.hooks.onChange(this);
  }

  /** The table has one timer; its step waits for the money operations before it. */
  protected next(ms: number, step: () => void | Promise<void>): void {
    this.work.after(ms, step);
  }

  protected timeLeft(until = this.deadline): number {
    return until ? Math.max(0, until - this.hooks.now()) : 0;
  }

  private seated(uid: CasinoPlayer['uid']): Guest {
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
    this.next(this.cfg.betMs, () => this.startRound(false));
    this.changed();
  }

  private takesBets(turn: unknown): boolean {
    return this.betsOpen && isMeantFor(this.turnNo, turn);
  }

  /** Replaces all of a player's bets of the round; `turn` is the one that the player saw. */
  setBets(uid: CasinoPlayer['uid'], wanted: unknown, turn?: unknown): Promise<number> {
    return this.serial(async () => {
      const player = this.seated(uid);
      if (!this.takesBets(turn)) throw new Refusal(CLOSED);
      const bets = this.clean(wanted);
      const sum = total(bets);
      const { minBet, maxBet } = this.cfg;
      if (sum > 0 && sum < minBet) throw new Refusal(`Pariul minim pe rundă este ${minBet}.`);
      if (sum > maxBet) throw new Refusal(`Pariul maxim pe rundă este ${maxBet}.`);

      const more = sum - total(player.bets);
      if (more > 0) {
        if (!(await this.hooks.debit(player, more))) throw new Refusal('Credit insuficient.');
        if (!this.betsOpen || this.players.get(uid) !== player) {
          await this.pay(player, more, { refund: true });
          throw new Refusal('Pariurile s-au închis.');
        }
      }
      // The bets change before the refund: a table closed meanwhile gives back only what is left.
      player.bets = bets;
      player.idle = 0;
      if (more < 0) await this.pay(player, -more, { refund: true });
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

  /** The player need not wait; the round starts when nobody with bets does. */
  requestSpin(uid: CasinoPlayer['uid'], turn?: unknown): Promise<{ waiting: number }> {
    return this.serial(() => {
      const player = this.seated(uid);
      if (this.phase !== 'betting' || !this.takesBets(turn)) throw new Refusal(CLOSED);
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

  /** From here on the bets stand. */
  protected closeBets(): void {
    this.betsOpen = false;
    for (const player of this.players.values()) {
      if (total(player.bets) > 0) player.lastBets = { ...player.bets };
      else player.idle += 1;
    }
  }

  /** Pays everybody, then opens the next round after a pause. */
  protected async settle(announce: () => void): Promise<void> {
    this.phase = 'result';
    this.betsOpen = false;
    const settled: Settlement[] = [];
    // A list of its own: the table may be closed while payments are still under way.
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
      report(error);
    }
    this.deadline = this.hooks.now() + this.cfg.resultMs;
    this.next(this.cfg.resultMs, () => this.endRound());
    this.changed();
  }

  /** One payment that fails must not keep the others from theirs. */
  private async pay(player: Guest, amount: number, payment: Payment): Promise<void> {
    try {
      await this.hooks.credit(player, amount, payment);
    } catch (error) {
      report(error);
    }
  }

  private endRound(): void {
    for (const player of [...this.players.values()])
      if (player.leaving || player.idle >= IDLE_ROUNDS) this.remove(player);
    if (this.players.size > 0) this.openBets();
    else this.changed();
  }

  leave(uid: CasinoPlayer['uid']): Promise<void> {
    return this.serial(async () => {
      const player = this.players.get(uid);
      if (!player) return;
      if (this.betsOpen || this.phase === 'betting' || this.phase === 'idle') {
        await this.refund(player);
        this.remove(player);
      } else player.leaving = true;
      this.changed();
    });
  }

  /** Whoever comes back before the round has ended keeps the seat. */
  stay(uid: CasinoPlayer['uid']): void {
    const player = this.players.get(uid);
    if (!player?.leaving) return;
    player.leaving = false;
    this.changed();
  }

  private async refund(player: Guest): Promise<void> {
    const open = total(player.bets);
    player.bets = {};
    if (open > 0) await this.pay(player, open, { refund: true });
  }

  private remove(player: Guest): void {
    if (!this.players.delete(player.uid)) return;
    this.hooks.onLeave(player, this);
    if (this.players.size > 0) return;
    this.work.stop();
    this.phase = 'idle';
    this.deadline = 0;
    this.betsOpen = false;
  }

  /** Shuts the table for good; open bets go back unless they are being paid. */
  async close(): Promise<void> {
    this.closed = true;
    this.betsOpen = false;
    this.work.stop();
    const players = [...this.players.values()];
    if (this.phase !== 'result') for (const player of players) await this.refund(player);
    for (const player of players) this.remove(player);
  }

  drainEvents(): (Event | BetEvent)[] {
    return this.events.splice(0);
  }

  /** What this player alone sees. */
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

  protected common(uid: CasinoPlayer['uid']) {
    const { id, name, minBet, maxBet, betMs } = this.cfg;
    const me = this.players.get(uid);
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
      ...this.own(uid),
      readyWait: this.waiting(),
      players: [...this.players.values()].map(player => ({
        name: player.name,
        pid: player.pid ?? null,
        total: total(player.bets),
        won: player.won,
        me: player === me,
      })),
      winners: this.phase === 'result' ? this.winners : [],
    };
  }

  protected line() {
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

/** What hosts need of a table, whatever is played at it. */
export type AnyBetTable<View = object, Line = object> = Pick<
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
  summary(): Line;
};

export type BetEvent =
  | { t: 'join' | 'ready'; name: string }
  | { t: 'betting'; round: number }
  | { t: 'bet'; name: string; total: number };

/** Leaves out absent fields, which would hide the defaults. */
const defined = <T extends object>(fields: T): T =>
  Object.fromEntries(Object.entries(fields).filter(([, value]) => value !== undefined)) as T;
