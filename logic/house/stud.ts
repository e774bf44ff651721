import { type CardIndex, deck } from '../base/cards.ts';
import { type Rnd, shuffle } from '../base/chance.ts';
import { deny, GameError } from '../base/error.ts';
import { fieldOf, list, numberOf } from '../base/input.ts';
import { patch } from '../base/patch.ts';
import type { Asked, LevelUp, LogicContext, ProfileSnapshot, Settings } from '../base/records.ts';
import { eval5, type HandValue, handName, planDraw } from '../poker/rating.ts';
import { maxBet, recordSpin } from '../portal/levels.ts';
import { betsOf, DEALER_BETS, paysOf } from './config.ts';

// Five-card poker against the dealer, who shows one card. The player folds, or raises by twice the
// ante. In Oasis Poker, the player can pay to exchange cards first.

const HANDS = [
  'Carte mare',
  'Pereche',
  'Două perechi',
  'Trei de un fel',
  'Chintă',
  'Culoare',
  'Full House',
  'Careu',
  'Chintă de culoare',
  'Chintă roială',
];
const ROYAL = 9;
const [ACE, KING] = [12, 11];

interface StudConfig {
  /** What the raise wins with each hand, as a multiple of the raise. */
  pays: number[];
  bets: number[];
  /** Whether the player can exchange cards. */
  swap: boolean;
}

const VARIANTS: Record<string, Pick<StudConfig, 'pays' | 'swap'>> = {
  caribbean: { swap: false, pays: [1, 1, 2, 3, 4, 5, 7, 20, 50, 100] },
  oasis: { swap: true, pays: [1, 1, 2, 3, 4, 5, 6, 15, 40, 100] },
};

type StudOutcome = 'fold' | 'noqual' | 'win' | 'push' | 'lose';

export interface StudResult {
  player: CardIndex[];
  dealer: CardIndex[];
  outcome: StudOutcome;
  /** Credits returned to the player, including stakes. */
  win: number;
  hand: string;
  cat: number;
  dealerHand: string;
  qualifies: boolean;
  ante: number;
  raise: number;
  /** Everything that the player staked in this hand. */
  paid: number;
}

export interface StudSession {
  phase: 'idle' | 'decide';
  ante: number;
  player: CardIndex[] | null;
  /**
   * The dealer's cards. Clients may only see the first one until the hand is over. The deck must
   * never be sent to a client.
   */
  dealer: CardIndex[] | null;
  deck: CardIndex[] | null;
  swapped: boolean;
  paid: number;
  last: StudResult | null;
}

export type StudView = ReturnType<typeof view>;
export type StudDeal = {
  dealt: true;
  phase: 'decide';
  player: CardIndex[];
  dealerUp: CardIndex;
  hand: string;
  cat: number;
  ante: number;
  totalBet: number;
  credit: number;
  levelUp: LevelUp | null;
  suggest: number[];
};

const newSession = (): StudSession => ({
  phase: 'idle',
  ante: 0,
  player: null,
  dealer: null,
  deck: null,
  swapped: false,
  paid: 0,
  last: null,
});

function cfgOf(settings: Settings, game = 'caribbean'): StudConfig {
  const variant = fieldOf(VARIANTS, game) as (typeof VARIANTS)[string] | undefined;
  if (!variant) throw new Error(`No game against the dealer is called "${game}"`);
  const section = fieldOf(settings, game);
  return {
    pays: paysOf(fieldOf(section, 'pays'), variant.pays),
    bets: betsOf(fieldOf(section, 'bets'), DEALER_BETS),
    swap: variant.swap,
  };
}

function evaluate(cards: CardIndex[]) {
  const rated = eval5(cards);
  const royal = rated.cat === 8 && rated.ks[0] === ACE;
  return { ...rated, cat: royal ? ROYAL : rated.cat, name: handName(rated) };
}

/** Returns whether the dealer qualifies, which takes ace and king or a better hand. */
const qualifies = ({ cat, ks }: Pick<HandValue, 'cat' | 'ks'>): boolean =>
  cat > 0 || (ks[0] === ACE && ks[1] === KING);

const suggestSwap = (cards: CardIndex[]): number[] => planDraw(cards);

function view(s: StudSession) {
  const open = s.phase === 'decide';
  return {
    phase: s.phase,
    ante: s.ante,
    player: s.player,
    dealerUp: open && s.dealer ? s.dealer[0] : null,
    swapped: s.swapped,
    hand: s.player ? evaluate(s.player).name : '',
    last: open ? null : s.last,
  };
}

