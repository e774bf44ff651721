/*
 * Runs the craps table in the browser: the player lays chips, the server throws, and the dice,
 * marks and messages show its reply. `table` holds the bets of earlier throws and `newChips` those
 * not yet sent. roll sends the new chips, merges them into `table` and takes over the server's
 * bets and point after the dice have landed. `house.busy` keeps other actions out meanwhile.
 * resume rebuilds the state from a session and may first show a throw whose reply was lost.
 * refresh derives the buttons, closed fields and hint from this shared state.
 */
import '../../base/scene.css';
import '../../base/dome.css';
import '../../screens/casino/casino.css';
import '../../screens/dice/board.css';
import './craps.css';
import {
  Craps,
  type CrapsConfig,
  type CrapsEvent,
  type CrapsReply,
  type CrapsView,
  isOpen,
} from '../../../logic/house/craps.ts';
import { type Bet, settle } from '../../../logic/house/craps-bets.ts';
import type { Pair } from '../../../logic/house/dice.ts';
import type { Reply } from '../../../logic/portal/calls.ts';
import { el, markup, need } from '../../base/dom.ts';
import { restartAnimation, wait } from '../../base/motion.ts';
import { rovingFocus } from '../../base/roving-focus.ts';
import { loadSounds, playSound, soundOn, tableSound } from '../../base/sound.ts';
import { device } from '../../base/storage.ts';
import { fmt, setText, translated } from '../../base/text.ts';
import { toast } from '../../base/toast.ts';
import { VeskProfile } from '../../player/profile.ts';
import { DICE_CHIPS } from '../../screens/cards/chips.ts';
import { Bets, type Placed } from '../../screens/casino/bets.ts';
import { chipRack } from '../../screens/casino/chip-rack.ts';
import { hideBanner, showBanner } from '../../screens/dice/banner.ts';
import { holdCredit, refusalText, shownCredit } from '../../screens/dice/credit.ts';
import { DiceTable } from '../../screens/dice/felt.ts';
import { flatSVG } from '../../screens/dice/flat.ts';
import { spotChips } from '../../screens/dice/spots.ts';
import { houseGame } from '../../screens/house/game.ts';
import { gameKeys } from '../../screens/house/keys.ts';
import { LAYOUT } from './layout.ts';

type Opening = Reply<'GET /api/craps/state'>;
type Chips = Record<string, number>;

const CHIP = 'veskora_craps_chip';
const CHEER = 'games/roulette/assets/snd/iuhu.mp3';
const REST: [number, number][] = [
  [560, 92],
  [660, 118],
];

let cfg: CrapsConfig;
/**
 * Null while no point is set, that is, before a come-out throw.
 */
let point: number | null = null;
/** Bets on the table since earlier throws. New chips join them at the next throw. */
let table: Chips = {};
/** New chips of a throw whose result hasn't arrived yet. */
let unconfirmed: Chips | undefined;
/** New chips of the last throw; the button REPETĂ (repeat) places them again. */
let lastNewChips: Chips = {};
/**
 * Newest throw first; roll puts the latest pair at the front.
 */
let hist: Pair[] = [];

const layout = need('layout');
layout.append(markup(`<div class="print">${LAYOUT}</div>`));

const button = (id: string) => need<HTMLButtonElement>(id);
const house = houseGame({
  actions: () => VeskProfile.craps(),
  resume,
  wire,
  refresh,
  // With bets on the table, the player can throw again without a new stake.
  smallestStake: () => (sumOf(table) > 0 ? 0 : cfg.minBet),
  // New chips haven't been charged yet, so they are subtracted from the credit on display.
  credit: () => shownCredit() - newChips.total,
  errorMs: [3400, 4000],
});
/**
 * The callback brings buttons, totals and credit up to date when the new chips change.
 */
const newChips = new Bets(() => {
  refresh();
  house.showCredit();
});
/** Come bets that have moved to a number are shown in that number's field. */
const chips = spotChips(layout, key => key.replace(/^d?come(?=\d)/, 'place'));
/**
 * The chosen chip is stored on the device, and resume selects it again on the next visit.
 */
const rack = chipRack(
  () => device.write(CHIP, String(rack.chosen)),
  DICE_CHIPS,
  value => `Jeton de ${value}`,
);
const dice = DiceTable.create(need('felt'), {
  count: 2,
  size: 62,
  skin: 'red',
  walls: 0.55,
  friction: 1.6,
  sound: soundOn,
});

