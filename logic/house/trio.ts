import { type CardIndex, deck, rank, suit } from '../base/cards.ts';
import { type Rnd, shuffle } from '../base/chance.ts';
import { deny, GameError } from '../base/error.ts';
import { fieldOf, numberOf } from '../base/input.ts';
import { patch } from '../base/patch.ts';
import type { Asked, LevelUp, LogicContext, ProfileSnapshot, Settings } from '../base/records.ts';
import { maxBet, recordSpin } from '../portal/levels.ts';
import { betsOf, DEALER_BETS, paysOf } from './config.ts';

// Poker with three cards against the dealer: the player folds, or plays on for another ante. Good
// hands earn a bonus on the ante. The optional Pair Plus bet pays for the player's cards alone,
// even after a fold.

const HANDS = ['Carte mare', 'Pereche', 'Culoare', 'Chintă', 'Trei de un fel', 'Chintă de culoare'];
const RANK_NAMES = '2 3 4 5 6 7 8 9 10 Valet Damă Popă As'.split(' ');
const [TWO, THREE, FOUR, SIX, SEVEN, QUEEN, KING, ACE] = [0, 1, 2, 4, 5, 10, 11, 12];

interface TrioConfig {
  /** Bonus on the ante for each hand, as a multiple of the ante. */
  ante: number[];
  /** What the Pair Plus bet wins with each hand, as a multiple of the bet. */
  pp: number[];
  bets: number[];
}

const DEF: TrioConfig = { ante: [0, 0, 0, 1, 4, 5], pp: [0, 1, 4, 6, 30, 40], bets: DEALER_BETS };

type TrioOutcome = 'fold' | 'noqual' | 'win' | 'push' | 'lose';

export interface TrioResult {
  player: CardIndex[];
  dealer: CardIndex[];
  outcome: TrioOutcome;
  /**
   * Credits returned to the player, including stakes: the sum of `main` (ante and play), `bonus`
   * (ante bonus) and `ppWin` (Pair Plus).
   */
  win: number;
  main: number;
  bonus: number;
  ppWin: number;
  hand: string;
  cat: number;
  dealerHand: string;
  dealerCat: number;
  qualifies: boolean;
  ante: number;
  play: number;
  pp: number;
  paid: number;
}

export interface TrioSession {
  phase: 'idle' | 'decide';
  ante: number;
  pp: number;
  player: CardIndex[] | null;
  /** The dealer's cards must not be sent to a client before the hand is over. */
  dealer: CardIndex[] | null;
  last: TrioResult | null;
}

export type Advice = 'play' | 'fold';
export type TrioView = ReturnType<typeof view>;
export type TrioDeal = {
  dealt: true;
  phase: 'decide';
  player: CardIndex[];
  hand: string;
  cat: number;
  ante: number;
  pp: number;
  totalBet: number;
  credit: number;
  levelUp: LevelUp | null;
  advice: Advice;
};

const newSession = (): TrioSession => ({
  phase: 'idle',
  ante: 0,
  pp: 0,
  player: null,
  dealer: null,
  last: null,
});

function cfgOf(settings: Settings): TrioConfig {
  const section = fieldOf(settings, 'trio');
  return {
    ante: paysOf(fieldOf(section, 'ante'), DEF.ante),
    pp: paysOf(fieldOf(section, 'pp'), DEF.pp),
    bets: betsOf(fieldOf(section, 'bets'), DEF.bets),
  };
}

interface Rated {
  score: number;
  cat: number;
  ks: number[];
}

/**
 * Rates three cards. With three cards, a straight beats a flush, and three of a kind beats both.
 */
function evaluate(cards: CardIndex[]): Rated & { name: string } {
  const ranks = cards.map(rank).sort((a, b) => b - a);
  const [high, mid, low] = ranks;
  const flush = cards.every(card => suit(card) === suit(cards[0]));
  const wheel = high === ACE && mid === THREE && low === TWO;
  const straight = wheel || (high - low === 2 && high - mid === 1);
  const line = wheel ? [THREE, 0, 0] : ranks;

  const rated = (cat: number, ks: number[], name = HANDS[cat]) => {
    const score = ((cat * 13 + ks[0]) * 13 + ks[1]) * 13 + ks[2];
    return { score, cat, ks, name };
  };
  if (straight && flush)
    return rated(5, line, high === ACE && !wheel ? 'Chintă de culoare cu As' : undefined);
  if (high === low) return rated(4, ranks);
  if (straight) return rated(3, line);
  if (flush) return rated(2, ranks);
  if (high === mid || mid === low)
    return rated(1, [mid, high === mid ? low : high, 0], `Pereche de ${RANK_NAMES[mid]}`);
  return rated(0, ranks, `${RANK_NAMES[high]} mare`);
}

/** Returns whether the dealer qualifies, which takes a queen or better. */
const qualifies = ({ cat, ks }: Rated): boolean => cat > 0 || ks[0] >= QUEEN;

