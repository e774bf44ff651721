import { VeskProfile } from '../account/profile.ts';
import { need } from '../base/dom.ts';
import { goHome } from '../base/leave.ts';

export const homeButton = (): void => need('btnHome').addEventListener('click', goHome);

/** The page's own sound button: switches the player's sound for all games. */
export function soundButton(): void {
  const button = need('btnSound');
  const prof = VeskProfile.get();
  const show = () => button.classList.toggle('muted', prof.sound === false);
  button.addEventListener('click', () => {
    prof.sound = prof.sound === false;
    VeskProfile.save();
    show();
  });
  show();
}

/** The info button and the window with rules and pays that it opens. */
export function rulesWindow(opener = 'btnInfo'): HTMLElement {
  const rules = need('info');
  const button = need(opener);
  for (const name of ['title', 'aria-label']) button.setAttribute(name, 'Reguli și plăți');
  button.addEventListener('click', () => {
    rules.hidden = false;
  });
  need('infoClose').addEventListener('click', () => {
    rules.hidden = true;
  });
  return rules;
}