/** Returns the bets on the table together with the new chips. */
function allBets(): Chips {
  // Works on a copy, so that `table` stays as it is: 10 on pass in `table` and 5 new chips there
  // give 15.
  const all = { ...table };
  for (const [key, amount] of Object.entries(newChips.map)) all[key] = (all[key] ?? 0) + amount;
  return all;
}
const amountOn = (key: string): number => (table[key] ?? 0) + (newChips.map[key] ?? 0);
const sumOf = (bets: Chips): number => Object.values(bets).reduce((sum, each) => sum + each, 0);
const showMessage = (text: string): void => setText(need('msg'), text);

/**
 * New chips count as well, so a field that depends on another bet sees chips that haven't been
 * thrown yet.
 */
const takesChips = (key: string): boolean => isOpen(key, point, allBets());

const CLOSED: Record<string, string> = {
  pass: 'PASS LINE se pune înainte de prima aruncare. Acum poți pune pe COME.',
  dont: "DON'T PASS se pune înainte de prima aruncare. Acum poți pune pe DON'T COME.",
  come: 'COME se pune după ce s-a stabilit punctul. Acum pune pe PASS LINE.',
  dcome: "DON'T COME se pune după ce s-a stabilit punctul. Acum pune pe DON'T PASS.",
  passOdds: 'ODDS se pune după ce s-a stabilit punctul, dacă ai pariu pe PASS LINE.',
  dontOdds: "ODDS DON'T se pune după ce s-a stabilit punctul, dacă ai pariu pe DON'T PASS.",
};

/**
 * Returns the text of the first limit that the chips would break, or undefined if they fit. Odds
 * are limited by the line bet instead of by maxSpot.
 */
function refusal(key: string, amount: number): string | undefined {
  if (key.endsWith('Odds')) {
    // New chips on the line count too. With maxOdds 3 and 20 on pass, up to 60 may lie on
    // passOdds.
    const limit = cfg.maxOdds * amountOn(key === 'passOdds' ? 'pass' : 'dont');
    if (amountOn(key) + amount > limit)
      return `ODDS poate fi cel mult ${cfg.maxOdds}× pariul de pe linie (${fmt(limit)})`;
  } else if (amountOn(key) + amount > cfg.maxSpot) return `Maximum ${fmt(cfg.maxSpot)} pe o căsuță`;
  if (sumOf(table) + newChips.total + amount > cfg.maxTotal)
    return `Pe masă pot fi cel mult ${fmt(cfg.maxTotal)} credite`;
  // Only the new chips are subtracted from the credit; the bets in `table` are not counted a
  // second time.
  const left = VeskProfile.get().credit - newChips.total;
  return amount > left ? refusalText(left) : undefined;
}

/** Returns whether a field accepts the chips; if not, tells the player why. */
function canAdd(key: string, amount: number): boolean {
  const closed = !takesChips(key);
  const no = closed ? CLOSED[key] : refusal(key, amount);
  if (no) toast(no, closed ? 3200 : 2400);
  return !no;
}

function placeChip(key: string): void {
  if (house.busy || !rack.chosen) return;
  clearMarks();
  // The first chip on a field is raised to the minimum bet: with a chip of 1 and a minimum of 5,
  // the first click places 5 and the next adds 1. Odds are exempt.
  const first = !key.endsWith('Odds') && amountOn(key) === 0;
  const amount = first ? Math.max(rack.chosen, cfg.minBet) : rack.chosen;
  if (!canAdd(key, amount)) return;
  tableSound('chip');
  newChips.add([[key, amount]]);
}

function takeBack(key: string): void {
  if (house.busy) return;
  // New chips are taken back locally. Only when the field has none is the server asked for the bet
  // on the table, and only if the rules let it be removed at this point.
  if (newChips.map[key]) newChips.remove(key);
  else if (table[key] && Craps.removable({ point }, key)) takeDown([key]);
}

function takeDown(keys: string[] | null): void {
  void house.act(async calls => {
    const reply = await calls.takedown(keys);
    // The server's reply replaces the whole table, so the client doesn't work out itself which
    // bets went back.
    table = reply.bets;
    if (reply.back > 0) {
      tableSound('chip');
      toast(`Ai luat de pe masă ${fmt(reply.back)} credite`, 2400);
    }
  });
}

