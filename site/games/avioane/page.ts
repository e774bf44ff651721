/*
 * Builds the static HTML of the two-player plane game and hands it to matchPage with the page's
 * texts and rules. The markup holds two sheets and two grids, one of each for either player, plus
 * the placing bar, the turn display and the buttons. Everything is put together once, when the
 * module loads, so changing content such as names, limits and time has empty elements waiting for
 * it.
 */
import { drawing } from '../../base/icons.ts';
import { matchPage } from '../../pages/markup/match.ts';

/**
 * The arguments go into the HTML unescaped, so they must not contain quotes or tags that would
 * break the button. The label gives screen readers a fuller name than the short capitals in the
 * text.
 */
const big = (
  id: string,
  look: string,
  left: number,
  width: number,
  label: string,
  text: string,
): string =>
  `<button id="${id}" class="button large ${look}" type="button" style="left:${left}px;width:${width}px" aria-label="${label}">${text}</button>`;

/**
 * The rotate and attack buttons start disabled, while the placing bar and the note on the enemy
 * grid start hidden. The bottom buttons are placed by pixels, so a new width must respect its
 * neighbour: btnNew ends at 52 + 309 = 361 and btnMulti starts at 380.
 */
const markup = `
<img id="scene" src="/games/avioane/img/bg.webp" alt="">
<h2 class="caption" style="left:615px">Avioanele mele</h2>
<h2 class="caption" style="left:1326px;--pen:var(--red)">Grila adversarului</h2>
<section id="sideMe" class="pl sheet"></section><section id="sideOp" class="pl sheet enemy"></section>
<section id="gridMe" class="grid" aria-label="Avioanele mele"></section>
<section id="gridOp" class="grid" aria-label="Grila adversarului">
  <div id="opNote" hidden><b></b><small></small></div>
</section>
<div id="placeBar" hidden>
  <button id="btnRandom" class="button alt" type="button">Altă așezare</button>
  <button id="btnRotate" class="button info" type="button" disabled>Rotește</button>
  <span id="pTip"></span>
</div>
<section id="turnPill"><b id="bMsg">AVIOANE</b><span id="timeTxt" class="number"></span></section>
<p id="tSub" class="oneLine"><span id="tName"></span><span id="tLimits"></span></p>
<nav id="bottom">
  ${big('btnNew', 'alt', 52, 309, 'Joc nou', 'JOC NOU')}
  ${big('btnMulti', 'info', 380, 366, 'Multiplayer: lista meselor', 'MULTIPLAYER')}
  ${big('btnCpu', 'violet', 764, 396, 'Joacă cu calculatorul', 'CU CALCULATORUL')}
  ${big('btnRules', 'alt', 1180, 288, 'Reguli', 'REGULI')}
</nav>
<button id="btnFire" class="button danger large" type="button" disabled>${drawing('crosshair')}<span id="fireTxt">ATACĂ</span></button>`;

/**
 * The rules describe a plane of 10 squares: 1 for the head, 5 for the wings, 1 for the body and 3
 * for the tail.
 */
export const page = matchPage('avioane', {
  heading: 'AVIOANE PE HÂRTIE',
  title: 'Avioane pe hârtie',
  namesTable: true,
  markup,
  texts: ['site/screens/match/duel'],
  intro: '1 la 1, cu alt jucător sau cu calculatorul. Miză egală, câștigătorul ia potul.',
  again: 'VEZI GRILELE',
  rulesTitle: 'CUM SE JOACĂ AVIOANE',
  rules: [
    '<b>Scopul:</b> dobori cele trei avioane ale adversarului înainte să le doboare el pe ale tale.',
    '<b>Așezarea:</b> ai trei avioane ascunse, de câte 10 pătrățele: capul, aripile de cinci, corpul și coada de trei. Nu au voie să se suprapună. Trage-le cu degetul, atinge unul ca să-l rotești sau apasă „Altă așezare”, apoi GATA.',
    '<b>Atacul:</b> trageți pe rând. Alege un pătrățel și apasă ATACĂ sau atinge-l de două ori. Afli dacă ai ratat, ai lovit sau ai doborât; un avion doborât își arată toată forma.',
    '<b>Sfat:</b> după o lovitură gândește-te cum poate sta avionul și caută-i capul: numai o lovitură în cap îl doboară.',
    '<small>Cine începe se alege la sorți. Miza se ia la început, iar câștigătorul ia potul. Când expiră timpul, se trage automat. Credite virtuale, fără bani reali.</small>',
  ],
});
