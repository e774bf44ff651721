import { betConsole } from '../../pages/markup/betting.ts';
import { housePage } from '../../pages/markup/house.ts';
import { rulesPanel } from '../../pages/markup/windows.ts';

const PAYS = [
  ['MIC (suma 4–10) / MARE (11–17)', '1 la 1'],
  ['PAR / IMPAR (suma)', '1 la 1'],
  ['Suma 4 sau 17', '60 la 1'],
  ['Suma 5 sau 16', '30 la 1'],
  ['Suma 6 sau 15', '17 la 1'],
  ['Suma 7 sau 14', '12 la 1'],
  ['Suma 8 sau 13', '8 la 1'],
  ['Suma 9, 10, 11 sau 12', '6 la 1'],
  ['Dublă anume (două zaruri la fel)', '10 la 1'],
  ['Triplă anume (trei zaruri la fel)', '180 la 1'],
  ['Orice triplă', '30 la 1'],
  ['Combinație (două numere diferite)', '6 la 1'],
  ['Un număr: apare pe 1 / 2 / 3 zaruri', '1 / 2 / 3 la 1'],
];

const RULES = `
<p>Sic Bo este jocul de zaruri al cazinourilor: se aruncă 3 zaruri, iar tu pariezi dinainte pe ce vor arăta. Alegi jetonul, atingi căsuțele pe care pariezi și apeși ARUNCĂ.</p>
<ul class="pays">${PAYS.map(([bet, pay]) => `<li><span>${bet}</span><b>${pay}</b></li>`).join('')}</ul>
<p>La o triplă (de exemplu 3-3-3), pariurile MIC, MARE, PAR și IMPAR pierd. La câștig îți primești înapoi și miza.</p>
<p id="limTxt"></p>
<p>Credite virtuale, fără bani reali.</p>`;

const markup = `
<section id="shaker" aria-hidden="true">
  <div id="tray"><div id="dice"></div><div id="bell"></div></div>
</section>
<section id="sum" class="pane"><small class="label">SUMA</small><b id="sumVal">–</b><div id="tags"></div></section>
<p id="msg" role="status">Pune jetoane pe masă și apasă ARUNCĂ</p>
<div id="board"></div>
<section class="pane history"><h2 class="label">ULTIMELE ARUNCĂRI</h2><div id="hist"></div></section>
<div id="flyWin" role="status" hidden><b></b><small></small></div>
${betConsole('ARUNCĂ')}
${rulesPanel('SIC BO · REGULI', RULES)}`;

export const page = housePage({
  heading: 'SIC BO',
  logic: ['SicBo'],
  markup,
  texts: ['site/screens/dice', 'site/screens/casino'],
});
