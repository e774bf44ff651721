import { type CardIndex, cardStr, deck } from '../base/cards.ts';
import { randomInt, shuffle } from '../base/chance.ts';
import { Refusal } from '../base/error.ts';
import { list, whole } from '../base/input.ts';
import { patch } from '../base/patch.ts';
import { logError, type Timer } from '../base/platform.ts';
import { isForTurn, newTurn } from '../base/turn.ts';
import { botName } from '../match/names.ts';
import { betOptions, mustAct, placeBet, putChips } from './betting.ts';
import { chanceOf, chooseBet } from './bot.ts';
import { buildPots, type Pot, payPots } from './pots.ts';
import { best, handName, planDraw } from './rating.ts';
import type {
  Busted,
  HandResult,
  HandState,
  HandSummary,
  PokerPlayer,
  PokerSeat,
  Stage,
  TurnOptions,
  Uid,
  Winner,
} from './records.ts';
import { canAct, canDraw, isLive, Seats } from './seats.ts';
import { chooseTourneyBet } from './tourney-bot.ts';
import { type PokerTableSummary, type PokerView, summaryOf, viewOf } from './view.ts';

const START_MS = 1200;
const NEXT_HAND_MS = 900;
const STREET_MS = 1400;
const FOLDED_SHOW_MS = 2600;
const SHOWDOWN_SHOW_MS = 5200;
/** Delay before the table acts for an absent player. */
const ABSENT_MS = 400;
const MAX_TIMEOUTS = 2;

const freshHand = () => ({
  inHand: false,
  folded: false,
  allin: false,
  bet: 0,
  total: 0,
  acted: false,
  hole: [] as CardIndex[],
  drawn: null,
  dared: 0,
  lastAction: null,
  win: 0,
  shown: false,
  autoAct: false,
});

/**
 * A table for No-Limit Texas Hold'em or five-card draw. It only moves chips between seats and pots;
 * its host charges players for their chips and pays them when they leave.
 */
export class Table extends Seats<Table> {
  private startTimer: Timer | undefined;

  view(uid: Uid | null): PokerView {
    return viewOf(this, uid);
  }

  summary(): PokerTableSummary {
    return summaryOf(this);
  }

  private changed(): void {
    this.hooks.onChange(this);
  }

  // Joining and leaving

  sit(player: PokerPlayer, seat?: number | null): number {
    if (this.seatOf(player.uid) >= 0) throw new Refusal('Stai deja la această masă.');
    const free = this.freeSeats();
    const taken = free.find(each => each === seat) ?? free[0];
    if (taken === undefined) throw new Refusal('Masa este plină.');
    const fresh = {
      sitOut: false,
      leaving: false,
      broke: false,
      timeouts: 0,
      daring: 0,
      bot: false,
    };
    this.seats[taken] = { ...fresh, ...freshHand(), ...player };
    this.events.push({ t: 'sit', seat: taken });
    this.changed();
    this.maybeStart();
    return taken;
  }

  addBot(seat: number | null, chips: number, style?: number): number {
    const { rnd } = this.hooks;
    const names = this.players().map(({ name }) => name);
    const name = botName(names, rnd);
    const uid = `bot:${randomInt(1_000_000_000, rnd)}`;
    return this.sit({ uid, name, chips, bot: true, rebuy: chips, style: style ?? rnd() }, seat);
  }

  /**
   * Makes the player fold and leave. An all-in player leaves only after the hand. Returns false if
   * the player doesn't sit at this table.
   */
  stand(uid: Uid): boolean {
    const seat = this.seatOf(uid);
    const player = this.seats[seat];
    if (!player) return false;
    player.leaving = true;
    if (this.playing() && canAct(player)) this.foldAway(seat, player);
    if (this.playing() && player.inHand && player.folded) {
      this.hand!.dead += player.total;
      patch(player, { bet: 0, total: 0, inHand: false });
    }
    if (!this.hand || !player.inHand) this.remove(seat);
    this.changed();
    return true;
  }

  /**
   * Like `stand`, but if an opponent doesn't have enough chips to match the player's bet, the
   * player keeps the seat until the end of the hand. Otherwise the whole bet would go to the main
   * pot, and that opponent could win more than the matched part.
   */
  leave(uid: Uid): void {
    const seat = this.seatOf(uid);
    const player = this.seats[seat];
    if (!player) return;
    if (this.playing() && canAct(player)) this.foldAway(seat, player);
    const gains = (other: PokerSeat) => isLive(other) && other.total + other.chips < player.total;
    if (this.playing() && this.players().some(gains)) this.leaveAfterHand(player);
    else this.stand(uid);
  }

