import { el, need } from '../../base/dom.ts';
import { withEmoji } from '../../base/emoji.ts';
import { trapFocus } from '../../shell/focus.ts';

/**
 * A button of the confirmation window: label, style and action. Each button also closes the window.
 */
export type Choice = [label: string, style?: 'gold' | 'ghost' | 'danger', act?: () => void];

const STYLES = { gold: 'button gold', ghost: 'button alt ghost', danger: 'button danger' };

let release: (() => void) | undefined;
/** Number of questions so far. */
let count = 0;

/** Closes the confirmation window without an answer. */
export function closeQuestion(): void {
  need('modal').hidden = true;
  release?.();
  release = undefined;
}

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
  const box = need('modal');
  let answered = !unanswered;
  count++;
  need('mTitle').replaceChildren(...withEmoji(title));
  need('mText').replaceChildren(text);
  need('mBtns').replaceChildren(
    ...choices.map(([label, style = 'gold', act], i) => {
      const press = () => {
        answered = true;
        closeQuestion();
        act?.();
      };
      // A double click must not also answer the next question. The rule against double clicks
      // recognises the new button by its new id, because the labels may be equal.
      const id = `answer${count}-${i}`;
      return el('button', { type: 'button', id, class: STYLES[style], onClick: press }, label);
    }),
  );
  release?.();
  box.hidden = false;
  release = trapFocus(box, closeQuestion);
  if (answered) return;
  const watch = new MutationObserver(() => {
    if (!box.hidden) return;
    watch.disconnect();
    if (!answered) unanswered?.();
  });
  watch.observe(box, { attributes: true, attributeFilter: ['hidden'] });
}

/** Asks a question with two answers. Resolves to true for `yes`, and to false if the window closes. */
export const confirm = (
  title: string,
  text: string | Node,
  [no, noStyle]: Choice,
  [yes, yesStyle]: Choice,
): Promise<boolean> =>
  new Promise(decide => {
    const stay = () => decide(false);
    const choices: Choice[] = [
      [no, noStyle, stay],
      [yes, yesStyle, () => decide(true)],
    ];
    ask(title, text, choices, stay);
  });
