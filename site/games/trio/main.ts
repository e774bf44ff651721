/*
 * Runs the three-card poker table from the opening state to the result of each hand. The resume
 * function copies the opening reply into S and builds the controls once; deal then opens a hand,
 * and settle ends it by playing or folding, both through house.act. They patch S before drawing,
 * because refresh, showCards and nameHands read S and not the reply. S.phase decides what a click
 * or key may do, and S.settling keeps the finished hand's stakes on the spots until finish has
 * moved the chips.
 */
import { patch } from '../../../logic/base/patch.ts';
import '../../base/scene.css';
import '../../screens/cards/dealer.css';
import './trio.css';
import {
  type Advice,
  TrioPoker,
  type TrioResult,
  type TrioView,
} from '../../../logic/house/trio.ts';
import type { Reply } from '../../../logic/portal/calls.ts';
import { el, need } from '../../base/dom.ts';
import { restartAnimation, wait } from '../../base/motion.ts';
import { loadSounds, tableSound } from '../../base/sound.ts';
import { device } from '../../base/storage.ts';
import { fmt, setText } from '../../base/text.ts';
import { VeskProfile } from '../../player/profile.ts';
import { cardEl } from '../../screens/cards/card.ts';
import { cardRow } from '../../screens/cards/card-row.ts';
import { payList } from '../../screens/cards/pay-list.ts';
import { stakeSpot } from '../../screens/cards/stake-spot.ts';
import { type Bets, betChoice } from '../../screens/house/bets.ts';
import { houseGame } from '../../screens/house/game.ts';
import { gameKeys } from '../../screens/house/keys.ts';
import { outcome } from './outcome.ts';
import { chipRack, chipTable } from './rack.ts';

type Opening = Reply<'GET /api/trio/state'>;

/**
 * The positions of the three cards in a row, used to turn them all and to time one sound for each.
 */
const ALL = [0, 1, 2];
const PAIR_PLUS = 'veskora_trio_pp';

/** The state of the table, taken from the replies to the player's actions. */
const S = {
  phase: 'idle' as TrioView['phase'],
  ante: 0,
  pp: 0,
  player: null as number[] | null,
  dealer: null as number[] | null,
  advice: null as Advice | null,
  last: null as TrioResult | null,
  /**
   * The hand has ended, but its result is not shown yet; until then, its chips stay on the table.
   */
  settling: false,
};

let cfg: Opening['cfg'];
/**
 * Unset until the first resume, which takes that as the sign that the rack, spots and pay lists
 * still have to be built.
 */
let bets: Bets;
/**
 * Any stored value other than '1', including none at all, leaves the side bet off.
 */
let pairPlus = device.read(PAIR_PLUS) === '1';
let rack: ReturnType<typeof chipRack>;
let spots: Record<'ante' | 'play' | 'pp', ReturnType<typeof stakeSpot>>;
let pays: Record<'ante' | 'pp', ReturnType<typeof payList>>;
/**
 * The pending step in hiding the result box: first the pause, then the exit. One variable is
 * enough because the second timer starts when the first has fired.
 */
let leaving: ReturnType<typeof setTimeout> | undefined;

const dealerRow = cardRow(need('dealer'), 3);
const playerRow = cardRow(need('player'), 3);
const shoe = need('stage').querySelector('.shoe') ?? undefined;
const button = (name: string) => need<HTMLButtonElement>(name);
const house = houseGame({
  actions: () => VeskProfile.trio(),
  resume,
  wire,
  refresh,
  // A hand starts only if the player can pay the ante twice: once now, and once more to play on.
  smallestStake: () => 2 * Math.min(...cfg.bets),
  nextFocus: () => button('btnDeal'),
  creditIds: ['credit', 'sold'],
});

/**
 * Each part becomes a text node of its own, so that a message made of several parts is not joined
 * into one string.
 */
const say = (...parts: string[]): void => need('msg').replaceChildren(...parts);

/**
 * Takes the whole payout, returned stakes included, not the net gain: a win of 20 on 30 paid still
 * shows 20 and lights the line.
 */
function showWin(amount: number): void {
  setText(need('win'), fmt(amount));
  need('winLine').classList.toggle('lit', amount > 0);
}

/**
 * Cancels the hiding timer as well as the marks; otherwise a timer left from the previous hand
 * could close the result box of the next one early.
 */