  /**
   * Removes an absent player after the current hand. Until then, the table checks or folds for the
   * player.
   */
  goMissing(uid: Uid): void {
    const player = this.playerOf(uid);
    if (player && this.playing() && isLive(player)) this.leaveAfterHand(player);
    else this.leave(uid);
  }

  private leaveAfterHand(player: PokerSeat): void {
    player.leaving = true;
    this.changed();
  }

  /** Keeps the seat of a player who left but returns before the hand is over. */
  stay(uid: Uid): void {
    const player = this.playerOf(uid);
    if (!player?.leaving) return;
    player.leaving = false;
    this.changed();
  }

  /** Returns whether a hand is in progress and not decided yet. */
  private playing(): boolean {
    return this.hand !== null && this.hand.stage !== 'showdown' && this.hand.stage !== 'end';
  }

  /**
   * Returns the number of the running hand if the player has bet in it and would lose these chips by
   * leaving.
   */
  stakedHand(uid: Uid): number | undefined {
    const player = this.playerOf(uid);
    const isStaked = this.playing() && player && isLive(player) && player.total > 0;
    return isStaked ? this.hand?.id : undefined;
  }

  private foldAway(seat: number, player: PokerSeat): void {
    if (this.hand?.toAct === seat) {
      this.act(player.uid, 'fold');
      return;
    }
    player.folded = true;
    player.lastAction = { a: 'fold' };
    this.events.push({ t: 'act', seat, a: 'fold' });
    this.progress();
  }

  private remove(seat: number): void {
    const player = this.seats[seat];
    if (!player) return;
    this.seats[seat] = null;
    this.events.push({ t: 'leave', seat });
    this.hooks.onLeave(player, this);
  }

  sitOut(uid: Uid): void {
    const player = this.playerOf(uid);
    if (!player) return;
    player.sitOut = true;
    this.changed();
  }

  sitBack(uid: Uid): void {
    const player = this.playerOf(uid);
    if (player && player.chips > 0) this.welcomeBack(player);
  }

  /**
   * Returns the player if chips can be added now, otherwise throws an error message for the player.
   */
  buyer(uid: Uid): PokerSeat {
    const player = this.playerOf(uid);
    if (!player) throw new Refusal('Nu stai la masă.');
    if (this.hand && player.inHand) throw new Refusal('Poți adăuga jetoane după mâna curentă.');
    return player;
  }

  addChips(uid: Uid, amount: number): void {
    const player = this.buyer(uid);
    player.chips += amount;
    this.welcomeBack(player);
  }

  private welcomeBack(player: PokerSeat): void {
    patch(player, { sitOut: false, broke: false, timeouts: 0 });
    this.changed();
    this.maybeStart();
  }

  /** Closes the table permanently. If a hand is undecided, its bets are returned. */
  close(): void {
    this.closed = true;
    this.stopTimer();
    if (this.startTimer !== undefined) this.hooks.clearTimeout(this.startTimer);
    this.startTimer = undefined;
    for (const player of this.players()) {
      if (this.hand && !this.hand.result) player.chips += player.total;
      player.total = 0;
    }
    this.hand = null;
    for (const seat of this.seats.keys()) this.remove(seat);
  }

  // Start of a hand

  private eligible({ leaving, chips, sitOut }: PokerSeat): boolean {
    return !leaving && chips > 0 && (!sitOut || this.cfg.tourney === true);
  }

  private mayStart(): boolean {
    if (this.hand || this.closed || this.paused) return false;
    const eligible = this.players().filter(player => this.eligible(player));
    // Computer players don't play among themselves, except to finish a tournament.
    return eligible.length > 1 && (this.cfg.tourney === true || eligible.some(({ bot }) => !bot));
  }

  /** Schedules the next hand if there are enough players. */
  maybeStart(delay = START_MS): void {
    if (this.startTimer !== undefined || !this.mayStart()) return;
    this.startTimer = this.hooks.setTimeout(() => {
      this.startTimer = undefined;
      this.startHand();
    }, delay);
  }

