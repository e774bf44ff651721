import { type Rnd, randomInt, shuffle } from '../base/chance.ts';
import { deny } from '../base/error.ts';
import { fieldOf, list, numberOf } from '../base/input.ts';
import { patch } from '../base/patch.ts';
import type {
  Asked,
  JackpotStore,
  LevelUp,
  LogicContext,
  ProfileSnapshot,
} from '../base/records.ts';
import { hintIsOn } from '../portal/gamble-hint.ts';
import { maxBet, recordSpin } from '../portal/levels.ts';
import { isRedCard } from './cards.ts';

// A round of video poker, shared by all machines: deal, hold some cards, draw the others. A win
// stays pending and can be collected, halved, or gambled on red or black. Deck, hands, stakes and
// pays are defined by each machine.

export interface VideoPokerSession {
  phase: 'idle' | 'dealt' | 'win';
  hand: number[] | null;
  /** The remaining cards, which must never be sent to a client. */
  deck: number[] | null;
  bet: number;
  /** Number of coins in the bet, if the machine uses coins. */
  coins?: number;
  held: boolean[];
  /** Pending win that hasn't been added to the player's credit yet. */
  win: number;
  hand_v: number;
  gStep: number;
  gHist: number[];
  /** The next gamble card, if it was drawn in advance to give a hint. */
  gNext?: number | null;
}

export const newSession = (): VideoPokerSession => ({
  phase: 'idle',
  hand: null,
  deck: null,
  bet: 0,
  held: [false, false, false, false, false],
  win: 0,
  hand_v: -1,
  gStep: 0,
  gHist: [],
});

/** Error messages for the machines with Romanian button labels. */
export const ROMANIAN_ERRORS = {
  dealt: 'Alege cărțile și apasă SCHIMBĂ.',
  notDealt: 'Apasă ÎMPARTE ca să primești cărțile.',
};

interface Stake {
  bet: number;
  coins?: number;
}

/** Everything that differs from one video poker machine to another. */
interface Machine {
  /** Number of cards in the deck. */
  cards: number;
  evaluate(hand: number[]): number;
  winMask(hand: number[], value: number): boolean[];
  suggestHold(hand: number[]): boolean[];
  /** Error messages that tell the player which button to press instead. */
  errors: { dealt: string; notDealt: string };
  /** Reads the stake from a request, or rejects it. By default, the stake must be one of `bets`. */
  stake?(request: unknown): Stake;
  /** Returns what a hand pays per credit bet. By default, this is its entry in the pay table. */
  pays?(value: number, coins?: number): number;
}

export interface PokerConfig {
  pays: number[];
  bets: number[];
  maxGambleSteps: number;
  jackpotSeed: number;
  jackpotRate: number;
  /** Values of the hands that win the jackpot. Undefined for machines without a jackpot. */
  jpHands?: number[];
  /** Whether a smaller bet wins only a proportional share of the jackpot. */
  proportional?: boolean;
}

type Colour = 'red' | 'black' | null;

export interface DealReply {
  phase: 'dealt';
  hand: number[];
  value: number;
  suggest: boolean[];
  bet: number;
  coins?: number;
  totalBet: number;
  credited: number;
  levelUp: LevelUp | null;
  credit: number;
  jackpot: number;
}

export interface DrawReply {
  phase: 'win' | 'idle';
  hand: number[];
  value: number;
  mask: boolean[];
  win: number;
  jackpot: number;
  bet: number;
  coins?: number;
  credit: number;
  jackpotNow: number;
  hint: Colour;
}

export interface GambleReply {
  card: number;
  isRed: boolean;
  ok: boolean;
  stake: number;
  win: number;
  gStep: number;
  top: boolean;
  credited: number;
  credit: number;
  gHist: number[];
  phase: VideoPokerSession['phase'];
  hint: Colour;
}

const NO_JACKPOT: JackpotStore = { get: () => 0, add() {}, take() {} };

