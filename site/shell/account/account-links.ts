import './account.css';
import { inPhoneApp } from '../../base/bridge.ts';
import { el } from '../../base/dom.ts';
import { VeskProfile } from '../../player/profile.ts';
import { rest } from '../../player/rest.ts';
import { textLink } from './window.ts';

/**
 * Returns links for registered players: to the account page, where they can for example hide their
 * profile, and for subscribers, to unsubscribe from the newsletter. The phone app has no account
 * page, and on a host site, the site's own menu leads there.
 */
export function accountLinks(): HTMLElement {
  const { guest, newsletter } = VeskProfile.user() ?? {};
  const hasPage = guest === false && window.top === window.self && !inPhoneApp();
  return el(
    'div',
    { class: 'vq-links' },
    hasPage &&
      el('a', { class: 'vq-link', href: '/cont.html#setari', target: '_blank' }, 'Setări cont'),
    newsletter && unsubscribeLink(),
  );
}

function unsubscribeLink(): HTMLElement {
  const link = textLink('Dezabonare newsletter', async () => {
    link.disabled = true;
    try {
      await rest('POST /api/newsletter/off');
      link.textContent = 'Te-ai dezabonat ✓';
    } catch (error) {
      link.textContent = (error as Error).message;
      link.disabled = false;
    }
  });
  return link;
}
