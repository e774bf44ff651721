import { shuffle } from '../base/chance.ts';
import {
  bankerDraws,
  type Coup,
  cardStr,
  coup,
  DECKS,
  dealMsFor,
  PAYS,
  payout,
  point,
  total,
  validBet,
} from './baccarat-coup.ts';
import { BetTable, type Hooks, type Limits } from './bet-table.ts';
import type { CasinoPlayer } from './casino-table.ts';

/** The result of one round, as shown in the table's history. */
export interface RoundResult {
  w: 'P' | 'B' | 'T';
  p: number;
  b: number;
  pp: boolean;
  bp: boolean;
  n: boolean;
}

export type BaccaratEvent =
  { t: 'shuffle' } | { t: 'deal'; round: number } | { t: 'result'; win: Coup['win'] };

export type BaccaratView = ReturnType<Table['view']>;
export type BaccaratRow = ReturnType<Table['summary']>;

const BET_MS = 15_000;
const HISTORY_LENGTH = 72;
/** If the shoe has fewer cards left, the next round is dealt from a new one. */
const MIN_SHOE_CARDS = 52;
const LETTERS = { player: 'P', banker: 'B', tie: 'T' } as const;

/**
 * A baccarat table. All players bet on the same round; its cards are drawn only after betting has
 * closed.
 */
class Table extends BetTable<'dealing', Limits, BaccaratEvent> {
  result: Coup | null = null;
  /** Results of the latest rounds dealt from the current shoe. */
  history: RoundResult[] = [];
  dealMs = 0;
  private shoe: number[] = [];

  constructor(cfg: Limits, hooks: Partial<Hooks<Table>> = {}) {
    super({ ...cfg, betMs: cfg.betMs ?? BET_MS }, hooks);
    this.freshShoe();
  }

  private freshShoe(): void {
    const cards = Array.from({ length: 52 * DECKS }, (_, i) => i % 52);
    this.shoe = shuffle(cards, this.hooks.rnd);
    this.history = [];
  }

  protected validKey(key: string): boolean {
    return validBet(key);
  }

  protected returned(key: string, amount: number): number {
    return this.result ? payout(key, amount, this.result) : 0;
  }

  /** A player who only gets the stake back doesn't count as a winner. */
  protected isWinner({ won, staked }: { won: number; staked: number }): boolean {
    return won > staked;
  }

  protected override openBets(): void {
    this.result = null;
    super.openBets();
  }

  protected startRound(): void {
    if (this.phase !== 'betting' || this.closed) return;
    this.round += 1;
    this.closeBets();
    if (this.shoe.length < MIN_SHOE_CARDS) {
      this.freshShoe();
      this.emit({ t: 'shuffle' });
    }
    this.result = coup(() => this.shoe.pop() as number);
    this.phase = 'dealing';
    this.dealMs = dealMsFor(this.result);
    this.deadline = this.hooks.now() + this.dealMs;
    this.emit({ t: 'deal', round: this.round });
    this.changed();
    this.work.after(this.dealMs, () => this.end());
  }

  private async end(): Promise<void> {
    if (this.phase !== 'dealing' || !this.result) return;
    const { win, pt, bt, pPair, bPair, natural } = this.result;
    const entry = { w: LETTERS[win], p: pt, b: bt, pp: pPair, bp: bPair, n: natural };
    this.history = [...this.history, entry].slice(-HISTORY_LENGTH);
    await this.settle(() => this.emit({ t: 'result', win }));
  }

  view(uid: CasinoPlayer['uid']) {
    return {
      ...this.shared(),
      ...this.own(uid),
      players: this.playerList(uid),
      dealMs: this.dealMs,
      result: this.phase === 'dealing' || this.phase === 'result' ? this.result : null,
      history: [...this.history],
      shoe: this.shoe.length,
    };
  }

  summary() {
    return { ...this.row(), last: this.history.slice(-10).map(({ w }) => w) };
  }
}

export const BaccaratEngine = {
  Table,
  coup,
  payout,
  total,
  point,
  cardStr,
  bankerDraws,
  PAYS,
  validBet,
  dealMsFor,
};
