/*
 * Sets up a Jacks or Better video poker machine by handing the shared videoPoker factory this
 * game's texts, coin choice, pay table and gamble panel, then starts it. The stake callback fills
 * choice and royal5 from the config, and the pay table and the buttons read them afterwards. The
 * machine holds the total bet, which staked() splits into coins and coin value for the pay table
 * and the desk. Each refresh copies the current phase and bet to the page and decides which
 * buttons can be pressed.
 */
import '../../screens/gamble/hint.ts';
import '../../screens/gamble/ladder-top.ts';
import '../../screens/house/video-poker/machine.css';
import './vpdeluxe.css';
import { JacksOrBetter } from '../../../logic/house/jacks.ts';
import type { Reply } from '../../../logic/portal/calls.ts';
import { el, need } from '../../base/dom.ts';
import { fmt, setText } from '../../base/text.ts';
import { toast } from '../../base/toast.ts';
import { VeskProfile } from '../../player/profile.ts';
import { showLevel } from '../../screens/house/top-bar.ts';
import { cardGamble } from '../../screens/house/video-poker/card-gamble.ts';
import { videoPoker } from '../../screens/house/video-poker/machine.ts';
import { sound } from '../../screens/house/video-poker/sounds.ts';
import { coinTable } from './coin-table.ts';
import { coinChoice } from './coins.ts';

const COINS = [1, 2, 3, 4, 5];
const DENOMS = [1, 2, 5, 10, 20, 50];
/**
 * Lowest hand value that celebrate treats as a big win: from 6 up the player gets the big sound
 * and a toast, below that only the ordinary win sound.
 */
const FOUR = 6;
/** The cards shown before the first deal: ace to ten, in mixed suits. */
const SHOWCASE = [12, 24, 49, 35, 21];

/**
 * Unset until the stake callback has run, so refresh and the coin button depend on that having
 * happened first.
 */
let choice: ReturnType<typeof coinChoice>;
let royal5: number = JacksOrBetter.ROYAL5;

/**
 * Returns number and value of the coins: before a deal those of the chosen bet, then those of the
 * hand.
 */
function staked() {
  // A missing coin count is taken as the full five, so a bet of 50 then means 5 coins of 10. It
  // reads machine, which is declared below, and can therefore run only after videoPoker has
  // returned.
  const { bet, coins = COINS.length } = machine.staked();
  return { coins, denom: bet / coins };
}

const machine = videoPoker({
  game: 'vpdeluxe',
  hands: JacksOrBetter,
  cards: ['../starpoker/assets/cards/', 'back.webp?v=2', 52],
  handOptions: { heldLabel: 'ȚINUTĂ', holdLabel: 'ȚINE' },
  words: {
    idle: 'Alege pariul și apasă ÎMPARTE.',
    press: { idle: 'ÎMPARTE', dealt: 'SCHIMBĂ', win: 'ÎNCASEAZĂ' },
    made: hand => `Ai ${hand}! Păstrează cărțile și apasă SCHIMBĂ.`,
    choose: () => 'Ți-am marcat cărțile bune de ținut. Schimbă-le dacă vrei, apoi apasă SCHIMBĂ.',
    won: (hand, win) => `${hand}! Ai câștigat ${fmt(win)}. Încasezi sau dublezi?`,
    nothing: 'Nimic de data asta. Apasă ÎMPARTE pentru o mână nouă.',
    collected: paid => `Ai încasat ${fmt(paid)}. Apasă ÎMPARTE pentru o mână nouă.`,
    halved: (paid, left) => `Ai încasat ${fmt(paid)}. Joci mai departe cu ${fmt(left)}.`,
    gamble: 'Roșu sau negru? Ghicește culoarea cărții următoare.',
    guessed: win => `Ai ghicit! Câștig ${fmt(win)}. Mai dublezi sau încasezi?`,
    top: paid => `Ai urcat toată scara! Ai încasat ${fmt(paid)}.`,
    lost: 'Ai pierdut dublajul. Apasă ÎMPARTE pentru o mână nouă.',
    topTexts: { title: 'SCARA CÂȘTIGATĂ!', sub: 'Ai dublat până în vârf' },
    storedWin: win => `Ai de încasat ${fmt(win)}. Încasezi sau dublezi?`,
    dealt: 'Mâna ta te așteaptă: alege cărțile și apasă SCHIMBĂ.',
    noCredit: 'Credit insuficient. Ia bonusul din meniu sau micșorează pariul.',
  },
  stake(cfg) {
    const own = cfg as Reply<'GET /api/vpdeluxe/state'>['cfg'];
    const { coins = COINS, denoms = DENOMS } = own;
    // Keeps the built-in payout when the config names none. The pay table gets royal5 through a
    // function because coinTable is called while this options object is being built, before stake
    // can have set the value.
    royal5 = own.royal5 ?? royal5;
    choice = coinChoice(coins, denoms);
    return choice;
  },
  pays: coinTable(COINS, () => royal5, staked),
  panel: ({ deck }) => cardGamble(deck, 8),
  cardMs: [100, 150],
  idleCards: () => SHOWCASE,
  celebrate({ value, win }, hand) {
    sound(value >= FOUR ? 'big' : 'win');
    if (value >= FOUR) toast(`${hand.toLocaleUpperCase('ro')}! +${fmt(win)}`, 4000);
  },
  refresh() {
    const { S, house, gamble } = machine;
    const { coins, denom } = staked();
    showLevel(VeskProfile.maxBet());
    setText(need('coins'), coins);
    setText(need('denom'), `×${fmt(denom)}`);
    const button = (id: string) => need<HTMLButtonElement>(id);
    // The coin value can change only between hands, and only when more than one choice is allowed.
    button('btnDenom').disabled = S.phase !== 'idle' || house.busy || choice.allowed().length < 2;
    button('btnRules').disabled = house.busy;
    button('dblPanel').disabled = house.busy;
    button('dblPanel').classList.toggle('calls', S.phase === 'win' && !gamble.isOpen());
    // Passing 0 outside a win, or while the gamble is open, brings back the general invitation.
    showDoubleOffer(S.phase === 'win' && !gamble.isOpen() ? S.win : 0);
  },
  wire() {
    need('btnDenom').addEventListener('click', () => {
      choice.nextDenom();
      sound('hold');
      machine.refresh();
    });
    need('dblPanel').addEventListener('click', machine.gamble.open);
  },
  credits: ['credit', 'credit2'],
  giveWay: '#btnDeal',
});

/** Updates the panel beside the pay table, which says how much the player can win by doubling. */
function showDoubleOffer(win: number): void {
  const lines = win
    ? [el('span', {}, 'Dublează'), el('b', {}, fmt(win)), el('span', {}, `în ${fmt(2 * win)}!`)]
    : ['Câștigă o mână,', 'apoi dublează-ți', 'câștigul!'].map(line => el('span', {}, line));
  const text = need('dblTxt');
  // The amount on display is kept in data-win, so repeated refreshes with the same win leave the
  // elements alone. The attribute is missing at first, which lets even a win of 0 draw its text
  // once.
  if (text.dataset.win === String(win)) return;
  text.dataset.win = String(win);
  text.replaceChildren(...lines);
}

// Comes last because the callbacks read machine, which must have been assigned by then.
machine.start();
