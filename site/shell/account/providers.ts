import { el } from '../../base/dom.ts';
import { VeskProfile } from '../../player/profile.ts';

/** Returns the buttons for Google, Facebook and Apple sign-in. */
export function providers(): HTMLElement {
  const box = el('div', { class: 'vq-providers' });
  VeskProfile.socialButtons(box);
  return box;
}
