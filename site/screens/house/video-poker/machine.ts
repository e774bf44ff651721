import { patch } from '../../../../logic/base/patch.ts';
import type { DrawReply, VideoPokerSession } from '../../../../logic/house/video-poker.ts';
import type { Reply } from '../../../../logic/portal/calls.ts';
import { byId, need } from '../../../base/dom.ts';
import { countUp, wait } from '../../../base/motion.ts';
import { scope } from '../../../base/scope.ts';
import { fmt, setText } from '../../../base/text.ts';
import { VeskProfile } from '../../../player/profile.ts';
import type { Bets } from '../bets.ts';
import { houseGame } from '../game.ts';
import { gameKeys } from '../keys.ts';
import { cardDeck, type Deck, handRow } from './cards.ts';
import { createGamble, type GamblePanel } from './gamble.ts';
import type { PayTable } from './pays.ts';
import { loadMachineSounds, sound } from './sounds.ts';

// Controls a video poker machine: deal, hold, draw, collect, take half of a win, gamble, and
// continue a stored game. Each page provides its own cards, texts, pay table and gamble.

type Phase = VideoPokerSession['phase'];
type Actions = ReturnType<typeof VeskProfile.vpoker>;

export type Opening = Reply<'GET /api/vpoker/state'>;

/** Texts of the machine; functions receive amounts as numbers. */
export interface Words {
  idle: string;
  /** Label of the main button in each phase. */
  press: Record<Phase, string>;
  /**
   * Messages after the deal: the hand already pays (`made`), or the player has to choose cards
   * (`choose`).
   */
  made(hand: string): string;
  choose(cards: number[]): string;
  won(hand: string, win: number): string;
  nothing: string;
  collected(paid: number): string;
  halved(paid: number, left: number): string;
  gamble?: string;
  guessed(win: number): string;
  top(paid: number): string;
  lost: string;
  /**
   * Title and subtitle of the celebration at the top of the ladder, if the ladder isn't a pyramid.
   */
  topTexts?: { title: string; sub: string };
  /** Message about a win left over from an earlier visit. */
  storedWin(win: number): string;
  dealt: string;
  /** Message if the stake is higher than the credit. */
  noCredit?: string;
}

/**
 * Manages the stake of the next hand: one of the allowed bets, and on some machines a number of
 * coins.
 */
type Stake = Pick<Bets, 'chosen' | 'next' | 'choose'> & { readonly coins?: number };

interface MachineOptions {
  game: Parameters<typeof VeskProfile.vpoker>[0];
  hands: {
    HANDS: readonly { name: string }[];
    winMask(hand: number[], value: number): boolean[];
    suggestHold(hand: number[]): boolean[];
  };
  /** Folder of the card pictures, file name of the back, and number of cards. */
  cards: [folder: string, back: string, count: number];
  handOptions?: Omit<Parameters<typeof handRow>[1], 'deck' | 'toggle'>;
  words: Words;
  stake(cfg: Opening['cfg']): Stake;
  pays: PayTable;
  panel(machine: Machine): GamblePanel;
  /** Milliseconds between two cards, at the deal and at the draw. */
  cardMs: [deal: number, draw: number];
  /**
   * Returns the cards to show while no hand is being played; `last` is the previous hand, if there
   * is one.
   */
  idleCards(last: number[] | null): number[];
  /** Returns whether the machine preselects the recommended cards after a deal. */
  preselects?(): boolean;
  jackpot?(amount: number): void;
  /** Called when a hand has won: shows and plays the page's own effects. */
  celebrate(reply: DrawReply, hand: string): void;
  /** Removes marks that only this page has. */
  clearMarks?(): void;
  refresh?(): void;
  resume?(opening: Opening): void;
  wire?(opening: Opening): void;
  /** Handles keys that only this machine uses. */
  key?(key: string): void;
  giveWay?: string;
  credits?: string[];
}

const INDEXES = [0, 1, 2, 3, 4];
/** Duration of the animation that turns a card face up. */
const TURN_MS = 220;
/**
 * The main button keeps its action at least this long after a press. Otherwise, a deliberate press
 * right after the change would be taken for the second one of a double click and ignored.
 */
const ACTION_MS = 300;
const NONE = [false, false, false, false, false];

