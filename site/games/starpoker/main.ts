/*
 * Sets up the shared video poker machine for the game with a joker and starts it as soon as the
 * module loads. The game supplies its hands, cards, texts, pay table and doubling panel, and the
 * machine calls the functions among them when it needs them. The page's markup must already be in
 * the document, because the pay table looks up its element at once. Imports without names are
 * there for their side effects.
 */
import '../../screens/gamble/hint.ts';
import '../../screens/gamble/ladder-top.ts';
import '../../screens/house/video-poker/machine.css';
import './starpoker.css';
import { JOKER } from '../../../logic/house/cards.ts';
import { HANDS, suggestHold, winMask } from '../../../logic/house/joker-hands.ts';
import { need } from '../../base/dom.ts';
import { fmt, setText } from '../../base/text.ts';
import { toast } from '../../base/toast.ts';
import { betChoice } from '../../screens/house/bets.ts';
import { videoPoker } from '../../screens/house/video-poker/machine.ts';
import { payTable } from '../../screens/house/video-poker/pays.ts';
import { sound } from '../../screens/house/video-poker/sounds.ts';
import { cardsAndLadder } from './ladder.ts';

/** Order of the hands in the pay table; on this machine, five of a kind pays the most. */
const ORDER = [7, 8, 6, 5, 4, 3, 2, 1, 0];
/**
 * The cards shown before the first deal: 8 of hearts, 10 of diamonds, 8 of spades, joker, 10 of
 * spades.
 */
const OPENING = [19, 34, 6, JOKER, 8];

// `payTable` runs while this object is being built, whereas `stake`, `panel` and the other
// functions wait for the machine to call them. `ORDER` holds indexes into `HANDS`, so it has to be
// adapted when that list changes.
videoPoker({
  game: 'starpoker',
  hands: { HANDS, suggestHold, winMask },
  cards: ['assets/cards/', 'back.webp', JOKER + 1],
  handOptions: { heldLabel: 'HOLD' },
  words: {
    idle: 'Jocul s-a terminat. Alege pariul.',
    press: { idle: 'DEAL', dealt: 'DRAW', win: 'ÎNCASEAZĂ' },
    made: hand => `Ai ${hand}! Păstrează cărțile și apasă DRAW.`,
    choose: () => 'Alege cărțile pe care le păstrezi (HOLD), apoi apasă DRAW.',
    won: (hand, win) => `${hand}! Ai câștigat ${fmt(win)}. Încasezi sau dublezi?`,
    nothing: 'Jocul s-a terminat. Alege pariul și apasă DEAL.',
    collected: paid => `Ai încasat ${fmt(paid)}. Alege pariul și apasă DEAL.`,
    // Cashing in half pays one part and keeps the rest in play, so this text needs both amounts.
    halved: (paid, left) => `Ai încasat ${fmt(paid)}. Joci mai departe cu ${fmt(left)}.`,
    gamble: 'Roșu sau negru? Ghicește culoarea cărții următoare.',
    guessed: win => `Ai ghicit! Câștig ${fmt(win)}. Mai dublezi sau încasezi?`,
    top: paid => `Ai urcat toată scara! Ai încasat ${fmt(paid)}.`,
    lost: 'Ai pierdut dublajul. Alege pariul și apasă DEAL.',
    topTexts: { title: 'SCARA CÂȘTIGATĂ!', sub: 'Ai dublat până în vârf' },
    storedWin: win => `Ai de încasat ${fmt(win)}. Încasezi sau dublezi?`,
    dealt: 'Mâna ta te așteaptă: alege cărțile și apasă DRAW.',
  },
  stake: cfg => betChoice('veskora_sp_bet', cfg.bets),
  pays: payTable(need('pays'), HANDS, ORDER),
  panel: ({ deck }) => cardsAndLadder(deck),
  cardMs: [100, 150],
  // Hands out the same array at each call, so the receiver must not change it.
  idleCards: () => OPENING,
  jackpot: amount => setText(need('mini'), fmt(amount)),
  celebrate({ jackpot }) {
    sound('win');
    // An ordinary win ends here with just its sound. The rest is for a jackpot above zero.
    if (jackpot <= 0) return;
    sound('big');
    need('miniRow').classList.add('hit');
    toast(`MINIBONUS: +${fmt(jackpot)}!`, 4000);
  },
  // Takes back the mark set by `celebrate`, which would otherwise stay on the row.
  clearMarks: () => need('miniRow').classList.remove('hit'),
}).start();
