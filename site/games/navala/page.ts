/*
 * Builds the static page of the ship game from a markup string, the introduction and the rules.
 * The element ids are the link to the game's script, which finds the panels, button groups and
 * status pane by them.
 */
import { drawing } from '../../base/icons.ts';
import { matchPage } from '../../pages/markup/match.ts';

/**
 * `text` is inserted as raw HTML, which lets the callers put an icon in front of the label.
 */
const button = (id: string, look: string, text: string): string =>
  `<button id="${id}" class="button ${look}" type="button">${text}</button>`;

/**
 * `fleetMe`, `fleetOp`, `placeBtns`, `playBtns`, `status` and `btnCpu` are named in main.ts, so
 * rename them in both places. The placement buttons start hidden and the fire button disabled, so
 * neither can be used until a script changes that.
 */
const markup = `
<img id="scene" src="/games/navala/img/bg.webp" alt="">
<h2 class="caption" style="left:541px">FLOTA TA</h2><h2 class="caption" style="left:1412px">ȚINTE</h2>
<section id="fleetMe" class="pl fleet"></section><section id="fleetOp" class="pl fleet enemy"></section>
<section id="gridMe" class="grid" aria-label="Flota ta"></section>
<section id="gridOp" class="grid" aria-label="Grila adversarului">
  <div id="opNote" hidden><b></b><small></small></div>
</section>
<section id="status" class="pane">
  <b id="bMsg" class="amount">BĂTĂLIA NAVALĂ</b><span id="timeTxt" class="number"></span>
  <p class="oneLine"><span id="tName"></span><span id="tLimits"></span></p>
</section>
<div id="actions">
  <div id="placeBtns" hidden>${button('btnRandom', 'alt large', `${drawing('repeat')}ALTĂ AȘEZARE`)}${button('btnRotate', 'info large', `${drawing('rotate-cw')}ROTEȘTE`)}</div>
  <div id="playBtns">${button('btnCpu', 'violet large', `${drawing('monitor')}CU CALCULATORUL`)}</div>
  <button id="btnFire" class="button danger large" type="button" disabled><span id="fireTxt">FOC!</span></button>
</div>`;

/**
 * The rules are HTML strings. They spell out the ship lengths by hand (5, 4, 3, 3 and 2), so they
 * do not follow a change to the engine's fleet.
 */
export const page = matchPage('navala', {
  heading: 'BĂTĂLIA NAVALĂ',
  title: 'Bătălia navală',
  namesTable: true,
  markup,
  texts: ['site/screens/match/duel'],
  intro: '1 la 1, cu alt jucător sau cu calculatorul. Miză egală, câștigătorul ia potul.',
  again: 'VEZI GRILELE',
  rulesTitle: 'CUM SE JOACĂ BĂTĂLIA NAVALĂ',
  rules: [
    '<b>Scopul:</b> scufunzi toată flota adversarului înainte să o scufunde el pe a ta.',
    '<b>Flota:</b> portavion (5 pătrățele), cuirasat (4), crucișător (3), submarin (3) și distrugător (2), așezate orizontal sau vertical, fără să se suprapună.',
    '<b>Așezarea:</b> trage navele cu degetul, atinge o navă ca să o rotești sau apasă ALTĂ AȘEZARE. Când ești mulțumit, apasă GATA.',
    '<b>Atacul:</b> trageți pe rând câte o dată. Alege un pătrățel și apasă FOC! sau atinge-l de două ori. Afli dacă e apă, lovit sau scufundat; o navă scufundată se vede întreagă.',
    '<small>Cine trage primul se alege la sorți. Miza se ia la începutul partidei, iar câștigătorul ia potul. Când expiră timpul, se trage automat. Credite virtuale, fără bani reali.</small>',
  ],
});
