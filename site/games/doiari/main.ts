/*
 * Sets up a video poker game in which twos are wild by handing the shared machine its rules,
 * texts, bets and callbacks. The machine runs the phases and calls back for wording, celebration
 * and button state. `bets` and `machine` are shared between the callbacks, so they must be set
 * before refresh runs; start is therefore called last.
 */
import '../../screens/gamble/hint.ts';
import '../../screens/gamble/ladder-top.ts';
import '../../screens/house/video-poker/machine.css';
import './doiari.css';
import { HANDS, isDeuce, suggestHold, winMask } from '../../../logic/house/deuces-hands.ts';
import { need } from '../../base/dom.ts';
import { fmt } from '../../base/text.ts';
import { toast } from '../../base/toast.ts';
import { type Bets, betChoice } from '../../screens/house/bets.ts';
import { showLevel } from '../../screens/house/top-bar.ts';
import { cardGamble } from '../../screens/house/video-poker/card-gamble.ts';
import { videoPoker } from '../../screens/house/video-poker/machine.ts';
import { payTable } from '../../screens/house/video-poker/pays.ts';
import { sound } from '../../screens/house/video-poker/sounds.ts';

/**
 * Lowest hand value that gets the big sound and a toast; hands below it get the ordinary win
 * sound.
 */
const WILD_ROYAL = 7;
/**
 * Cards shown before the first deal: two of hearts, king of spades, queen of diamonds, two of
 * clubs, nine of spades.
 */
const SHOWCASE = [13, 11, 36, 39, 7];

/**
 * Assigned when the machine asks for the stake, and read in refresh.
 */
let bets: Bets;

/**
 * Words the advice by the number of twos: none gives the plain instruction, one the singular and
 * more the plural.
 */
function choose(cards: number[]): string {
  const deuces = cards.filter(isDeuce).length;
  if (deuces === 0) return 'Alege cărțile pe care le ții (ȚINE), apoi apasă SCHIMBĂ.';
  const word = deuces === 1 ? 'doiar (joker)' : 'doiari (jokeri)';
  return `Ai ${deuces} ${word}! Alege ce ții și apasă SCHIMBĂ.`;
}

const machine = videoPoker({
  game: 'doiari',
  hands: { HANDS, suggestHold, winMask },
  cards: ['../starpoker/assets/cards/', 'back.webp?v=2', 52],
  handOptions: { holdLabel: 'ȚINE', wild: isDeuce },
  words: {
    idle: 'Alege pariul și apasă ÎMPARTE.',
    press: { idle: 'ÎMPARTE', dealt: 'SCHIMBĂ', win: 'ÎNCASEAZĂ' },
    made: hand => `Ai ${hand}! Păstrează cărțile și apasă SCHIMBĂ.`,
    choose,
    won: (hand, win) => `${hand}! Ai câștigat ${fmt(win)}. Încasezi sau dublezi?`,
    nothing: 'Nimic de data asta. Alege pariul și apasă ÎMPARTE.',
    collected: paid => `Ai încasat ${fmt(paid)}. Alege pariul și apasă ÎMPARTE.`,
    halved: (paid, left) => `Ai încasat ${fmt(paid)}. Joci mai departe cu ${fmt(left)}.`,
    gamble: 'Roșu sau negru? Ghicește culoarea cărții următoare.',
    guessed: win => `Ai ghicit! Câștig ${fmt(win)}. Mai dublezi sau încasezi?`,
    top: paid => `Ai urcat toată scara! Ai încasat ${fmt(paid)}.`,
    lost: 'Ai pierdut dublajul. Alege pariul și apasă ÎMPARTE.',
    topTexts: { title: 'SCARA CÂȘTIGATĂ!', sub: 'Ai dublat până în vârf' },
    storedWin: win => `Ai de încasat ${fmt(win)}. Încasezi sau dublezi?`,
    dealt: 'Mâna ta te așteaptă: alege cărțile și apasă SCHIMBĂ.',
  },
  // Returns the bet choice to the machine and also keeps it, because refresh needs the allowed
  // bets.
  stake: cfg => (bets = betChoice('veskora_dw_bet', cfg.bets)),
  pays: payTable(need('pays'), HANDS),
  panel: ({ deck }) => cardGamble(deck),
  cardMs: [100, 150],
  idleCards: () => SHOWCASE,
  celebrate({ value, win }, hand) {
    sound(value >= WILD_ROYAL ? 'big' : 'win');
    // Upper case follows Romanian rules, so letters with diacritics in hand names are converted
    // too.
    if (value >= WILD_ROYAL) toast(`${hand.toLocaleUpperCase('ro')}! +${fmt(win)}`, 4000);
  },
  refresh() {
    // The last allowed bet is passed on, or undefined if there is none.
    showLevel(bets.allowed().at(-1));
    const hint = need<HTMLButtonElement>('btnHint');
    // The suggestion makes sense only between the deal and the exchange, when cards can still be
    // held.
    hint.hidden = machine.S.phase !== 'dealt';
    hint.disabled = machine.house.busy;
  },
  wire: () =>
    need('btnHint').addEventListener('click', () => {
      // Puts the machine's own advice back after the player has changed the held cards.
      machine.hold(machine.S.advice);
      toast('Ți-am marcat cărțile bune de ținut', 1600);
    }),
  credits: ['credit', 'credit2'],
  giveWay: '.deeds *, .boxes *, .keep',
});
machine.start();
