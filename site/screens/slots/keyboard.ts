import { isTyping, need } from '../../base/dom.ts';
import { gambleCollect, guess } from './gamble/overlay.ts';
import { startGamble } from './gamble/start.ts';
import { toggleHold } from './hold.ts';
import { autoTap, startTap } from './start-button.ts';
import { S } from './state.ts';

type Keys = Record<string, (event: KeyboardEvent) => unknown>;

/**
 * Returns the actions of all keys for the open window or, without one, for the game. Letters are
 * matched by character, other keys by their position on the keyboard.
 */
function keysNow(): Keys {
  if (!need('modal').hidden) {
    const press = () => need('mBtn').click();
    return { Enter: press, Space: press, Escape: press };
  }
  if (!need('info').hidden) return { Escape: () => need('infoClose').click() };
  if (!need('bigwin').hidden) {
    const goOn = () => need('bigwin').click();
    return { Enter: goOn, Space: goOn, Escape: goOn };
  }
  if (!need('gamble').hidden)
    return {
      R: () => guess(true),
      N: () => guess(false),
      B: () => guess(false),
      Escape: gambleCollect,
      // Enter collects the win, unless a button has the focus: then it presses that button.
      ...(!document.activeElement?.closest('#gamble button') && { Enter: gambleCollect }),
    };
  if (S.phase === 'gamble') return {};
  const holds = [0, 1, 2, 3, 4].map(reel => [`Digit${reel + 1}`, () => toggleHold(reel)]);
  const start = document.activeElement?.matches('button')
    ? {}
    : { Space: startTap, Enter: startTap };
  return { ...start, ...Object.fromEntries(holds), D: startGamble, A: autoTap };
}

export function wireKeyboard(): void {
  addEventListener('keydown', event => {
    if (event.repeat || event.ctrlKey || event.metaKey || event.altKey || isTyping()) return;
    const keys = keysNow();
    const act = keys[event.code.replace('Numpad', '')] ?? keys[event.key.toUpperCase()];
    if (!act) return;
    event.preventDefault();
    act(event);
  });
}
