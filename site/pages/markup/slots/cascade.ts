/*
 * Builds the stage of a slot machine whose symbols fall into a grid instead of turning on reels.
 * `slotPage` calls `cascadeBody` only for themes with `crash`, whose `mults` fill the strip of
 * multipliers. The theme also decides the number of pay rows, one for each symbol in the theme's
 * order. Everything else is the same for each theme.
 */
import type { SlotTheme } from '../../../../logic/slots/theme.ts';
import { drawing } from '../../../base/icons.ts';
import { slotBar } from './bar.ts';
import { celebrationWindow, infoWindow, messageWindow } from './windows.ts';

/**
 * Fixed text, unlike the output of `slotRules`. The multipliers ×1, ×2, ×3 and ×5 must agree with
 * the theme's `crash.mults`, which the page shows beside the grid.
 */
const RULES = [
  'Trei sau mai multe simboluri identice alăturate, pe orizontală sau pe verticală, dispar și plătesc.',
  'Simbolurile de deasupra cad, iar de sus vin altele noi, care pot forma alte șiruri (cascade).',
  'Multiplicatorul cascadei este ×1 la prima eliminare, ×2 la a doua, ×3 la a treia și ×5 de la a patra încolo.',
  'Panoul din stânga arată cât plătesc cinci simboluri la rând (× miza).',
  'Câștigul intră direct în credit. Jocul nu are dublaj.',
  'Se joacă numai cu credite virtuale.',
];

/**
 * The button shows only a sign, so `label` gives it a name for screen readers.
 */
const step = (id: string, label: string, sign: string): string =>
  `<button id="${id}" class="step" type="button" aria-label="${label}">${sign}</button>`;

/**
 * `name` is the id of the whole box and `id` that of the number inside, so the two must differ.
 */
const value = (name: string, label: string, id: string): string =>
  `<div id="${name}" class="fcBox plate"><span class="label">${label}</span><b id="${id}" class="number"></b></div>`;

/** Returns the markup of the slot machine with falling symbols. */
export const cascadeBody = (theme: SlotTheme): string => `
${slotBar()}
<div id="payRows" aria-hidden="true">${theme.symbols.map(() => '<i></i>').join('')}</div>
<div id="grid"></div>
<div id="mults" aria-hidden="true">${theme.crash?.mults.map(mult => `<b>x${mult}</b>`).join('')}</div>
<button id="fcInfo" class="round" type="button" aria-label="Tabel de câștiguri">?</button>
<button id="fcGear" class="round" type="button" aria-label="Sunet">${drawing('volume-2')}</button>
${value('betBox', 'MIZĂ', 'betVal')}${step('betDn', 'Miză mai mică', '−')}${step('betUp', 'Miză mai mare', '+')}
${value('ptsBox', 'PUNCTE', 'pts')}
${value('winBox', 'CÂȘTIG', 'winVal')}
<button id="btnTurbo" class="push" type="button">TURBO</button>
<button id="btnAuto" class="push" type="button">AUTO</button>
<button id="btnStart" class="push" type="button" disabled>Joacă<small>STOP AUTO</small></button>
<div id="fxLayer" aria-hidden="true"></div>
<p id="cascadeTag"></p>
${celebrationWindow()}
${infoWindow(RULES, false)}
${messageWindow()}`;
