import { drawing, type IconName } from '../../../base/icons.ts';

// Elements at the top of every slot machine's page. The shared top bar finds and moves them, and
// turns the level plate into the player's profile button.

const disc = (id: string, x: number, label: string, icons: IconName[]): string =>
  `<button id="${id}" class="abs round" type="button" style="left:${x}px;top:14px" title="${label}" aria-label="${label}">${icons.map(drawing).join('')}</button>`;

export const slotBar = (): string => `
${disc('btnHome', 26, 'Înapoi la meniu', ['house'])}
${disc('btnInfo', 116, 'Tabel de câștiguri', ['info'])}
${disc('btnSound', 1822, 'Sunet', ['volume-2', 'volume-x'])}
<div class="abs plate level">
  <span class="star">${drawing('star-fill')}<b id="lvlNum"></b></span>
  <div class="lvlMain">
    <h1 id="lvlGame" class="lvlTitle"></h1>
    <div class="lvlWay"><span class="bar"><i id="lvlFill"></i></span><span id="lvlTxt"></span></div>
  </div>
</div>
<div class="abs plate credit"><span class="label">CREDIT</span><b id="credit" class="number">0</b></div>`;
