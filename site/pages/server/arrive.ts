import { DOUBLE_CLICK_MS, followAction, REACTION_MS } from '../../base/noticed.ts';

// Shows the page's panel, which is invisible until its texts have been translated.
const panel = document.querySelector<HTMLElement>('.panel');
panel?.style.removeProperty('animation-delay');

// Its link may answer a question, so it ignores presses that were meant for the page before.
const presses = followAction();
presses.pause(DOUBLE_CLICK_MS + REACTION_MS);
panel?.querySelector('a')?.addEventListener('click', event => {
  if (!presses.isNoticed(event.timeStamp)) event.preventDefault();
});
