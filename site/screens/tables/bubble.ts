import './bubble.css';
import { el } from '../../base/dom.ts';

const SHOWN_MS = 4100;

/** What a player says, on the stage beside the seat. */
export function say(text: string, [x, y]: [number, number], stage: HTMLElement): void {
  const style = `left:${x}px;top:${y}px`;
  const bubble = el('div', { class: 'bubble soc-say', style, 'data-noi18n': true }, text);
  stage.append(bubble);
  setTimeout(() => bubble.remove(), SHOWN_MS);
}
