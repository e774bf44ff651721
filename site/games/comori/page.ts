/*
 * Builds the page of this slot game from the shared slot markup, its own style sheet and extra
 * controls, whose ids main.ts looks up.
 */
import { comori } from '../../../logic/slots/themes/comori.ts';
import { drawing, type IconName } from '../../base/icons.ts';
import { slotPage } from '../../pages/markup/slots/page.ts';

/**
 * Puts every icon of the list into one button: btnSnd2 carries both volume icons, and main.ts
 * switches its `muted` class.
 */
const round = (id: string, label: string, icons: IconName[]): string =>
  `<button id="${id}" class="abs round" type="button" title="${label}" aria-label="${label}">${icons.map(drawing).join('')}</button>`;

export const page = slotPage(comori, {
  styles: ['site/games/comori/comori.css'],
  extras: `
${round('btnMenu', 'Înapoi la meniu', ['menu'])}
${round('btnSnd2', 'Sunet', ['volume-2', 'volume-x'])}
${round('btnFull', 'Ecran complet', ['maximize'])}
${round('btnInfoTop', 'Tabel de câștiguri', ['info'])}
<button id="plProf" class="plate" type="button" aria-label="Profilul tău">
  <small class="label">PROFIL</small><span class="star">★<b id="plLvl"></b></span><b id="plName" data-noi18n></b>
</button>`,
});
