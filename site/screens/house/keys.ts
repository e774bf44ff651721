import { byId, isTyping } from '../../base/dom.ts';
import { DOUBLE_CLICK_MS, repeatedPress } from '../../base/noticed.ts';

interface Keys {
  /** Called for Space and Enter, the keys of the game's main button. */
  press(event: KeyboardEvent): unknown;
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

  addEventListener('keydown', event => {
    const { key, ctrlKey, metaKey, altKey, timeStamp } = event;
    if (/^(Tab|Arrow)/.test(key)) clicked = null;
    if (event.repeat || altKey || isTyping() || byId('info')?.hidden === false) return;
    const focus = document.activeElement;
    if (focus?.closest(WINDOW)) return;
    if (key === 'Backspace' || (key.toLowerCase() === 'z' && (ctrlKey || metaKey)))
      return other?.('undo');
    if (ctrlKey || metaKey) return;
    const pressesMain = key === ' ' || key === 'Enter';
    if (pressesMain) {
      const idle = focus === clicked && focus?.matches(ignoredAfterClick);
      if (focus?.matches('button, a') && !idle) return;
      event.preventDefault();
    }

    // A double press counts once. Only digits, which select and release cards, may be pressed
    // quickly in a row.
    if (key !== lastKey) isRepeated = repeatedPress(DOUBLE_CLICK_MS);
    lastKey = key;
    if (isRepeated(timeStamp) && !/\d/.test(key)) return;
    if (pressesMain) press(event);
    else other?.(key.toLowerCase());
  });
}
