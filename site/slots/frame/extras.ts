import type { SlotTheme } from '../../../logic/slots/theme.ts';
import { drawing, type IconName } from '../../base/icons.ts';

// What only some slot pages have.

export const jackpotBoard = ({ jackpots = {} }: SlotTheme): string => {
  const plates = Object.values(jackpots)
    .reverse()
    .map(
      ([name, times]) =>
        `<div class="jp ${name.toLowerCase()} plate"><span class="label">${name}</span><b data-x="${times}"></b></div>`,
    );
  return plates.length > 0 ? `<div id="jpBoard">${plates.join('')}</div>` : '';
};

export const bonusMeter = ({ meter }: SlotTheme): string =>
  meter
    ? `<div id="meter" class="plate"><span class="label">Progres Bonus</span><span class="bar"><i id="meterFill"></i></span><b id="meterTxt"></b><i id="meterChest"></i></div>`
    : '';

/** A button over one that the page's picture shows. */
const painted = (id: string, label: string): string =>
  `<button id="${id}" class="clear" type="button" aria-label="${label}"></button>`;

const round = (id: string, label: string, icons: IconName[]): string =>
  `<button id="${id}" class="abs round" type="button" title="${label}" aria-label="${label}">${icons.map(drawing).join('')}</button>`;

export const PAGE_EXTRAS: Record<string, string> = {
  comori: `
${round('btnMenu', 'Înapoi la meniu', ['menu'])}
${round('btnSnd2', 'Sunet', ['volume-2', 'volume-x'])}
${round('btnFull', 'Ecran complet', ['maximize'])}
${round('btnInfoTop', 'Tabel de câștiguri', ['info'])}
<button id="plProf" class="plate" type="button" aria-label="Profilul tău">
  <small class="label">PROFIL</small><span class="star">★<b id="plLvl"></b></span><b id="plName" data-noi18n></b>
</button>`,
  fructe: painted('btnMenu', 'Meniu: tabel de câștiguri și reguli'),
  fructe2: '<div id="embers" aria-hidden="true"></div>',
  luckydrop: `
${painted('luHelp', 'Reguli și tabel de câștiguri')}${painted('luInfo', 'Tabel de câștiguri')}
<p id="luRibbon">3+ simboluri<b>BONUS PLINKO</b>= premii mari!</p>`,
  sapte:
    painted('s7I1', 'Tabel de câștiguri și liniile') +
    painted('s7I2', 'Tabel de câștiguri și liniile'),
};
