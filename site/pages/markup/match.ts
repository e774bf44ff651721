import { matches } from '../../../logic/games.ts';
import { drawing } from '../../base/icons.ts';
import { gamePicture } from '../posters.ts';
import { TABLES, TOAST, topbar } from './bar.ts';
import { type GamePage, type GameRow, SOCIAL } from './page.ts';
import { QUESTION } from './windows.ts';

/** The parts of a match game's page that differ from game to game; everything else is shared. */
export interface MatchRow extends GameRow {
  /** Sentence above the table list that says who plays and for what. */
  intro: string;
  /** The paragraphs of the rules window. */
  rules: string[];
  /** Title in the top bar; the default is the heading. */
  sign?: string;
  /** Label of the player's credit in the top bar; the default is "Credit". */
  credit?: string;
  /** Heading of the rules window; the default is "CUM SE JOACĂ" with the game's name. */
  rulesTitle?: string;
  /** Text of the second button in the result window; the default offers another match. */
  again?: string;
  /** The game's own markup in the table list, such as a choice of level. */
  choice?: string;
  /**
   * True if the board itself shows the table's name and stake. Its elements then have the ids
   * `tName` and `tLimits`, which otherwise belong to the top bar.
   */
  namesTable?: boolean;
  /** Line below the title in the top bar; used only with `namesTable`. */
  below?: string;
}

const button = (id: string, look: string, text: string, hidden = ''): string =>
  `<button id="${id}" class="button ${look}" type="button" ${hidden}>${text}</button>`;

/**
 * Returns the top bar. If the board shows the table's name, the bar keeps the game's title instead.
 */
const bar = ({ heading, sign = heading, below, namesTable, credit, bare }: MatchRow): string =>
  topbar(sign, {
    middle: TABLES,
    credit,
    hidden: bare,
    ...(namesTable && { name: '', limits: '', below }),
  });

const leaveButton = `<div id="seatCtl" hidden>${button('btnLeave', 'alt finger', `${drawing('log-out')}RIDICĂ-TE`)}</div>`;

/** Pages without a top bar have controls on the board, which click the hidden standard buttons. */
const controls = (row: MatchRow): string =>
  row.bare
    ? `<div hidden>${bar(row)}${leaveButton}</div>${row.markup ?? ''}`
    : `${bar(row)}${row.markup ?? ''}${leaveButton}`;

/** The table list shows the player's credit, because players need it to choose a stake. */
const creditPlate =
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
  ${row.bare ? creditPlate : ''}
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

function engineOf(id: string): string {
  const facts = matches.get(id);
  if (!facts) throw new Error(`logic/games.ts does not list "${id}"`);
  return facts.engine;
}

/** Returns the page of the match game with this id. */
export const matchPage = (id: string, row: MatchRow): GamePage => ({
  ...row,
  logic: ['MatchTable', ...(row.logic ?? []), engineOf(id)],
  before: [...(row.bare ? [] : [SOCIAL]), ...(row.before ?? [])],
  texts: ['site/screens/match', ...(row.texts ?? [])],
  body: body(row, gamePicture(id)),
});
