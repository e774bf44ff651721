import './account.css';
import { inPhoneApp } from '../../base/bridge.ts';
import { el } from '../../base/dom.ts';
import { VeskProfile } from '../../player/profile.ts';

/**
 * Returns the player's name for the account windows. For registered players, it opens the account
 * page, where they can for example unsubscribe from the newsletter or correct their e-mail address.
 * On a host site, the site's own menu leads there.
 */
export function ownName(name: string, tag: 'b' | 'span'): HTMLElement {
  const opensAccount =
    VeskProfile.user()?.guest === false && window.top === window.self && !inPhoneApp();
  return el(
    tag,
    { 'data-noi18n': true },
    opensAccount
      ? el('a', { class: 'vq-own-name', href: '/cont.html', target: '_blank' }, name)
      : name,
  );
}
