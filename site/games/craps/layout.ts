/*
 * Builds the betting felt as one HTML string, which main.ts inserts into the page. Each field is a
 * button made by spot, with its bet key in `data-key`, and main.ts finds fields by that key for
 * clicks, closed marks and the puck. The helpers place, hard and exact take their odds from Craps,
 * so printed odds follow the game's rules there. The texts of the line bets and the field bet are
 * typed in by hand.
 */
import { Craps } from '../../../logic/house/craps.ts';
import { flatSVG } from '../../screens/dice/flat.ts';

// The printed layout of the craps table. Betting fields are placed in the felt's own coordinates,
// which the dice use as well.

type Box = [x: number, y: number, w: number, h: number];

/**
 * Vertical position and height of the betting fields on phones, keyed by their normal position.
 * Phones show the felt at a third of its size, so the fields must be high enough for a finger.
 */
const PHONE_FIELDS: Record<number, [y: number, h: number]> = {
  210: [134, 109],
  296: [251, 104],
  386: [363, 99],
  476: [470, 96],
  566: [574, 94],
  656: [676, 114],
  570: [570, 94],
  660: [672, 118],
};

/**
 * Coordinates are those of the normal layout; `content` and `label` go into the markup unescaped,
 * so they must be valid HTML.
 */
const spot = (
  key: string,
  [x, y, w, h]: Box,
  label: string,
  content: string,
  look = '',
): string => {
  // The lookup uses y alone, so all fields in a row move together: y 296 becomes 251 with height
  // 104. A y without an entry, such as 340, keeps its own values, so moving a row here also means
  // changing its key in PHONE_FIELDS.
  const [top, high] = PHONE_FIELDS[y] ?? [y, h];
  // Both positions are written as custom properties, which leaves the choice to the style sheet.
  // Left and width are the same for both.
  const box = `left:${x}px;width:${w}px;--y:${y}px;--h:${h}px;--finger-y:${top}px;--finger-h:${high}px`;
  return `<button class="spot ${look}" type="button" data-key="${key}" style="${box}" aria-label="${label}">${content}</button>`;
};

const dice = (a: number, b: number): string =>
  `<span class="pair">${flatSVG(a, 34, 'red')}${flatSVG(b, 34, 'red')}</span>`;

const { NUMS, PLACE, HARD, PROPS } = Craps;
const NAMED: Record<number, string> = { 6: 'ȘASE', 9: 'NOUĂ' };

const place = (n: number, i: number): string => {
  const [a, b] = PLACE[n];
  const name = `<b class="${NAMED[n] ? 'word' : ''}">${NAMED[n] ?? n}</b>`;
  // Columns are 143 wide with a field of 134, which leaves a gap of 9. Index 2 starts at 160 + 286
  // = 446.
  const box: Box = [160 + 143 * i, 180, 134, 150];
  const label = `Numărul ${n}, plătește ${a} la ${b}`;
  return spot(
    `place${n}`,
    box,
    label,
    `<small data-noi18n>PLACE ${a}:${b}</small>${name}`,
    'number',
  );
};

/**
 * `n` must be even, because the picture shows two dice of n / 2: hard 8 shows 4 and 4.
 */
const hard = (n: number, x: number, y: number): string => {
  const text = `<small data-noi18n>HARD ${n} · ${HARD[n]}:1</small>`;
  const label = `Hard ${n}, plătește ${HARD[n]} la 1`;
  return spot(`hard${n}`, [x, y, 166, 80], label, dice(n / 2, n / 2) + text, 'prop');
};

const exact = (a: number, b: number, x: number, y: number): string => {
  const n = a + b;
  // The sum forms the bet key, so 5 and 6 give `c11`, which must exist in PROPS.
  const pay = PROPS[`c${n}`];
  const label = `${n}, plătește ${pay} la 1, o aruncare`;
  return spot(
    `c${n}`,
    [x, y, 166, 80],
    label,
    `${dice(a, b)}<small>${n} · ${pay}:1</small>`,
    'prop',
  );
};

/**
 * 2 and 12 get a ring because they pay more than the other field numbers.
 */
const ringed = [2, 3, 4, 9, 10, 11, 12]
  .map(n => `<i class="${n === 2 || n === 12 ? 'ring' : ''}">${n}</i>`)
  .join('');

export const LAYOUT = [
  spot(
    'dcome',
    [20, 180, 130, 150],
    "Don't come, plătește 1 la 1",
    "<b data-noi18n>DON'T<br>COME</b><small>BAR 12 = egal</small><small>1:1</small>",
  ),
  ...NUMS.map(place),
  spot(
    'come',
    [20, 340, 990, 110],
    'Come, plătește 1 la 1',
    '<b class="big" data-noi18n>COME</b><small>1:1 · pornește la aruncarea următoare</small>',
    'come',
  ),
  spot(
    'field',
    [20, 460, 990, 100],
    'Field, o aruncare',
    `<span class="nums">${ringed}</span><small>FIELD · 2 plătește 2:1 · 12 plătește 3:1 · restul 1:1</small>`,
  ),
  spot(
    'dont',
    [20, 570, 780, 80],
    "Don't pass, plătește 1 la 1",
    "<b data-noi18n>DON'T PASS BAR</b><small>12 la prima aruncare = egal · 1:1</small>",
  ),
  spot(
    'dontOdds',
    [810, 570, 200, 80],
    "Odds pe don't pass",
    "<b data-noi18n>ODDS</b><small data-noi18n>DON'T PASS</small>",
  ),
  spot(
    'pass',
    [20, 660, 780, 130],
    'Pass line, plătește 1 la 1',
    '<b class="big" data-noi18n>PASS LINE</b><small>1:1</small>',
    'pass',
  ),
  spot(
    'passOdds',
    [810, 660, 200, 130],
    'Odds pe pass line',
    '<b data-noi18n>ODDS</b><small data-noi18n>PASS LINE</small><small>plătit corect</small>',
  ),
  '<h2>PARIURI SPECIALE</h2>',
  spot(
    'any7',
    [1030, 210, 342, 76],
    `Orice 7, plătește ${PROPS.any7} la 1`,
    `<b>ORICE 7</b><small>${PROPS.any7}:1 · o aruncare</small>`,
    'hot',
  ),
  hard(6, 1030, 296),
  hard(10, 1206, 296),
  hard(8, 1030, 386),
  hard(4, 1206, 386),
  exact(1, 2, 1030, 476),
  exact(1, 1, 1206, 476),
  exact(6, 6, 1030, 566),
  exact(5, 6, 1206, 566),
  spot(
    'anyc',
    [1030, 656, 342, 134],
    `Orice craps, plătește ${PROPS.anyc} la 1`,
    `<b>ORICE CRAPS</b><small>2 · 3 · 12</small><small>${PROPS.anyc}:1 · o aruncare</small>`,
    'hot',
  ),
  '<i id="puck">OFF</i>',
].join('');
