import './announce.css';
import { el } from './dom.ts';

let region: HTMLElement | undefined;

/** Tells those who cannot see the game what has happened, sentence by sentence. */
export function announce(...sentences: string[]): void {
  if (!region) {
    region = el('div', { class: 'announcer', role: 'log', 'aria-live': 'polite' });
    document.body.append(region);
  }
  // One element each, so that each finds its translation.
  region.replaceChildren(...sentences.map(sentence => el('p', {}, sentence)));
}
