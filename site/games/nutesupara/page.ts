/*
 * Builds the static page of the dice-and-pawns game from a markup string, the introduction and the
 * rules. The markup holds mostly empty containers, which the pawn, mark and die modules look up by
 * id and fill.
 */
import { matchPage } from '../../pages/markup/match.ts';

/**
 * The board picture, bases, marks and pawns share the parent `rot`, so turning it turns them
 * together. `marks` and `pawns` have their children replaced by scripts, so static content there
 * would be lost; the same goes for `pips`. Both roll buttons start disabled.
 */
const markup = `
<section id="board" aria-label="Tabla de joc">
  <div id="rot">
    <img id="bsvg" src="/games/nutesupara/img/board.webp" alt="" draggable="false">
    <div id="bases"></div><div id="marks"></div><div id="pawns"></div>
  </div>
</section>
<section id="nStatus" class="pane">
  <header><i id="stDot"></i><b id="mTimer" class="number"><span id="timeTxt">--:--</span></b></header>
  <b id="bMsg">Nu te supăra, frate</b>
  <p><span id="tName">NU TE SUPĂRA</span><span id="tLimits"></span></p>
</section>
<section id="diceBox" class="pane">
  <button id="die" type="button" aria-label="Aruncă zarul" disabled><span id="pips"></span></button>
  <div><button id="rollBtn" class="button large" type="button" disabled>ARUNCĂ</button><p id="tries"></p></div>
</section>`;

/**
 * The rules are HTML strings with the numbers written by hand. The 4 pieces per player match the
 * four pawns that pawns.ts creates for a seat, so change both together.
 */
export const page = matchPage('nutesupara', {
  heading: 'NU TE SUPĂRA, FRATE',
  title: 'Nu te supăra, frate',
  sign: 'Nu te supăra, <em>frate!</em>',
  namesTable: true,
  markup,
  intro:
    'Jocul cu zar și piese, 2–4 jucători. Miză egală, primul care își duce toate piesele în casă ia potul.',
  rulesTitle: 'CUM SE JOACĂ',
  rules: [
    'Fiecare are 4 piese într-o bază din colțul tablei. Câștigă cine le duce primul pe toate, pe traseul din jurul tablei, în casă: câmpurile colorate din mijloc.',
    '<b>Ieșirea:</b> o piesă iese din bază doar cu 6, pe câmpul tău de start. Cât timp nicio piesă nu poate muta, ai 3 încercări să dai 6.',
    '<b>Mutarea:</b> piesa merge atâtea câmpuri cât arată zarul, iar cu 6 mai arunci o dată. Nu te poți opri pe un câmp unde ai deja o piesă.',
    '<b>Nu te supăra!</b> Dacă te oprești exact pe piesa unui adversar, o trimiți înapoi în bază. În casă intri doar cu numărul exact și acolo nu te mai lovește nimeni.',
    '<b>Cum muți:</b> atinge zarul (sau ARUNCĂ), apoi piesa care strălucește sau câmpul luminat unde ajunge. O singură mutare posibilă se joacă de la sine.',
    '<small>Miza se ia din cont la începutul partidei, iar primul care își duce toate piesele în casă ia potul. Cine nu mută la timp e jucat automat. Credite virtuale, fără bani reali.</small>',
  ],
});