  private startHand(): void {
    if (!this.mayStart()) {
      this.changed();
      return;
    }
    for (const player of this.players()) {
      const inHand = this.eligible(player);
      patch(player, { ...freshHand(), inHand, folded: !inHand });
    }
    const dealt = this.players().filter(isLive);
    this.dealer = this.nextIdx(this.dealer, isLive);
    const sbI = dealt.length === 2 ? this.dealer : this.nextIdx(this.dealer, isLive);
    const bbI = this.nextIdx(sbI, isLive);
    const { sb, bb } = this.cfg;

    this.handNo += 1;
    const hand: HandState = {
      id: this.handNo,
      stage: 'preflop',
      deck: shuffle(deck(), this.hooks.rnd),
      muck: [],
      board: [],
      toAct: -1,
      currentBet: 0,
      minRaise: bb,
      sbI,
      bbI,
      deadline: 0,
      result: null,
      startChips: new Map(dealt.map(({ uid, chips }) => [uid, chips])),
      dead: 0,
    };
    this.hand = hand;
    const blinds = [this.post(sbI, sb, 'sb'), this.post(bbI, bb, 'bb')];
    // A call costs the full big blind, even if the player in the big blind couldn't pay all of it.
    hand.currentBet = Math.max(...blinds, bb);

    const order = this.inOrder(dealt);
    for (let pass = 0; pass < (this.draw ? 5 : 2); pass++) {
      for (const player of order) player.hole.push(hand.deck.pop()!);
    }
    this.events.push({ t: 'hand', id: hand.id, dealer: this.dealer, sb: sbI, bb: bbI });
    this.progress(this.nextIdx(bbI, canAct));
  }

  private post(seat: number, amount: number, a: 'sb' | 'bb'): number {
    const player = this.seats[seat]!;
    putChips(player, amount);
    player.lastAction = { a, amt: player.bet };
    return player.bet;
  }

  // Turns

  /**
   * Returns the possible actions of the player in this seat, or null if it's another player's turn.
   */
  options(seat: number): TurnOptions | null {
    const { hand } = this;
    const player = this.seats[seat];
    if (!hand || !player || hand.toAct !== seat) return null;
    if (hand.stage === 'draw') {
      return canDraw(player) ? { draw: true, max: player.hole.length } : null;
    }
    if (!canAct(player)) return null;
    return betOptions(player, hand, this.potTotal());
  }

  /**
   * Plays the player's action or, if it isn't possible, the closest one. Returns false if it isn't
   * the player's turn or the action is unknown. `turn` is the `turnNo` that the client last
   * received.
   */
  act(uid: Uid, action: unknown, amount?: unknown, turn?: unknown): boolean {
    const { hand } = this;
    if (!hand || !isForTurn(this.turnNo, turn)) return false;
    const seat = hand.toAct;
    const player = this.seats[seat];
    const options = this.options(seat);
    if (!player || player.uid !== uid || !options) return false;
    if ('draw' in options) return this.drawAct(hand, player, action, amount);

    const before = hand.currentBet;
    const { chips } = player;
    const done = placeBet(player, hand, options, action, amount);
    if (!done) return false;
    if (hand.currentBet > before) {
      for (const other of this.players()) other.acted = false;
      player.dared += (chips - player.chips) / chips;
    }
    player.acted = true;
    player.lastAction = done;
    this.attended(player);
    this.events.push({ t: 'act', seat, a: done.a, amt: done.amt ?? 0 });
    this.progress();
    return true;
  }

  private attended(player: PokerSeat): void {
    if (!player.autoAct) player.timeouts = 0;
    player.autoAct = false;
  }

  /**
   * Continues the hand: with the next player, the next betting round or the end. `first` is the
   * seat that acts first, if its player can.
   */
  private progress(first = -1): void {
    const hand = this.hand!;
    const players = this.players();
    if (players.filter(isLive).length === 1) {
      this.finish();
      return;
    }
    const actor = this.seats[hand.toAct];
    if (hand.stage === 'draw') {
      if (actor && canDraw(actor)) this.changed();
      else this.nextDraw();
      return;
    }

    const open = (player: PokerSeat) => mustAct(player, hand);
    const able = players.filter(canAct);
    const alone = able.length === 1 && able[0].bet >= hand.currentBet;
    if (alone || !players.some(open)) {
      this.endStreet();
      return;
    }
    // Another player has left: the current turn continues with its remaining time.
    if (first < 0 && actor && open(actor)) {
      this.changed();
      return;
    }
    const given = this.seats[first];
    const from = hand.toAct < 0 ? hand.bbI : hand.toAct;
    this.setTurn(given && open(given) ? first : this.nextIdx(from, open));
    this.changed();
  }

