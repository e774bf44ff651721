// What the top bar looks for on table and house pages: it moves and restyles these elements by
// their ids and classes.

const icon = (path: string): string => `<svg viewBox="0 0 48 48" aria-hidden="true">${path}</svg>`;

export const HOME = `<button id="btnHome" class="rbtn" type="button">${icon('<path d="M8 23 24 9l16 14M13 20v19h22V20"/>')}</button>`;
export const INFO = `<button id="btnInfo" class="rbtn" type="button" title="Reguli" aria-label="Reguli">${icon('<path d="M24 21v14M24 13v.5"/>')}</button>`;
export const SOUND = `<button id="btnSound" class="rbtn" type="button" title="Sunet" aria-label="Sunet">${icon('<path d="M8 19v10h7l10 8V11l-10 8zM31 18q5 6 0 12M36 13q9 11 0 22"/>')}</button>`;

/** The bar of a table or house game: `middle` stands between the title and the credit. */
export const topbar = (title: string, middle = ''): string => `
<header class="topbar">
  ${HOME}${INFO}
  <h1 class="title">${title}</h1>
  ${middle}
  <div class="credit"><small>Credit</small><b id="credit">0</b></div>
  ${SOUND}
</header>`;

export const TOAST = '<div id="toast" class="toast" role="status" hidden></div>';
