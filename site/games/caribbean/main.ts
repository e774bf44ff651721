import { patch } from '../../../logic/base/patch.ts';
import '../../base/scene.css';
import '../../base/dome.css';
import '../../screens/cards/dealer.css';
import './stud.css';
import { StudPoker, type StudResult, type StudView } from '../../../logic/house/stud.ts';
import type { Reply } from '../../../logic/portal/calls.ts';
import { el, need } from '../../base/dom.ts';
import { wait } from '../../base/motion.ts';
import { forwardPress } from '../../base/noticed.ts';
import { scope } from '../../base/scope.ts';
import { loadSounds, tableSound } from '../../base/sound.ts';
import { fmt, setText } from '../../base/text.ts';
import { VeskProfile } from '../../player/profile.ts';
import { cardRow } from '../../screens/cards/card-row.ts';
import { payList } from '../../screens/cards/pay-list.ts';
import { stakeSpot } from '../../screens/cards/stake-spot.ts';
import { type Bets, betChoice } from '../../screens/house/bets.ts';
import { houseGame } from '../../screens/house/game.ts';
import { gameKeys } from '../../screens/house/keys.ts';
import { resultTexts } from './result-texts.ts';

declare module '../../base/scope.ts' {
  interface PageScope {
    STUD_VARIANT?: string;
  }
}

type Opening = Reply<'GET /api/caribbean/state'>;

const oasis = scope.STUD_VARIANT === 'oasis';
const id = oasis ? 'oasis' : 'caribbean';
const ALL = [0, 1, 2, 3, 4];
const HIDDEN = ALL.slice(1);

/** State of the table. It follows the server's replies; only `chosen` changes in between. */
const S = {
  phase: 'idle' as StudView['phase'],
  ante: 0,
  player: null as number[] | null,
  dealerUp: null as number | null,
  dealer: null as number[] | null,
  swapped: false,
  /** Positions of the cards selected for the exchange, in the order of selection. */
  chosen: new Set<number>(),
  /** Positions of the cards exchanged in this hand; `cost` is the price of that exchange. */
  fresh: [] as number[],
  cost: 0,
  last: null as StudResult | null,
};

let cfg: Opening['cfg'];
let bets: Bets;
const prof = VeskProfile.get();
const dealerRow = cardRow(need('dealer'), 5);
const playerRow = cardRow(need('player'), 5, oasis ? choose : undefined);
const spots = { ante: stakeSpot('spAnte'), swap: stakeSpot('spSwap'), raise: stakeSpot('spRaise') };
const shoe = need('stage').querySelector('.shoe') ?? undefined;
const button = (name: string) => need<HTMLButtonElement>(name);
const house = houseGame({
  actions: () => VeskProfile.stud(id),
  resume,
  wire,
  refresh,
  // Ante plus raise: the server deals only to players who can afford both.
  smallestStake: () => 3 * Math.min(...cfg.bets),
  // The group gets the focus, not a button: a second press on Enter must not fold or raise.
  nextFocus: () => (S.phase === 'decide' ? need('deeds') : button('btnDeal')),
});
let table: ReturnType<typeof payList>;

const showMessage = (...parts: string[]): void => need('msg').replaceChildren(...parts);

function showWin(amount: number): void {
  setText(need('win'), fmt(amount));
  need('winBox').classList.toggle('won', amount > 0);
}

function hideResult(): void {
  need('res').hidden = true;
  need('msg').hidden = false;
  table.mark();
  dealerRow.mark();
  playerRow.mark();
}

/** Names both hands; the dealer's only if it was compared with the player's. */
function nameHands(): void {
  const { player, last } = S;
  const mine = need('playerHand');
  mine.hidden = !player;
  if (player) setText(mine, last?.hand ?? StudPoker.evaluate(player).name);
  const his = need('dealerHand');
  his.hidden = !last || last.outcome === 'fold';
  if (!last) return;
  his.replaceChildren(last.dealerHand, last.qualifies ? '' : ' · nu se califică');
  his.classList.toggle('weak', !last.qualifies);
}

function showCards(): void {
  const { player, dealer, dealerUp } = S;
  playerRow.show(player ?? []);
  dealerRow.show(dealer ?? [dealerUp]);
  nameHands();
}

