import { LANGS, type Language } from '../../logic/base/languages.ts';
import { byId, el, markup } from '../base/dom.ts';
import css from './language-picker.css?inline';
import { flag } from './languages.ts';

const HEADINGS: Record<Language, string> = {
  ro: 'Limba',
  en: 'Language',
  fr: 'Langue',
  hu: 'Nyelv',
};

function addStyle(): void {
  if (!byId('i18nCss')) document.head.append(el('style', { id: 'i18nCss' }, css));
}

/** Opens the language window, or closes the open one. */
export function togglePicker(
  current: Language,
  choose: (id: string) => void,
  translated: (text: string) => string,
): void {
  const open = byId('langPick');
  if (open) {
    open.remove();
    return;
  }
  addStyle();
  const close = () => backdrop.remove();
  const backdrop = el(
    'div',
    { id: 'langPick', class: 'overlay', 'data-noi18n': true },
    el(
      'div',
      { class: 'panel', role: 'dialog', 'aria-modal': 'true', 'aria-label': HEADINGS[current] },
      el(
        'button',
        {
          type: 'button',
          class: 'round close',
          'aria-label': translated('Închide'),
          onClick: close,
        },
        '×',
      ),
      el('h2', { class: 'title' }, HEADINGS[current]),
      ...LANGS.map(({ id, name }) =>
        el(
          'button',
          {
            type: 'button',
            class: id === current ? 'button gold' : 'button alt',
            'aria-pressed': String(id === current),
            lang: id,
            dataset: { l: id },
            onClick: () => (id === current ? close() : choose(id)),
          },
          markup(flag(id)),
          name,
        ),
      ),
    ),
  );
  backdrop.addEventListener('click', event => {
    if (event.target === backdrop) close();
  });
  backdrop.addEventListener('keydown', event => {
    event.stopPropagation(); // keeps the game's keyboard shortcuts from reacting
    if (event.key === 'Escape') close();
  });
  (byId('stage') ?? document.body).append(backdrop);
  backdrop.querySelector<HTMLElement>('.gold')?.focus({ preventScroll: true });
}

/** Adds the language button, which shows a flag, to the left of the credit. */
export function addFlagButton(current: Language, open: () => void): void {
  addStyle();
  if (document.querySelector('.langBtn')) return;
  const anchor =
    document.querySelector<HTMLElement>('[data-langslot]') ??
    document.querySelector<HTMLElement>('.credit');
  if (!anchor) return;
  const button = el('button', {
    type: 'button',
    class: 'round langBtn',
    'aria-label': HEADINGS[current],
    'data-noi18n': true,
    onClick(event: Event) {
      event.stopPropagation();
      open();
    },
  });
  button.innerHTML = flag(current);
  if (getComputedStyle(anchor).position !== 'absolute') {
    anchor.before(button);
    return;
  }
  button.style.position = 'absolute';
  (anchor.offsetParent ?? anchor.parentElement)?.append(button);
  const place = () => {
    button.style.left = `${anchor.offsetLeft - 90}px`;
    button.style.top = `${anchor.offsetTop + (anchor.offsetHeight - 76) / 2}px`;
  };
  place();
  // Places the button again later, because other modules move the credit once the account has
  // loaded.
  setTimeout(place, 300);
  setTimeout(place, 1500);
  if (typeof ResizeObserver !== 'undefined') new ResizeObserver(place).observe(anchor);
}
