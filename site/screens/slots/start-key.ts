import { DOUBLE_CLICK_MS, repeatedPress } from '../../base/noticed.ts';

/**
 * Returns a function to be called for each press of Space or Enter. It returns whether the key
 * presses START: only if no button has the focus. If a press disabled the focused button, as + is at
 * the highest bet, the button has lost the focus, and a quick second press must not buy a spin.
 */
export function startKey() {
  const never = () => false;
  let isRepeated: () => boolean = never;
  return (): boolean => {
    if (document.activeElement?.matches('button')) {
      isRepeated = repeatedPress(DOUBLE_CLICK_MS);
      isRepeated();
      return false;
    }
    if (isRepeated()) return false;
    isRepeated = never;
    return true;
  };
}