function refresh(): void {
  const { phase, ante, chosen, last } = S;
  const { busy } = house;
  const deciding = phase === 'decide';
  const idle = !deciding && !busy;
  setText(need('bet'), fmt(deciding ? ante : bets.chosen));
  button('betMinus').disabled = !idle || bets.next(-1) === undefined;
  button('betPlus').disabled = !idle || bets.next(1) === undefined;
  button('btnDeal').hidden = deciding;
  button('btnDeal').disabled = busy;
  for (const name of ['btnFold', 'btnRaise']) {
    button(name).hidden = !deciding;
    button(name).disabled = busy;
  }
  setText(need('raiseCost'), fmt(2 * (ante || bets.chosen)));

  const exchange = oasis && deciding && !S.swapped;
  const n = chosen.size;
  button('btnSwap').hidden = !exchange;
  button('btnSwap').disabled = busy || n === 0;
  setText(need('swapCost'), n ? `${n} × ${fmt(ante)} = ${fmt(n * ante)}` : 'alege cărțile');
  for (const [index, slot] of playerRow.slots.entries()) {
    const lifted = exchange && !busy && chosen.has(index);
    slot.classList.toggle('lifted', lifted);
    slot.classList.toggle('fresh', S.fresh.includes(index));
    if (!oasis) continue;
    slot.setAttribute('aria-pressed', String(lifted));
    (slot as HTMLButtonElement).disabled = !exchange || busy;
  }

  spots.ante.show(deciding || last ? ante : 0);
  spots.raise.show(last?.raise ?? 0);
  spots.swap.show(S.cost);
  need('spSwap').hidden = S.cost === 0;
  const most = fmt(bets.allowed().at(-1) ?? 0);
  setText(need('lvlTxt'), `Nivel ${prof.level} · ante maxim ${most} · ai nevoie de 3 × ante`);
}

function choose(index: number): void {
  if (house.busy || S.phase !== 'decide' || S.swapped) return;
  if (!S.chosen.delete(index)) S.chosen.add(index);
  tableSound('check');
  refresh();
}

/** Plays a sound several times, `apart` milliseconds after each other. */
function sounds(name: 'deal' | 'flip', times: number, apart: number, after = 0): void {
  for (let i = 0; i < times; i++) setTimeout(tableSound, after + i * apart, name);
}

const deal = (): Promise<void> =>
  house.act(async calls => {
    hideResult();
    const reply = await calls.deal(bets.chosen);
    tableSound('chip');
    const { ante, player, dealerUp, suggest } = reply;
    patch(S, { phase: 'decide', ante, player, dealerUp, dealer: null, last: null });
    patch(S, { swapped: false, fresh: [], cost: 0, chosen: new Set(suggest) });
    showWin(0);
    house.showCredit();
    refresh();
    spots.ante.arrive();
    showCards();
    void dealerRow.turn([dealerUp], [0], { from: shoe });
    void playerRow.turn(player, ALL, { from: shoe, apart: 12, ms: 450 });
    sounds('deal', 5, 90);
    await wait(500);
    showMessage(
      oasis
        ? 'Poți schimba cărțile (cele ridicate sunt propunerea), apoi FOLD sau RAISE'
        : 'FOLD sau RAISE? (raise = 2 × ante)',
    );
    return reply;
  });

const swap = (): Promise<void> =>
  house.act(async calls => {
    const reply = await calls.swap([...S.chosen]);
    const { player, swappedIdx, cost, hand } = reply;
    patch(S, { player, swapped: true, fresh: swappedIdx, cost, chosen: new Set() });
    house.showCredit();
    refresh();
    spots.swap.arrive();
    nameHands();
    void playerRow.turn(player, swappedIdx, { from: shoe });
    tableSound('deal');
    await wait(450);
    showMessage(hand, ' · FOLD sau RAISE?');
  });

const settle = (raise: boolean): Promise<void> =>
  house.act(async calls => {
    if (S.phase !== 'decide') return;
    const reply: StudResult = await (raise ? calls.raise() : calls.fold());
    tableSound(raise ? 'chip' : 'fold');
    patch(S, { phase: 'idle', dealer: reply.dealer, last: reply, fresh: [] });
    refresh();
    if (raise) {
      spots.raise.arrive();
      await wait(250);
      void dealerRow.turn(reply.dealer, HIDDEN);
      sounds('flip', 4, 110, 110);
      await wait(700);
    } else showCards();
    finish(reply);
  });

