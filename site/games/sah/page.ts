import { drawing } from '../../base/icons.ts';
import { matchPage } from '../../pages/markup/match.ts';

const markup = `
<div id="plateOp"></div>
<div id="clockOp" class="clock" hidden></div>
<section id="sStatus" class="pane">
  <b id="bMsg" class="amount"></b>
  <p id="tName" class="label"></p>
  <p id="tLimits"></p>
  <span id="tLevel" class="tag" hidden></span>
</section>
<div id="clockMe" class="clock" hidden></div>
<div id="plateMe"></div>
<section id="sBoard" aria-label="Tabla de șah">
  <div id="coords" aria-hidden="true"></div>
  <div id="squares"></div>
  <div id="pcs" aria-hidden="true"></div>
</section>
<div id="promo" hidden>
  <div class="pane">
    <p>Pionul ajunge la capăt: alege piesa</p>
    <div id="promoBtns"></div>
  </div>
</div>
<section id="sMoves" class="pane">
  <h2 class="label">MUTĂRILE</h2>
  <ol id="moveList" class="scroll"></ol>
</section>
<div id="sButtons">
  <button id="btnHint" class="button large violet" type="button" disabled>${drawing('lightbulb')}Sugestie</button>
  <button id="btnFlip" class="button large info" type="button">${drawing('arrow-up-down')}Întoarce tabla</button>
  <button id="btnResign" class="button large danger" type="button" disabled>${drawing('flag')}Abandonez</button>
</div>`;

const choice = `
<section id="sLevel" class="pane quiet">
  <h3 class="label">NIVELUL CALCULATORULUI</h3>
  <button id="lvMinus" class="button alt" type="button" aria-label="Nivel mai mic">−</button>
  <b id="lvNum" class="amount"></b>
  <button id="lvPlus" class="button alt" type="button" aria-label="Nivel mai mare">+</button>
  <div id="lvDots"></div>
  <b id="lvName"></b>
  <small>Începi de la nivelul 1. Când câștigi contra calculatorului, treci la nivelul următor. Poți alege oricând alt nivel.</small>
</section>`;

export const page = matchPage('sah', {
  heading: 'ȘAH ONLINE',
  namesTable: true,
  markup,
  choice,
  intro:
    '1 la 1, cu alt jucător sau cu calculatorul. Miză egală, câștigătorul ia potul; la remiză fiecare își ia miza înapoi.',
  rulesTitle: 'CUM SE JOACĂ ȘAH',
  rules: [
    '<b>Scopul:</b> dai șah-mat, adică ataci regele advers și el nu mai are nicio scăpare. Culorile se trag la sorți; albele mută primele.',
    '<b>Piesele:</b> pionul merge înainte un pas (la prima mutare poate doi) și ia în diagonală; calul sare în L; nebunul merge în diagonală; turnul, drept; regina, în toate direcțiile; regele, un singur pas.',
    '<b>Mutări speciale:</b> rocada (regele sare două câmpuri spre turn, dacă niciunul n-a mutat și drumul e liber și neatacat), en passant (iei pionul care tocmai a sărit două câmpuri pe lângă al tău) și promovarea: pionul ajuns la capăt devine piesa pe care o alegi.',
    '<b>Remiza:</b> pat, material insuficient, aceeași poziție de trei ori sau 50 de mutări fără captură și fără mutare de pion. Fiecare își ia miza înapoi.',
    '<b>Ceasul:</b> fiecare are un singur timp pentru toată partida, de obicei 10 minute. Merge doar ceasul celui care mută; cine rămâne fără timp pierde.',
    '<b>Cum muți:</b> atinge piesa, apoi câmpul, sau trage piesa la locul ei. <b>Sugestie</b> îți arată o mutare bună, iar <b>Abandonez</b> încheie partida în favoarea adversarului.',
    '<b>Calculatorul</b> are zece niveluri. Începi de la primul și urci câte unul la fiecare victorie; nivelul se alege în lista de mese.',
    'Miza se ia la începutul partidei, iar câștigătorul ia potul. Creditele sunt virtuale, fără bani reali.',
  ],
});
