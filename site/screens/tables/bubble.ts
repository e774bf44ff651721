import './bubble.css';
import { el, need } from '../../base/dom.ts';
import { withEmoji } from '../../base/emoji.ts';

const SHOWN_MS = 4100;
/** Free of the top bar, and of the chat and sharing buttons at the sides. */
const ROOM = { left: 110, right: 1800, top: 116 };
const TAIL = 18;
const GAP = 8;

/** Whoever wants to stand up shall not wait until others have been heard. */
function below(left: number, top: number, right: number, bottom: number): number {
  const leave = need('seatCtl');
  const { offsetLeft: x, offsetTop: y, offsetWidth, offsetHeight } = leave;
  const covered = left < x + offsetWidth && right > x && top < y + offsetHeight && bottom > y;
  return covered ? y + offsetHeight + GAP : top;
}

/** Words point down to it; `under` it they point up. */
export type Mouth = [x: number, y: number, under?: boolean];

/** What a player says, on the stage beside the seat. */
export function say(text: string, [x, y, under]: Mouth, stage: HTMLElement): void {
  const look = `bubble soc-say${under ? ' under' : ''}`;
  const bubble = el('div', { class: look, 'data-noi18n': true }, ...withEmoji(text));
  stage.append(bubble);
  const { offsetWidth: width, offsetHeight: height } = bubble;
  const left = Math.max(ROOM.left, Math.min(x - width / 2, ROOM.right - width));
  const wanted = Math.max(ROOM.top, under ? y : y - height - TAIL);
  const top = below(left, wanted, left + width, wanted + height);
  bubble.style.cssText = `left:${left}px;top:${top}px;--tail:${x - left}px`;
  setTimeout(() => bubble.remove(), SHOWN_MS);
}
