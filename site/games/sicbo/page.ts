import { SicBo } from '../../../logic/house/sicbo.ts';
import { betConsole, payList } from '../../pages/markup/betting.ts';
import { housePage } from '../../pages/markup/house.ts';
import { rulesPanel } from '../../pages/markup/windows.ts';

const { PAYS, TOTAL_PAYS } = SicBo;

const pays = payList([
  ['MIC (suma 4–10) / MARE (11–17)', PAYS.small],
  ['PAR / IMPAR (suma)', PAYS.even],
  ...[4, 5, 6, 7, 8].map((sum): [string, number] => [
    `Suma ${sum} sau ${21 - sum}`,
    TOTAL_PAYS[sum],
  ]),
  ['Suma 9, 10, 11 sau 12', TOTAL_PAYS[9]],
  ['Dublă anume (două zaruri la fel)', PAYS.double],
  ['Triplă anume (trei zaruri la fel)', PAYS.triple],
  ['Orice triplă', PAYS.any],
  ['Combinație (două numere diferite)', PAYS.combo],
  ['Un număr: apare pe 1 / 2 / 3 zaruri', PAYS.single.join(' / ')],
]);

const RULES = `
<p>Sic Bo este jocul de zaruri al cazinourilor: se aruncă 3 zaruri, iar tu pariezi dinainte pe ce vor arăta. Alegi jetonul, atingi căsuțele pe care pariezi și apeși ARUNCĂ.</p>
${pays}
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
  markup,
  texts: ['site/screens/dice', 'site/screens/casino'],
});
