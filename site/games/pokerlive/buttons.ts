import { byId, el, markup } from '../../base/dom.ts';
import { fitLine } from '../../base/fit.ts';
import { forwardPress } from '../../base/noticed.ts';
import { setText } from '../../base/text.ts';
import { ICONS } from './icons.ts';

// The filmed table has separate buttons for CHECK and CALL. The poker screen has one button for
// both; here it stays hidden, and each of the two new buttons clicks it.

/** Puts an icon above the button's text. */
function addIcon(button: HTMLElement, icon: string): void {
  const line = el('span', {}, ...button.childNodes);
  button.replaceChildren(markup(icon), line);
  fitLine(line);
}

export function filmedButtons(): void {
  const [unseen, fold, raise] = ['aCall', 'aFold', 'aRaise'].map(id => byId<HTMLButtonElement>(id));
  if (!unseen || !fold || !raise) return;

  const another = (id: string, label: string, icon: string) => {
    const button = el('button', { id, type: 'button', class: 'button' }, el('b', {}, label));
    button.addEventListener('click', event => forwardPress(event, unseen));
    addIcon(button, icon);
    return button;
  };
  const check = another('lvCheck', 'CHECK', ICONS.tick);
  const call = another('lvCall', 'CALL', ICONS.chips);
  unseen.after(check, call);
  addIcon(fold, ICONS.cards);
  addIcon(raise, ICONS.arrow);

  // Copies the hidden button's state from its text. This works in all languages, because the words
  // CHECK, CALL and ALL-IN are never translated.
  const follow = (): void => {
    const label = unseen.querySelector('b')?.textContent ?? '';
    const amount = unseen.querySelector('small')?.textContent ?? '';
    const free = label.startsWith('CHECK');
    check.disabled = !free;
    call.disabled = free;
    const name = label.startsWith('ALL-IN') ? 'ALL IN' : 'CALL';
    setText(call.querySelector('b'), free ? 'CALL' : `${name} ${amount}`);
  };
  const changes = { childList: true, characterData: true, subtree: true };
  new MutationObserver(follow).observe(unseen, changes);
  follow();
}
