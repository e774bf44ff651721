import { type CardIndex, type CardText, cardStr, deck } from '../base/cards.ts';
import { shuffle } from '../base/chance.ts';
import { Refusal } from '../base/error.ts';
import { patch } from '../base/patch.ts';
import { logError } from '../base/platform.ts';
import { isForTurn, newTurn } from '../base/turn.ts';
import { isBJ, isPair, judge, type Result, value } from './blackjack-hand.ts';
import {
  type CasinoHooks,
  type CasinoPlayer,
  CasinoTable,
  type SeatedPlayer,
} from './casino-table.ts';

export interface BlackjackConfig {
  id: string;
  name: string;
  /** The table's position in the list of tables, starting at 1. */
  seq?: number;
  minBet: number;
  maxBet: number;
  seats?: number;
  /** Time limit for each decision of a player. */
  turnMs?: number;
  /** How long bets are accepted after the first one. */
  betMs?: number;
  decks?: number;
}

interface Hand {
  cards: CardText[];
  bet: number;
  doubled: boolean;
  split: boolean;
  splitAce: boolean;
  bust: boolean;
  done: boolean;
  result: Result | null;
  payout: number;
}

export interface Seat extends SeatedPlayer {
  bet: number;
  lastBet: number;
  /** The player's total stake in this round, including doubled and split hands. */
  staked: number;
  hands: Hand[];
}

export type Action = 'hit' | 'stand' | 'double' | 'split';

export type BlackjackEvent =
  | { t: 'shuffle' | 'betting' | 'reveal' | 'dealerCard' | 'results' }
  | { t: 'sit' | 'leave'; seat: number }
  | { t: 'bet'; seat: number; amount: number }
  | { t: 'deal'; round: number }
  | { t: 'turn' | 'bust'; seat: number; hand: number }
  | { t: 'act'; seat: number; hand: number; a: Action; auto?: true };

const IDLE_ROUNDS = 4;
const DEALT_MS = 900;
const PEEK_MS = 1200;
const PLAYED_MS = 500;
const REVEAL_MS = 800;
const DRAW_MS = 750;
const DEALER_DONE_MS = 600;
const RESULT_MS = 4500;

const newHand = (bet: number, cards: CardText[] = [], split = false): Hand => ({
  cards,
  bet,
  split,
  splitAce: split && cards[0][0] === 'A',
  doubled: false,
  bust: false,
  done: false,
  result: null,
  payout: 0,
});

/**
 * A blackjack table. The players play their own hands one after another, against the same dealer.
 */
class Table extends CasinoTable<Seat, BlackjackEvent> {
  readonly cfg: Required<BlackjackConfig>;
  readonly seats: (Seat | null)[];
  phase: 'idle' | 'betting' | 'playing' | 'dealer' | 'settle' = 'idle';
  round = 0;
  turn: { seat: number; hand: number } | null = null;
  /**
   * Changes with each round and each decision. Clients send it with every action, so that late ones
   * are rejected.
   */
  turnNo = newTurn();
  private dealer: CardText[] = [];
  private hidden = true;
  private shoe: CardIndex[] = [];

  constructor(cfg: BlackjackConfig, hooks: Partial<CasinoHooks<Table, Seat>> = {}) {
    super(hooks);
    const { seq = 1, seats = 5, turnMs = 15_000, betMs = 12_000, decks = 6 } = cfg;
    this.cfg = { ...cfg, seq, seats, turnMs, betMs, decks };
    this.seats = Array(seats).fill(null);
    this.freshShoe();
  }

  get id(): string {
    return this.cfg.id;
  }

  get players(): Seat[] {
    return this.seats.filter(seat => seat !== null);
  }

  get humans(): Seat[] {
    return this.players;
  }

  get freeSeats(): number {
    return this.seats.length - this.players.length;
  }

  seatOf(uid: CasinoPlayer['uid']): number {
    return this.seats.findIndex(seat => seat?.uid === uid);
  }

  current(uid: CasinoPlayer['uid']): { seat: Seat; hand: Hand } | null {
    const seat = this.turn && this.seats[this.turn.seat];
    if (!this.turn || !seat || seat.uid !== uid || this.phase !== 'playing') return null;
    return { seat, hand: seat.hands[this.turn.hand] };
  }

  private freshShoe(): void {
    const cards = Array.from({ length: this.cfg.decks }, deck).flat();
    this.shoe = shuffle(cards, this.hooks.rnd);
    this.emit({ t: 'shuffle' });
  }

  private draw(): CardText {
    if (this.shoe.length === 0) this.freshShoe();
    return cardStr(this.shoe.pop() as CardIndex);
  }