  private setTurn(seat: number): void {
    const hand = this.hand!;
    const player = this.seats[seat]!;
    const { turnMs } = this.cfg;
    const { rnd } = this.hooks;
    hand.toAct = seat;
    this.turnNo = newTurn();
    hand.deadline = this.hooks.now() + turnMs;
    if (player.bot) this.wait(700 + rnd() * 1500, () => this.botAct(seat));
    else if (player.sitOut || player.leaving) this.wait(ABSENT_MS, () => this.autoAct(player));
    else {
      this.wait(turnMs, () => {
        player.timeouts += 1;
        if (player.timeouts >= MAX_TIMEOUTS) player.sitOut = true;
        this.autoAct(player);
      });
    }
    this.events.push({ t: 'turn', seat });
  }

  private autoAct(player: PokerSeat): void {
    const options = this.options(this.seats.indexOf(player));
    if (!options) return;
    player.autoAct = true;
    if ('draw' in options) this.act(player.uid, 'draw', []);
    else this.act(player.uid, options.canCheck ? 'check' : 'fold');
  }

  private botAct(seat: number): void {
    const player = this.seats[seat];
    const options = this.options(seat);
    if (!player || !options) return;
    if ('draw' in options) {
      this.act(player.uid, 'draw', planDraw(player.hole));
      return;
    }
    const hand = this.hand!;
    const { rnd } = this.hooks;
    const { sb, bb, tourney } = this.cfg;
    const preflop = hand.stage === 'preflop';
    const others = this.players().filter(other => other !== player && other.inHand);
    const opponents = others.filter(isLive).length;
    const chance = chanceOf(player, hand, tourney && preflop ? 1 : opponents, rnd);
    const situation = { ...options, sb, bb, chance, style: player.style };
    const bet = tourney
      ? chooseTourneyBet({ ...situation, preflop, others }, rnd)
      : chooseBet(situation, rnd);
    this.act(player.uid, ...bet);
  }

  // Betting rounds

  private endStreet(): void {
    const hand = this.hand!;
    this.stopTimer();
    for (const player of this.players()) patch(player, { bet: 0, acted: false });
    patch(hand, { currentBet: 0, minRaise: this.cfg.bb, toAct: -1 });
    if (hand.stage === 'river' || hand.stage === 'final') this.showdown();
    else if (this.draw) this.startDraw();
    else {
      this.dealStreet(hand);
      this.openStreet();
    }
  }

  private dealStreet(hand: HandState): void {
    const next: Partial<Record<Stage, Stage>> = { preflop: 'flop', flop: 'turn', turn: 'river' };
    hand.stage = next[hand.stage]!;
    hand.deck.pop();
    for (let cards = hand.stage === 'flop' ? 3 : 1; cards > 0; cards--) {
      hand.board.push(hand.deck.pop()!);
    }
    for (const player of this.players()) if (canAct(player)) player.lastAction = null;
    this.announce(hand);
  }

  private announce({ stage, board }: HandState): void {
    this.events.push({ t: 'street', stage, board: board.map(cardStr) });
  }

  /**
   * Starts a betting round. If fewer than two players can still bet, reveals the cards of all who
   * haven't folded and deals the rest of the board.
   */
  private openStreet(): void {
    if (this.players().filter(canAct).length > 1) {
      this.setTurn(this.nextIdx(this.dealer, canAct));
    } else {
      for (const player of this.players()) if (isLive(player)) player.shown = true;
      this.wait(STREET_MS, () => this.endStreet());
    }
    this.changed();
  }

  private startDraw(): void {
    const hand = this.hand!;
    hand.stage = 'draw';
    hand.toAct = this.dealer;
    this.announce(hand);
    this.nextDraw();
  }

  private nextDraw(): void {
    const hand = this.hand!;
    const next = this.nextIdx(hand.toAct < 0 ? this.dealer : hand.toAct, canDraw);
    if (next < 0) {
      this.afterDraw();
      return;
    }
    this.setTurn(next);
    this.changed();
  }

