import { drawing } from '../../../base/icons.ts';

interface Words {
  /** Accessible names of the hall and the table. */
  hall: string;
  table: string;
  /** Text shown instead of the player's turn until the table's state has arrived. */
  turn: string;
  /**
   * Markup that only this game has: above the stake, beside the turn, and in the strip of the top
   * bar.
   */
  board?: string;
  beside?: string;
  strip?: string;
}

const button = (id: string, look: string, text: string, rest = ''): string =>
  `<button id="${id}" class="button ${look}" type="button" ${rest}>${text}</button>`;

const round = (id: string, label: string, sign: string): string =>
  `<button id="${id}" class="round" type="button" title="${label}" aria-label="${label}">${sign}</button>`;

/** Returns the markup of both views, the hall and the table from above. */
export const poolMarkup = ({
  hall,
  table,
  turn,
  board = '',
  beside = '',
  strip = '',
}: Words): string => `
<section id="sala" aria-label="${hall}">
  <button id="salaImg" type="button" aria-label="Mergi la masă (zoom)"><canvas id="salaCv"></canvas></button>
  <div id="board">
    ${board}
    <dl>
      <div><dt>MIZĂ</dt><dd id="sStake">–</dd></div>
      <div><dt>POT</dt><dd id="sPot">–</dd></div>
    </dl>
    <p id="sTurn">▶ <b id="sTurnTxt">${turn}</b></p>
    ${beside}
  </div>
  <p id="zHint">Fă zoom pe masă ca să joci</p>
  <div id="sBtns">
    ${button('sRules', 'alt', 'REGULI')}${button('sTables', 'alt', 'MESE / MULTIPLAYER')}
    ${button('goTable', 'large', 'LA MASĂ')}
  </div>
</section>
<section id="joc" aria-label="${table}">
  <canvas id="cv" role="img" aria-label="Masa cu bilele"></canvas>
  <div id="force">
    ${round('powAim', 'Ochește automat cea mai bună bilă', drawing('crosshair'))}
    <div id="powTrack" role="slider" tabindex="0" aria-label="Forța" aria-orientation="vertical" aria-valuemin="0" aria-valuemax="100"></div>
    <p><b id="powTxt">50%</b><small>FORȚĂ</small></p>
  </div>
  <div id="hands">
    ${round('rotL', 'Rotește tacul puțin la stânga', '⟲')}${round('rotR', 'Rotește tacul puțin la dreapta', '⟳')}
    ${button('btnHit', 'danger', '<span>LOVEȘTE</span>', 'disabled')}${button('backSala', 'alt', 'SALA')}
  </div>
  <p id="bMsg" role="status"></p>
</section>
<div id="duel">
  <p id="duel0"></p><b id="dTime">--</b><p id="duel1"></p>${strip}
</div>`;

export const closing =
  '<small>Miza se ia la începutul partidei, iar câștigătorul ia potul. Când expiră timpul, se lovește automat. Credite virtuale, fără bani reali.</small>';

/**
 * Returns the instructions for players. With `fromD`, a cue ball in hand may be placed only in the
 * D (snooker).
 */
export const howToPlay = (fromD = false): string =>
  `<b>Cum joci:</b> din sală faci zoom pe masă. Ochești atingând masa sau rotind tacul în jurul bilei albe; ținut mai departe de ea, se mișcă mai fin. Forța e în stânga, apoi <b>LOVEȘTE</b>. Când ai bila albă în mână, o tragi ${fromD ? 'în „D”' : 'unde vrei'}. Cu tastatura: săgețile dau direcția și forța, Space lovește, W A S D mută bila albă din mână.`;
