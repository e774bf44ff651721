import { matches } from '../../../logic/games.ts';
import { drawing } from '../../base/icons.ts';
import { gamePicture } from '../posters.ts';
import { TABLES, TOAST, topbar } from './bar.ts';
import { type GamePage, type GameRow, SOCIAL } from './page.ts';
import { QUESTION } from './windows.ts';

/** A match game's page: the frame gives everything around the board. */
export interface MatchRow extends GameRow {
  /** One sentence over the table list: who plays, and for what. */
  intro: string;
  /** The paragraphs of the rules window. */
  rules: string[];
  /** What the top bar says, where it is not just the heading. */
  sign?: string;
  /** What the top bar calls the player's credit, where it is not that word. */
  credit?: string;
  /** The rules window's heading, where it is not "CUM SE JOACĂ" and the game's name. */
  rulesTitle?: string;
  /** What the result's second button says, where it names the board. */
  again?: string;
  /** The game's own part of the table list, such as a choice of level. */
  choice?: string;
  /** Its board already shows the table's name and stake, under the same ids. */
  namesTable?: boolean;
  /** The line below the heading, where the bar has room for one. */
  below?: string;
}

const button = (id: string, look: string, text: string, hidden = ''): string =>
  `<button id="${id}" class="button ${look}" type="button" ${hidden}>${text}</button>`;

/** The bar's own heading stays when the table's name stands beside the board. */
const bar = ({ heading, sign = heading, below = '', namesTable, credit }: MatchRow): string => {
  const markup = topbar(sign, { middle: TABLES, credit });
  return namesTable
    ? markup.replace(' id="tName"', '').replace(' id="tLimits">', `>${below}`)
    : markup;
};

const standUp = `<div id="seatCtl" hidden>${button('btnLeave', 'alt finger', `${drawing('log-out')}RIDICĂ-TE`)}</div>`;

/** A board with controls of its own presses those of the frame, which nobody then sees. */
const controls = (row: MatchRow): string => {
  if (!row.bare) return `${bar(row)}${row.markup ?? ''}${standUp}`;
  const unseen = bar(row).replace(' class="topbar"', '').replace(' id="credit"', '');
  return `<div hidden>${unseen}${standUp}</div>${row.markup ?? ''}`;
};

/** Whoever chooses a stake wants to see it, also where no bar shows it. */
const purse =
  '<p class="purse pane"><small class="label">Credit</small><b id="credit" class="amount">0</b></p>';

const body = (row: MatchRow, picture: string): string => `
<div class="mBg"></div>
${controls(row)}
<section id="waitBox" class="pane" hidden>
  <div id="waitSeats" class="dots"></div>
  <p id="waitTxt"></p>
  <b id="waitNum" class="amount" hidden></b>
  ${button('waitSit', 'large', 'JOACĂ')}
</section>
<div id="result" class="overlay" hidden role="dialog" aria-modal="true" aria-labelledby="rTitle">
  <section class="panel">
    <h2 id="rTitle" class="title"></h2>
    <p id="rText"></p>
    <b id="rPrize" class="amount"></b>
    <p id="rSub"></p>
    <div class="choices">
      ${button('rLobby', 'alt', 'ALTĂ MASĂ')}${button('rAgain', '', row.again ?? 'MAI JOC O PARTIDĂ')}
    </div>
    <small>Partida următoare începe automat în câteva secunde.</small>
  </section>
</div>
<section id="lobby" aria-label="Mese">
  <img class="room" src="${picture}" alt="">
  <span class="face"><img src="${picture}" alt=""></span>
  <header>
    <h2 class="title">${row.heading}</h2>
    <p>${row.intro}</p>
  </header>
  ${row.bare ? purse : ''}
  ${row.choice ?? ''}
  <div id="tables" class="scroll"></div>
  <p id="lnote"></p>
  <div id="adLobby"></div>
  <footer>
    ${button('lobbyHome', 'alt finger', '‹ ÎNAPOI ÎN MENIU')}${button('lobbyClose', '', 'ÎNAPOI LA MASĂ ›', 'hidden')}
  </footer>
</section>
<div id="info" class="overlay" hidden role="dialog" aria-modal="true" aria-labelledby="iTitle">
  <section class="panel">
    <header class="head"><h2 id="iTitle" class="title">${row.rulesTitle ?? `CUM SE JOACĂ ${row.heading}`}</h2></header>
    <div class="body scroll">${row.rules.map(text => `<p>${text}</p>`).join('')}</div>
    <footer>${button('infoClose', '', 'ÎNAPOI LA JOC')}</footer>
  </section>
</div>
${QUESTION}
${TOAST}`;

/** The page of the match game with this id. */
export const matchPage = (id: string, row: MatchRow): GamePage => ({
  ...row,
  logic: ['MatchTable', ...(row.logic ?? []), matches.get(id)!.engine],
  before: [...(row.bare ? [] : [SOCIAL]), ...(row.before ?? [])],
  texts: ['site/screens/match', ...(row.texts ?? [])],
  body: body(row, gamePicture(id)),
});
