import { drawing } from '../../base/icons.ts';
import { TABLES, TOAST, topbar } from './bar.ts';
import { type GamePage, type GameRow, SOCIAL } from './page.ts';
import { QUESTION, rulesPanel } from './windows.ts';

interface CasinoRow extends GameRow {
  /** Text below the heading of the table list. */
  sub: string;
  /** Heading of the rules window, which the info button opens. */
  rulesTitle: string;
  rules: string;
  /** Label of the button that leaves the table. */
  leave?: string;
}

/** Returns what all betting tables share: table list, rules, questions and the button to leave. */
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

/** Returns the page of a casino game with several players at a table. */
export const casinoPage = (row: CasinoRow): GamePage => ({
  ...row,
  before: [SOCIAL, ...(row.before ?? [])],
  texts: ['site/screens/casino', ...(row.texts ?? [])],
  body: `${topbar(row.heading, { middle: TABLES, credit: 'CONT' })}${row.markup ?? ''}${windows(row)}${TOAST}`,
});
