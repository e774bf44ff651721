import { el } from '../../base/dom.ts';
import { VeskProfile } from '../../player/profile.ts';
import { showError } from '../window.ts';
import { errorLine } from './window.ts';

/** Returns the buttons for Google, Facebook and Apple sign-in. Errors are shown below them. */
export function providers(): HTMLElement {
  const box = el('div', { class: 'vq-providers' });
  const error = errorLine();
  VeskProfile.socialButtons(box, message => {
    box.after(error);
    showError(error, message);
  });
  return box;
}