  sit({ uid, name, pid }: CasinoPlayer, wanted?: unknown): number {
    if (this.seatOf(uid) >= 0) throw new Refusal('Stai deja la această masă.');
    const asked = this.seats.findIndex((held, i) => i === wanted && !held);
    const seat = asked >= 0 ? asked : this.seats.indexOf(null);
    if (seat < 0) throw new Refusal('Masa este plină.');
    this.seats[seat] = {
      uid,
      name,
      pid,
      bet: 0,
      ready: false,
      lastBet: 0,
      leaving: false,
      idle: 0,
      staked: 0,
      hands: [],
    };
    this.emit({ t: 'sit', seat });
    if (this.phase === 'idle') this.openBetting();
    else this.changed();
    return seat;
  }

  /** Makes the player leave the table. Hands that are in play are still settled. */
  stand(uid: CasinoPlayer['uid']): Promise<boolean> {
    return this.work.serial(async () => {
      const seat = this.seats[this.seatOf(uid)];
      if (!seat) return false;
      if (this.phase === 'betting' || this.phase === 'idle' || seat.hands.length === 0) {
        await this.refundBet(seat);
        this.remove(seat);
      } else {
        seat.leaving = true;
        const playing = this.current(uid);
        if (playing) this.standHand(playing.hand);
      }
      this.changed();
      return true;
    });
  }

  /**
   * Keeps the seat of a player who left but returns before the round has ended. The player can
   * still play any unfinished hands.
   */
  stay(uid: CasinoPlayer['uid']): void {
    const seat = this.seats[this.seatOf(uid)];
    if (!seat?.leaving) return;
    seat.leaving = false;
    this.changed();
  }

  private async refundBet(seat: Seat): Promise<void> {
    const open = seat.bet;
    seat.bet = 0;
    if (open > 0) await this.pay(seat, open, { refund: true });
  }

  private remove(player: Seat, wasIdle = false): void {
    const seat = this.seats.indexOf(player);
    if (seat < 0) return;
    this.seats[seat] = null;
    this.emit({ t: 'leave', seat });
    this.hooks.onLeave(player, this, wasIdle);
    if (this.players.length > 0) return this.dealWhenReady();
    this.work.stop();
    this.phase = 'idle';
    this.deadline = 0;
  }

  private openBetting(): void {
    this.work.stop();
    this.phase = 'betting';
    this.turn = null;
    this.deadline = 0;
    this.dealer = [];
    this.hidden = true;
    for (const seat of this.players) patch(seat, { hands: [], ready: false, staked: 0 });
    this.emit({ t: 'betting' });
    this.changed();
  }

  /**
   * Sets the player's total bet for the round. It may be below the minimum while the player is
   * still adding chips. `turn` is the `turnNo` that the client last received.
   */
  setBet(uid: CasinoPlayer['uid'], wanted: unknown, turn?: unknown): Promise<number> {
    return this.work.serial(async () => {
      const at = this.seatOf(uid);
      const seat = this.seats[at];
      if (!seat) throw new Refusal('Nu stai la masă.');
      if (this.phase !== 'betting' || !isForTurn(this.turnNo, turn)) this.refuseLateBet(seat);
      const amount = Math.max(0, Math.floor(Number(wanted)) || 0);
      const { maxBet, betMs } = this.cfg;
      if (amount > maxBet) throw new Refusal(`Pariul maxim este ${maxBet}.`);

      await this.changeStake(seat, amount - seat.bet, () => {
        patch(seat, { bet: amount, ready: false, idle: 0 });
        if (amount === 0 || this.deadline) return;
        this.deadline = this.hooks.now() + betMs;
        this.work.after(betMs, () => this.deal());
      });
      if (this.closed) throw new Refusal('Pariurile s-au închis.');
      if (amount > 0) seat.lastBet = amount;
      this.emit({ t: 'bet', seat: at, amount });
      this.changed();
      return amount;
    });
  }

  setReady(uid: CasinoPlayer['uid'], turn?: unknown): void {
    const seat = this.seats[this.seatOf(uid)];
    if (!seat || this.phase !== 'betting' || seat.bet < this.cfg.minBet) return;
    if (!isForTurn(this.turnNo, turn)) return;
    seat.ready = true;
    this.changed();
    this.dealWhenReady();
  }

  /**
   * Deals as soon as all players with a bet are ready. Players without a bet don't delay the round.
   */
  private dealWhenReady(): void {
    const bettors = this.players.filter(({ bet }) => bet > 0);
    if (this.phase !== 'betting' || bettors.length === 0) return;
    if (!bettors.every(({ ready }) => ready)) return;
    this.work.stop();
    this.work.still()(() => this.deal());
  }

