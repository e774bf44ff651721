/*
 * Builds rows with a label and a control, and connects some of them to the player's preferences. A
 * switch never changes its own look: a press runs a callback that has to redraw the window, and
 * the new switch shows the new state.
 */
import { byId, el } from '../base/dom.ts';
import type { Prefs } from '../player/prefs.ts';
import { VeskProfile } from '../player/profile.ts';

// Rows of a settings window. The lobby and the games offer the same settings.

export const settingRow = (
  label: string,
  control: HTMLElement,
  more?: HTMLElement | false,
): HTMLElement =>
  el('div', { class: 'row' }, el('div', { class: 'text' }, el('b', {}, label), more), control);

/**
 * `on` is fixed when the button is made, for its text as well as for `aria-checked`.
 */
export const switchButton = (
  id: string,
  label: string,
  on: boolean,
  press: () => void,
): HTMLButtonElement =>
  el(
    'button',
    {
      type: 'button',
      id,
      class: 'switch',
      role: 'switch',
      'aria-checked': String(on),
      'aria-label': label,
      onClick: press,
    },
    on ? 'PORNIT' : 'OPRIT',
  );

/**
 * Returns a row with a switch. `flip` redraws the window, so the new switch gets the focus again.
 */
export function switchRow(id: string, label: string, on: boolean, flip: () => void): HTMLElement {
  // `flip` has to redraw before it returns, because the new switch is looked up by its id right
  // afterwards. So ids must be unique on the page.
  const press = () => {
    flip();
    byId(id)?.focus({ preventScroll: true });
  };
  return settingRow(label, switchButton(id, label, on, press));
}

type Preference = keyof Pick<
  Prefs,
  'tableChat' | 'notifyFriends' | 'notifyInvites' | 'notifyMessages' | 'notifyBonus'
>;

function preference(id: string, label: string, name: Preference, redraw: () => void): HTMLElement {
  const player = VeskProfile.get();
  // A preference that was never set counts as on: undefined is shown as on, and the first press
  // stores false, the next one true.
  return switchRow(id, label, player[name] !== false, () => {
    player[name] = player[name] === false;
    VeskProfile.save();
    // Sent after the change, so listeners already find the new value in the profile.
    dispatchEvent(new Event('vq-prefs'));
    redraw();
  });
}

export const chatRow = (redraw: () => void): HTMLElement =>
  preference('ssChat', 'Chat la masă', 'tableChat', redraw);

export const noticeRows = (redraw: () => void): HTMLElement[] => [
  el('h3', { class: 'label' }, 'NOTIFICĂRI'),
  preference('ssFr', 'Prieten intrat online', 'notifyFriends', redraw),
  preference('ssInv', 'Invitații la joc de la prieteni', 'notifyInvites', redraw),
  preference('ssMsg', 'Mesaje de la prieteni', 'notifyMessages', redraw),
  preference('ssBonus', 'Bonusul e gata (10:00–20:00)', 'notifyBonus', redraw),
];
