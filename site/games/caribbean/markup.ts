import { housePage } from '../../pages/markup/house.ts';
import { rulesPanel } from '../../pages/markup/windows.ts';

// Caribbean Stud and Oasis Poker share this table and its screen; Oasis adds the exchange of cards.

const b = (text: string): string => `<b>${text}</b>`;

const RULES = `
<p>Joci contra dealerului, cu un pachet de 52 de cărți. ${b('1.')} Pui ${b('ANTE')} și apeși ${b('DEAL')}: primești 5 cărți, iar dealerul 5 (una la vedere). ${b('2.')} Alegi ${b('FOLD')} (renunți și pierzi ante-ul) sau ${b('RAISE')} (pui încă 2 × ante). ${b('3.')} Dealerul își arată cărțile.</p>
<p id="swapRule" hidden>${b('Oasis Poker:')} înainte de FOLD / RAISE poți schimba ${b('o singură dată')} între 1 și 5 cărți. Fiecare carte schimbată costă încă un ante. Atinge cărțile ca să le alegi, apoi apasă SCHIMBĂ.</p>
<p>Dealerul ${b('se califică')} cu As + Popă sau o mână mai bună. Dacă ${b('nu se califică')}: primești ante-ul plătit 1:1, iar raise-ul se întoarce. Dacă se califică și ai mâna mai bună: ante 1:1 și raise după tabel. Dacă mâna dealerului e mai bună pierzi ante-ul și raise-ul; la egalitate îți primești banii înapoi.</p>
<ul id="rulesPays" class="rules-pays"></ul>
<p>Credite virtuale, fără bani reali. Ai nevoie de credit pentru ante + raise (3 × ante) ca să împarți.</p>`;

/** Returns a betting circle: chips, label and amount. */
const spot = (id: string, value: string, name: string, hidden = ''): string =>
  `<div id="${id}" class="spot" ${hidden}><span class="stake"></span><small>${name}</small><b id="${value}">0</b></div>`;

const markup = (name: string, oasis: boolean): string => `
<div class="shoe" data-room="${oasis ? 'oasis' : 'caribbean'}" aria-hidden="true"></div>
<section id="pays" class="board" aria-label="RAISE PLĂTEȘTE"></section>
<svg class="arc" viewBox="0 0 1100 120" aria-hidden="true">
  <path id="arcLine" d="M10 20Q550 128 1090 20" fill="none"/>
  <text><textPath href="#arcLine" startOffset="50%">DEALERUL SE CALIFICĂ CU AS + POPĂ SAU MAI BINE</textPath></text>
</svg>
<p id="feltLogo" class="felt-logo">${name}</p>
<section class="hand dealer" aria-label="DEALER">
  <small class="label">DEALER</small>
  <div id="dealer" class="cards"></div>
  <p id="dealerHand" class="hand-name" hidden></p>
</section>
${spot('spAnte', 'anteVal', 'ANTE')}
${spot('spSwap', 'swapVal', 'SCHIMB', 'hidden')}
${spot('spRaise', 'raiseVal', 'RAISE')}
<section class="hand player" aria-label="Cărțile tale">
  <div id="player" class="cards"></div>
  <p id="playerHand" class="hand-name" hidden></p>
</section>
<p id="msg" role="status">Alege ante-ul și apasă DEAL</p>
<div id="res" class="result" role="status" hidden><b id="resTitle"></b><p id="resSub"></p></div>
<footer class="desk">
  <div class="bet">
    <span class="label">ANTE</span>
    <button id="betMinus" class="button alt" type="button" aria-label="Ante mai mic" disabled>−</button>
    <b id="bet" class="number">1</b>
    <button id="betPlus" class="button alt" type="button" aria-label="Ante mai mare" disabled>+</button>
  </div>
  <div class="plate" id="winBox"><span class="label">CÂȘTIG</span><b class="number" id="win">0</b></div>
  <div id="deeds" class="deeds${oasis ? ' steady' : ''}" role="group" aria-labelledby="msg" tabindex="-1">
    <button id="btnFold" class="button danger" type="button" hidden><b>FOLD</b><small>renunț</small></button>
    <button id="btnSwap" class="button violet" type="button" hidden><b>SCHIMBĂ</b><small id="swapCost">alege cărțile</small></button>
    <button id="btnRaise" class="button" type="button" hidden><b>RAISE</b><small id="raiseCost"></small></button>
  </div>
  <button id="btnDeal" class="dome" type="button" disabled>DEAL</button>
</footer>
${rulesPanel(name, RULES)}`;

export const studPage = (name: string, variant?: 'oasis') =>
  housePage({
    heading: name,
    logic: ['PokerEngine'],
    switches: variant && { STUD_VARIANT: variant },
    markup: markup(name, variant === 'oasis'),
    script: 'site/games/caribbean/main.ts',
    texts: ['site/screens/cards'],
  });
