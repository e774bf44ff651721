import { el, need } from '../../base/dom.ts';
import { DOUBLE_CLICK_MS, repeatedPress } from '../../base/noticed.ts';
import { SahPieces } from './pieces.ts';

/**
 * The window that asks to which piece a pawn is promoted. It calls `chosen` with the piece's
 * letter, or with null if the player closes the window.
 */
export function promotion() {
  const panel = need('promo');
  let answer: ((letter: string | null) => void) | undefined;
  const close = (letter: string | null) => {
    const tell = answer;
    answer = undefined;
    panel.hidden = true;
    tell?.(letter);
  };
  // If the player double-clicks the target square, the second click hits the background of the
  // window that the first one has opened.
  let isRepeated = repeatedPress(DOUBLE_CLICK_MS);
  panel.addEventListener('click', ({ target, timeStamp }) => {
    if (target === panel && !isRepeated(timeStamp)) close(null);
  });
  return {
    ask(white: boolean, chosen: (letter: string | null) => void) {
      answer = chosen;
      isRepeated = repeatedPress(DOUBLE_CLICK_MS);
      isRepeated(performance.now());
      need('promoBtns').replaceChildren(
        ...['q', 'r', 'b', 'n'].map(letter => {
          const label = SahPieces.NAME[letter];
          const props = { type: 'button', 'aria-label': label, onClick: () => close(letter) };
          const button = el('button', { ...props, title: label });
          button.innerHTML = SahPieces.svg(white ? letter.toUpperCase() : letter);
          return button;
        }),
      );
      panel.hidden = false;
    },
    close: () => close(null),
  };
}