  private drawAct(hand: HandState, player: PokerSeat, action: unknown, idx: unknown): boolean {
    const seat = hand.toAct;
    if (action === 'fold') {
      player.folded = true;
      player.lastAction = { a: 'fold' };
      this.events.push({ t: 'act', seat, a: 'fold' });
    } else if (action === 'draw') {
      const asked = list(idx);
      const indexes = [...player.hole.keys()].filter(index =>
        asked.some(each => whole(each) === index),
      );
      for (const index of indexes) {
        hand.muck.push(player.hole[index]);
        player.hole[index] = this.takeCard(hand);
      }
      player.drawn = indexes.length;
      player.lastAction = { a: 'draw', amt: indexes.length };
      this.events.push({ t: 'act', seat, a: 'draw', amt: indexes.length, idx: indexes });
    } else return false;
    this.attended(player);
    this.stopTimer();
    this.progress();
    return true;
  }

  private takeCard(hand: HandState): CardIndex {
    if (hand.deck.length === 0) hand.deck = shuffle(hand.muck.splice(0), this.hooks.rnd);
    return hand.deck.pop()!;
  }

  private afterDraw(): void {
    const hand = this.hand!;
    this.stopTimer();
    hand.stage = 'final';
    hand.toAct = -1;
    this.announce(hand);
    this.openStreet();
  }

  // End of a hand

  buildPots(): Pot[] {
    return buildPots(this.players(), this.hand?.dead ?? 0);
  }

  /**
   * Ends a hand in which all other players have folded. The last player wins the pot and shows no
   * cards.
   */
  private finish(): void {
    const seat = this.seats.findIndex(player => player && isLive(player));
    const player = this.seats[seat]!;
    const amount = this.potTotal();
    player.chips += amount;
    player.win = amount;
    for (const each of this.players()) each.bet = 0;
    const winners: Winner[] = [{ seat, amount, hand: null, best: [] }];
    this.endHand({ winners, showdown: false }, FOLDED_SHOW_MS);
  }

  private showdown(): void {
    const hand = this.hand!;
    const shown = this.inOrder(this.players().filter(isLive)).map(player => {
      player.shown = true;
      const value = best([...player.hole, ...hand.board]);
      return { seat: this.seats.indexOf(player), player, value };
    });
    const winners = payPots(this.buildPots(), shown);
    const hands = shown
      .map(({ seat, value }) => ({ seat, hand: handName(value) }))
      .sort((a, b) => a.seat - b.seat);
    hand.stage = 'showdown';
    this.endHand({ winners, showdown: true, hands }, SHOWDOWN_SHOW_MS);
  }

  private endHand(result: HandResult, showMs: number): void {
    const hand = this.hand!;
    this.stopTimer();
    hand.toAct = -1;
    hand.result = result;
    if (hand.stage !== 'showdown') hand.stage = 'end';
    this.events.push({ t: 'win', winners: result.winners });
    try {
      this.hooks.onHandEnd(this, this.handSummary(hand));
    } catch (error) {
      logError(error);
    }
    this.changed();
    this.wait(showMs, () => this.clear(hand));
  }

  private handSummary({ id, startChips }: HandState): HandSummary {
    const players = this.players()
      .filter(({ inHand }) => inHand)
      .map(({ uid, bot, total: bet, win: won, chips }) => ({
        uid,
        bot,
        bet,
        won,
        chips,
        start: startChips.get(uid) ?? 0,
      }));
    return { id, players };
  }

  private clear({ startChips }: HandState): void {
    this.hand = null;
    const busted: Busted[] = [];
    for (const [seat, player] of this.seats.entries()) {
      if (!player) continue;
      player.daring = 0.9 * (player.daring + player.dared);
      Object.assign(player, freshHand());
      const broke = player.chips <= 0;
      if (broke && this.cfg.tourney) {
        busted.push(Object.assign(player, { startChips: startChips.get(player.uid) ?? 0 }));
        this.seats[seat] = null;
        this.events.push({ t: 'leave', seat });
      } else if (player.leaving) this.remove(seat);
      else if (broke && player.bot) player.chips = player.rebuy || this.cfg.maxBuy;
      else if (broke) patch(player, { sitOut: true, broke: true });
    }
    this.events.push({ t: 'clear' });
    if (busted.length > 0) this.hooks.onBust?.(busted, this);
    this.hooks.onCleared?.(this);
    this.changed();
    this.maybeStart(NEXT_HAND_MS);
  }
}
