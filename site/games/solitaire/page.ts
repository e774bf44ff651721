/*
 * Builds the static HTML of the solitaire game as one string when the module loads and exports it
 * with its heading. Small template functions produce the repeated elements, and `body` joins them
 * into the desk picture, the top bar, the table with its empty places and three dialogs that start
 * hidden. Nothing here reacts to the player. Other code finds the elements by id, as the pointer
 * test does with `table`, so an id has to change together with its users.
 */
import { drawing } from '../../base/icons.ts';
import { infoButton, topbar } from '../../pages/markup/bar.ts';
import type { GamePage } from '../../pages/markup/page.ts';

/**
 * Both lists follow the order on the table. The column ids are also names of piles: in the pointer
 * test, `t0` stands for the first entry of `tab`.
 */
const FOUNDATIONS = ['f0', 'f1', 'f2', 'f3'];
const COLUMNS = ['t0', 't1', 't2', 't3', 't4', 't5', 't6'];

/**
 * The id sits on the value alone, so a script can replace the number without touching the label.
 */
const figure = (id: string, label: string, text: string): string =>
  `<div class="figure"><small>${label}</small><b id="${id}">${text}</b></div>`;

/**
 * `hidden` is raw attribute text placed right after a closing quote, so it must bring its own
 * space, as ' hidden' does. `text` goes in unescaped and may hold markup, such as the drawing on
 * the undo button.
 */
const button = (id: string, look: string, text: string, hidden = ''): string =>
  `<button id="${id}" class="button ${look}" type="button"${hidden}>${text}</button>`;

/**
 * The button has no content, so `aria-label` is the only name a screen reader can give it.
 */
const spot = (id: string, name: string): string =>
  `<button id="${id}" class="spot" type="button" aria-label="${name}"></button>`;

const bar = `
<div class="figures">
  ${figure('sTime', 'TIMP', '0:00')}${figure('sMoves', 'MUTĂRI', '0')}${figure('sScore', 'SCOR', '0')}
</div>
<div class="deeds">
  ${button('btnUndo', 'alt', `${drawing('undo')}ANULEAZĂ`)}${button('btnNew', '', 'JOC NOU')}
</div>`;

/**
 * The number serves as both label and id: 3 gives `ngDraw3`.
 */
const choice = (draw: number, word: string): string =>
  `<button id="ngDraw${draw}" class="choice" type="button"><b>${draw}</b>${word}</button>`;

/**
 * Each entry becomes one paragraph of the `info` dialog and is inserted as HTML, so the bold tags
 * work. The points and costs are plain text here, so a change of the scoring must be repeated in
 * these sentences.
 */
const RULES = [
  '<b>Scopul:</b> duci toate cele 52 de cărți pe cele patru locuri din dreapta sus, câte o culoare pe fiecare, de la as la popă.',
  '<b>Coloanele</b> se clădesc în jos, alternând roșu și negru. Poți muta și un șir întreg de cărți întoarse. Pe o coloană goală merge numai un popă, iar cartea rămasă dedesubt se întoarce singură.',
  '<b>Pachetul:</b> îl atingi ca să întorci o carte, sau trei, dacă ai ales așa la începutul jocului. Când s-a terminat, atingi locul gol și iei cărțile de la capăt.',
  '<b>Cum muți:</b> atinge o carte și merge singură la locul cel mai bun, sau trage-o unde vrei. <b>Anulează</b> te duce un pas înapoi, iar când toate cărțile se văd, <b>Termină automat</b> încheie jocul. Cu tastatura: săgețile aleg, Enter ia cartea și o pune (de două ori: la locul cel mai bun), Spațiu întoarce din pachet.',
  '<b>Punctajul:</b> +10 pentru o carte dusă sus, +5 din pachet pe o coloană, +5 pentru o carte întoarsă, −15 pentru una luată înapoi de sus. La o singură carte, fiecare reluare a pachetului costă 100. La final primești un bonus de timp.',
];

/**
 * The lists are joined with an empty string, because an array placed directly in a template would
 * show commas between its items. Labels count from one: `t0` is announced as column 1.
 */
const body = `
<div id="desk"><img id="scene" src="/games/solitaire/img/masa.webp" alt=""><img src="/games/solitaire/img/masa.webp" alt=""></div>
${topbar('SOLITAIRE', { limits: 'drawTag', middle: bar, info: infoButton('Reguli și statistici'), credit: 'CONT' })}
<section id="table" aria-label="Masa de joc" data-quick>
  ${spot('stock', 'Pachetul')}
  ${FOUNDATIONS.map((id, i) => spot(id, `Locul ${i + 1} pentru as`)).join('')}
  ${COLUMNS.map((id, i) => spot(id, `Coloana ${i + 1}, goală`)).join('')}
</section>
${button('btnAuto', 'large collect', 'TERMINĂ AUTOMAT ▸', ' hidden')}
<div id="fxWin" hidden></div>
<div id="newGame" class="overlay" role="dialog" aria-labelledby="ngTitle" hidden>
  <section class="panel question">
    <h2 id="ngTitle" class="title">JOC NOU</h2>
    <p>Câte cărți întorci din pachet deodată?</p>
    <div class="draws">${choice(1, 'CARTE · mai ușor')}${choice(3, 'CĂRȚI · clasic, mai greu')}</div>
    <div class="choices">${button('ngClose', 'alt', 'ÎNAPOI')}${button('ngGo', '', 'ÎMPARTE')}</div>
  </section>
</div>
<div id="win" class="overlay" role="dialog" aria-labelledby="wTitle" hidden>
  <section class="panel question">
    <h2 id="wTitle" class="title">FELICITĂRI!</h2>
    <p>Ai terminat pasiența.</p>
    <div class="figures">
      ${figure('wTime', 'TIMP', '')}${figure('wMoves', 'MUTĂRI', '')}${figure('wScore', 'SCOR', '')}
    </div>
    <p id="wBonus"></p>
    <p id="wRec" class="amount"></p>
    <div class="choices">${button('wClose', 'alt', 'ÎNCHIDE')}${button('wAgain', '', 'JOC NOU')}</div>
  </section>
</div>
<div id="info" class="overlay" role="dialog" aria-labelledby="infoTitle" hidden>
  <section class="panel rules">
    <div class="head"><h2 id="infoTitle" class="title">CUM SE JOACĂ SOLITAIRE</h2></div>
    <div class="body scroll">
      ${RULES.map(text => `<p>${text}</p>`).join('')}
      <p class="note">Joc gratuit: nu se ia nicio miză din cont. Partida neterminată se păstrează și o continui când revii.</p>
      <div class="figures">
        ${figure('stBest', 'RECORD', '')}${figure('stTime', 'CEL MAI BUN TIMP', '')}${figure('stWins', 'CÂȘTIGATE / JUCATE', '')}
      </div>
    </div>
    <footer>${button('infoClose', '', 'ÎNAPOI LA JOC')}</footer>
  </section>
</div>`;

export const page: GamePage = {
  heading: 'SOLITAIRE',
  texts: ['site/screens/cards'],
  body,
};
