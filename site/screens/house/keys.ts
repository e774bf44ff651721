import { byId, typing } from '../../base/dom.ts';

interface Keys {
  /** Space and Enter: the game's main button. */
  press(): void;
  /** Any other key, in small letters; "undo" for Backspace and Ctrl+Z. */
  other?(key: string): void;
  /** Buttons that keep the focus after a click while Space and Enter press the main one. */
  giveWay?: string;
}

/** A window over the game; the gamble is part of it. */
const WINDOW = ':is([role=dialog], [role=alertdialog]):not(#gamble)';

/** The game's keys; they rest while the player writes or a window is open. */
export function gameKeys({ press, other, giveWay = '.desk *, #gamble *' }: Keys): void {
  // What Tab and arrows have chosen is meant; what was clicked only happens to have the focus.
  let clicked: Element | null = null;
  addEventListener('pointerdown', ({ target }) => {
    clicked = target instanceof Element ? target.closest('button') : null;
  });

  addEventListener('keydown', event => {
    const { key, ctrlKey, metaKey, altKey } = event;
    if (/^(Tab|Arrow)/.test(key)) clicked = null;
    if (event.repeat || altKey || typing() || byId('info')?.hidden === false) return;
    const focus = document.activeElement;
    if (focus?.closest(WINDOW)) return;
    const small = key.toLowerCase();
    if (key === 'Backspace' || (small === 'z' && (ctrlKey || metaKey))) other?.('undo');
    else if (ctrlKey || metaKey) return;
    else if (key === ' ' || key === 'Enter') {
      const idle = focus === clicked && focus?.matches(giveWay);
      if (focus?.matches('button, a') && !idle) return;
      event.preventDefault();
      press();
    } else other?.(small);
  });
}
