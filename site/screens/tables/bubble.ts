import './bubble.css';
import { el, need } from '../../base/dom.ts';
import { withEmoji } from '../../base/emoji.ts';

const SHOWN_MS = 4100;
/** The area for speech bubbles: below the top bar, and between the buttons at the sides. */
const AREA = { left: 110, right: 1800, top: 116 };
const TAIL = 18;
const GAP = 8;

/**
 * Returns the top position of a bubble, moved down if it would cover the button for leaving the
 * seat.
 */
function avoidLeaveButton(left: number, top: number, right: number, bottom: number): number {
  const leave = need('seatCtl');
  const { offsetLeft: x, offsetTop: y, offsetWidth, offsetHeight } = leave;
  const covered = left < x + offsetWidth && right > x && top < y + offsetHeight && bottom > y;
  return covered ? y + offsetHeight + GAP : top;
}

/** The point that a speech bubble points to. With `under`, the bubble is below this point. */
export type BubbleTarget = [x: number, y: number, under?: boolean];

/** Shows a chat message in a speech bubble beside the player's seat. */
export function showBubble(text: string, [x, y, under]: BubbleTarget, stage: HTMLElement): void {
  const look = `bubble soc-say${under ? ' under' : ''}`;
  const bubble = el('div', { class: look, 'data-noi18n': true }, ...withEmoji(text));
  stage.append(bubble);
  const { offsetWidth: width, offsetHeight: height } = bubble;
  const left = Math.max(AREA.left, Math.min(x - width / 2, AREA.right - width));
  const wanted = Math.max(AREA.top, under ? y : y - height - TAIL);
  const top = avoidLeaveButton(left, wanted, left + width, wanted + height);
  bubble.style.cssText = `left:${left}px;top:${top}px;--tail:${x - left}px`;
  setTimeout(() => bubble.remove(), SHOWN_MS);
}
