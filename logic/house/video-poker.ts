import { below, type Rnd, shuffle } from '../base/chance.ts';
import { deny } from '../base/error.ts';
import { fieldOf, list, numberOf } from '../base/input.ts';
import { patch } from '../base/patch.ts';
import type { JackpotStore, LevelUp, LogicContext, ProfileSnapshot } from '../base/records.ts';
import { hintIsOn } from '../portal/gamble-hint.ts';
import { maxBet, recordSpin } from '../portal/levels.ts';
import { isRedCard } from './cards.ts';

// One round of any video poker machine: deal, keep some cards, draw the others; a win stays
// pending and can be collected, halved or doubled on red or black. What the machines differ in,
// deck, hands, stakes and pays, comes from their own files.

export interface VideoPokerSession {
  phase: 'idle' | 'dealt' | 'win';
  hand: number[] | null;
  /** Cards still to come: no client may ever see them. */
  deck: number[] | null;
  bet: number;
  /** How many coins make up the bet, where the machine counts them. */
  coins?: number;
  held: boolean[];
  /** Won, but not yet paid into the credit. */
  win: number;
  hand_v: number;
  gStep: number;
  gHist: number[];
  /** The next gamble card, when a hint had to draw it ahead. */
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

/** Refusals of the machines whose buttons speak Romanian. */
export const SWAP_WORDS = {
  dealt: 'Alege cărțile și apasă SCHIMBĂ.',
  notDealt: 'Apasă ÎMPARTE ca să primești cărțile.',
};

interface Stake {
  bet: number;
  coins?: number;
}

/** What makes a machine of its own. */
interface Machine {
  /** How many cards its deck has. */
  cards: number;
  evaluate(hand: number[]): number;
  winMask(hand: number[], value: number): boolean[];
  suggestHold(hand: number[]): boolean[];
  /** What to press, for those who press something else. */
  words: { dealt: string; notDealt: string };
  /** Reads the stake out of a request, or refuses it; otherwise it is one of the listed bets. */
  stake?(request: unknown): Stake;
  /** What a hand pays for each credit of the bet, where the pay table alone does not tell. */
  pays?(value: number, coins?: number): number;
}

export interface PokerConfig {
  pays: number[];
  bets: number[];
  maxGambleSteps: number;
  jackpotSeed: number;
  jackpotRate: number;
  /** Values of the hands that win the jackpot; a machine without them has none. */
  jpHands?: number[];
  /** Smaller bets win a smaller share of it. */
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

const NO_STORE: JackpotStore = { get: () => 0, add() {}, take() {} };

export function makeVideoPoker<C extends PokerConfig>(machine: Machine, C: C, ctx: LogicContext) {
  const { settings } = ctx;
  const { words, stake = listed, pays = value => C.pays[value] } = machine;
  const store = (C.jpHands && ctx.jackpot) ?? NO_STORE;
  const rnd: Rnd = ctx.rnd ?? Math.random;
  const hinting = hintIsOn(ctx);

  function listed(request: unknown): Stake {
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
    s.gNext ??= below(52, rnd);
    return colour(s.gNext);
  }

  function deal(s: VideoPokerSession, prof: ProfileSnapshot, request?: unknown): DealReply {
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

  /** What this hand takes out of the jackpot. */
  function takeJackpot(value: number, bet: number, level: number): number {
    if (!C.jpHands?.includes(value)) return 0;
    const fullBet = Math.min(Math.max(...C.bets), maxBet(settings, level));
    const share = C.proportional ? Math.min(1, bet / fullBet) : 1;
    const won = Math.floor(store.get() * share);
    if (won > 0) store.take(won, C.jackpotSeed);
    return won;
  }

  function draw(s: VideoPokerSession, prof: ProfileSnapshot, request?: unknown): DrawReply {
    const { hand: dealt, deck } = s;
    if (s.phase !== 'dealt' || !dealt || !deck) return deny('not_dealt', words.notDealt);

    const wanted = list(fieldOf(request, 'held'));
    const held = dealt.map((_, place) => Boolean(wanted[place]));
    let next = 0;
    const hand = dealt.map((card, place) => (held[place] ? card : deck[next++]));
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

    const card = s.gNext ?? below(52, rnd);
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

  /** What a page may see of the play state when it opens the game. */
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
