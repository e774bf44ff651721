import { BingoEngine } from '../../../logic/party/bingo.ts';
import { el } from '../../base/dom.ts';

/** Returns a ball with its letter (B, I, N, G or O) and number, in the letter's colour. */
export function ball(n: number): HTMLElement {
  const letter = BingoEngine.letterOf(n);
  return el('span', { class: 'ball', 'data-l': letter }, el('i', {}, letter), el('b', {}, n));
}

/** Returns the letters B-I-N-G-O as the header of a card or of the board. */
export const letters = (): HTMLElement =>
  el('header', {}, ...[...BingoEngine.LETTERS].map(l => el('span', { 'data-l': l }, l)));

const written = new WeakMap<Element, string>();

/**
 * Sets a line's text unless it is already shown. The text is inserted as HTML, so it must not
 * contain player names.
 */
export function setSentence(line: HTMLElement, sentence: string): void {
  if (written.get(line) === sentence) return;
  written.set(line, sentence);
  line.innerHTML = sentence;
}
