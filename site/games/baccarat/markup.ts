/*
 * Builds the HTML of the baccarat table and the text of its rules. Payouts come from payOf in
 * both, so the felt, the betting fields and the rules quote the same numbers. The ids, classes and
 * data keys set here are the ones by which the scripts for hands, rounds and fields find their
 * elements.
 */
import type { BaccaratBet } from '../../../logic/casino/baccarat-coup.ts';
import { betConsole, payList, ROUND, toOne } from '../../pages/markup/betting.ts';
import { payOf } from './pays.ts';

/**
 * The data-key must be the name of a bet, since the script of the fields passes it on when the
 * field is clicked.
 */
const zone = (key: BaccaratBet, name: string): string =>
  `<button class="zone ${key}" type="button" data-key="${key}"><span>${name}</span><small>${toOne(payOf(key))}</small></button>`;

/**
 * The letter is "p" or "b" and forms the ids pTot, pCards, bTot and bCards, which the script of
 * the hands puts together in the same way.
 */
const side = (letter: string, name: string): string => `
<section class="side ${letter}">
  <header><h2 class="title">${name}</h2><b id="${letter}Tot" class="total" hidden></b></header>
  <div id="${letter}Cards" class="cards"></div>
</section>`;

/**
 * The curved text follows the path with the id "arc". The fields must stay direct children of
 * #zones, because they are looked up that way, and bcRes needs its two children in this order for
 * headline and score.
 */
export const baccaratMarkup = `
<div id="felt">
  <svg viewBox="0 0 1060 120" aria-hidden="true">
    <path id="arc" d="M10 18Q530 92 1050 18" fill="none"/>
    <text id="arcTxt"><textPath href="#arc" startOffset="50%">BANCHERUL PLĂTEȘTE ${payOf('banker')} LA 1 · EGALITATEA PLĂTEȘTE ${payOf('tie')} LA 1</textPath></text>
  </svg>
  <b class="word" data-noi18n>BACCARAT</b>
</div>
${side('p', 'JUCĂTOR')}
<div id="shoe"><img src="/games/baccarat/img/shoe.webp" alt=""><span id="shoeN"></span></div>
${side('b', 'BANCHER')}
${ROUND}
<div id="bcRes" role="status" hidden><b></b><small></small></div>
<div id="zones">
  ${zone('pp', '<b>PERECHE</b> <b>JUCĂTOR</b>')}
  ${zone('player', '<b>JUCĂTOR</b>')}
  ${zone('tie', '<b>EGALITATE</b>')}
  ${zone('banker', '<b>BANCHER</b>')}
  ${zone('bp', '<b>PERECHE</b> <b>BANCHER</b>')}
  <div id="zoneChips"></div>
</div>
<section id="roadBox"><div id="roadCount"></div><div id="road" data-noi18n></div></section>
${betConsole('ÎMPARTE')}`;

const HOW = [
  'Așii valorează 1, cărțile de la 2 la 9 valoarea lor, iar zecele, valetul, dama și regele 0. Din sumă contează doar ultima cifră: 7 și 8 fac 5. Câștigă mâna mai aproape de 9. Cu 8 sau 9 din primele două cărți (natural) nu se mai trage; altfel, a treia carte se împarte automat: Jucătorul trage de la 0 la 5 și stă pe 6 și 7, iar Bancherul trage după totalul lui și după a treia carte a Jucătorului. La egalitate, pariurile pe Jucător și pe Bancher se întorc. Pereche înseamnă că primele două cărți ale mâinii au același rang, de exemplu două dame.',
  'Alegi jetonul de jos și atingi zona pe care pariezi. Cărțile se împart când expiră timpul sau de îndată ce toți cei care au pariat apasă ÎMPARTE. Tabelul arată mâinile sabotului: J pentru Jucător, B pentru Bancher, E pentru egalitate. Credite virtuale, fără bani reali.',
];

/**
 * One row covers both pair bets and takes its payout from "pp", so it holds as long as "bp" pays
 * the same.
 */
export const baccaratRules =
  payList([
    ['Jucător', payOf('player')],
    ['Bancher', payOf('banker')],
    ['Egal', payOf('tie')],
    ['Pereche Jucător / Bancher', payOf('pp')],
  ]) + HOW.map(text => `<p>${text}</p>`).join('');
