import type { Action } from '../../../../logic/casino/blackjack.ts';
import { isTyping, need } from '../../../base/dom.ts';
import { restartAnimation, vibrate } from '../../../base/motion.ts';
import {
  followAction,
  forwardPress,
  NOTICE_MS,
  REACTION_MS,
  repeatedPress,
} from '../../../base/noticed.ts';
import { rovingFocus } from '../../../base/roving-focus.ts';
import { tableSound } from '../../../base/sound.ts';
import { VeskProfile } from '../../../player/profile.ts';
import { showRefusal } from '../net.ts';
import type { BlackjackNet, View } from './net.ts';

const BUTTONS: Record<Action, string> = {
  split: 'aSplit',
  double: 'aDouble',
  stand: 'aStand',
  hit: 'aHit',
};
const KEYS: Record<string, Action> = { h: 'hit', ' ': 'hit', s: 'stand', d: 'double', p: 'split' };

/**
 * Shows the buttons for the hand that the player has to play (hit, stand, double, split) and
 * handles their keys.
 */
export function actionBar(net: Pick<BlackjackNet, 'act'>): (view: View) => void {
  const bar = need('actions');
  const enterAt = rovingFocus(bar);
  const button = (action: Action) => need<HTMLButtonElement>(BUTTONS[action]);
  let V: View | undefined;
  let announced = false;
  let asking = false;
  /** True from the end of betting until the bar appears for the first time in the round. */
  let isFirstTurn = false;
  /** While this timer runs, the bar stays hidden. */
  let closing: ReturnType<typeof setTimeout> | undefined;
  const opening = followAction();
  /** The button that gets the keyboard focus when the bar appears. */
  let first: Action = 'hit';

  const close = (): void => {
    bar.hidden = true;
    announced = false;
  };

  async function act(action: Action): Promise<void> {
    const before = V;
    close();
    // After a split, a second press of Enter on STAND must not hit the next hand.
    first = action === 'stand' ? 'stand' : 'hit';
    asking = true;
    const reply = await net.act(action, V?.turnNo);
    asking = false;
    if (!reply.ok && reply.error) showRefusal(reply);
    // After a refusal it is still the player's turn, so the buttons return at once. Otherwise they
    // wait for the table's next state.
    if (!reply.ok || V !== before) show();
  }

  function announce(): void {
    if (announced) return;
    announced = true;
    isFirstTurn = false;
    opening.pause(REACTION_MS);
    enterAt(button(first));
    restartAnimation(bar, 'rise');
    tableSound('turn');
    vibrate(50);
  }

  function show(): void {
    if (asking || closing) return;
    const opts = V?.opts;
    if (!opts || V?.phase !== 'playing' || V.turn?.seat !== V.you) {
      first = 'hit';
      return close();
    }
    const poor = opts.bet > VeskProfile.get().credit;
    for (const action of ['split', 'double'] as const) {
      button(action).hidden = !opts[action];
      button(action).disabled = poor;
    }
    bar.hidden = false;
    announce();
  }

  /**
   * Keeps the bar hidden for a moment. It appears in the place of the chips, and a player who is
   * still placing chips must not draw a card.
   */
  function holdBack(): void {
    clearTimeout(closing);
    closing = setTimeout(() => {
      closing = undefined;
      show();
    }, NOTICE_MS);
  }

  for (const action of Object.keys(BUTTONS) as Action[]) {
    // The table may reply so quickly that a double press would draw a second card before the first
    // one is visible.
    const isRepeated = repeatedPress();
    button(action).addEventListener('click', ({ timeStamp }) => {
      if (opening.isNoticed(timeStamp) && !isRepeated(timeStamp)) void act(action);
    });
  }

  addEventListener('keydown', event => {
    // A player who presses Enter or Space may still be placing chips, so the bar appears only after a
    // pause. A key that is held down places only one chip.
    const placesChip = (event.key === 'Enter' || event.key === ' ') && !event.repeat;
    if (isFirstTurn && placesChip && !isTyping()) holdBack();
    // Keys have no effect while a window covers the buttons.
    if (bar.hidden || isTyping() || bar.closest('[inert]')) return;
    if (event.ctrlKey || event.metaKey || event.altKey || event.repeat) return;
    const action = KEYS[event.key.toLowerCase()];
    if (!action || button(action).hidden) return;
    event.preventDefault();
    forwardPress(event, button(action));
  });
  VeskProfile.on('profile', () => {
    if (!bar.hidden) show();
  });

  return view => {
    if (V?.phase === 'betting' && view.phase !== 'betting') {
      isFirstTurn = true;
      holdBack();
    }
    V = view;
    show();
  };
}
