/*
 * Holds the static markup and the rules text of the three-card poker page and hands them to the
 * shared house page builder. The elements start empty or with idle texts, and the game's main
 * script finds them by id and fills them. An id therefore cannot be renamed here alone.
 */
import { housePage } from '../../pages/markup/house.ts';
import { rulesPanel } from '../../pages/markup/windows.ts';

/**
 * Makes part of a rule bold. The text goes in unescaped, which suits the fixed strings used here.
 */
const b = (text: string): string => `<b>${text}</b>`;

/**
 * The short guide on the right-hand board; the markup turns each entry into an item of a numbered
 * list, so the order is the order of play.
 */
const STEPS = [
  'Alege jetonul pentru Ante (și, opțional, Pair Plus).',
  'Apasă PARIAZĂ: primești trei cărți.',
  'Decide: JOACĂ (încă un ante) sau RENUNȚĂ.',
  'Dacă mâna ta e mai bună decât a dealerului, câștigi!',
];

/**
 * The two empty sections in rulesPays are filled by the main script from the game's settings, ante
 * bonus first and Pair Plus second. The pay tables are therefore not written out in this text.
 */
const RULES = `
<p>Joci contra dealerului, cu un pachet de 52 de cărți. ${b('1.')} Alegi jetonul pentru ${b('ANTE')} și, dacă vrei, atingi ${b('PAIR PLUS')} (pariul e egal cu ante-ul). Apeși ${b('PARIAZĂ')}: primești 3 cărți, dealerul 3 cu fața în jos. ${b('2.')} Alegi ${b('RENUNȚĂ')} (pierzi ante-ul) sau ${b('JOACĂ')} (pui încă o dată cât ante-ul). ${b('3.')} Dealerul își arată cărțile.</p>
<p>Dealerul ${b('se califică')} cu Damă mare sau mai bine. Dacă ${b('nu se califică')}: ante-ul se plătește 1:1, iar play-ul se întoarce. Dacă se califică și ai mâna mai bună: ante și play 1:1. Dacă mâna dealerului e mai bună pierzi ante-ul și play-ul; la egalitate îți primești banii înapoi.</p>
<p>${b('Ordinea mâinilor')} (de sus în jos): chintă de culoare, trei de un fel, chintă, culoare, pereche, carte mare. La 3 cărți chinta e mai greu de prins decât culoarea. A-2-3 e cea mai mică chintă, Damă-Popă-As cea mai mare. ${b('Bonusul ante')} se plătește când joci, chiar dacă pierzi la dealer; ${b('Pair Plus')} contează doar mâna ta, chiar dacă renunți.</p>
<div id="rulesPays" class="rules-pays"><section></section><section></section></div>
<p>Sfat: merită să joci cu Damă-6-4 sau mai bine. Credite virtuale, fără bani reali.</p>`;

/**
 * The play and deal buttons start disabled and wait for the script's first refresh. The spots
 * group has a tabindex of -1 so that the script can move the focus there after a deal, away from
 * the button that would now fold; its label is the message line, which then asks for the decision.
 * The chips group is empty because the rack draws its buttons.
 */
const markup = `
<i class="flame"></i><i class="flame"></i><i class="flame"></i><i class="flame"></i>
<div class="logo"><span id="logoCards" aria-hidden="true"></span><b>Poker</b><small>cu Trei Cărți</small></div>
<aside class="board left"><h2>Plăți Ante Bonus</h2><div id="paysA"></div><h2>Pair Plus</h2><div id="paysP"></div></aside>
<aside class="board right">
  <h2>Cum se joacă?</h2>
  <ol>${STEPS.map(step => `<li>${step}</li>`).join('')}</ol>
  <p>Dealerul se califică cu Damă mare.</p>
</aside>
<div class="shoe" aria-hidden="true"></div>
<section class="hand dealer" aria-label="DEALER">
  <div id="dealer" class="cards"></div>
  <p id="dealerLbl" class="hand-name">Cărțile dealerului</p>
</section>
<div id="spots" class="spots" role="group" aria-labelledby="msg" tabindex="-1">
  <div id="spAnte" class="spot"><span class="stake"></span><small>ANTE</small><b id="anteVal">0</b></div>
  <button id="btnPlay" class="spot" type="button" disabled><span class="stake"></span><small>JOACĂ</small><b id="playCost">(PLAY)</b></button>
  <button id="spPP" class="spot" type="button" aria-pressed="false"><span class="stake"></span><small>PAIR PLUS</small><b id="ppVal">apasă</b></button>
</div>
<section class="hand player" aria-label="Cărțile tale">
  <div id="player" class="cards"></div>
  <p id="playerHand" class="hand-name" hidden></p>
</section>
<p id="msg" role="status">Alege jetonul și apasă PARIAZĂ</p>
<div id="res" class="result" role="status" hidden><b id="resTitle"></b><p id="resSub"></p><small id="resDet"></small></div>
<footer class="desk">
  <div class="sums"><p>Sold: <b id="sold">0</b></p><p id="winLine">Câștig: <b id="win">0</b></p></div>
  <button id="chipPrev" class="button alt" type="button" aria-label="Jetoane mai mici">‹</button>
  <div id="chips" role="radiogroup" aria-label="Valoarea ante-ului"></div>
  <button id="chipNext" class="button alt" type="button" aria-label="Jetoane mai mari">›</button>
  <button id="btnDeal" class="button large" type="button" disabled><span id="goTxt">PARIAZĂ</span></button>
</footer>
${rulesPanel('POKER CU TREI CĂRȚI', RULES)}`;

export const page = housePage({
  heading: '',
  title: 'Raraz Ivid',
  markup,
  texts: ['site/screens/cards'],
});
