import { el, need } from '../../base/dom.ts';
import { withEmoji } from '../../base/emoji.ts';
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

/** Opens the page's confirmation window. Give the text as nodes where part of it is bold. */
export function ask(title: string, text: string | Node, choices: Choice[]): void {
  const box = need('modal');
  need('mTitle').replaceChildren(...withEmoji(title));
  need('mText').replaceChildren(text);
  need('mBtns').replaceChildren(
    ...choices.map(([label, style = 'gold', act]) => {
      const press = () => {
        closeQuestion();
        act?.();
      };
      return el('button', { type: 'button', class: STYLES[style], onClick: press }, label);
    }),
  );
  release?.();
  box.hidden = false;
  release = holdFocus(box, closeQuestion);
}