function clear({ detail }: MouseEvent): void {
  if (newChips.total > 0) newChips.clear();
  // The first click of a double click may have removed the new chips; the second must not remove
  // the bets on the table, too.
  else if (detail < 2) takeDown(null);
}

/**
 * Places the last new chips again, as far as the fields and limits allow.
 */
function repeat(): void {
  clearMarks();
  const again: Placed[] = [];
  for (const [key, amount] of Object.entries(lastNewChips)) {
    // A closed field is skipped without a message, for example PASS LINE once a point is set.
    if (!takesChips(key)) continue;
    // Stops at the first refusal, so that the player sees one message and not one for each
    // remaining bet.
    if (!canAdd(key, amount)) break;
    again.push([key, amount]);
    // Chips are added one at a time, because canAdd must count those already placed here for the
    // limits, the credit and the odds.
    newChips.add([[key, amount]]);
  }
  if (again.length) tableSound('chip');
}

/**
 * The order of the checks matters: the empty table comes first, then the offer of odds, then the
 * plain explanation of the point. With point 8 and a bet on pass but no odds, the player is told
 * about odds.
 */
function hint(): string {
  const any = sumOf(table) + newChips.total > 0;
  if (!any && point) return `Punctul e ${point}. Pune pe COME, pe numere sau pe pariurile speciale`;
  if (!any) return 'Pune jetoane pe PASS LINE și apasă ARUNCĂ';
  if (point && amountOn('pass') && !amountOn('passOdds'))
    return `Punctul e ${point} · poți pune ODDS în spatele liniei (plătit corect)`;
  if (point) return `Punctul e ${point} · iese ${point} = PASS câștigă, 7 = pierde`;
  return 'Prima aruncare: 7 sau 11 câștigă, 2, 3, 12 pierd';
}

function refresh(): void {
  const open = !house.busy;
  // During a throw the chips are left alone, because roll draws and settles them itself.
  if (open) chips.show(allBets(), newChips.map);
  const standing = sumOf(table) + newChips.total;
  setText(need('myTotal'), fmt(standing));
  const takes = Object.keys(table).some(key => Craps.removable({ point }, key));
  button('bUndo').disabled = !open || !newChips.canUndo;
  button('bClear').disabled = !open || !(newChips.total > 0 || takes);
  // REPETĂ works only without new chips, so that it can't double them, and needs at least one
  // field that is open now.
  button('bRepeat').disabled =
    !open || newChips.total > 0 || !Object.keys(lastNewChips).some(takesChips);
  button('btnRoll').disabled = !open || standing === 0;
  for (const spot of layout.querySelectorAll<HTMLElement>('[data-key]')) {
    const key = spot.dataset.key!;
    // A field that takes no more chips isn't dimmed while a bet still lies on it.
    spot.classList.toggle('closed', !takesChips(key) && amountOn(key) === 0);
  }
  // A result stays through one refresh; the flag is then reset, and the next refresh shows a hint
  // again.
  if (open && !resultShown) showMessage(hint());
  if (open) resultShown = false;
}
/**
 * Set when the result of a throw is shown, so that the next refresh doesn't replace it with a hint.
 */
let resultShown = false;

function clearMarks(): void {
  chips.clear();
  hideBanner();
  need('winBox').classList.remove('lit');
  dice.glow(false);
}

const HEADLINES: Record<NonNullable<CrapsEvent>, (sum: number) => string> = {
  natural: sum => `${sum}! Câștig pe PASS LINE`,
  craps: sum => `${sum} · CRAPS`,
  point: sum => `Punctul este ${sum}`,
  hit: sum => `${sum}! Punctul a ieșit`,
  seven_out: () => '7 · SEVEN OUT',
};

