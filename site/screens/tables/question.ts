import { el, need } from '../../base/dom.ts';
import { withEmoji } from '../../base/emoji.ts';
import { scope } from '../../base/scope.ts';
import { holdFocus } from '../../shell/focus.ts';

/** What a button says, how it looks and what it does; every button closes the window first. */
export type Choice = [label: string, style?: 'gold' | 'ghost' | 'danger', act?: () => void];

const STYLES = { gold: 'button gold', ghost: 'button alt ghost', danger: 'button danger' };

let release: (() => void) | undefined;

/** Takes the question back unanswered. */
export function closeQuestion(): void {
  need('modal').hidden = true;
  release?.();
  release = undefined;
}

/**
 * Opens the page's confirmation window. Give the text as nodes where part of it is bold;
 * `unanswered` runs when it is closed without a choice.
 */
export function ask(
  title: string,
  text: string | Node,
  choices: Choice[],
  unanswered?: () => void,
): void {
  // It would lie over a question that came by itself.
  scope.SocialUI?.close();
  const box = need('modal');
  let answered = !unanswered;
  need('mTitle').replaceChildren(...withEmoji(title));
  need('mText').replaceChildren(text);
  need('mBtns').replaceChildren(
    ...choices.map(([label, style = 'gold', act]) => {
      const press = () => {
        answered = true;
        closeQuestion();
        act?.();
      };
      return el('button', { type: 'button', class: STYLES[style], onClick: press }, label);
    }),
  );
  release?.();
  box.hidden = false;
  release = holdFocus(box, closeQuestion);
  if (answered) return;
  const watch = new MutationObserver(() => {
    if (!box.hidden) return;
    watch.disconnect();
    if (!answered) unanswered?.();
  });
  watch.observe(box, { attributes: true, attributeFilter: ['hidden'] });
}
