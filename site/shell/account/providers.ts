import { el } from '../../base/dom.ts';
import { VeskProfile } from '../../player/profile.ts';
import { complain } from '../window.ts';
import { errorLine } from './window.ts';

/** The buttons of Google, Facebook and Apple, with a line for what may go wrong. */
export function providers(): HTMLElement {
  const box = el('div', { class: 'vq-providers' });
  let error: HTMLElement | undefined;
  VeskProfile.socialButtons(box, message => {
    if (!error) {
      error = errorLine();
      box.after(error);
    }
    complain(error, message);
  });
  return box;
}