function make(ctx: LogicContext) {
  const { settings, game } = ctx;
  const rnd: Rnd = ctx.rnd ?? Math.random;
  const C = cfgOf(settings, game);

  function deal(s: StudSession, prof: ProfileSnapshot, request?: Asked<'ante'>): StudDeal {
    if (s.phase === 'decide') deny('dealt', 'Alege FOLD sau RAISE.');
    const ante = Math.floor(numberOf(fieldOf(request, 'ante')));
    if (!C.bets.includes(ante)) deny('bad_bet', 'Pariu invalid.');
    if (ante > maxBet(settings, prof.level)) deny('bet_cap', 'Pariul depășește maximul nivelului.');
    if (prof.credit < 3 * ante)
      deny('credit', `Ai nevoie de ${3 * ante} credite: ante-ul plus raise-ul (2 × ante).`);

    prof.credit -= ante;
    const levelUp = recordSpin(settings, prof, ante);
    const cards = shuffle(deck(), rnd);
    const player = cards.splice(0, 5);
    const dealer = cards.splice(0, 5);
    patch(s, { phase: 'decide', ante, player, dealer, deck: cards });
    patch(s, { swapped: false, paid: ante, last: null });
    const { name: hand, cat } = evaluate(player);
    return {
      dealt: true,
      phase: 'decide',
      player,
      dealerUp: dealer[0],
      hand,
      cat,
      ante,
      totalBet: ante,
      credit: prof.credit,
      levelUp,
      suggest: C.swap ? suggestSwap(player) : [],
    };
  }

  /** Returns the cards of the current hand, or rejects the action if none has been dealt. */
  function open(s: StudSession) {
    const { phase, player, dealer, deck } = s;
    if (phase !== 'decide' || !player || !dealer || !deck)
      return deny('not_dealt', 'Apasă DEAL ca să împarți cărțile.');
    return { player, dealer, deck };
  }

  function swap(s: StudSession, prof: ProfileSnapshot, request?: Asked<'idx'>) {
    if (!C.swap) deny('no_swap', 'Schimbul de cărți e doar la Oasis Poker.');
    const { player, deck } = open(s);
    if (s.swapped) deny('swapped', 'Ai schimbat deja cărțile la această mână.');
    const wanted = new Set(list(fieldOf(request, 'idx')).map(numberOf));
    const indexes = [...wanted].filter(index => [0, 1, 2, 3, 4].includes(index));
    if (indexes.length === 0) deny('none', 'Alege cărțile pe care le schimbi.');
    const cost = s.ante * indexes.length;
    const needed = cost + 2 * s.ante;
    if (prof.credit < needed)
      deny(
        'credit',
        `Ai nevoie de ${needed} credite: schimbul (${indexes.length} × ante) și raise-ul (2 × ante).`,
      );

    prof.credit -= cost;
    const hand = player.map((card, index) =>
      indexes.includes(index) ? deck[indexes.indexOf(index)] : card,
    );
    s.player = hand;
    s.deck = deck.slice(indexes.length);
    s.paid += cost;
    s.swapped = true;
    const { name, cat } = evaluate(hand);
    return {
      phase: s.phase,
      player: hand,
      swappedIdx: indexes,
      hand: name,
      cat,
      cost,
      totalBet: cost,
      credit: prof.credit,
    };
  }

  function settle(s: StudSession, prof: ProfileSnapshot, raise: number) {
    const { player, dealer } = open(s);
    const { ante } = s;
    const mine = evaluate(player);
    const his = evaluate(dealer);
    const plays = qualifies(his);
    const ahead = Math.sign(mine.score - his.score);

    let outcome: StudOutcome = 'fold';
    if (raise) outcome = !plays ? 'noqual' : ahead > 0 ? 'win' : ahead < 0 ? 'lose' : 'push';
    const win = {
      fold: 0,
      noqual: 2 * ante + raise,
      win: 2 * ante + raise + Math.floor(raise * C.pays[mine.cat]),
      push: ante + raise,
      lose: 0,
    }[outcome];

    prof.credit += win;
    prof.bestWin = Math.max(prof.bestWin, win);
    const last: StudResult = {
      player,
      dealer,
      outcome,
      win,
      hand: mine.name,
      cat: mine.cat,
      dealerHand: his.name,
      qualifies: plays,
      ante,
      raise,
      paid: s.paid + raise,
    };
    patch(s, { phase: 'idle', deck: null, last });
    return { phase: s.phase, credited: win, credit: prof.credit, totalBet: raise, ...last };
  }

  const fold = (s: StudSession, prof: ProfileSnapshot) => settle(s, prof, 0);

  function raise(s: StudSession, prof: ProfileSnapshot) {
    open(s);
    const stake = 2 * s.ante;
    if (prof.credit < stake) deny('credit', 'Credit insuficient pentru raise.');
    prof.credit -= stake;
    return settle(s, prof, stake);
  }

  return { C, deal, swap, fold, raise, view };
}

export const StudPoker = {
  make,
  newSession,
  evaluate,
  qualifies,
  cfgOf,
  HANDS,
  DEFAULT_PAYS: VARIANTS.caribbean.pays,
  VARIANTS,
  GameError,
  suggestSwap,
};