function clearTable(): void {
  clearTimeout(leaving);
  need('res').hidden = true;
  for (const list of Object.values(pays)) list.mark();
  for (const row of [dealerRow, playerRow]) row.mark();
  for (const id of ['spAnte', 'spPP']) need(id).classList.remove('pulse');
}

/**
 * Names both hands from S. While a hand is open there is no result yet, so the player's hand is
 * evaluated here; afterwards the name in the result is used. The hint appears only while S holds
 * advice.
 */
function nameHands(): void {
  const { player, advice, last } = S;
  const mine = need('playerHand');
  mine.hidden = !player;
  const hand = player && (last?.hand ?? TrioPoker.evaluate(player).name);
  const hint = advice === 'play' ? 'merită JOACĂ' : 'mai bine RENUNȚĂ';
  mine.replaceChildren(hand ?? '', ...(advice ? [el('small', { class: advice }, hint)] : []));

  // A fold is left out, so a dealer's hand that does not qualify is marked weak only when the
  // player stayed in.
  const weak = last !== null && last.outcome !== 'fold' && !last.qualifies;
  const his = need('dealerLbl');
  his.classList.toggle('weak', weak);
  const text = last ? ['Dealer: ', last.dealerHand, weak ? ' · nu se califică' : ''] : [];
  his.replaceChildren(...(last ? text : ['Cărțile dealerului']));
}

/**
 * A null hand is shown as an empty row, which is how the dealer's old cards disappear when a new
 * hand is dealt.
 */
function showCards(): void {
  need('player').hidden = !S.player;
  playerRow.show(S.player ?? []);
  dealerRow.show(S.dealer ?? []);
  nameHands();
}

/**
 * Redraws the controls from S, the chosen bet and house.busy. The stakes have two sources: an open
 * or settling hand shows what was really bet, and otherwise the spots preview the next bet. With
 * chip 50 chosen and Pair Plus on, both spots show 50 before the deal.
 */
function refresh(): void {
  const { busy } = house;
  const deciding = S.phase === 'decide';
  const idle = !deciding && !busy;
  rack.refresh(idle);

  // The phase is already idle while a result is being revealed, so settling is needed here to keep
  // the old stakes in place of the preview.
  const played = deciding || S.settling;
  const pp = played ? S.pp : pairPlus ? bets.chosen : 0;
  spots.ante.show(played ? S.ante : bets.chosen);
  need('spAnte').classList.toggle('lit', deciding);
  spots.pp.show(pp, pp ? fmt(pp) : 'apasă');
  button('spPP').setAttribute('aria-pressed', String(pp > 0));
  button('spPP').disabled = !idle;
  spots.play.show(S.last?.play ?? 0, deciding ? `+ ${fmt(S.ante)}` : '(PLAY)');
  button('btnPlay').disabled = !deciding || busy;

  const go = button('btnDeal');
  // Stays enabled during the decision, because the same button then gives up the hand.
  go.disabled = busy;
  go.classList.toggle('danger', deciding);
  setText(need('goTxt'), deciding ? 'RENUNȚĂ' : 'PARIAZĂ');
  const staked = `Pariază ${bets.chosen}${pairPlus ? ` plus Pair Plus ${bets.chosen}` : ''}`;
  go.setAttribute('aria-label', deciding ? 'Renunță (fold)' : staked);
}

/** Stores the chosen chip and the Pair Plus bet for the next visit. */
function choiceChanged(): void {
  bets.choose(bets.chosen);
  device.write(PAIR_PLUS, pairPlus ? '1' : '0');
  refresh();
}

/**
 * Spaces the three sounds evenly: with 110 they start after 0, 110 and 220 ms. The name reaches
 * tableSound as the extra argument of setTimeout.
 */
function sounds(name: 'deal' | 'flip', apart: number): void {
  for (const index of ALL) setTimeout(tableSound, index * apart, name);
}

