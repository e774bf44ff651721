/*
 * Describes the arena's page: the markup of the question, answers and desks, and the introduction
 * and rules around them. The elements start with placeholder texts, which the screen's code
 * replaces once it has a table state. That code finds them by id, so an id changed here has to
 * change there too.
 */
import { matchPage } from '../../pages/markup/match.ts';

/**
 * The order of the children matters: `answerPlates` takes the second as the answer's text and the
 * third as the place for the choosers' discs. The button starts disabled, until a question opens.
 */
const option = (letter: string): string =>
  `<button type="button" disabled><i>${letter}</i><b data-noi18n></b><span class="who" data-noi18n></span></button>`;

const markup = `
<section id="qBox">
  <header><span id="qCat">Cultură generală</span><span id="qNum">Întrebarea 1/10</span></header>
  <p id="qText" aria-live="polite">Pregătiți-vă!</p>
  <div class="time"><span><i id="qBarFill"></i></span><b id="timeTxt" class="number">15</b></div>
</section>
<section id="intro" hidden>
  <p id="introSub">10 întrebări</p><b id="introNum">3</b><p>Pregătiți-vă!</p>
</section>
<section id="opts" aria-label="Răspunsuri">${[...'ABCD'].map(option).join('')}</section>
<p id="bMsg" role="status"></p>
<section id="pls"></section>
<p id="tableLine" class="oneLine"><span id="tName">ARENA</span><span id="tLimits"></span></p>`;

/**
 * The rules are strings with markup of their own, and the points they promise have to match the
 * engine's scoring.
 */
export const page = matchPage('arena', {
  heading: 'ARENA ISTEȚILOR',
  title: 'Arena Isteților',
  namesTable: true,
  markup,
  intro:
    'Quiz de cultură generală, 2–6 jucători. Toți răspund la aceeași întrebare: cine știe mai mult și răspunde mai repede ia potul.',
  rulesTitle: 'CUM SE JOACĂ',
  rules: [
    'Toți primesc aceeași întrebare, cu patru variante. Alegi una singură, o singură dată, până expiră timpul.',
    'Un răspuns corect aduce <b>100 de puncte</b> și până la 100 în plus pentru viteză. Un răspuns greșit sau lipsă aduce 0.',
    'După fiecare întrebare vedeți răspunsul corect și ce a ales fiecare. La final câștigă cine are cele mai multe puncte; la egalitate, potul se împarte.',
    'Întrebările sunt de geografie, istorie, știință, natură, sport, matematică, limba română, tehnologie, gastronomie, despre România și de cultură generală.',
    '<small>Miza se ia la începutul partidei, iar câștigătorul ia potul. Creditele sunt virtuale.</small>',
  ],
});
