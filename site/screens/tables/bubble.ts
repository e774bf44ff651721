import './bubble.css';
import { el } from '../../base/dom.ts';

const SHOWN_MS = 4100;
/** Free of the top bar, and of the chat and sharing buttons at the sides. */
const ROOM = { left: 110, right: 1800, top: 116 };
const TAIL = 18;

/** What a player says, on the stage beside the seat. */
export function say(text: string, [x, y]: [number, number], stage: HTMLElement): void {
  const bubble = el('div', { class: 'bubble soc-say', 'data-noi18n': true }, text);
  stage.append(bubble);
  const { offsetWidth: width, offsetHeight: height } = bubble;
  const left = Math.max(ROOM.left, Math.min(x - width / 2, ROOM.right - width));
  const top = Math.max(ROOM.top, y - height - TAIL);
  bubble.style.cssText = `left:${left}px;top:${top}px;--tail:${x - left}px`;
  setTimeout(() => bubble.remove(), SHOWN_MS);
}
