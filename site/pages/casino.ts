import { drawing } from '../base/icons.ts';
import { rouletteMarkup, rouletteRules } from '../games/roulette/markup.ts';
import { TOAST, topbar } from './bar.ts';
import type { Frame, GameRow } from './page.ts';
import { rulesPanel } from './windows.ts';

interface Lists {
  /** Heading of the table list and the line under it. */
  title: string;
  sub: string;
  /** The window behind the info button. */
  rulesTitle: string;
  rules: string;
}

/** What every betting table has over its game: table list, rules, questions, the way out. */
const windows = ({ title, sub, rulesTitle, rules }: Lists): string => `
<div id="seatCtl" hidden>
  <button id="btnLeave" class="rbtn round" type="button" title="PĂRĂSEȘTE MASA" aria-label="PĂRĂSEȘTE MASA">${drawing('log-out')}</button>
</div>
<div id="lobby" class="overlay" role="dialog" aria-labelledby="lobbyTitle" hidden>
  <section class="panel tables">
    <div class="head"><h2 id="lobbyTitle" class="title">${title}</h2><p>${sub}</p></div>
    <div class="body scroll">
      <div id="tables"></div>
      <div id="adLobby" hidden></div>
    </div>
    <footer>
      <button id="lobbyHome" class="button alt" type="button">‹ ÎNAPOI ÎN MENIU</button>
      <p id="lnote"></p>
      <button id="lobbyClose" class="button" type="button" hidden>ÎNAPOI LA MASĂ ›</button>
    </footer>
  </section>
</div>
${rulesPanel(rulesTitle, rules)}
<div id="modal" class="overlay" role="dialog" aria-labelledby="mTitle" hidden>
  <section class="panel question">
    <h2 id="mTitle" class="title"></h2>
    <p id="mText"></p>
    <div id="mBtns" class="choices"></div>
  </section>
</div>`;

/** A table at which everybody bets on the same round. */
export const casinoFrame: Frame = row =>
  `${topbar(row.heading ?? row.id)}${row.markup ?? ''}${TOAST}`;

const wheel = (variant: 'eu' | 'us', sub: string): string =>
  rouletteMarkup(variant) +
  windows({
    title: 'RULETĂ',
    sub,
    rulesTitle: 'PARIURI ȘI PLĂȚI',
    rules: rouletteRules(variant),
  });

/** Chat and player cards. */
const before = ['site/shell/social.ts'];

const soon = 'roulettelive blackjack bj21 bjlive baccarat';

export const casino: GameRow[] = [
  {
    id: 'roulette',
    title: 'Ruletă',
    heading: 'RULETĂ',
    logic: ['RouletteEngine'],
    before,
    markup: wheel(
      'eu',
      'Ruletă europeană, cu un singur zero. Toți jucătorii de la masă pariază pe aceeași roată.',
    ),
    script: 'site/games/roulette/main.ts',
  },
  {
    id: 'roulette_us',
    title: 'Ruletă americană',
    heading: 'RULETĂ',
    switches: { RL_VARIANT: 'us' },
    logic: ['RouletteEngine'],
    before,
    markup: wheel(
      'us',
      'Ruletă americană, cu zero și dublu zero. Toți jucătorii de la masă pariază pe aceeași roată.',
    ),
    script: 'site/games/roulette/main.ts',
  },
  ...soon.split(' ').map(id => ({ id })),
];