/** Returns whether a hand is worth another ante. The weakest such hand is queen, six, four. */
function shouldPlay({ cat, ks: [high, mid, low] }: Rated): boolean {
  if (cat > 0 || high >= KING) return true;
  return high === QUEEN && (mid >= SEVEN || (mid === SIX && low >= FOUR));
}

const advise = (rated: Rated): Advice => (shouldPlay(rated) ? 'play' : 'fold');

function view(s: TrioSession) {
  const open = s.phase === 'decide';
  const rated = s.player && evaluate(s.player);
  return {
    phase: s.phase,
    ante: s.ante,
    pp: s.pp,
    player: s.player,
    hand: rated?.name ?? '',
    advice: open && rated ? advise(rated) : null,
    last: open ? null : s.last,
  };
}

function make(ctx: LogicContext) {
  const { settings } = ctx;
  const rnd: Rnd = ctx.rnd ?? Math.random;
  const C = cfgOf(settings);

  function deal(s: TrioSession, prof: ProfileSnapshot, request?: Asked<'ante' | 'pp'>): TrioDeal {
    if (s.phase === 'decide') deny('dealt', 'Alege FOLD sau PLAY.');
    const ante = Math.floor(numberOf(fieldOf(request, 'ante')));
    const pp = Math.floor(numberOf(fieldOf(request, 'pp'))) || 0;
    if (!C.bets.includes(ante)) deny('bad_bet', 'Pariu invalid.');
    if (pp !== 0 && !C.bets.includes(pp)) deny('bad_bet', 'Pariul PERECHE+ e invalid.');
    if (Math.max(ante, pp) > maxBet(settings, prof.level))
      deny('bet_cap', 'Pariul depășește maximul nivelului.');
    const needed = 2 * ante + pp;
    if (prof.credit < needed) {
      const stakes = 'ante-ul, play-ul (încă un ante)';
      deny('credit', `Ai nevoie de ${needed} credite: ${stakes}${pp ? ' și PERECHE+' : ''}.`);
    }

    const totalBet = ante + pp;
    prof.credit -= totalBet;
    const levelUp = recordSpin(settings, prof, totalBet);
    const cards = shuffle(deck(), rnd);
    const player = cards.slice(0, 3);
    patch(s, { phase: 'decide', ante, pp, player, dealer: cards.slice(3, 6), last: null });
    const rated = evaluate(player);
    return {
      dealt: true,
      phase: 'decide',
      player,
      hand: rated.name,
      cat: rated.cat,
      ante,
      pp,
      totalBet,
      credit: prof.credit,
      levelUp,
      advice: advise(rated),
    };
  }

  /** Returns the cards of the current hand, or rejects the action if none has been dealt. */
  function open({ phase, player, dealer }: TrioSession) {
    if (phase !== 'decide' || !player || !dealer)
      return deny('not_dealt', 'Apasă DEAL ca să împarți cărțile.');
    return { player, dealer };
  }

  function settle(s: TrioSession, prof: ProfileSnapshot, stake: number) {
    const { player, dealer } = open(s);
    const { ante, pp } = s;
    const mine = evaluate(player);
    const his = evaluate(dealer);
    const plays = qualifies(his);
    const ahead = Math.sign(mine.score - his.score);

    let outcome: TrioOutcome = 'fold';
    if (stake) outcome = !plays ? 'noqual' : ahead > 0 ? 'win' : ahead < 0 ? 'lose' : 'push';
    const main = {
      fold: 0,
      noqual: 2 * ante + stake,
      win: 2 * ante + 2 * stake,
      push: ante + stake,
      lose: 0,
    }[outcome];
    const bonus = stake ? Math.floor(ante * C.ante[mine.cat]) : 0;
    const pay = C.pp[mine.cat];
    const ppWin = pay > 0 ? pp + Math.floor(pp * pay) : 0;
    const win = main + bonus + ppWin;

    prof.credit += win;
    prof.bestWin = Math.max(prof.bestWin, win);
    const last: TrioResult = {
      player,
      dealer,
      outcome,
      win,
      main,
      bonus,
      ppWin,
      hand: mine.name,
      cat: mine.cat,
      dealerHand: his.name,
      dealerCat: his.cat,
      qualifies: plays,
      ante,
      play: stake,
      pp,
      paid: ante + stake + pp,
    };
    patch(s, { phase: 'idle', last });
    return { phase: s.phase, credited: win, credit: prof.credit, totalBet: stake, ...last };
  }

  const fold = (s: TrioSession, prof: ProfileSnapshot) => settle(s, prof, 0);

  function play(s: TrioSession, prof: ProfileSnapshot) {
    open(s);
    if (prof.credit < s.ante) deny('credit', 'Credit insuficient pentru PLAY.');
    prof.credit -= s.ante;
    return settle(s, prof, s.ante);
  }

  return { C, deal, fold, play, view };
}

export const TrioPoker = {
  make,
  newSession,
  evaluate,
  qualifies,
  shouldPlay,
  cfgOf,
  HANDS,
  DEF,
  GameError,
};
