import { MODES } from '../../../logic/pinball/rules.ts';
import { HOME, INFO, SOUND } from '../../pages/markup/bar.ts';
import type { GamePage } from '../../pages/markup/page.ts';
import { rulesPanel } from '../../pages/markup/windows.ts';

const NAME = 'Duvuz & Evavade Zezizer';

const RULES = [
  'Alegi miza, apeși <b>JOACĂ</b> și ai 3 bile. Ține apăsat în dreapta ecranului sau pe butonul de lansare ca să tragi lansatorul, apoi dă-i drumul. Paletele le miști atingând stânga și dreapta ecranului, cu săgețile sau cu Z și M; cu Space lansezi.',
  'Ciupercile dau 1.000 de puncte, țintele ROUTE 66 câte 5.000. Când sunt toate jos primești pe rând 10.000, 25.000, 50.000, 100.000 și 250.000. O rampă dă 25.000, o literă aprinsă 2.500, iar gaura MULTIBALL 50.000.',
  'A treia bilă trimisă în gaura <b>MULTIBALL</b> pornește multiball: joci cu trei bile, iar rampele dau JACKPOT, 500.000 pe stânga și 1.000.000 pe dreapta, până rămâi cu o singură bilă.',
  'Literele <b>BONUS</b> cresc multiplicatorul până la ×10, literele <b>EXTRA</b> îți dau o bilă în plus. La sfârșitul fiecărei bile, ce ai lovit se adună într-un bonus care se înmulțește cu multiplicatorul.',
  'Cele cinci misiuni: trei rampe cu o singură bilă (20 de secunde cu punctaj dublu), cuvântul BONUS, multiball, toate țintele ROUTE 66 și 60 de lovituri în ciuperci.',
  'Miza se ia la începutul jocului. Scorul nu aduce credite: contează pentru recordul tău și pentru clasamentul săptămânii. Credite virtuale, fără bani reali.',
];

const button = (id: string, look: string, text: string): string =>
  `<button id="${id}" class="button ${look}" type="button">${text}</button>`;

const bar = `
<header class="topbar">
  ${HOME}${INFO}
  <div class="credit" title="Creditul din cont"><small>CONT</small><b id="credit">0</b></div>
  ${SOUND}
</header>`;

const machine = `
<div id="machine">
  <img src="/games/pinball/img/table.webp" width="941" height="1464" alt="">
  <canvas id="lights" width="941" height="1464" aria-hidden="true"></canvas>
  <canvas id="layer" width="941" height="1464" aria-hidden="true"></canvas>
  <div id="msg" role="status" hidden><b id="msgBig"></b><small id="msgSmall"></small></div>
</div>`;

const missions = `
<section id="missions" class="pane">
  <h2 class="label">MISIUNI</h2><b id="mCount" class="number"></b>
  <div class="progress"><i></i></div>
  <ul>${MODES.map(({ id, name, text }) => `<li id="m-${id}"><b>${name}</b><small>${text}</small></li>`).join('')}</ul>
  <p class="help">
    <span>Palete: atinge stânga sau dreapta ecranului, ori săgețile.</span>
    <span>Lansare: ține apăsat în dreapta și dă drumul, ori Space.</span>
    <span>Merge și cu telefonul ținut drept.</span>
  </p>
</section>`;

const body = `
${bar}
${machine}
<h1 id="logo"><img src="/games/pinball/img/logo.webp" alt="${NAME}" data-noi18n></h1>
<section id="scoreBox" class="screen"><h2 class="label">SCOR</h2><b id="score" class="number" data-noi18n>0</b></section>
<section id="ballBox" class="screen"><h2 class="label">BILE</h2><b id="balls" class="number"></b><span id="ballIcons" aria-hidden="true"><i></i><i></i><i></i></span></section>
<section id="bonusBox" class="screen"><h2 class="label">BONUS</h2><b id="mult" class="number"></b></section>
${missions}
<section id="recordBox" class="screen"><h2 class="label"><span class="long">RECORDUL TĂU</span><span class="short">RECORD</span></h2><b id="best" class="number">0</b></section>
<section id="boardBox" class="pane"><h2 class="label">CLASAMENTUL SĂPTĂMÂNII</h2><ol id="board"><li class="note">Se încarcă…</li></ol></section>
<section id="stakeBox" class="pane"><h2 class="label">MIZA PE JOC</h2><div id="stakes" role="radiogroup" aria-label="MIZA PE JOC"></div><p id="stakeNote"></p></section>
<button id="btnPlay" class="button large" type="button" disabled>JOACĂ</button>
<button id="btnLaunch" class="button large collect" type="button" hidden>ȚINE APĂSAT · LANSEAZĂ</button>
<div id="zones" aria-hidden="true"><span>◀ FLIPPER STÂNGA</span><span>FLIPPER DREAPTA ▶</span></div>
<div id="over" class="overlay" role="dialog" aria-labelledby="overTitle" hidden>
  <section class="panel question">
    <h2 id="overTitle" class="title">JOC TERMINAT</h2>
    <small class="label">SCOR</small>
    <b id="overScore" class="amount" data-noi18n></b>
    <p id="overBest"></p>
    <p id="overRank"></p>
    <div class="choices">${button('overClose', 'alt', 'ÎNCHIDE')}<button id="overAgain" class="button" type="button" data-quick>MAI JOC O DATĂ</button></div>
  </section>
</div>
<div id="leave" class="overlay" role="dialog" aria-labelledby="leaveTitle" hidden>
  <section class="panel question">
    <h2 id="leaveTitle" class="title">ÎNAPOI ÎN MENIU?</h2>
    <p>Jocul e în curs: dacă pleci acum, miza rămâne jucată, iar scorul nu intră la record.</p>
    <div class="choices">${button('leaveClose', '', 'RĂMÂN')}${button('leaveGo', 'danger', 'IES')}</div>
  </section>
</div>
${rulesPanel('DUVUZ &amp; EVAVADE ZEZIZER', RULES.map(text => `<p>${text}</p>`).join(''), button('btnHap', 'alt', 'VIBRAȚII: PORNITE'))}`;

export const page: GamePage = { heading: NAME, body };
