import { drawing } from '../../base/icons.ts';

// What the top bar looks for on table and house pages: it moves and restyles these elements by
// their ids and classes.

const button = (id: string, label: string, icons: string): string =>
  `<button id="${id}" class="rbtn round" type="button" title="${label}" aria-label="${label}">${icons}</button>`;

export const HOME = button('btnHome', 'Înapoi la meniu', drawing('house'));
export const INFO = button('btnInfo', 'Reguli', drawing('info'));
/** The same on machines that name it after their pay table. */
export const RULES = button('btnRules', 'Reguli și plăți', drawing('info'));
/** The bar's styles keep it out of sight; whoever embeds a page finds it by its name. */
export const TABLES = button('btnLobby', 'Lista meselor', drawing('users-round'));
/** The screen marks it `muted` while the sound is off. */
export const SOUND = button('btnSound', 'Sunet', drawing('volume-2') + drawing('volume-x'));

/**
 * The bar of a table or house game; `name` and `limits` are the ids of its title and of the line
 * below, `credit` is what the page calls what the player has.
 */
export const topbar = (
  title: string,
  { name = 'tName', limits = 'tLimits', middle = '', info = INFO, credit = 'Credit' } = {},
): string => `
<header class="topbar">
  ${HOME}${info}
  <div class="name"><h1 class="title" id="${name}">${title}</h1><small id="${limits}"></small></div>
  ${middle}
  <div class="credit" title="Creditul din cont"><small>${credit}</small><b id="credit">0</b></div>
  ${SOUND}
</header>`;

export const TOAST = '<div id="toast" class="toast" role="status" hidden></div>';
