import { record } from '../../../logic/base/input.ts';
import { gameId } from '../../base/addresses.ts';
import { byId, el, need } from '../../base/dom.ts';
import { withEmoji } from '../../base/emoji.ts';
import { icon } from '../../base/icons.ts';
import { reducedMotion } from '../../base/motion.ts';
import { device, today } from '../../base/storage.ts';
import { translated } from '../../base/text.ts';
import { VeskProfile } from '../../player/profile.ts';
import { openOutside, whatsApp } from '../open-outside.ts';

const KEY = 'vq_waTip';
const SPINS_BETWEEN_TIPS = 30;
const SHOWN_MS = 5000;

/**
 * Opens WhatsApp with an invitation to the current game, which includes the player's friend code.
 */
export function inviteOnWhatsApp(): void {
  const game = VeskProfile.games().find(each => each.id === gameId())?.name ?? 'Veskora';
  const user = VeskProfile.user();
  const code =
    user?.guest === false && user.id ? ` ${translated('Codul meu de prieten')}: ${user.id}.` : '';
  const link = VeskProfile.inviteLink();
  const text = `${translated('Hai să jucăm')} ${game} ${translated('pe Veskora!')}`;
  openOutside(whatsApp(`${text}${code} ${link}`));
}

let hide: (() => void) | undefined;

/**
 * Shows a tip under the invitation button. Returns false if the button isn't visible or the tip is
 * already open.
 */
export function waTip(): boolean {
  const button = byId('btnWa');
  if (hide || !button || button.hidden || !button.offsetWidth) return false;

  const leave = () => {
    clearTimeout(timer);
    hide = undefined;
    tip.classList.add('leaving');
    setTimeout(() => tip.remove(), 250);
  };
  const invite = () => {
    leave();
    button.click();
  };
  const close = (event: Event) => {
    event.stopPropagation();
    device.writeJson(KEY, { ...record(device.readJson(KEY)), closed: today() });
    leave();
  };
  const tip = el(
    'aside',
    { id: 'vqWaTip', class: 'vqWaTip pane', onClick: invite },
    el(
      'button',
      { type: 'button', class: 'round close', 'aria-label': 'Închide', onClick: close },
      icon('x'),
    ),
    el('span', { class: 'round invite', 'aria-hidden': true }, icon('whatsapp-logo')),
    el('b', {}, 'Invită un prieten'),
    el('p', {}, 'Când își face cont, primești'),
    el('p', { class: 'vqGift' }, ...withEmoji('🎁 +7.777 '), el('small', {}, 'puncte')),
    el('button', { type: 'button', class: 'button small' }, 'TRIMITE PE WHATSAPP ➜'),
    el('i', { class: 'vqLeft', style: `--ms:${reducedMotion() ? 0 : SHOWN_MS}ms` }),
  );
  const stage = need('stage');
  const middle = button.offsetLeft + button.offsetWidth / 2;
  tip.style.top = `${button.offsetTop + button.offsetHeight - 2}px`;
  tip.style.right = `${Math.max(8, stage.offsetWidth - middle - 48)}px`;
  stage.append(tip);
  const timer = setTimeout(leave, SHOWN_MS);
  hide = leave;
  return true;
}

/** Shows the tip after every thirty spins on this device, unless the player has closed it today. */
export function countSpin(): void {
  const stored = record(device.readJson(KEY));
  let n = (Number(stored.n) || 0) + 1;
  if (n >= SPINS_BETWEEN_TIPS && stored.closed !== today() && waTip()) n = 0;
  device.writeJson(KEY, { ...stored, n });
}
