import { HOLDEM_RULES, pokerPage } from '../../pages/markup/poker.ts';

const BOARD = 'CLASAMENT LIVE';

/**
 * Markup for the evening tournament: the box with blinds and rank beside the table, the notice
 * before the first hand, and the standings.
 */
const tourney = `
<aside id="tHud" class="pane" hidden>
  <header><b id="thName" class="title">TURNEU</b><span id="thTable"></span></header>
  <p class="level"><small id="thLevel"></small><b id="thBlinds" class="number"></b></p>
  <p class="next"><span id="thNext"></span> <b id="thIn"></b></p>
  <dl>
    <div><dt>RĂMAȘI</dt><dd id="thLeft"></dd></div>
    <div class="rank"><dt>LOCUL TĂU</dt><dd id="thRank"></dd></div>
    <div><dt>MEDIA</dt><dd id="thAvg"></dd></div>
  </dl>
  <button id="thBoard" class="button alt" type="button">${BOARD}</button>
</aside>
<div id="tWait" class="pane" role="status" hidden>
  <h2 class="title">TURNEUL ÎNCEPE</h2>
  <p id="twText"></p>
  <b id="twTime"></b>
</div>
<div id="tBoard" class="overlay" role="dialog" aria-labelledby="tbTitle" hidden>
  <section class="panel">
    <button id="tbX" class="round close" type="button" aria-label="Închide">✕</button>
    <div class="head"><h2 id="tbTitle" class="title">${BOARD}</h2><p id="tbSub"></p></div>
    <div class="body scroll"><div id="tbPrizes"></div><div id="tbList"></div></div>
    <footer><button id="tbClose" class="button" type="button">ÎNAPOI</button></footer>
  </section>
</div>`;

export const page = pokerPage({
  variant: 'ro',
  heading: 'POKER ROMÂNIA',
  sub: "Texas Hold'em la masa românească, cu până la 10 jucători. Alege o masă. Jetoanele se iau din creditul tău și se întorc în cont când te ridici.",
  rules: HOLDEM_RULES,
  markup: tourney,
});