function roll(): void {
  if (house.busy) return;
  // Bets from earlier throws are enough for a throw; new chips are not required.
  if (sumOf(table) + newChips.total === 0) return toast('Pune jetoane pe masă', 2400);
  if (newChips.total > VeskProfile.get().credit) return toast('Credit insuficient', 2400);
  void house.act(async calls => {
    clearMarks();
    showMessage('Zarurile zboară…');
    // A copy, because newChips is emptied below while these amounts are still needed.
    const added = { ...newChips.map };
    // Kept because `unconfirmed` is overwritten before the reply arrives, and the error handler
    // may have to put it back.
    const earlier = unconfirmed;
    unconfirmed = added;
    const reply = await calls.roll(added).catch(error => {
      // If the server refuses this throw, it has usually played the previous throw, whose reply was
      // lost. The chips of the previous throw are then needed to show its result.
      if (error.code === 'played_on') unconfirmed = earlier;
      throw error;
    });
    unconfirmed = undefined;
    // A throw without new chips leaves the older list in place, so REPETĂ still has something to
    // repeat.
    if (newChips.total > 0) lastNewChips = added;
    for (const [key, amount] of Object.entries(added)) table[key] = (table[key] ?? 0) + amount;
    newChips.replace({});
    // Drawn directly, since refresh doesn't draw chips while the house is busy.
    chips.show(table);
    try {
      // Keeps the winnings hidden until the dice have landed. With a credit of 1050 of which 50
      // was credited, 1000 is shown during the throw.
      holdCredit(reply.credit - reply.credited);
      house.showCredit();
      await dice.throw(reply.dice, { from: 'near' });
      dice.glow(true);
      hist = reply.hist ?? [reply.dice, ...hist].slice(0, 16);
      showHistory();
      markResults(reply.results);
      await wait(650);
    } finally {
      // Runs even if the animation fails, so that the display isn't stuck on the held credit and
      // the bets and point match the server's.
      holdCredit(undefined);
      ({ bets: table, point } = reply);
    }
    showPoint();
    restartAnimation(need('pointVal'), 'pops');
    showResult(reply);
    return reply;
  });
}

/**
 * Won fields get their amounts and lost ones are listed separately. A bet with any other result is
 * in neither list.
 */
function markResults(results: Bet[]): void {
  const won = results.filter(({ res }) => res === 'win');
  chips.settle(
    won.map(({ k }) => k),
    Object.fromEntries(won.map(({ k, win = 0 }) => [k, win])),
    results.filter(({ res }) => res === 'lose').map(({ k }) => k),
  );
}

type ThrowResult = Pick<CrapsReply, 'event' | 'sum' | 'win' | 'totalBet' | 'dice'>;

function showResult({ event, sum, win, totalBet, dice: [a, b] }: ThrowResult): void {
  const headline = event ? HEADLINES[event](sum) : `Suma ${sum}`;
  setText(need('myWin'), fmt(win));
  need('winBox').classList.toggle('lit', win > 0);
  if (win > 0) {
    showBanner(`CÂȘTIG ${fmt(win)}`, `${a} + ${b} = ${sum} · ${translated(headline)}`, 2600);
    // The cheer needs a win of at least ten times totalBet: 200 for a bet of 20. A totalBet of 0
    // counts as 1, which avoids a limit of zero.
    if (win >= 10 * (totalBet || 1)) playSound(CHEER);
    else tableSound('win');
  }
  resultShown = true;
  showMessage(event === 'seven_out' ? '7 · SEVEN OUT · pune din nou pe PASS LINE' : headline);
}

function showPoint(): void {
  setText(need('pointVal'), point ? String(point) : 'OFF');
  const sub = point ? `iese ${point} = câștig\u00a0· 7 = pierdere` : 'prima aruncare (come out)';
  setText(need('pointSub'), sub);
  need('pointBox').classList.toggle('on', Boolean(point));
  const puck = need('puck');
  setText(puck, point ? 'ON' : 'OFF');
  puck.classList.toggle('on', Boolean(point));
  // Without a point the selector matches nothing, and the puck goes to its resting place at x 96.
  // Otherwise it sits near the right edge of the number: left 160 and width 134 give 250.
  const box = layout.querySelector<HTMLElement>(`[data-key="place${point}"]`);
  const x = box ? box.offsetLeft + box.offsetWidth - 44 : 96;
  puck.style.transform = `translate(${x}px, 118px)`;
}

function showHistory(): void {
  const rows = hist.slice(0, 6).map(([a, b]) => {
    const faces = [a, b].map(n => markup(flatSVG(n, 30, 'red')));
    return el('p', {}, ...faces, el('b', { class: a + b === 7 && 'seven' }, a + b));
  });
  need('hist').replaceChildren(...(rows.length ? rows : [el('em', {}, 'încă nicio aruncare')]));
}

