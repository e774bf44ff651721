import { el } from '../../base/dom.ts';

/** Returns a row of dots, one for each seat of a table. Dots of occupied seats are lit. */
export function seatDots({ seats, players }: { seats: number; players: number }): HTMLElement {
  const said = `${players} din ${seats} locuri ocupate`;
  const dots = Array.from({ length: seats }, (_, i) => el('i', { class: i < players && 'on' }));
  return el('div', { class: 'dots', role: 'img', 'aria-label': said, title: said }, ...dots);
}
