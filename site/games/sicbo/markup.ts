import { SicBo } from '../../../logic/house/sicbo.ts';
import { ivorySVG } from '../../screens/dice/flat.ts';

// The betting board: 52 spots in four rows.

const { PAYS } = SicBo;
const FACES = [1, 2, 3, 4, 5, 6];

const spot = (key: string, label: string, content: string, look = ''): string =>
  `<button class="spot ${look}" type="button" data-key="${key}" aria-label="${label}">${content}</button>`;

const double = (n: number): string =>
  spot(
    `d${n}`,
    `Dublă de ${n}, plătește ${PAYS.double} la 1`,
    `<span class="dice">${ivorySVG(n, 46)}${ivorySVG(n, 46)}</span><small>${PAYS.double}:1</small>`,
  );

const triple = (n: number): string =>
  spot(
    `tr${n}`,
    `Triplă de ${n}, plătește ${PAYS.triple} la 1`,
    `<span class="dice">${ivorySVG(n, 36).repeat(3)}</span>`,
    'flat',
  );

const large = (key: 'small' | 'big', name: string, sums: string, label: string): string =>
  spot(
    key,
    label,
    `<b>${name}</b><small>${sums} · ${PAYS[key]}:1</small><small class="but">pierde la triplă</small>`,
    'large',
  );

const even = (key: 'even' | 'odd', name: string): string =>
  spot(
    key,
    `${name[0]}${name.slice(1).toLowerCase()}, plătește ${PAYS[key]} la 1`,
    `<b>${name}</b><small>${PAYS[key]}:1</small>`,
    'parity',
  );

const triples = (from: number): string =>
  `<div class="three">${[from, from + 1, from + 2].map(triple).join('')}</div>`;

const total = ([sum, pay]: [string, number]): string =>
  spot(
    `t${sum}`,
    `Suma ${sum}, plătește ${pay} la 1`,
    `<b>${sum}</b><small>${pay}:1</small>`,
    `flat ${pay >= 30 ? 'rare' : ''}`,
  );

const combo = (key: string): string => {
  const [, a, b] = key;
  const dice = ivorySVG(Number(a), 38) + ivorySVG(Number(b), 38);
  return spot(
    key,
    `Combinația ${a} și ${b}, plătește ${PAYS.combo} la 1`,
    `<span class="dice">${dice}</span><small>${PAYS.combo}:1</small>`,
    'flat combo',
  );
};

const [one, two, three] = PAYS.single;

const single = (n: number): string =>
  spot(
    `s${n}`,
    `Numărul ${n}: ${one} la 1 pe un zar, ${two} la 1 pe două, ${three} la 1 pe trei`,
    `${ivorySVG(n, 68)}<span class="lines"><small>1 zar ${one}:1</small><small>2 zaruri ${two}:1</small><small>3 zaruri ${three}:1</small></span>`,
    'flat single',
  );

/** Returns the betting board. `totals`: the payout for each sum, from the game's settings. */
export const board = (totals: Record<string, number>): string => `
<div class="line first">
  ${large('small', 'MIC', '4 – 10', `Mic, suma de la 4 la 10, plătește ${PAYS.small} la 1`)}${even('even', 'PAR')}
  ${[1, 2, 3].map(double).join('')}
  <div class="triples">${triples(1)}
    ${spot('any', `Orice triplă, plătește ${PAYS.any} la 1`, `<b>ORICE TRIPLĂ</b><small>${PAYS.any}:1 · triplă anume ${PAYS.triple}:1</small>`, 'flat any')}
    ${triples(4)}</div>
  ${[4, 5, 6].map(double).join('')}
  ${even('odd', 'IMPAR')}${large('big', 'MARE', '11 – 17', `Mare, suma de la 11 la 17, plătește ${PAYS.big} la 1`)}
</div>
<div class="line">${Object.entries(totals).map(total).join('')}</div>
<div class="line">${SicBo.COMBOS.map(combo).join('')}</div>
<div class="line">${FACES.map(single).join('')}</div>`;
