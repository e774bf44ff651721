/*
 * Builds the page of a blackjack game from a few values per game. `blackjackPage` takes `ground`
 * out of the row for `table` and hands the rest to `casinoPage`, which adds the top bar, table
 * list and other windows. The fixed values come after the spread, so they replace a `logic`,
 * `sub`, `rules`, `leave`, `markup` or `texts` in the row. `curvedText` lowers the control point
 * of its curve by twice `drop`, because a quadratic curve gets only half as far in the middle: 100
 * lowers it by 50.
 */
import { drawing } from '../../base/icons.ts';
import { casinoPage } from './casino.ts';
import type { GamePage, GameRow } from './page.ts';

interface BlackjackRow extends GameRow {
  /**
   * Reaches `casinoPage` through the spread and becomes the heading of the rules window.
   */
  rulesTitle: string;
  /** Markup of the table's surface, below cards and chips. */
  ground: string;
}

/**
 * Inserts `text` as markup, so it can contain an icon or tags. `look` may be empty, as for `aHit`.
 */
const button = (id: string, look: string, text: string): string =>
  `<button id="${id}" class="button finger ${look}" type="button">${text}</button>`;

/**
 * Returns an action button with the Romanian word and the international term, which stays
 * untranslated.
 */
const actionButton = (id: string, look: string, word: string, known: string): string =>
  button(id, look, `<b>${word}</b><small data-noi18n>${known}</small>`);

/**
 * The betting bar, the actions, the countdown and the status start hidden, so the page offers no
 * move until a script reveals them.
 */
const table = (ground: string): string => `
<div id="ground">${ground}</div>
<section id="dealer">
  <header><h2>DEALER</h2><b id="dVal" class="count" hidden></b></header>
  <div id="dCards" class="cards"></div>
</section>
<div id="shoe"><span id="shoeN"></span></div>
<div id="countdown" hidden><b id="cdNum"></b><small>PARIURI</small></div>
<div id="seats"></div>
<p id="status" class="plate" role="status" hidden></p>
<section id="betBar" class="steady" hidden>
  <div id="rack" role="group" aria-label="Jetoane"></div>
  <div class="plate"><span class="label">PARIUL TĂU</span><b id="myBet" class="number">0</b></div>
  ${button('bClear', 'alt', `${drawing('trash')}ȘTERGE`)}
  ${button('bDouble', 'violet', '× 2')}
  ${button('bRepeat', 'info', `${drawing('repeat')}REPETĂ`)}
  ${button('bDeal', 'large', 'GATA')}
</section>
<section id="actions" class="steady" hidden>
  ${actionButton('aSplit', 'violet', 'ÎMPART', 'SPLIT')}
  ${actionButton('aDouble', 'collect', 'DUBLEZ', 'DOUBLE')}
  ${actionButton('aHit', '', 'CARTE', 'HIT')}
  ${actionButton('aStand', 'danger', 'STAU', 'STAND')}
</section>`;

/**
 * The bold words repeat the labels of the action buttons in `table`; change both together. This is
 * text only: editing a payout here doesn't alter the game.
 */
const RULES = [
  'Scopul e să ajungi mai aproape de 21 decât dealerul, fără să-l depășești. Cărțile de la 2 la 10 valorează cât scrie pe ele, valetul, dama și regele 10, iar asul 1 sau 11, cum îți e mai bine. Un as și o carte de 10 din prima sunt blackjack.',
  '<b>CARTE</b>: mai primești una. <b>STAU</b>: rămâi cu ce ai. <b>DUBLEZ</b>: dublezi pariul și primești exact o carte. <b>ÎMPART</b>: două cărți egale devin două mâini, iar pariul se dublează.',
  'Blackjackul plătește 3 la 2, o mână câștigătoare 1 la 1, iar la egalitate pariul se întoarce. Dealerul trage până la 17 și se oprește la orice 17. Toți jucătorii joacă împotriva dealerului. Credite virtuale, fără bani reali.',
].map(text => `<p>${text}</p>`);

/**
 * Returns a text that is printed on the table along its curve, which lies lower by `drop` in the
 * middle.
 */
export const curvedText = (id: string, [left, top]: [number, number], drop: number, text: string) =>
  `<svg class="${id}" viewBox="0 0 1920 1080" aria-hidden="true">
    <path id="${id}" d="M${left} ${top}Q960 ${top + 2 * drop} ${1920 - left} ${top}" fill="none"/>
    <text><textPath href="#${id}" startOffset="50%">${text}</textPath></text>
  </svg>`;

/** Returns the page of a blackjack game. */
export const blackjackPage = ({ ground, ...row }: BlackjackRow): GamePage =>
  casinoPage({
    ...row,
    logic: ['BJEngine'],
    sub: 'Alege o masă. Pariezi direct din creditul contului; câștigurile intră înapoi în cont.',
    rules: RULES.join(''),
    leave: 'RIDICĂ-TE',
    markup: table(ground),
    texts: ['site/screens/casino/blackjack', 'site/screens/cards'],
  });
