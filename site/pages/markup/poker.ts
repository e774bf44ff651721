/*
 * Assembles the page of a poker game as one string: the game's own markup, top bar, table,
 * controls, windows and short messages, in this order. Only the bar and the windows depend on the
 * row; `table` and `controls` are constants that every variant shares. The variant reaches the
 * page's modules as the global `POKER_VARIANT`, which is left out if the row names none.
 * `pokerPage` sets `switches` and `logic` itself, replacing those of the row, but appends the
 * row's `before` and `texts` to the shared ones.
 */
import type { PokerVariant } from '../../../logic/poker/rooms.ts';
import { drawing } from '../../base/icons.ts';
import { HOME, INFO, SOUND, TOAST } from './bar.ts';
import { type GamePage, type GameRow, SOCIAL } from './page.ts';
import { QUESTION, rulesPanel } from './windows.ts';

/**
 * `sub` and `rules` are each placed inside a paragraph, so they may contain inline tags such as
 * bold, but no paragraphs or lists: the browser would close the surrounding paragraph early.
 */
interface PokerRow extends GameRow {
  /** Poker variant; the default is Texas Hold'em. */
  variant?: PokerVariant;
  /** Text below the heading of the table list. */
  sub: string;
  /** Markup below the ranking of hands in the rules window. */
  rules: string;
}

/**
 * `more` takes whole attributes, such as `hidden` for `lobbyClose`. `text` is inserted as markup,
 * which `actionButton` uses for its two lines.
 */
const button = (id: string, look: string, text: string, more = ''): string =>
  `<button id="${id}" class="button ${look}" type="button" ${more}>${text}</button>`;

/** Returns an action button with an amount below its label. */
const actionButton = (id: string, look: string, label: string): string =>
  button(id, look, `<b>${label}</b><small hidden></small>`);

/**
 * Takes only the home, info and sound buttons from the shared bar. The button for the table list
 * shows just an icon, so its label is the only name that screen readers get. The heading stands in
 * `tName` from the start, while `tBlinds` is empty.
 */
const bar = (heading: string): string => `
<header class="topbar">
  ${HOME}${INFO}
  <button id="btnLobby" class="rbtn round" type="button" title="Lista meselor" aria-label="Lista meselor" hidden>${drawing('users-round')}</button>
  <div class="name"><h1 class="title" id="tName">${heading}</h1><small id="tBlinds"></small></div>
  <div class="credit" title="Creditul din cont"><small>CONT</small><b id="credit">0</b></div>
  ${SOUND}
</header>`;

/**
 * Holds the elements of all variants, including the hint for exchanging cards. What applies only
 * at times, such as the pot or the dealer button, starts hidden.
 */
const table = `
<div id="lamp" aria-hidden="true"></div>
<div id="board" role="group" aria-label="Cărțile de pe masă"></div>
<div id="pot" hidden><span id="potChips"></span><span class="label">POT</span><b id="potVal"></b></div>
<p id="alone" hidden>Se așteaptă jucători</p>
<div id="seats"></div>
<div id="mine" hidden></div>
<div id="dealerBtn" aria-hidden="true" hidden>D</div>
<div id="myHand" hidden><b id="myHandName"></b></div>
<p id="drawHint" hidden>Atinge cărțile pe care vrei să le schimbi</p>
<div id="fly"></div>`;

/**
 * The three groups start hidden and are separate, so each can be shown alone. The `pre` boxes are
 * checkboxes, which the browser lets a player tick together; a choice of just one needs a script.
 * `tabindex="-1"` lets a script focus the actions without adding a tab stop. The slider has no
 * limits in the markup, so it runs from 0 to 100 until they are set. FOLD uses `button` directly
 * because it has no amount.
 */
