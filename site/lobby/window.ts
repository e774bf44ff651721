import { el, need } from '../base/dom.ts';
import { playSound } from '../base/sound.ts';
import { setText } from '../base/text.ts';
import { holdFocus } from '../shell/focus.ts';

// The lobby has one window. Whoever opens another replaces what it shows.

export const tap = (): void => void playSound('assets/menu/click.mp3');

/** A button of the window; `submit` lets Enter in a text field press it. */
export type Choice = readonly [
  label: string,
  style?: '' | 'alt' | 'danger',
  act?: () => void,
  submit?: true,
];

/** A text is a paragraph of its own. */
type Content = Node | string;

interface Options {
  /** Shows the window's own ✕, and what it does beside closing. */
  close?: true | (() => void);
  /** A class of the panel for what needs more room. */
  kind?: string;
}

const frame = () => need('modal');

let shown = '';
let letGo: (() => void) | undefined;

function closeWindow(): void {
  frame().hidden = true;
  letGo?.();
  letGo = undefined;
}

function addChoice([label, style = '', act, submit]: Choice): HTMLElement {
  return el(
    'button',
    {
      type: 'button',
      class: `button ${style}`,
      'data-submit': submit,
      onClick() {
        closeWindow();
        tap();
        act?.();
      },
    },
    label,
  );
}

export function modal(
  title: string,
  body: Content[],
  choices: readonly (Choice | false | undefined)[] = [['OK']],
  { close, kind = '' }: Options = {},
): void {
  const cross = need('mX');
  // A window that only draws itself anew stays where the player has scrolled it.
  const again = !frame().hidden && title === shown;
  shown = title;
  setText(need('mTitle'), title);
  need('mBody').replaceChildren(
    ...body.map(each => (typeof each === 'string' ? el('p', {}, each) : each)),
  );
  need('mBtns').replaceChildren(
    ...choices.filter((choice): choice is Choice => Boolean(choice)).map(addChoice),
  );
  cross.hidden = !close;
  cross.onclick = () => {
    closeWindow();
    tap();
    if (typeof close === 'function') close();
  };
  need('mPanel').className = `panel question ${kind}`;
  frame().hidden = false;
  if (!again) need('mBody').scrollTop = 0;
  letGo?.();
  letGo = holdFocus(frame(), () =>
    frame().querySelector<HTMLElement>('.close:not([hidden])')?.click(),
  );
}

/** Enter in a text field presses the button that sends the form. */
export function submitWithEnter(): void {
  need('mBody').addEventListener('keydown', event => {
    if (event.key !== 'Enter' || !(event.target instanceof HTMLInputElement)) return;
    // The key goes on to whoever has the focus once the window has closed.
    event.preventDefault();
    need('mBtns').querySelector<HTMLElement>('[data-submit]')?.click();
  });
}
