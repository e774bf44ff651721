import { drawing } from '../../base/icons.ts';
import { TABLES, TOAST, topbar } from './bar.ts';
import { type GamePage, type GameRow, SOCIAL } from './page.ts';
import { QUESTION, rulesPanel } from './windows.ts';

interface CasinoRow extends GameRow {
  /** The line under the table list's heading. */
  sub: string;
  /** The window behind the info button. */
  rulesTitle: string;
  rules: string;
  /** What the button says that gives up the seat. */
  leave?: string;
}

/** What every betting table has over its game: table list, rules, questions, the way out. */
const windows = ({
  heading,
  sub,
  rulesTitle,
  rules,
  leave = 'PĂRĂSEȘTE MASA',
}: CasinoRow): string => `
<div id="seatCtl" hidden>
  <button id="btnLeave" class="rbtn round" type="button" title="${leave}" aria-label="${leave}">${drawing('log-out')}</button>
</div>
<div id="lobby" class="overlay" role="dialog" aria-labelledby="lobbyTitle" hidden>
  <section class="panel tables">
    <div class="head"><h2 id="lobbyTitle" class="title">${heading}</h2><p>${sub}</p></div>
    <div class="body scroll">
      <div id="tables"></div>
      <div id="adLobby" hidden></div>
    </div>
    <footer>
      <button id="lobbyHome" class="button alt finger" type="button">‹ ÎNAPOI ÎN MENIU</button>
      <p id="lnote"></p>
      <button id="lobbyClose" class="button" type="button" hidden>ÎNAPOI LA MASĂ ›</button>
    </footer>
  </section>
</div>
${rulesPanel(rulesTitle, rules)}
${QUESTION}`;

/** A table of the house at which several play. */
export const casinoPage = (row: CasinoRow): GamePage => ({
  ...row,
  before: [SOCIAL, ...(row.before ?? [])],
  texts: ['site/screens/casino', ...(row.texts ?? [])],
  body: `${topbar(row.heading, { middle: TABLES, credit: 'CONT' })}${row.markup ?? ''}${windows(row)}${TOAST}`,
});