export function makeVideoPoker<C extends PokerConfig>(machine: Machine, C: C, ctx: LogicContext) {
  const { settings } = ctx;
  const { errors: words, stake = readListedBet, pays = value => C.pays[value] } = machine;
  const store = (C.jpHands && ctx.jackpot) ?? NO_JACKPOT;
  const rnd: Rnd = ctx.rnd ?? Math.random;
  const hinting = hintIsOn(ctx);

  function readListedBet(request: unknown): Stake {
    const bet = Math.floor(numberOf(fieldOf(request, 'bet')));
    return C.bets.includes(bet) ? { bet } : deny('bad_bet', 'Pariu invalid.');
  }

  function pay(s: VideoPokerSession, prof: ProfileSnapshot, amount: number): number {
    s.win -= amount;
    prof.credit += amount;
    prof.bestWin = Math.max(prof.bestWin, amount);
    return amount;
  }

  function collectAll(s: VideoPokerSession, prof: ProfileSnapshot): number {
    s.gStep = 0;
    if (s.phase === 'win') s.phase = 'idle';
    return pay(s, prof, s.win);
  }

  function hint(s: VideoPokerSession): Colour {
    if (!hinting || s.phase !== 'win' || s.win <= 0) return null;
    s.gNext ??= randomInt(52, rnd);
    return colour(s.gNext);
  }

  function deal(
    s: VideoPokerSession,
    prof: ProfileSnapshot,
    request?: Asked<'bet' | 'coins'>,
  ): DealReply {
    if (s.phase === 'dealt') deny('dealt', words.dealt);
    const staked = stake(request);
    const { bet } = staked;
    if (bet > maxBet(settings, prof.level)) deny('bet_cap', 'Pariul depășește maximul nivelului.');
    if (prof.credit + s.win < bet) deny('credit', 'Credit insuficient.');

    const credited = collectAll(s, prof);
    prof.credit -= bet;
    const levelUp = recordSpin(settings, prof, bet);
    store.add(bet * C.jackpotRate);

    const deck = shuffle([...Array(machine.cards).keys()], rnd);
    const hand = deck.splice(0, 5);
    const suggest = machine.suggestHold(hand);
    patch(s, { phase: 'dealt', hand, deck, ...staked, held: suggest });
    return {
      phase: 'dealt',
      hand,
      value: machine.evaluate(hand),
      suggest,
      ...staked,
      totalBet: bet,
      credited,
      levelUp,
      credit: prof.credit,
      jackpot: store.get(),
    };
  }

  /** If the hand wins the jackpot, takes the player's share out of it. Returns the credits won. */
  function takeJackpot(value: number, bet: number, level: number): number {
    if (!C.jpHands?.includes(value)) return 0;
    const fullBet = Math.min(Math.max(...C.bets), maxBet(settings, level));
    const share = C.proportional ? Math.min(1, bet / fullBet) : 1;
    const won = Math.floor(store.get() * share);
    if (won > 0) store.take(won, C.jackpotSeed);
    return won;
  }

  function draw(s: VideoPokerSession, prof: ProfileSnapshot, request?: Asked<'held'>): DrawReply {
    const { hand: dealt, deck } = s;
    if (s.phase !== 'dealt' || !dealt || !deck) return deny('not_dealt', words.notDealt);

    const wanted = list(fieldOf(request, 'held'));
    const held = dealt.map((_, index) => Boolean(wanted[index]));
    let next = 0;
    const hand = dealt.map((card, index) => (held[index] ? card : deck[next++]));
    const value = machine.evaluate(hand);
    const jackpot = takeJackpot(value, s.bet, prof.level);
    const paid = value < 0 ? 0 : Math.floor(s.bet * pays(value, s.coins));
    const win = paid + jackpot;
    const phase = win > 0 ? 'win' : 'idle';
    patch(s, { phase, hand, deck: null, held, hand_v: value, win, gStep: 0 });
    return {
      phase,
      hand,
      value,
      mask: machine.winMask(hand, value),
      win,
      jackpot,
      ...stakeOf(s),
      credit: prof.credit,
      jackpotNow: store.get(),
      hint: hint(s),
    };
  }

  function collect(s: VideoPokerSession, prof: ProfileSnapshot) {
    return { credited: collectAll(s, prof), credit: prof.credit };
  }

  function gamble(s: VideoPokerSession, prof: ProfileSnapshot, red: unknown): GambleReply {
    if (s.phase !== 'win' || s.win <= 0) deny('no_win', 'Nu ai câștig de dublat.');
    if (s.gStep >= C.maxGambleSteps) deny('gamble_max', 'Ai dublat de prea multe ori.');

    const card = s.gNext ?? randomInt(52, rnd);
    s.gNext = null;
    s.gHist = [card, ...s.gHist].slice(0, 10);
    const stake = s.win;
    const ok = isRedCard(card) === Boolean(red);
    const top = ok && s.gStep + 1 === C.maxGambleSteps;
    s.win = ok ? stake * 2 : 0;
    const win = s.win;
    const credited = top ? collectAll(s, prof) : 0;
    if (!top) s.gStep = ok ? s.gStep + 1 : 0;
    if (!ok) s.phase = 'idle';
    return {
      card,
      isRed: isRedCard(card),
      ok,
      stake,
      win,
      gStep: s.gStep,
      top,
      credited,
      credit: prof.credit,
      gHist: s.gHist,
      phase: s.phase,
      hint: hint(s),
    };
  }

  function half(s: VideoPokerSession, prof: ProfileSnapshot) {
    if (s.phase !== 'win' || s.win < 2) deny('no_win', 'Nu ai ce încasa.');
    const credited = pay(s, prof, Math.floor(s.win / 2));
    return { credited, win: s.win, credit: prof.credit, hint: hint(s) };
  }

  /** Returns the part of the game state that the client may see when it opens the game. */
  const view = (s: VideoPokerSession) => ({
    phase: s.phase,
    hand: s.hand,
    ...stakeOf(s),
    held: s.held,
    win: s.win,
    value: s.hand_v,
    gStep: s.gStep,
    gHist: s.gHist ?? [],
    hint: hinting && s.phase === 'win' && s.win > 0 && s.gNext != null ? colour(s.gNext) : null,
  });

  return { deal, draw, collect, gamble, half, view, C };
}

const stakeOf = ({ bet, coins }: VideoPokerSession): Stake =>
  coins === undefined ? { bet } : { bet, coins };

const colour = (card: number): Colour => (isRedCard(card) ? 'red' : 'black');
