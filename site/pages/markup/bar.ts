import { drawing } from '../../base/icons.ts';

// Elements that the shared top bar expects on the pages of table and house games: it finds, moves
// and restyles them by their ids and classes.

const button = (id: string, label: string, icons: string): string =>
  `<button id="${id}" class="rbtn round" type="button" title="${label}" aria-label="${label}">${icons}</button>`;

export const HOME = button('btnHome', 'Înapoi la meniu', drawing('house'));
export const INFO = button('btnInfo', 'Reguli', drawing('info'));
/** The info button for games whose rules window also contains the pay table. */
export const RULES = button('btnRules', 'Reguli și plăți', drawing('info'));
/** The top bar's styles hide this button. Some games have a button of their own that clicks it. */
export const TABLES = button('btnLobby', 'Lista meselor', drawing('users-round'));
/** The game's screen adds the class `muted` to this button while the sound is off. */
export const SOUND = button('btnSound', 'Sunet', drawing('volume-2') + drawing('volume-x'));

/**
 * Returns the top bar of a table or house game. `name` and `limits` are the ids of the title and
 * the line below it; `credit` is the label of the player's credit.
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
