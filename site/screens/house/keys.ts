import { byId, isTyping } from '../../base/dom.ts';
import { DOUBLE_CLICK_MS, repeatedPress } from '../../base/noticed.ts';

interface Keys {
  /** Called for Space and Enter, the keys of the game's main button. */
  press(): unknown;
  /** Called for any other key, in lower case; "undo" stands for Backspace and Ctrl+Z. */
  other?(key: string): void;
  /**
   * Selector of buttons that keep the focus after a click, although Space and Enter then press the
   * main button.
   */
  ignoredAfterClick?: string;
}

/**
 * Selector of the windows that open over the game. The gamble is part of the game and doesn't
 * count.
 */
const WINDOW = ':is([role=dialog], [role=alertdialog]):not(#gamble)';

/** Handles the game's keys, except while the player is typing or a window is open. */
export function gameKeys({ press, other, ignoredAfterClick = '.desk *, #gamble *' }: Keys): void {
  // Space and Enter press a focused button only if the player reached it with the keyboard, not if
  // it was clicked.
  let clicked: Element | null = null;
  addEventListener('pointerdown', ({ target }) => {
    clicked = target instanceof Element ? target.closest('button') : null;
  });

  let lastKey = '';
  let isRepeated = repeatedPress(DOUBLE_CLICK_MS);
  let isDoublePress = false;

  addEventListener('keydown', event => {
    const { key, ctrlKey, metaKey, altKey } = event;
    if (/^(Tab|Arrow)/.test(key)) clicked = null;
    if (event.repeat || altKey || isTyping() || byId('info')?.hidden === false) return;
    const focus = document.activeElement;
    if (focus?.closest(WINDOW)) return;
    const lowerCase = key.toLowerCase();
    const pressesMain = key === ' ' || key === 'Enter';
    const idle = focus === clicked && focus?.matches(ignoredAfterClick);
    const pressesFocus = pressesMain && focus?.matches('button, a') && !idle;
    // A focused button may be pressed quickly. But if a press disables it, as + is at the highest
    // stake, the next quick presses must not start a game, even if a button has the focus again.
    const isNewSeries = lowerCase !== lastKey || (pressesFocus && !isDoublePress);
    if (isNewSeries) isRepeated = repeatedPress(DOUBLE_CLICK_MS);
    lastKey = lowerCase;
    isDoublePress = isRepeated();

    if (key === 'Backspace' || (lowerCase === 'z' && (ctrlKey || metaKey))) other?.('undo');
    else if (ctrlKey || metaKey) return;
    else if (pressesFocus) {
      if (isDoublePress) event.preventDefault();
    } else if (pressesMain) {
      event.preventDefault();
      if (!isDoublePress) press();
      // Digits select and release cards, which players may do quickly.
    } else if (!isDoublePress || /\d/.test(key)) other?.(lowerCase);
  });
}