  private async deal(): Promise<void> {
    if (this.phase !== 'betting' || this.closed) return;
    const { minBet, decks } = this.cfg;
    for (const seat of this.players) {
      if (seat.bet < minBet) await this.refundBet(seat);
    }
    if (this.closed) return;
    for (const seat of this.players) if (seat.bet === 0) seat.idle += 1;
    const bettors = this.players.filter(({ bet }) => bet > 0);
    if (bettors.length === 0) {
      this.openBetting();
      this.kickIdle();
      return;
    }

    if (this.shoe.length < Math.floor((52 * decks) / 4)) this.freshShoe();
    this.round += 1;
    this.turnNo = newTurn();
    this.phase = 'playing';
    this.deadline = 0;
    for (const seat of bettors) {
      patch(seat, { hands: [newHand(seat.bet)], staked: seat.bet, bet: 0, ready: false });
    }
    for (let pass = 0; pass < 2; pass++) {
      for (const { hands } of bettors) hands[0].cards.push(this.draw());
      this.dealer.push(this.draw());
    }
    for (const { hands } of bettors) hands[0].done = isBJ(hands[0].cards);
    this.emit({ t: 'deal', round: this.round });
    this.changed();
    if (isBJ(this.dealer)) this.work.after(PEEK_MS, () => this.dealerPlay());
    else this.work.after(DEALT_MS, () => this.nextTurn());
  }

  private nextTurn(): void {
    for (const [seat, player] of this.seats.entries()) {
      if (!player) continue;
      for (const [hand, played] of player.hands.entries()) {
        played.done ||= player.leaving || value(played.cards).total >= 21;
        if (played.done) continue;
        this.turn = { seat, hand };
        this.emit({ t: 'turn', seat, hand });
        this.awaitDecision(() => {
          this.emit({ t: 'act', seat, hand, a: 'stand', auto: true });
          this.standHand(played);
        });
        return;
      }
    }
    this.turn = null;
    this.turnNo = newTurn();
    this.deadline = 0;
    this.changed();
    this.work.after(PLAYED_MS, () => this.dealerPlay());
  }

  private awaitDecision(tooLate: () => void): void {
    const { turnMs } = this.cfg;
    this.turnNo = newTurn();
    this.deadline = this.hooks.now() + turnMs;
    this.work.after(turnMs, tooLate);
    this.changed();
  }

  private standHand(hand: Hand): void {
    hand.done = true;
    this.nextTurn();
  }

  options(uid: CasinoPlayer['uid']) {
    const playing = this.current(uid);
    if (!playing) return null;
    const { cards, bet, splitAce } = playing.hand;
    return {
      hit: true,
      stand: true,
      double: cards.length === 2 && !splitAce,
      split: isPair(cards) && playing.seat.hands.length === 1,
      bet,
      value: value(cards).total,
    };
  }

  /**
   * Plays an action of the player; returns false if it isn't possible. `turnNo` is the number that
   * the client last received.
   */
  act(uid: CasinoPlayer['uid'], action: unknown, turnNo?: unknown): Promise<boolean> {
    return this.work.serial(async () => {
      if (!isForTurn(this.turnNo, turnNo)) throw new Refusal('Timpul a expirat.');
      const playing = this.current(uid);
      const may = this.options(uid);
      if (!playing || !this.turn || !may) return false;
      const { seat, hand } = playing;
      const turn = this.turn;
      if (action === 'hit') this.hit(hand, turn);
      else if (action === 'stand') {
        this.emit({ t: 'act', ...turn, a: action });
        this.standHand(hand);
      } else if (action === 'double' && may.double) {
        if (!(await this.raise(seat, hand.bet, 'dublare'))) return false;
        hand.bet *= 2;
        hand.doubled = true;
        hand.cards.push(this.draw());
        hand.bust = value(hand.cards).total > 21;
        this.emit({ t: 'act', ...turn, a: action });
        this.standHand(hand);
      } else if (action === 'split' && may.split) {
        if (!(await this.raise(seat, hand.bet, 'împărțire'))) return false;
        seat.hands = hand.cards.map(card => newHand(hand.bet, [card], true));
        for (const half of seat.hands) {
          half.cards.push(this.draw());
          half.done = half.splitAce;
        }
        this.emit({ t: 'act', ...turn, a: action });
        this.nextTurn();
      } else return false;
      return true;
    });
  }

  private hit(hand: Hand, turn: { seat: number; hand: number }): void {
    hand.cards.push(this.draw());
    this.emit({ t: 'act', ...turn, a: 'hit' });
    const { total } = value(hand.cards);
    hand.bust = total > 21;
    if (hand.bust) this.emit({ t: 'bust', ...turn });
    if (total >= 21) this.standHand(hand);
    else this.awaitDecision(() => this.standHand(hand));
  }

  /**
   * Charges an additional stake. Returns false if the table was closed in the meantime and refunded
   * everything.
   */
  private raise(seat: Seat, amount: number, what: string): Promise<boolean> {
    const store = () => {
      seat.staked += amount;
    };
    return this.changeStake(seat, amount, store, `Credit insuficient pentru ${what}.`);
  }

