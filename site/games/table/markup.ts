/** Markup of the board and the score, for both backgammon pages. */
export const tableMarkup = `
<section id="tScore" class="pane" hidden>
  <h2 id="tsHead" class="label">PARTIDĂ PÂNĂ LA 3</h2>
  <p class="amount"><b id="tsA">0</b><i>–</i><b id="tsB">0</b></p>
  <small id="tsHand">Mâna 1</small>
</section>
<p id="bMsg" class="pane"></p>
<section id="board" aria-label="Tabla de joc" data-quick>
  <div id="points"></div>
  <div id="checkers" aria-hidden="true"></div>
  <div id="trayTop" class="tray"><small>SCOASE</small></div>
  <button id="trayBot" class="tray" type="button"><small>SCOASE</small></button>
  <div id="dice"></div>
  <div id="bBtns" class="steady">
    <button id="btnRoll" class="button large" type="button" hidden>DĂ CU ZARURILE</button>
    <button id="btnUndo" class="button large alt" type="button" hidden>ANULEAZĂ</button>
    <button id="btnDone" class="button large" type="button" hidden>GATA</button>
  </div>
</section>`;

/**
 * Holds for both seats, because `rimNumber` turns the numbers round for seat 1: its point 1 is
 * labelled 24.
 */
export const aim =
  'Fiecare are 15 piese și le mută de la punctul 24 spre punctul 1; casa ta e jos în dreapta. Câștigă cine își scoate primul toate piesele.';

/**
 * The page spreads these into its list of rules, one entry each. The first rule also shows in the
 * controls: GATA appears only when as many moves are made as the legal sequences contain.
 */
export const moving = [
  '<b>Zarurile:</b> cu fiecare zar muți o piesă; la dublă muți de patru ori. Trebuie folosite cât mai multe zaruri, iar dacă se poate juca doar unul, acela e cel mai mare.',
  '<b>Punctele:</b> nu poți muta pe un punct cu două sau mai multe piese adverse. O piesă singură e lovită și merge pe bară: trebuie să reintre în casa adversarului înainte de orice altă mutare.',
  '<b>Scoaterea:</b> când ai toate piesele în casă, le scoți cu zarul exact sau cu unul mai mare, dacă nu ai nicio piesă mai departe.',
];

/**
 * The names in bold must match the labels of `btnDone` and `btnUndo` in the markup above. A full
 * turn is also sent without GATA after a short delay, and a checker with only one move goes at the
 * first touch.
 */
export const hands =
  '<b>Cum muți:</b> atinge piesa, apoi punctul luminat, sau trage piesa acolo. <b>GATA</b> trimite mutarea, <b>ANULEAZĂ</b> o ia de la capăt.';