const deal = (): Promise<void> =>
  house.act(async calls => {
    // Clears the old result before the request, so that it does not stay on screen while the reply
    // is awaited.
    clearTable();
    const reply = await calls.deal(bets.chosen, pairPlus ? bets.chosen : 0);
    tableSound('chip');
    const { ante, pp, player, advice } = reply;
    // The dealer's cards and the last result are dropped in the same step that opens the decision,
    // so no later drawing mixes two hands.
    patch(S, { phase: 'decide', ante, pp, player, advice, dealer: null, last: null });
    showWin(0);
    house.showCredit();
    refresh();
    spots.ante.arrive();
    if (pp) spots.pp.arrive();
    showCards();
    // Not awaited, so the cards turn while their sounds play; the fixed wait below decides when
    // the question appears.
    void playerRow.turn(player, ALL, { from: shoe });
    sounds('deal', 110);
    await wait(450);
    say(`JOACĂ (încă ${fmt(ante)}) sau RENUNȚĂ?`);
    return reply;
  });

/**
 * Ends the open hand: true plays on, false folds. The dealer's cards are turned in both cases, and
 * the result is held back until they have had time to show.
 */
const settle = (plays: boolean): Promise<void> =>
  house.act(async calls => {
    // Checked inside the action, so a click or key that comes when no hand is open sends no
    // request.
    if (S.phase !== 'decide') return;
    const reply: TrioResult = await (plays ? calls.play() : calls.fold());
    tableSound(plays ? 'chip' : 'fold');
    const { dealer } = reply;
    // Leaves the decision at once, which disables the play button, while settling keeps the stakes
    // visible for moveChips.
    patch(S, { phase: 'idle', advice: null, dealer, last: reply, settling: true });
    refresh();
    if (plays) spots.play.arrive();
    await wait(220);
    void dealerRow.turn(dealer, ALL);
    sounds('flip', 120);
    await wait(650);
    finish(reply);
    // Cleared only after finish: a refresh before that would replace the stakes with the preview
    // of the next bet.
    S.settling = false;
  });

/**
 * Shows the outcome of a hand, both after settle and when resume recovers a lost reply. A dealer
 * who does not qualify counts as a win for the player, and a tie marks neither row.
 */
function finish(last: TrioResult): void {
  const { outcome: how, cat, win, paid, bonus, ppWin } = last;
  const ahead = how === 'win' || how === 'noqual';
  nameHands();
  if (ahead || how === 'lose') {
    playerRow.mark(ahead ? 'marked' : 'dimmed');
    dealerRow.mark(ahead ? 'dimmed' : 'marked');
  } else if (how === 'fold') playerRow.mark('dimmed');

  // The ante bonus and Pair Plus are tested apart from the outcome, so a lost hand can still light
  // a pay line.
  if (bonus > 0) pays.ante.mark(cat);
  if (ppWin > 0) {
    pays.pp.mark(cat);
    restartAnimation(need('spPP'), 'pulse');
  }
  if (bonus > 0 || ahead) restartAnimation(need('spAnte'), 'pulse');
  moveChips(last);
  showResult(last);
  showWin(win);
  // Compares the payout with everything staked: 20 back on 30 paid is a loss of 10 and stays
  // silent.
  if (win > paid) tableSound('win');
}

/** Moves the chips: the dealer pays winning bets and takes the lost ones. */
function moveChips({ outcome: how, ppWin }: TrioResult): void {
  const dealer = need('dealer');
  const won = how === 'win' || how === 'noqual';
  const lost = how === 'lose' || how === 'fold';
  if (won) void spots.ante.win(dealer);
  // The play bet is paid only against a qualifying dealer. In the noqual case its chips are
  // neither paid nor taken, and in a tie the same holds for the ante.
  if (how === 'win') void spots.play.win(dealer);
  if (lost) for (const spot of [spots.ante, spots.play]) spot.lose(dealer);
  // A ppWin of 0 leads to the other branch whether the side bet lost or was never placed.
  if (ppWin > 0) void spots.pp.win(dealer);
  else spots.pp.lose(dealer);
}

function showResult(last: TrioResult): void {
  const { title, line, look, details, message } = outcome(last);
  const box = need('res');
  setText(need('resTitle'), title);
  need('resSub').replaceChildren(...line);
  need('resDet').replaceChildren(...details);
  need('resDet').hidden = details.length === 0;
  // Replaces the whole class list, which also removes the leaves class that an earlier result may
  // have left on the box.
  box.className = `result ${look}`;
  box.hidden = false;
  say(...message);
  // The box stays for 2600 ms, then gets 350 ms to leave before it is hidden. The message line
  // keeps its text.
  leaving = setTimeout(() => {
    box.classList.add('leaves');
    leaving = setTimeout(() => {
      box.hidden = true;
    }, 350);
  }, 2600);
}

