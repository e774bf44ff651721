import { need } from '../../../base/dom.ts';
import { followAction, REACTION_MS } from '../../../base/noticed.ts';

/**
 * Creates a button that appears when the player's turn begins and ignores presses for a moment.
 * Returns a function that shows or hides the button. With a CSS animation, this moment would last
 * longer when the page is busy.
 */
export function turnButton(id: string, press: () => void): (shown: boolean) => void {
  const button = need(id);
  const action = followAction();
  button.addEventListener('click', event => action.isNoticed(event.timeStamp) && press());
  return shown => {
    if (shown && button.hidden) action.pause(REACTION_MS);
    button.hidden = !shown;
  };
}
