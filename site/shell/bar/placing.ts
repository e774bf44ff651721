import { byId, el, need } from '../../base/dom.ts';
import { icon } from '../../base/icons.ts';
import { discButton, soundButton } from './buttons.ts';
import { openSettings } from './settings.ts';

// Game screens register nothing, so that none depends on the bar or on what else stands round it.
// What they have instead is alike on every page (`pages/contract.test.ts`): the bar finds elements
// by id and class and takes its place among them, and `account/close-marks.ts` finds a window's
// closing button by its id or its words.

const EDGE = 22;
/** Five buttons and four gaps: the group's width before it has one. */
const GROUP_WIDTH = 428;

export const findTopbar = (): HTMLElement | null => document.querySelector('#stage header.topbar');

const creditPlate = (): HTMLElement | null =>
  document.querySelector('#stage > .abs.credit') ?? document.querySelector('#stage > .credit');

export const levelPlate = (): HTMLElement | null => document.querySelector('#stage > .abs.level');

/** On a slot stage credit and level plate take what room the buttons leave. */
function fitPlates(group: HTMLElement): void {
  const right = EDGE + (group.offsetWidth || GROUP_WIDTH) + 16;
  const credit = creditPlate();
  if (credit) credit.style.right = `${right}px`;
  const level = levelPlate();
  if (!level) return;
  const room = 1920 - right - (credit?.offsetWidth || 300) - 300 - 24;
  level.style.left = '300px';
  level.style.width = `${Math.min(900, Math.max(520, room))}px`;
}

/** Home, account, info: side by side on a slot stage. */
function lineUpLeft(): void {
  const account = byId('btnAccount');
  if (!account?.style.left) return;
  account.style.left = '116px';
  const info = byId('btnInfo');
  if (info) info.style.left = '206px';
}

/** The invitation would lie over the gamble's own buttons. */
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
  const gear = discButton('btnGear', 'Setări', 'gear-six', openSettings);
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
    lineUpLeft();
  }

  // SOCIAL opens the friends too; the chat's own button for them would be a second one.
  const dropSecond = () => {
    for (const each of document.querySelectorAll('.soc-frBtn')) each.remove();
  };
  dropSecond();
  new MutationObserver(dropSecond).observe(stage, { childList: true });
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