/** Shows the present state of the game: an open hand, the last one, or an empty table. */
function resume({ session, cfg: settings }: Opening, replyLost: boolean): void {
  cfg = settings;
  // Built only once, since resume can run again after a lost reply and a second rack would add its
  // listeners to the arrow buttons twice.
  if (!bets) {
    bets = betChoice('veskora_trio_bet', cfg.bets);
    const table = chipTable(cfg.bets);
    spots = {
      ante: stakeSpot('spAnte', table),
      play: stakeSpot('btnPlay', table),
      pp: stakeSpot('spPP', table),
    };
    rack = chipRack(table, bets, choiceChanged);
    pays = {
      ante: payList(need('paysA'), { rows: paying(cfg.ante) }),
      pp: payList(need('paysP'), { rows: paying(cfg.pp) }),
    };
  }
  clearTable();
  const { phase, ante, pp, player, advice } = session;
  const open = phase === 'decide' && player !== null;
  const last = open ? null : session.last;
  // If the reply that ended the hand was lost because of a network error, its result is shown now.
  const missed = replyLost && S.phase === 'decide' && last;
  patch(S, { phase, ante, pp, advice, last, dealer: last?.dealer ?? null });
  // An open hand takes its cards from the session; otherwise those of the last result are shown,
  // or none.
  S.player = open ? player : (last?.player ?? null);
  if (open) {
    spots.ante.show(ante);
    spots.ante.arrive();
    spots.pp.show(pp);
    if (pp) spots.pp.arrive();
  }
  say(open ? 'Mâna ta te așteaptă: JOACĂ sau RENUNȚĂ?' : 'Alege jetonul și apasă PARIAZĂ');
  showCards();
  if (!missed) return;
  // Repeats the end of settle without its waits: settling makes refresh put the stakes back, so
  // that finish has chips to move.
  S.settling = true;
  refresh();
  finish(missed);
  S.settling = false;
}

/** Returns the hands that pay something, the best first. */
const paying = (table: number[]) =>
  table
    .map((pay, cat) => ({ cat, name: TrioPoker.HANDS[cat], pay: `${pay}:1`, worth: pay > 0 }))
    .filter(({ worth }) => worth)
    .reverse();

/**
 * Fills the rules window and connects the buttons and keys. The first section gets the ante bonus
 * and the second Pair Plus, so their order in the markup matters.
 */
function wire(): void {
  const [ante, pp] = need('rulesPays').querySelectorAll('section');
  payList(ante, { title: 'BONUS ANTE', rows: paying(cfg.ante) });
  payList(pp, { title: 'PAIR PLUS', rows: paying(cfg.pp) });

  const isDeciding = () => S.phase === 'decide';
  button('btnDeal').addEventListener('click', async event => {
    if (isDeciding()) return settle(false);
    if (!house.isReady(event)) return;
    await deal();
    // Moves the keyboard focus away from this button, because a second press on Enter would give up
    // the hand.
    if (isDeciding() && document.activeElement === button('btnDeal')) need('spots').focus();
  });
  button('btnPlay').addEventListener('click', () => void settle(true));
  // Only usable between hands, because refresh disables this button otherwise; the toggle
  // therefore changes the next bet and not the open one.
  button('spPP').addEventListener('click', () => {
    pairPlus = !pairPlus;
    tableSound('chip');
    choiceChanged();
  });
  gameKeys({
    // The deal key does nothing during a decision, unlike the button, so pressing it again cannot
    // fold. Folding by key needs f; p and j both play.
    press: event => S.phase === 'idle' && house.isReady(event) && deal(),
    other(key) {
      if (S.phase !== 'decide') return;
      if (key === 'f') void settle(false);
      if (key === 'p' || key === 'j') void settle(true);
    },
  });
}

need('logoCards').append(...['As', 'Kh', 'Qc'].map(card => cardEl(card)));
loadSounds(
  ['deal', 'flip', 'chip', 'win', 'fold'].map(name => `games/poker/assets/snd/${name}.mp3`),
);
// Comes last because resume uses paying, a constant that cannot be read before its declaration has
// run.
void house.start();
