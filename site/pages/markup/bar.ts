import { drawing } from '../../base/icons.ts';

// Elements that the shared top bar expects on the pages of table and house games: it finds, moves
// and restyles them by their ids and classes.

const button = (id: string, label: string, icons: string): string =>
  `<button id="${id}" class="rbtn round" type="button" title="${label}" aria-label="${label}">${icons}</button>`;

export const HOME = button('btnHome', 'Înapoi la meniu', drawing('house'));
export const infoButton = (label: string): string => button('btnInfo', label, drawing('info'));
export const INFO = infoButton('Reguli');
/** The info button for games whose rules window also contains the pay table. */
export const RULES = button('btnRules', 'Reguli și plăți', drawing('info'));
/** The top bar's styles hide this button. Some games have a button of their own that clicks it. */
export const TABLES = button('btnLobby', 'Lista meselor', drawing('users-round'));
/** The game's screen adds the class `muted` to this button while the sound is off. */
export const SOUND = button('btnSound', 'Sunet', drawing('volume-2') + drawing('volume-x'));

interface TopbarOptions {
  /** Id by which the game's screen finds the title to change it; '' for no id. */
  name?: string;
  /** Id by which the game's screen finds the line below the title; '' for no id. */
  limits?: string;
  /** Text of the line below the title. */
  below?: string;
  /** Markup between the title and the credit. */
  middle?: string;
  /** The button that opens the rules. */
  info?: string;
  /** Label of the player's credit. */
  credit?: string;
  /**
   * True for pages that hide the bar and use only its buttons. The bar's credit then has no id,
   * because another element of the page has the id `credit`.
   */
  hidden?: boolean;
}

const idAttribute = (id: string): string => id && ` id="${id}"`;

/** Returns the top bar of a table or house game. */
export const topbar = (
  title: string,
  {
    name = 'tName',
    limits = 'tLimits',
    below = '',
    middle = '',
    info = INFO,
    credit = 'Credit',
    hidden = false,
  }: TopbarOptions = {},
): string => `
<header${hidden ? '' : ' class="topbar"'}>
  ${HOME}${info}
  <div class="name"><h1 class="title"${idAttribute(name)}>${title}</h1><small${idAttribute(limits)}>${below}</small></div>
  ${middle}
  <div class="credit" title="Creditul din cont"><small>${credit}</small><b${hidden ? '' : ' id="credit"'}>0</b></div>
  ${SOUND}
</header>`;

export const TOAST = '<div id="toast" class="toast" role="status" hidden></div>';
