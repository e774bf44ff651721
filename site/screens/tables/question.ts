import { el, need } from '../../base/dom.ts';
import { withEmoji } from '../../base/emoji.ts';
import { trapFocus } from '../../shell/focus.ts';

/**
 * A button of the confirmation window: label, style and action. Each button also closes the window.
 */
export type Choice = [label: string, style?: 'gold' | 'ghost' | 'danger', act?: () => void];

const STYLES = { gold: 'button gold', ghost: 'button alt ghost', danger: 'button danger' };

/**
 * Opens a dialog above everything else on the page. `dismiss` is called if the player closes it
 * without a button, and has to run the returned function, which hides the dialog.
 */
export function openDialog(box: HTMLDialogElement, dismiss: () => void): () => void {
  box.hidden = false;
  const release = trapFocus(box, dismiss);
  box.showModal();
  // The browser has focused the first button, which could show a focus ring after a touch.
  box.focus();
  // Phones close dialogs with their back button. The event arrives a moment later, when the next
  // question may already be open.
  box.onclose = () => box.open || dismiss();
  return () => {
    box.hidden = true;
    box.close();
    release();
  };
}

let close: (() => void) | undefined;
/** Number of questions so far. */
let count = 0;

/** Closes the confirmation window without an answer. */
export const closeQuestion = (): void => close?.();

/**
 * Opens the confirmation window. Pass `text` as a node if it contains markup. `unanswered` runs if
 * the window is closed without a choice.
 */
export function ask(
  title: string,
  text: string | Node,
  choices: Choice[],
  unanswered?: () => void,
): void {
  closeQuestion();
  count++;
  const end = (then?: () => void) => {
    close = undefined;
    hide();
    then?.();
  };
  need('mTitle').replaceChildren(...withEmoji(title));
  need('mText').replaceChildren(text);
  need('mBtns').replaceChildren(
    ...choices.map(([label, style = 'gold', act], i) => {
      // A double click must not also answer the next question. The rule against double clicks
      // recognises the new button by its new id, because the labels may be equal.
      const id = `answer${count}-${i}`;
      const onClick = () => end(act);
      return el('button', { type: 'button', id, class: STYLES[style], onClick }, label);
    }),
  );
  const hide = openDialog(need('modal'), closeQuestion);
  close = () => end(unanswered);
}

/** Asks a question with two answers. Resolves to true for the second one. */
export const confirm = (
  title: string,
  text: string | Node,
  [no, noStyle]: Choice,
  [yes, yesStyle]: Choice,
): Promise<boolean> =>
  new Promise(decide => {
    const stay = () => decide(false);
    const go = () => decide(true);
    ask(
      title,
      text,
      [
        [no, noStyle, stay],
        [yes, yesStyle, go],
      ],
      stay,
    );
  });