function resume({ session, cfg: settings }: Opening, replyLost: boolean): void {
  // Settings are taken over only the first time, so a later resume doesn't reset the chip the
  // player has chosen.
  if (!cfg) {
    cfg = settings;
    const { minBet, maxSpot, maxTotal, maxOdds } = cfg;
    const limits = `între ${fmt(minBet)} și ${fmt(maxSpot)}`;
    const most = `pe masă pot fi cel mult ${fmt(maxTotal)} credite`;
    setText(need('limTxt'), `Miza pe o căsuță: ${limits}; ${most}.`);
    setText(need('oddsX'), `ODDS: cel mult ${maxOdds}× pariul de pe linie.`);
    setText(need('lvlTxt'), `Zaruri de cazinou · jeton ${fmt(minBet)}–${fmt(maxSpot)}`);
    // Chips above the field limit could never be placed, so they are dropped before the first six
    // are taken.
    const offered = cfg.chips.filter(chip => chip <= maxSpot).slice(0, 6);
    const stored = Number(device.read(CHIP));
    // A stored chip counts only if it is still offered. Otherwise the second chip is chosen, then
    // the first, then 0, with which placeChip does nothing.
    rack.setChips(offered, offered.includes(stored) ? stored : (offered[1] ?? offered[0] ?? 0));
  }
  const { last } = session;
  // A history that differs from the local one shows that the throw was played. This must happen
  // before the next lines replace the old bets and point, which are needed to settle it.
  if (replyLost && unconfirmed && last && `${session.hist}` !== `${hist}`)
    showMissedThrow(unconfirmed, last);
  ({ point, hist } = session);
  table = { ...session.bets };
  // The player may have thrown in another tab; new chips are returned if their field is now closed.
  for (const key of Object.keys(newChips.map)) if (!takesChips(key)) newChips.remove(key);
  dice.place(last?.dice ?? [6, 1], REST);
  showPoint();
  showHistory();
}

/** Shows the result of a throw whose reply was lost, calculated from its dice. */
function showMissedThrow(added: Chips, last: NonNullable<CrapsView['last']>): void {
  // Cleared so that a later resume doesn't show the same throw again.
  unconfirmed = undefined;
  if (sumOf(added) > 0) lastNewChips = added;
  // The bets are combined in a copy; resume replaces `table` with the server's bets right
  // afterwards.
  const lay = { ...table };
  for (const [key, amount] of Object.entries(added)) lay[key] = (lay[key] ?? 0) + amount;
  newChips.replace({});
  chips.show(lay);
  // Uses the point from before the throw, because that is the one the bets were played against.
  const { results } = settle(lay, last.dice, point);
  markResults(results);
  const win = results.reduce((sum, each) => sum + (each.win ?? 0), 0);
  showResult({ ...last, win, totalBet: sumOf(added) });
}

function wire(): void {
  const spotOf = (event: Event) =>
    (event.target as Element).closest<HTMLElement>('[data-key]')?.dataset.key;
  layout.addEventListener('click', event => {
    const key = spotOf(event);
    if (key) placeChip(key);
  });
  layout.addEventListener('contextmenu', event => {
    // Keeps the browser's menu from opening, as a right click takes chips back.
    event.preventDefault();
    const key = spotOf(event);
    if (key) takeBack(key);
  });
  const click = (id: string, run: (event: MouseEvent) => void) =>
    button(id).addEventListener('click', run);
  click('bUndo', () => newChips.undo());
  click('bClear', clear);
  click('bRepeat', repeat);
  click('btnRoll', roll);
  rovingFocus(layout);
  rovingFocus(need('rack'));
  gameKeys({
    press: roll,
    // Goes through the button, so the key does nothing while the button is disabled.
    other: key => key === 'undo' && button('bUndo').click(),
    ignoredAfterClick: '#layout *, #console *, #btnRoll',
  });
}

loadSounds([CHEER, ...['chip', 'win'].map(name => `games/poker/assets/snd/${name}.mp3`)]);
// Must come last: resume and refresh use variables such as `resultShown`, and reading a `let`
// before its declaration has run throws an error.
void house.start();
