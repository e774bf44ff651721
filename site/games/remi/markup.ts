import { matches } from '../../../logic/games.ts';
import { type MatchRow, matchPage } from '../../pages/markup/match.ts';
import type { GamePage } from '../../pages/markup/page.ts';

const button = (id: string, look: string, text: string): string =>
  `<button id="${id}" class="button ${look}" type="button" hidden>${text}</button>`;

/**
 * The rummy table for all four variants; elements that a variant doesn't use stay hidden. The order
 * of the elements is that of the Tab key: rack, tiles to draw, buttons of the turn.
 */
const markup = `
<div id="plates"></div>
<p id="rMsg" role="status"></p>
<div id="rack" role="group" aria-label="Piesele tale"></div>
<section id="rPool" aria-label="Piesele de pe masă"><p id="rCount"></p></section>
<section id="rRow" aria-label="Piese aruncate"><span class="label">ARUNCATE</span></section>
<div id="rPile">
  <button id="bDeck" type="button" disabled></button>
  <button id="bDisc" type="button" disabled><span id="rTop" role="img"></span><small>ARUNCATE</small></button>
</div>
<div id="rTurn">
  ${button('bMeld', 'info', 'FORMAȚIE NOUĂ')}
  ${button('bClose', 'collect', 'ÎNCHIDE')}
  ${button('bThrow', '', 'ARUNCĂ PIESA')}
  ${button('bBack', 'alt', 'PUNE ÎNAPOI')}
</div>
<section id="rTable" aria-label="Formațiile de pe masă">
  <p>Formațiile așezate apar aici</p>
  <div id="rMelds"></div>
</section>
<section id="rStage" class="pane" hidden>
  <div><h3 class="label">DE AȘEZAT</h3><p id="sbPts"></p></div>
  <div id="sbRows"></div>
  <button id="sbClear" class="button alt small" type="button">GOLEȘTE</button>
</section>
<div id="rSort">
  <button id="bSets" class="button violet small" type="button"><small>SORTEAZĂ</small> 7-7-7</button>
  <button id="bRuns" class="button violet small" type="button"><small>SORTEAZĂ</small> 1-2-3</button>
</div>`;

const TILES =
  '<b>Piesele:</b> 106 piese, cu numere de la 1 la 13 în patru culori, fiecare de două ori, și doi jokeri. Primul jucător primește 15 piese, ceilalți câte 14.';
export const MELDS =
  '<b>Formațiile:</b> o serie înseamnă același număr în trei sau patru culori; o chintă, cel puțin trei numere la rând de aceeași culoare. Asul merge în 1-2-3 și în 12-13-1. Jokerul ține locul oricărei piese.';
export const OPENING =
  '<b>Etalarea:</b> primele tale formații trebuie să aibă împreună cel puțin 45 de puncte. Piesa luată din cele aruncate trebuie folosită chiar în tura aceea; altfel o pui înapoi.';
export const COMPOSE =
  '<b>Cum așezi:</b> alege piesele din suport și apasă <b>FORMAȚIE NOUĂ</b>. Ca să adaugi la o formație de pe masă, alege piesele și atinge formația. La final alege o piesă și apasă <b>ARUNCĂ PIESA</b>: toată tura pleacă odată.';
export const END =
  '<b>Câștigă</b> cine rămâne primul fără piese. Dacă se termină pachetul, câștigă cine are cele mai puține puncte în suport. Credite virtuale, fără bani reali.';

interface RemiRow extends Pick<MatchRow, 'heading' | 'intro'> {
  /** Paragraphs of the rules window that follow the one about the tiles. */
  rules: string[];
}

export function remiPage(id: string, { rules, ...row }: RemiRow): GamePage {
  const variant = matches.get(id)?.variant;
  return matchPage(id, {
    ...row,
    script: 'site/games/remi/main.ts',
    texts: ['site/screens/match/rummy'],
    switches: variant ? { REMI_VARIANT: variant } : {},
    markup,
    rules: [TILES, ...rules],
  });
}
