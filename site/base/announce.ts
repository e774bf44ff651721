import './announce.css';
import { el } from './dom.ts';

let region: HTMLElement | undefined;

/** Lets screen readers read out what has happened in the game. */
export function announce(...sentences: string[]): void {
  if (!region) {
    region = el('div', { class: 'announcer', role: 'log', 'aria-live': 'polite' });
    document.body.append(region);
  }
  // Each sentence gets an element of its own, because the dictionary contains whole sentences.
  region.replaceChildren(...sentences.map(sentence => el('p', {}, sentence)));
}
