import type { SlotTheme } from '../../../../logic/slots/theme.ts';
import { gambleWindow } from '../../../screens/gamble/window.ts';
import type { GamePage } from '../page.ts';
import { slotBar } from './bar.ts';
import { cascadeBody } from './cascade.ts';
import { bonusMeter, jackpotBoard } from './extras.ts';
import { slotRules } from './rules.ts';
import { celebrationWindow, infoWindow, messageWindow } from './windows.ts';

// The page of a slot machine with reels. Each control has its own position on the stage, so that a
// game can place it over a control painted in the background picture.

const step = (id: string, label: string, sign: string): string =>
  `<button id="${id}" class="step" type="button" aria-label="${label}">${sign}</button>`;

const box = (name: string, label: string): string =>
  `<div class="box plate ${name}"><span class="label">${label}</span></div>`;

const push = (id: string, text: string, small: string, more = ''): string =>
  `<button id="${id}" class="push" type="button"${more}>${text}<small>${small}</small></button>`;

const controls = ({ plinkoGamble }: SlotTheme): string => `
${box('lines', 'LINII')}${step('linesDn', 'Mai puține linii', '−')}<b id="linesVal" class="number"></b>${step('linesUp', 'Mai multe linii', '+')}
${box('bet', 'PARIU / LINIE')}${step('betDn', 'Pariu mai mic', '−')}<b id="betVal" class="number"></b>${step('betUp', 'Pariu mai mare', '+')}
${push('btnMax', 'MAX', 'PARIU <span id="maxVal"></span>')}
${push('btnDouble', '<span>DUBLAJ</span>', plinkoGamble ? 'CU BILA' : 'ROȘU / NEGRU', ' hidden')}
${box('total', 'PARIU TOTAL')}<b id="totalBet" class="number"></b>
${box('win', 'CÂȘTIG')}<b id="winVal" class="number">0</b>
<button id="btnAuto" class="push" type="button">AUTO</button>
<button id="btnStart" type="button" data-quick disabled><span id="startTxt">START</span></button>`;

/** Returns the address of one of the theme's pictures. */
const address = ({ id }: SlotTheme, picture: string): string =>
  new URL(picture, `https://site/games/${id}/`).pathname;

function gamble(theme: SlotTheme): string {
  const back = (colour: string) =>
    address(theme, `${theme.cardImg ?? theme.img}back_${colour}.webp`);
  return gambleWindow({
    pyramid: 'pyr',
    face: 'gCard',
    scene: address(theme, `${theme.img}bg.webp`),
    // Themes that gamble with a plinko ball show no cards.
    backs: theme.plinkoGamble ? undefined : [back('red'), back('black')],
  });
}

const reelBody = (theme: SlotTheme, extras: string): string => `
<div id="bubbles" aria-hidden="true"></div>
${extras}${jackpotBoard(theme)}${bonusMeter(theme)}
<div id="reels"></div>
<div id="markers" aria-hidden="true"></div>
<svg id="lines" viewBox="0 0 1920 1080" aria-hidden="true"></svg>
${slotBar()}
<p id="fsBanner" hidden></p>
<p id="msg" class="banner msg" role="status"></p>
${controls(theme)}
<canvas id="fx" aria-hidden="true"></canvas>
${celebrationWindow()}
${gamble(theme)}
${infoWindow(slotRules(theme))}
${messageWindow()}`;

/** Sets the theme's colours as CSS variables for the shared styles of slot machines. */
function colors({ colors: { metal, plate, drum, glow, ink } }: SlotTheme): string {
  const row = (name: string, list: string[]) => list.map((each, i) => `--${name}${i + 1}:${each}`);
  const all = [...row('m', metal), ...row('p', plate), ...row('d', drum)];
  return `<style>#stage{${all.join(';')};--glow:${glow};--ink:${ink}}</style>`;
}

interface GameAdditions {
  /** Elements that only this game has. */
  extras?: string;
  /** Paths of the game's own style sheets. */
  styles?: string[];
  script?: string;
}

/**
 * Returns a slot machine's page. Everything follows from its theme, except the game's own
 * additions.
 */
export function slotPage(
  theme: SlotTheme,
  { extras = '', styles = [], script }: GameAdditions = {},
): GamePage {
  const shared = theme.crash ? ['slot'] : ['slot', 'reels', 'console'];
  return {
    heading: theme.name,
    logic: ['VeskEngine', 'VeskLogic'],
    switches: { VESK_THEME: theme },
    before: [...shared.map(name => `site/screens/slots/${name}.css`), ...styles],
    script,
    texts: ['site/screens/slots', 'site/screens/gamble'],
    body: `
${colors(theme)}
<img id="scene" src="/games/${theme.id}/assets/img/bg.webp" alt="">
${theme.crash ? cascadeBody(theme) : reelBody(theme, extras)}`,
  };
}
