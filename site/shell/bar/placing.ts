import { byId, el, need } from '../../base/dom.ts';
import { icon } from '../../base/icons.ts';
import { roundButton, soundButton } from './buttons.ts';
import { openSettings } from './settings.ts';

// Game screens don't depend on the top bar and don't register anything with it. Instead, all pages
// use the same ids and classes (tested in `pages/contract.test.ts`). The bar uses them to find
// elements and to place its buttons, and `addCloseButtons` to find the close button of a window.

const EDGE = 22;
/** Width of the button group before the browser has laid it out: five buttons and four gaps. */
const GROUP_WIDTH = 428;

export const findTopbar = (): HTMLElement | null => document.querySelector('#stage header.topbar');

const creditPlate = (): HTMLElement | null =>
  document.querySelector('#stage > .abs.credit') ?? document.querySelector('#stage > .credit');

export const levelPlate = (): HTMLElement | null => document.querySelector('#stage > .abs.level');

/** On a slot machine's stage, the credit and level plates fill the space beside the buttons. */
function fitPlates(group: HTMLElement): void {
  const right = EDGE + (group.offsetWidth || GROUP_WIDTH) + 16;
  const credit = creditPlate();
  if (credit) credit.style.right = `${right}px`;
  const level = levelPlate();
  if (!level) return;
  const freeWidth = 1920 - right - (credit?.offsetWidth || 300) - 300 - 24;
  level.style.left = '300px';
  level.style.width = `${Math.min(900, Math.max(520, freeWidth))}px`;
}

/** Places the Home, account and info buttons side by side on a slot machine's stage. */
function placeLeftButtons(): void {
  const account = byId('btnAccount');
  if (!account?.style.left) return;
  account.style.left = '116px';
  const info = byId('btnInfo');
  if (info) info.style.left = '206px';
}

/** Hides the invitation button during a gamble, because it would cover the gamble's buttons. */
function hideDuringGamble(invite: HTMLElement): void {
  const gamble = byId('gamble');
  if (!gamble) return;
  const check = () => {
    invite.hidden = !gamble.hidden && getComputedStyle(gamble).display !== 'none';
  };
  check();
  new MutationObserver(check).observe(gamble, {
    attributes: true,
    attributeFilter: ['hidden', 'class', 'style'],
  });
}

export function placeOnGame(social: HTMLElement, invite: HTMLElement): void {
  const stage = need('stage');
  const gear = roundButton('btnGear', 'Setări', 'gear-six', openSettings);
  const group = el('div', { id: 'vqHud', class: 'vqHud' }, social, soundButton(), gear);

  if (byId('phaseBar')) invite.classList.add('waRl');
  stage.append(invite);
  hideDuringGamble(invite);

  const topbar = findTopbar();
  if (topbar) {
    const credit = topbar.querySelector(':scope > .credit');
    if (credit) credit.after(group);
    else topbar.append(group);
  } else {
    group.classList.add('onStage');
    stage.append(group);
    new ResizeObserver(() => fitPlates(group)).observe(group);
    placeLeftButtons();
  }

  // Removes the table chat's own friends button, because the SOCIAL button also opens the friends.
  const removeFriendsButton = () => {
    for (const each of document.querySelectorAll('.soc-frBtn')) each.remove();
  };
  removeFriendsButton();
  new MutationObserver(removeFriendsButton).observe(stage, { childList: true });
}

export function placeInLobby(social: HTMLElement): void {
  social.classList.add('cbtnR');
  const settings = byId('btnSettings');
  settings?.replaceChildren(icon('gear-six'));
  const friends = byId('btnFriends');
  if (friends) friends.hidden = true;
  const row = [social, byId('btnSound') && soundButton(), settings];
  const anchor = document.querySelector('.hudTop > .credit') ?? friends;
  anchor?.after(...row.filter(each => each !== null));
}
