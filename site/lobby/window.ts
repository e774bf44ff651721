import { el, need } from '../base/dom.ts';
import { playSound } from '../base/sound.ts';
import { setText } from '../base/text.ts';
import { trapFocus } from '../shell/focus.ts';

// The lobby has a single window; opening another dialog replaces its content.

export const tap = (): void => void playSound('assets/menu/click.mp3');

/** A button of the window. With `submit`, Enter in a text field presses it. */
export type Choice = readonly [
  label: string,
  style?: '' | 'alt' | 'danger',
  act?: () => void,
  submit?: true,
];

/** A string becomes a paragraph. */
type Content = Node | string;

interface Options {
  /** Shows a ✕ that closes the window. If `close` is a function, it is called after that. */
  close?: true | (() => void);
  /** CSS classes of the panel, for example for a wider window. */
  kind?: string;
}

const frame = () => need('modal');

let shown = '';
let releaseFocus: (() => void) | undefined;

function closeWindow(): void {
  frame().hidden = true;
  releaseFocus?.();
  releaseFocus = undefined;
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
  // A window that is only redrawn keeps its scroll position.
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
  releaseFocus?.();
  releaseFocus = trapFocus(frame(), () =>
    frame().querySelector<HTMLElement>('.close:not([hidden])')?.click(),
  );
}

/** Lets Enter in a text field press the button that submits the form. */
export function submitWithEnter(): void {
  need('mBody').addEventListener('keydown', event => {
    if (event.key !== 'Enter' || !(event.target instanceof HTMLInputElement)) return;
    // Without this, the key press would also act on the element that gets the focus when the window
    // closes.
    event.preventDefault();
    need('mBtns').querySelector<HTMLElement>('[data-submit]')?.click();
  });
}
