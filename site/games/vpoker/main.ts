/*
 * Sets up the joker video poker machine with its jackpot, automatic hold and pyramid gamble. The
 * stake callback creates the bet choice that refresh and the MAX button use later, and the hold
 * setting is shared by the texts, the machine and its toggle button. The wire callback connects
 * the extra buttons and the jackpot news once an opening state is there. With a remote profile,
 * the jackpot amount is also fetched again at intervals.
 */
import '../../base/dome.css';
import '../../screens/house/video-poker/machine.css';
import '../../screens/gamble/effects.ts';
import './vpoker.css';
import { JOKER } from '../../../logic/house/cards.ts';
import { HANDS, suggestHold, winMask } from '../../../logic/house/joker-hands.ts';
import { need } from '../../base/dom.ts';
import { device } from '../../base/storage.ts';
import { fmt, setText } from '../../base/text.ts';
import { toast } from '../../base/toast.ts';
import { VeskProfile } from '../../player/profile.ts';
import { type Bets, betChoice } from '../../screens/house/bets.ts';
import { showLevel } from '../../screens/house/top-bar.ts';
import { type Opening, videoPoker, type Words } from '../../screens/house/video-poker/machine.ts';
import { payTable } from '../../screens/house/video-poker/pays.ts';
import { sound } from '../../screens/house/video-poker/sounds.ts';
import { bigWin } from './big-win.ts';
import { pyramid } from './pyramid.ts';

/**
 * Only a stored '0' turns the automatic hold off, so a player with nothing stored starts with it
 * on.
 */
let autoHold = device.read('veskora_vp_auto') !== '0';
let bets: Bets;

const words: Words = {
  idle: 'Alege pariul și apasă DEAL',
  press: { idle: 'DEAL', dealt: 'DRAW', win: 'ÎNCASEAZĂ' },
  made: hand => `Ai ${hand}! Ține cărțile și apasă DRAW`,
  // A function rather than a fixed text, so it follows the toggle during play.
  choose: () =>
    autoHold
      ? 'AUTO HOLD a ales cărțile. Schimbă-le dacă vrei, apoi DRAW'
      : 'Atinge cărțile pe care le ții, apoi apasă DRAW',
  won: (hand, win) => `${hand}: ai câștigat ${fmt(win)}! Încasezi sau dublezi?`,
  nothing: 'Nicio combinație. Apasă DEAL pentru o mână nouă',
  collected: paid => `Ai încasat ${fmt(paid)}. Apasă DEAL pentru o mână nouă`,
  halved: (paid, left) => `Ai încasat ${fmt(paid)}. Mai joci cu ${fmt(left)}`,
  guessed: win => `Ai ghicit! Câștig ${fmt(win)}. Mai dublezi sau încasezi?`,
  top: paid => `Ai urcat toată piramida! Ai încasat ${fmt(paid)}`,
  lost: 'Ai pierdut dublajul. Apasă DEAL pentru o mână nouă',
  storedWin: win => `Ai de încasat ${fmt(win)}. Încasezi sau dublezi?`,
  dealt: 'Mâna ta te așteaptă: alege cărțile și apasă DRAW',
};

const machine = videoPoker({
  game: 'vpoker',
  hands: { HANDS, suggestHold, winMask },
  cards: ['assets/cards/', 'back.webp', JOKER + 1],
  handOptions: { heldLabel: 'HOLD' },
  words,
  // Stores the choice as well as returning it, because refresh and the MAX button need it too.
  stake: cfg => (bets = betChoice('veskora_vp_bet', cfg.bets)),
  pays: payTable(need('paytable'), HANDS),
  panel: ({ deck }) => pyramid(deck),
  cardMs: [90, 140],
  // Shows the previous hand if there is one, otherwise random cards.
  idleCards: last => last ?? someCards(),
  preselects: () => autoHold,
  jackpot: amount => setText(need('jackpot'), fmt(amount)),
  // A jackpot goes first and hides the ordinary big win. Without one, the title appears from 25
  // times the bet: a bet of 4 needs a win of 100. The usual win sound plays in every case.
  celebrate({ win, bet, jackpot }, hand) {
    if (jackpot > 0) {
      need('jpBox').classList.add('hot');
      setTimeout(() => need('jpBox').classList.remove('hot'), 6000);
      bigWin('JACKPOT!', win);
    } else if (win >= 25 * bet) bigWin(hand.toLocaleUpperCase('ro'), win);
    sound('win');
  },
  refresh,
  wire,
  key: key => {
    // The gamble keys count only while a win is waiting. The first r opens the panel, the next one
    // guesses red.
    if (machine.S.phase !== 'win') return;
    if (key === 'r') machine.gamble.isOpen() ? machine.gamble.guess(true) : machine.gamble.open();
    if (key === 'n') machine.gamble.guess(false);
  },
});
/**
 * The functions below read S and house, so none of them may run before this line. That is why
 * start is called at the very end.
 */
const { S, house } = machine;

/** Returns five different cards to show before the first deal. */
function someCards(): number[] {
  const cards = new Set<number>();
  // The index runs from 0 to JOKER - 1, which leaves the joker out. The set drops repeats, so the
  // loop goes on until five different cards are in it.
  while (cards.size < 5) cards.add(Math.floor(Math.random() * JOKER));
  return [...cards];
}

function refresh(): void {
  const allowed = bets.allowed();
  // The last allowed bet is taken as the highest. An empty list gives undefined, which disables
  // MAX below.
  const most = allowed.at(-1);
  showLevel(most);
  const max = need<HTMLButtonElement>('betMax');
  max.disabled = S.phase !== 'idle' || house.busy || most === undefined || bets.chosen === most;
  const auto = need('btnAuto');
  auto.hidden = S.phase === 'win';
  auto.setAttribute('aria-pressed', String(autoHold));
  need<HTMLButtonElement>('gCollect').disabled = house.busy;
}

function wire({ last }: Opening): void {
  if (last) setText(need('jpNote'), `Ultimul jackpot: ${last.name} · ${fmt(last.amount)}`);
  // The allowed bets are asked for on each click, so MAX uses the list as it is at that moment.
  need('betMax').addEventListener('click', () => machine.choose(bets.allowed().at(-1), 'coin'));
  need('gCollect').addEventListener('click', machine.collect);
  need('btnAuto').addEventListener('click', () => {
    autoHold = !autoHold;
    // Writes the same '0' or '1' that is read when the page loads.
    device.write('veskora_vp_auto', autoHold ? '1' : '0');
    toast(
      autoHold
        ? 'AUTO HOLD pornit: aparatul îți propune cărțile'
        : 'AUTO HOLD oprit: alegi tu cărțile',
    );
    refresh();
  });
  VeskProfile.on('vpJackpot', ({ name, amount }) =>
    toast(`${name} a câștigat JACKPOTUL: ${fmt(amount)}!`, 5000),
  );
  // Asks again every 15 seconds.
  if (VeskProfile.mode === 'remote') setInterval(followJackpot, 15_000);
}

function followJackpot(): void {
  // Skips a round while a hand is being played or the tab is hidden. The busy check is repeated
  // when the answer arrives, because a hand may have begun in the meantime and the older amount
  // must not overwrite its display. A failed request is dropped, and the next interval tries
  // again.
  if (house.busy || document.hidden) return;
  VeskProfile.vpoker()
    .state()
    .then(
      ({ jackpot }: Opening) => !house.busy && setText(need('jackpot'), fmt(jackpot)),
      () => {},
    );
}

setText(need('lvlTxt'), 'Video poker cu Joker');
machine.start();