function finish(last: StudResult): void {
  const { outcome: how, cat, win } = last;
  nameHands();
  if (how === 'win') playerRow.mark('marked');
  if (how === 'lose') dealerRow.mark('marked');
  if (how === 'win') table.mark(cat);
  const { title, line, look } = resultTexts(last, cfg.pays[cat]);
  setText(need('resTitle'), title);
  need('resSub').replaceChildren(...line);
  need('res').className = `result ${look}`;
  need('res').hidden = false;
  need('msg').hidden = true;
  showWin(win);
  if (how === 'win' || how === 'noqual') tableSound('win');
  moveChips(how);
  showMessage('Alege ante-ul și apasă DEAL');
}

/**
 * Moves the chips: the dealer pays winning bets and collects lost ones. The price of an exchange is
 * always collected.
 */
function moveChips(how: StudResult['outcome']): void {
  const dealer = need('dealer');
  const { ante, raise, swap } = spots;
  if (how === 'win' || how === 'noqual') void ante.win(dealer);
  if (how === 'win') void raise.win(dealer);
  if (how === 'lose' || how === 'fold') for (const spot of [ante, raise]) spot.lose(dealer);
  swap.lose(dealer);
}

/** Shows the state read from the server: an open hand, the last result or an empty table. */
function resume({ session, cfg: settings }: Opening, replyLost: boolean): void {
  cfg = settings;
  bets ??= betChoice(`veskora_${id}_bet`, cfg.bets);
  table ??= payList(need('pays'), {
    title: 'RAISE PLĂTEȘTE',
    rows: handPays('As + Popă'),
    notes: [
      'Ante-ul se plătește 1:1. Dacă dealerul nu se califică, raise-ul se întoarce.',
      oasis && 'Schimbul: 1 × ante pentru fiecare carte.',
    ],
  });
  hideResult();
  const { phase, ante, player, dealerUp, swapped } = session;
  const open = phase === 'decide' && player !== null;
  const last = open ? null : session.last;
  // If the hand has ended but the reply with its result was lost, the result is shown now.
  const missed = replyLost && S.phase === 'decide' && last;
  const shown = { player: last?.player ?? null, dealer: last?.dealer ?? null, dealerUp: null };
  patch(S, { phase, ante, swapped, last, fresh: [], cost: 0, chosen: new Set(), ...shown });
  if (open) {
    patch(S, { player, dealerUp });
    spots.ante.show(ante);
    spots.ante.arrive();
  }
  showMessage(open ? 'Mâna ta te așteaptă: FOLD sau RAISE?' : 'Alege ante-ul și apasă DEAL');
  showCards();
  if (!missed) return;
  refresh();
  finish(missed);
}

/** Lists the payouts, best hand first. `lowest` is the label of the lowest hand. */
const handPays = (lowest: string) =>
  cfg.pays
    .map((pay, cat) => ({ cat, name: cat ? StudPoker.HANDS[cat] : lowest, pay: `${pay}:1` }))
    .reverse();

function wire(): void {
  payList(need('rulesPays'), { rows: handPays('As + Popă (carte mare)') });
  const click = (name: string, run: (event: Event) => void) =>
    button(name).addEventListener('click', run);
  const step = (way: 1 | -1) => () => {
    bets.choose(bets.next(way));
    tableSound('chip');
    refresh();
  };
  click('betMinus', step(-1));
  click('betPlus', step(1));
  click('btnDeal', event => S.phase === 'idle' && house.isReady(event) && void deal());
  click('btnSwap', () => S.chosen.size > 0 && void swap());
  click('btnFold', () => void settle(false));
  click('btnRaise', () => void settle(true));
  gameKeys({
    press: event => S.phase === 'idle' && forwardPress(event, button('btnDeal')),
    other(key) {
      if (S.phase !== 'decide') return;
      if (key === 'f') button('btnFold').click();
      if (key === 'r') button('btnRaise').click();
    },
  });
}

if (oasis) for (const slot of playerRow.slots) slot.append(el('b', { class: 'tag' }, 'SCHIMB'));
need('swapRule').hidden = !oasis;
setText(need('lvlTxt'), 'Poker cu 5 cărți contra dealerului');
loadSounds(
  ['deal', 'flip', 'chip', 'win', 'fold', 'check'].map(
    name => `games/poker/assets/snd/${name}.mp3`,
  ),
);
void house.start();
