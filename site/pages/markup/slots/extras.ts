import type { SlotTheme } from '../../../../logic/slots/theme.ts';

// Elements that only some slot machines have.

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

/**
 * Returns a transparent button over one that is painted in the background picture; `words` is its
 * text, which must be real text to be translated.
 */
export const transparentButton = (id: string, label: string, words = ''): string =>
  `<button id="${id}" class="clear" type="button" aria-label="${label}">${words}</button>`;
