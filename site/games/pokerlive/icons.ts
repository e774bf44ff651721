// Icons on the buttons of the filmed poker table.

const drawn = (id: string, light: string, dark: string, shapes: string): string =>
  `<svg class="deed" viewBox="0 0 48 48" aria-hidden="true"><linearGradient id="${id}" x2="0" y2="1"><stop stop-color="${light}"/><stop offset="1" stop-color="${dark}"/></linearGradient>${shapes}</svg>`;

const card = (turn: number): string =>
  `<g transform="rotate(${turn} 24 44)"><rect x="13" y="6" width="22" height="32" rx="4" fill="url(#lvRed)" stroke="#fff3d6" stroke-width="2.5"/><path d="M24 14l6 8-6 8-6-8z" fill="#fff3d6"/></g>`;

const chip = (y: number): string =>
  `<path d="M5 ${y}v6a19 8 0 0 0 38 0v-6z" fill="#0a5a24"/><path d="M12 ${y + 6}v6m12-4v6m12-8v6" stroke="#eafff0" stroke-width="5"/><ellipse cx="24" cy="${y}" rx="19" ry="8" fill="url(#lvChips)" stroke="#c8ffd8" stroke-width="1.5"/>`;

export const ICONS = {
  cards: drawn('lvRed', '#ff6a5a', '#b8101c', card(-14) + card(14)),
  tick: drawn(
    'lvGreen',
    '#8dffa8',
    '#12a83c',
    '<path d="M5 26l8-8 8 8L36 9l8 8-23 25z" fill="url(#lvGreen)" stroke="#eafff0" stroke-width="1.5" stroke-linejoin="round"/>',
  ),
  chips: drawn('lvChips', '#8dffa8', '#12a83c', chip(31) + chip(22) + chip(13)),
  arrow: drawn(
    'lvGold',
    '#fff0a8',
    '#f09a12',
    '<path d="M24 3l19 20H32v21H16V23H5z" fill="url(#lvGold)" stroke="#fff8dc" stroke-width="1.5" stroke-linejoin="round"/>',
  ),
};