/** The game as it is shown on the screen. */
interface State {
  phase: Phase;
  hand: number[];
  held: boolean[];
  /** The cards that the machine recommends holding. */
  advice: boolean[];
  bet: number;
  coins?: number;
  win: number;
  value: number;
}

/** What the modules of a page may use of their machine. */
export interface Machine {
  S: State;
  house: Pick<ReturnType<typeof houseGame<Actions>>, 'act' | 'busy' | 'showCredit'>;
  deck: Deck;
  say(text: string): void;
  clearMarks(): void;
  refresh(): void;
  half(): void;
}

export function videoPoker(face: MachineOptions) {
  const { hands, words, pays } = face;
  const S: State = {
    phase: 'idle',
    hand: [],
    held: [...NONE],
    advice: [...NONE],
    bet: 0,
    win: 0,
    value: -1,
  };
  const [folder, back, count] = face.cards;
  const deck = cardDeck(folder, back);
  const row = handRow(need('hand'), { deck, toggle, ...face.handOptions });
  const button = (id: string) => need<HTMLButtonElement>(id);
  let cfg: Opening['cfg'];
  let stake: Stake;

  const house = houseGame({
    actions: () => VeskProfile.vpoker(face.game),
    resume,
    wire,
    refresh,
    smallestStake: () => Math.min(...cfg.bets),
    nextFocus: () => button('btnDeal'),
    creditIds: face.credits,
    errorMs: [2400, 2400],
    fallbackError: 'Eroare',
  });

  const name = (value: number): string => hands.HANDS[value].name;
  const say = (text: string): void => setText(need('msg'), text);

  function clearMarks(): void {
    row.mark();
    pays.mark();
    face.clearMarks?.();
  }

  /**
   * Returns the stake that applies now: the chosen one before a deal, afterwards that of the hand.
   */
  const staked = () =>
    S.phase === 'idle' ? { bet: stake.chosen, coins: stake.coins } : { bet: S.bet, coins: S.coins };

  function refresh(): void {
    const { phase, win } = S;
    const { busy } = house;
    const idle = phase === 'idle' && !busy;
    const { bet } = staked();
    setText(byId('bet'), fmt(bet));
    setText(need('win'), fmt(win));
    need('winBox').classList.toggle('won', win > 0);
    pays.show(cfg.pays, bet);
    row.hold(S.held);
    need('hand').dataset.phase = phase;

    button('betMinus').disabled = !idle || stake.next(-1) === undefined;
    button('betPlus').disabled = !idle || stake.next(1) === undefined;
    button('btnGamble').hidden = phase !== 'win' || gamble.isOpen();
    button('btnGamble').disabled = busy;
    const half = byId<HTMLButtonElement>('btnHalf');
    if (half) {
      half.hidden = phase !== 'win' || win < 2;
      half.disabled = busy;
    }
    const main = button('btnDeal');
    main.disabled = busy;
    main.dataset.phase = phase;
    setText(need('dealTxt'), words.press[phase]);
    gamble.refresh();
    face.refresh?.();
  }

  function hold(held: boolean[]): void {
    if (S.phase !== 'dealt' || house.busy) return;
    S.held = [...held];
    sound('hold');
    row.hold(S.held);
  }

  function toggle(index: number): void {
    hold(S.held.map((held, each) => (each === index ? !held : held)));
  }

  async function deal(): Promise<void> {
    if (house.busy || !house.canAfford(stake.chosen, words.noCredit)) return;
    await house.act(async calls => {
      clearMarks();
      const reply = await calls.deal(stake.chosen, stake);
      sound('coin');
      const { hand, bet, value, suggest, coins = stake.coins } = reply;
      const held = face.preselects?.() === false ? [...NONE] : [...suggest];
      patch(S, { phase: 'dealt', hand, bet, coins, value, held, advice: suggest, win: 0 });
      face.jackpot?.(reply.jackpot);
      house.showCredit();
      row.hold(held);
      row.cover(INDEXES);
      await row.reveal(hand, INDEXES, face.cardMs[0], () => sound('flip'));
      // The player can exchange cards only when all of them can be seen.
      await wait(TURN_MS);
      if (value >= 0) pays.mark('maybe', value);
      say(value >= 0 ? words.made(name(value)) : words.choose(hand));
      return reply;
    });
  }

  const draw = (): Promise<void> =>
    house.act(async calls => {
      const kept = wait(ACTION_MS);
      pays.mark();
      const reply = await calls.draw(S.held);
      scope.GambleHint?.set(reply.hint);
      const changed = INDEXES.filter(index => !S.held[index]);
      const { phase, hand, value, win } = reply;
      row.cover(changed);
      patch(S, { phase, hand, value, win, held: [...NONE] });
      gamble.restart();
      row.hold(S.held);
      await row.reveal(hand, changed, face.cardMs[1], () => sound('flip'));
      await Promise.all([wait(150), kept]);
      face.jackpot?.(reply.jackpotNow);
      if (win <= 0) {
        say(words.nothing);
        row.mark(NONE);
        return;
      }
      pays.mark('hit', value);
      row.mark(reply.mask);
      face.celebrate(reply, name(value));
      say(words.won(name(value), win));
      await countUp(need('win'), 0, win, 600);
    });

  async function collect(): Promise<void> {
    if (S.win <= 0) return;
    await house.act(async calls => {
      const kept = wait(ACTION_MS);
      const { credited } = await calls.collect();
      gamble.end();
      sound('count');
      patch(S, { win: 0, phase: 'idle' });
      house.showCredit(500);
      say(words.collected(credited));
      clearMarks();
      await kept;
    });
  }

  async function half(): Promise<void> {
    if (S.win < 2) return;
    await house.act(async calls => {
      const reply = await calls.half();
      scope.GambleHint?.set(reply.hint);
      S.win = reply.win;
      house.showCredit();
      sound('count');
      say(words.halved(reply.credited, reply.win));
      gamble.halved();
    });
  }

  /** Handles the main button: draws, collects or deals, depending on the phase. */
  function press(event: Event): void {
    if (!house.isReady(event)) return;
    if (S.phase === 'dealt') void draw();
    else if (S.phase === 'win') void collect();
    else void deal();
  }

  function resume(opening: Opening): void {
    const { session } = opening;
    cfg = opening.cfg;
    stake ??= face.stake(cfg);
    gamble.setMaxSteps(cfg.maxGambleSteps ?? 5);
    scope.GambleHint?.set(session.hint);
    clearMarks();
    const { phase, win, value, bet, coins } = session;
    const hand = phase === 'idle' || !session.hand ? face.idleCards(session.hand) : session.hand;
    // `session.held` applies only until the draw; afterwards it still lists the cards that were
    // kept. If the page already shows this dealt hand, the cards that the player has selected there
    // stay held.
    const same = S.phase === 'dealt' && `${hand}` === `${S.hand}`;
    const held = phase === 'dealt' ? (same ? S.held : [...session.held]) : [...NONE];
    patch(S, { phase, hand, win, value, bet, coins, held });
    if (phase === 'dealt') S.advice = hands.suggestHold(hand);
    if (phase !== 'win') gamble.end();
    if (phase !== 'idle') gamble.restart(session.gStep, session.gHist);
    row.show(hand);
    if (phase === 'win') {
      pays.mark('hit', value);
      row.mark(hands.winMask(hand, value));
    }
    say({ idle: words.idle, dealt: words.dealt, win: words.storedWin(win) }[phase]);
    face.jackpot?.(opening.jackpot);
    face.resume?.(opening);
  }

  /** Changes the stake, if the level allows it. */
  function choose(next: number | undefined, effect: 'hold' | 'coin' = 'hold'): void {
    stake.choose(next);
    sound(effect);
    refresh();
  }

  function wire(opening: Opening): void {
    const click = (id: string, run: (event: Event) => void) =>
      byId(id)?.addEventListener('click', run);
    click('btnDeal', press);
    click('betMinus', () => choose(stake.next(-1)));
    click('betPlus', () => choose(stake.next(1)));
    click('btnHalf', half);
    click('btnGamble', gamble.open);
    gameKeys({
      press,
      other(key) {
        if (key >= '1' && key <= '5') toggle(Number(key) - 1);
        else face.key?.(key);
      },
      ignoredAfterClick: face.giveWay,
    });
    face.wire?.(opening);
    void deck.loadAll(count);
  }

  const machine: Machine = { S, house, deck, say, clearMarks, refresh, half };
  const gamble = createGamble(machine, face.panel(machine), words);

  return {
    ...machine,
    gamble,
    hold,
    staked,
    choose,
    collect,
    start(): void {
      loadMachineSounds();
      void house.start();
    },
  };
}
