import { need } from '../../../base/dom.ts';
import { followAction, REACTION_MS } from '../../../base/noticed.ts';

/**
 * Controls a button that appears when the player's turn begins. Presses right after that are
 * ignored, because they were meant for something else. Returns a function that shows or hides the
 * button.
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