const controls = `
<div id="seatCtl" hidden>
  ${button('btnLeave', 'alt', 'RIDICĂ-TE')}
  ${button('btnAway', 'alt', 'STAU DEOPARTE')}
  ${button('btnAddChips', '', '+ JETOANE')}
</div>
<div id="pre" hidden>
  <label class="button alt"><input id="preFold" type="checkbox"><span>CHECK / FOLD</span></label>
  <label class="button alt"><input id="preCall" type="checkbox"><span id="preCallTxt">CHECK</span></label>
  <label class="button alt"><input id="preAny" type="checkbox"><span>CALL ORICE</span></label>
</div>
<div id="actions" tabindex="-1" hidden>
  <div id="raisePanel" hidden>
    <div class="presets">
      <button class="tab" type="button" data-bet="min">MIN</button>
      <button class="tab" type="button" data-bet="half">½ POT</button>
      <button class="tab" type="button" data-bet="pot">POT</button>
      <button class="tab" type="button" data-bet="allin">ALL-IN</button>
    </div>
    <div class="amount-row">
      <button id="rMinus" class="round" type="button" aria-label="Mai puțin">−</button>
      <input id="raiseRange" class="slider" type="range" aria-label="Suma">
      <button id="rPlus" class="round" type="button" aria-label="Mai mult">+</button>
    </div>
  </div>
  <div class="deeds steady">
    ${button('aFold', 'danger', '<b>FOLD</b>')}${actionButton('aCall', '', 'CHECK')}${actionButton('aRaise', 'collect', 'RAISE')}
  </div>
</div>`;

/**
 * The table list is the only window here without `hidden`, so it is open when the page loads;
 * `lobbyClose` is hidden because there is no table to return to yet. The list `ranks` is empty in
 * the markup, and the row's rules follow it.
 */
const windows = ({ heading, sub, rules }: PokerRow): string => `
<div id="lobby" class="overlay" role="dialog" aria-label="Alege o masă">
  <section class="panel tables">
    <div class="head"><h2 class="title">${heading}</h2><p>${sub}</p></div>
    <div class="body scroll">
      <div id="tables"></div>
      <div id="adLobby" hidden></div>
    </div>
    <footer>
      ${button('lobbyHome', 'alt finger', '‹ ÎNAPOI ÎN MENIU')}
      <p id="lnote"></p>
      ${button('lobbyClose', '', 'ÎNAPOI LA MASĂ ›', 'hidden')}
    </footer>
  </section>
</div>
<div id="buyin" class="overlay" role="dialog" aria-label="Intrare la masă" hidden>
  <section class="panel">
    <h2 id="biTitle" class="title">INTRARE LA MASĂ</h2>
    <p id="biSub"></p>
    <div class="buy"><span class="chip" data-colour="green"></span><b id="biVal" class="amount"></b></div>
    <input id="biRange" class="slider" type="range" aria-label="Jetoane">
    <div class="limits"><span id="biMin"></span><span id="biMax"></span></div>
    <p id="biErr" class="error-text" role="alert"></p>
    <div class="choices">${button('biCancel', 'alt', 'ÎNAPOI')}${button('biOk', 'gold', 'STAI LA MASĂ')}</div>
  </section>
</div>
${rulesPanel('CLASAMENTUL MÂINILOR', `<ol id="ranks"></ol><p>${rules}</p>`)}
${QUESTION}`;

/** Rules of Texas Hold'em, which several games share. */
export const HOLDEM_RULES =
  'Primești 2 cărți, pe masă apar 5 cărți comune (3 la flop, 1 la turn, 1 la river). Faci cea mai bună combinație de 5 din cele 7. La fiecare rundă poți: <b>FOLD</b> (renunți), <b>CHECK</b> (treci, dacă nu a pariat nimeni), <b>CALL</b> (egalezi pariul), <b>RAISE</b> (mărești). Ai 20 de secunde la fiecare rând. Jetoane virtuale, fără bani reali.';

/** Returns the page of a poker game. */
export const pokerPage = ({ variant, ...row }: PokerRow): GamePage => ({
  ...row,
  switches: variant && { POKER_VARIANT: variant },
  logic: ['PokerEngine'],
  before: [SOCIAL, ...(row.before ?? [])],
  texts: ['site/screens/poker', 'site/screens/cards', ...(row.texts ?? [])],
  body: `${row.markup ?? ''}${bar(row.heading)}${table}${controls}${windows(row as PokerRow)}${TOAST}`,
});
