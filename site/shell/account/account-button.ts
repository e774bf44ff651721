import { byId, el } from '../../base/dom.ts';
import { icon } from '../../base/icons.ts';

const LABEL = 'Contul meu';

function setLabel(button: HTMLElement): void {
  button.classList.add('vq-account-entry');
  button.title = LABEL;
  button.setAttribute('aria-label', LABEL);
}

const left = (element: HTMLElement): number => Number.parseFloat(element.style.left) || 0;

/**
 * Places the account button to the right of the page's other buttons, on stages where each button
 * has a fixed position.
 */
function placeOnStage(entry: HTMLElement, home: HTMLElement): void {
  const others = [home, byId('btnInfo'), byId('btnSound')].filter(each => each !== null);
  const last = others.reduce((far, each) => (left(each) > left(far) ? each : far));
  entry.style.left = `${(left(last) || 26) + 90}px`;
  entry.style.top = last.style.top || '14px';
  last.after(entry);
}

/**
 * Adds the account button. In a page embedded in another site, the Home button serves as account
 * button instead.
 */
export function addAccountButton(home: HTMLElement | null, profile: HTMLElement | null): void {
  const embedded = new URLSearchParams(location.search).get('embedded') === '1';
  if (home && embedded) {
    home.replaceChildren(icon('user-round'));
    setLabel(home);
    return;
  }
  const entry = el('button', { type: 'button', id: 'btnAccount' }, icon('user-round'));
  setLabel(entry);
  if (!home) {
    entry.classList.add('cbtnR', 'round');
    profile?.after(entry);
    return;
  }
  entry.classList.add(...home.classList, 'round');
  const bar = home.closest('.topbar') ? home : document.querySelector('.topbar > .homePlace');
  if (bar) bar.after(entry);
  else if (home.classList.contains('abs') || getComputedStyle(home).position === 'absolute')
    placeOnStage(entry, home);
  else home.after(entry);
}