  private dealerPlay(): void {
    this.phase = 'dealer';
    this.turn = null;
    this.hidden = false;
    this.emit({ t: 'reveal' });
    this.changed();
    const draws =
      !isBJ(this.dealer) && this.players.some(({ hands }) => hands.some(({ bust }) => !bust));
    const step = (): void => {
      if (!draws || value(this.dealer).total >= 17) {
        this.work.after(DEALER_DONE_MS, () => this.settle());
        return;
      }
      this.dealer.push(this.draw());
      this.emit({ t: 'dealerCard' });
      this.changed();
      this.work.after(DRAW_MS, step);
    };
    this.work.after(REVEAL_MS, step);
  }

  private async settle(): Promise<void> {
    this.phase = 'settle';
    const settled = this.players
      .filter(({ hands }) => hands.length > 0)
      .map(seat => {
        for (const hand of seat.hands) [hand.result, hand.payout] = judge(hand, this.dealer);
        return { seat, won: seat.hands.reduce((sum, { payout }) => sum + payout, 0) };
      });
    // Starts all payments at once. If the table closes meanwhile, `close` doesn't refund the stakes
    // of this round, because every player is already being paid.
    await Promise.all(
      settled.map(({ seat, won }) => this.pay(seat, won, { payout: true, staked: seat.staked })),
    );
    if (this.closed) return;
    this.emit({ t: 'results' });
    try {
      this.hooks.onRoundEnd(
        this,
        settled.map(({ seat: { uid, name, staked }, won }) => ({ uid, name, staked, won })),
      );
    } catch (error) {
      logError(error);
    }
    this.work.after(RESULT_MS, () => this.endRound());
    this.changed();
  }

  private endRound(): void {
    for (const seat of this.players) if (seat.leaving) this.remove(seat);
    if (this.players.length > 0) {
      this.openBetting();
      this.kickIdle();
      return;
    }
    this.dealer = [];
    this.changed();
  }

  private kickIdle(): void {
    for (const seat of this.players) if (seat.idle >= IDLE_ROUNDS) this.remove(seat, true);
    this.changed();
  }

  /**
   * Closes the table permanently. Stakes are refunded, unless the round is already being paid out.
   */
  async close(): Promise<void> {
    this.closed = true;
    this.work.stop();
    const owed = this.players.map(seat => ({
      seat,
      amount: seat.bet + (this.phase === 'settle' ? 0 : seat.staked),
    }));
    for (const { seat } of owed) this.remove(seat);
    await Promise.all(
      owed.map(({ seat, amount }) => amount > 0 && this.pay(seat, amount, { refund: true })),
    );
  }

  view(uid: CasinoPlayer['uid']) {
    const { id, name, minBet, maxBet, turnMs, betMs, decks } = this.cfg;
    const seen = this.hidden ? this.dealer.slice(0, 1) : this.dealer;
    const { total, soft } = value(seen);
    return {
      id,
      name,
      minBet,
      maxBet,
      turnMs,
      betMs,
      phase: this.phase,
      round: this.round,
      you: this.seatOf(uid),
      timeLeft: this.timeLeft(),
      turn: this.turn && { ...this.turn },
      turnNo: this.turnNo,
      dealer: {
        cards: this.dealer.map((card, i) => (this.hidden && i === 1 ? null : card)),
        value: total,
        soft,
        bj: !this.hidden && isBJ(this.dealer),
      },
      seats: this.seats.map(seat => seat && seatView(seat)),
      opts: this.options(uid),
      shoe: Math.round((100 * this.shoe.length) / (52 * decks)),
    };
  }

  summary() {
    const { id, name, seq, minBet, maxBet, seats } = this.cfg;
    const players = this.players.length;
    return {
      id,
      name,
      seq,
      minBet,
      maxBet,
      seats,
      players,
      humans: players,
      bots: 0,
      running: this.phase !== 'idle',
      people: this.players.map(({ uid, name }) => ({ uid, name })),
    };
  }
}

const seatView = ({ name, pid, bet, ready, lastBet, leaving, hands }: Seat) => ({
  name,
  pid: pid ?? null,
  bet,
  ready,
  lastBet,
  leaving,
  hands: hands.map(({ cards, bet, doubled, split, bust, done, result, payout }) => {
    const { total, soft } = value(cards);
    return {
      cards: [...cards],
      value: total,
      soft,
      bet,
      doubled,
      bust,
      bj: isBJ(cards, split),
      done,
      result,
      payout,
    };
  }),
});

export const BJEngine = { Table, value, isBJ, cardStr };
export type BlackjackTable = Table;
export type BlackjackView = ReturnType<Table['view']>;
export type BlackjackRow = ReturnType<Table['summary']>;
