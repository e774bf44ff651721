import { BingoEngine } from '../../../logic/party/bingo.ts';
import { el } from '../../base/dom.ts';

/** A drawn ball in the colour of its letter. */
export function ball(n: number): HTMLElement {
  const letter = BingoEngine.letterOf(n);
  return el('span', { class: 'ball', 'data-l': letter }, el('i', {}, letter), el('b', {}, n));
}

/** The five letters over a card or the board. */
export const letters = (): HTMLElement =>
  el('header', {}, ...[...BingoEngine.LETTERS].map(l => el('span', { 'data-l': l }, l)));

const written = new WeakMap<Element, string>();

/** Writes a sentence of our own, its weighty part in bold, unless it stands there already. */
export function say(line: HTMLElement, sentence: string): void {
  if (written.get(line) === sentence) return;
  written.set(line, sentence);
  line.innerHTML = sentence;
}
