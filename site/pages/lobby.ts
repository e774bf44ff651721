import { drawing, type IconName } from '../base/icons.ts';
import { type Page, PRESSES } from './markup/page.ts';
import { posters } from './posters.ts';

const disc = (
  id: string,
  label: string,
  pictures: IconName[],
  kind = 'cbtnR',
  state = '',
): string =>
  `<button id="${id}" class="round ${kind}" type="button" title="${label}" aria-label="${label}"${state}>${pictures.map(drawing).join('')}</button>`;

const arrow = (id: string, label: string): string =>
  `<button id="${id}" class="turn" type="button" aria-label="${label}" disabled>${drawing('chevron-right')}</button>`;

/** Returns the ten corners of a star: outer points and inner corners alternate. */
const corners = (point: number, hollow: number): string[] =>
  Array.from({ length: 10 }, (_, i) => {
    const angle = ((i * 36 - 90) * Math.PI) / 180;
    const reach = i % 2 ? hollow : point;
    return `${(Math.cos(angle) * reach).toFixed(1)} ${(Math.sin(angle) * reach).toFixed(1)}`;
  });

/** Returns the shaded half of each point, which makes the star look folded. */
const folds = (points: string[]): string =>
  points.map((at, i) => (i % 2 ? '' : `M0 0 ${at} ${points[i + 1]}z`)).join('');

const star = (id: string): string => `
<span class="lvlStar"><svg viewBox="-52 -52 104 98" aria-hidden="true">
  <path class="edge" d="M${corners(46, 23)}z"/>
  <path class="face" d="M${corners(38, 19)}z"/>
  <path class="fold" d="${folds(corners(38, 19))}"/>
</svg><b id="${id}"></b></span>`;

const bar = `
<header class="hudTop">
  ${disc('btnBack', 'Prima pagină', ['arrow-left'], 'backBtn', ' hidden')}
  <button id="btnProfile" class="plate finger" type="button" aria-label="Profilul tău">
    <span id="avatar" class="avatar" data-noi18n></span>
    <span class="who"><span id="userName" data-noi18n></span><span class="meter"><i id="lvlFill"></i></span></span>
    ${star('lvlNum')}
  </button>
  <div class="sign"><img src="/assets/menu/logo.webp" alt="Veskora"></div>
  <div class="credit plate">
    <img src="/site/base/pictures/coin.webp" alt=""><b id="credit" aria-label="Credit">0</b>
    <button id="btnPlus" class="round" type="button" aria-label="Bonus">${drawing('plus')}</button>
  </div>
  ${disc('btnFriends', 'Prieteni', ['users-round'])}
  ${disc('btnSettings', 'Setări', ['gear-six'])}
  ${disc('btnSound', 'Sunet', ['volume-2', 'volume-x'])}
</header>`;

const widgets = `
<section class="widgets">
  <button id="bonusBtn" class="pane" type="button">
    <span class="chest"><img src="/assets/menu/chest.webp" alt=""><i></i><i></i><i></i></span>
    <span class="text"><span class="title">BONUS LA 4 ORE</span><span id="bonusSub"></span></span>
    <span id="bonusTime">--:--:--</span>
  </button>
  <div class="pane level">
    ${star('lvlNum2')}
    <div class="text">
      <h2 id="lvlTitle" class="title"></h2>
      <div class="meter"><i id="lvlFill2"></i><span id="lvlBar"></span></div>
      <p id="nextLvl"></p>
    </div>
  </div>
  <div id="adMenu" hidden></div>
</section>`;

const windows = `
<div id="loading">
  <img src="/assets/menu/loading.webp" alt="Veskora" fetchpriority="high">
  <div class="bar"><i id="lclip"></i></div>
  <p id="lpct">0%</p>
</div>
<div id="modal" class="overlay" role="dialog" aria-modal="true" aria-labelledby="mTitle" hidden>
  <section id="mPanel" class="panel question">
    <button id="mX" class="round close" type="button" aria-label="Închide" hidden>✕</button>
    <h2 id="mTitle" class="title"></h2>
    <div id="mBody" class="scroll"></div>
    <div id="mBtns" class="choices"></div>
  </section>
</div>`;

export const lobby: Page = {
  file: 'index.html',
  title: 'Veskora',
  stage: [2500, 1600],
  upright: [1100, 2130],
  label: 'Jocuri',
  curtain: true,
  installable: true,
  routing: true,
  switches: { VQ_GUARD_MENU: 1, VESK_POSTERS: posters },
  behind: '<div id="viewport"></div>',
  body: `
<div class="hall" aria-hidden="true"><div id="bgPano"></div><div id="sparks"></div></div>
${bar}
<div class="secHead">
  <h1 id="secTitle" class="title">Alege un joc</h1>
  <p class="adults"><b>18+</b> <span>DOAR PENTRU ADULȚI</span> <span>· credite virtuale, fără bani reali</span></p>
</div>
<div id="track" class="strip" hidden></div>
<div id="hub" class="strip"></div>
${arrow('prev', 'Jocurile anterioare')}
${arrow('next', 'Jocurile următoare')}
${widgets}
${windows}`,
  texts: ['site/lobby', 'site/shell/app'],
  scripts: [
    ...PRESSES,
    'site/shell/frame/curtain.ts',
    'site/shell/frame/config.ts',
    'site/shell/frame/translation.ts',
    'VeskRules',
    'VeskCatalog',
    'site/player/profile.ts',
    'site/shell/ads/ads.ts',
    'site/shell/app/phone.ts',
    'site/lobby/main.ts',
    'site/shell/account.ts',
    'site/shell/bar.ts',
    'site/shell/app/install.ts',
  ],
};
