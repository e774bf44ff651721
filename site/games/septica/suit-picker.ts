import { need } from '../../base/dom.ts';
import { trapFocus } from '../../shell/focus.ts';

/**
 * The window that asks which suit must follow a 7. It calls `chosen` with the card and the suit.
 */
export function suitPicker(chosen: (card: number, suit: number) => void) {
  const box = need('sPick');
  let seven: number | null = null;
  let release: (() => void) | undefined;

  const close = () => {
    seven = null;
    box.hidden = true;
    release?.();
    release = undefined;
  };
  for (const [suit, button] of [...need('spSuits').children].entries()) {
    button.addEventListener('click', () => {
      const card = seven;
      close();
      if (card !== null) chosen(card, suit);
    });
  }
  need('spCancel').addEventListener('click', close);

  return {
    close,
    ask(card: number): void {
      seven = card;
      box.hidden = false;
      release = trapFocus(box, close);
    },
  };
}
