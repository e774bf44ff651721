import './plate.css';
import { el } from '../../base/dom.ts';
import { fitLine } from '../../base/fit.ts';
import { initial, setText } from '../../base/text.ts';
import { enamel } from './enamel.ts';
import { type TurnRing, turnRing } from './turn-ring.ts';

/** Who sits there, as a plate tells it. */
interface Occupant {
  name: string;
  me: boolean;
  /** Has no page open. */
  away?: unknown;
}

export interface Plate {
  /** A press on it opens the player's card. */
  root: HTMLElement;
  ring: TurnRing;
  /** The line under the name. */
  line: HTMLElement;
  /** Shows the seat's player, or that the seat is free. */
  show(seat: number, player: Occupant | null, turn?: boolean): void;
}

interface PlateOptions {
  /** What a free seat says. */
  free?: string;
  /** The radius of the turn's ring, by which the medal takes its size. */
  radius?: number;
}

/**
 * A player's plate: medal with the turn's ring and a small tag, name, a line of the game's own. It
 * is built into an element of the page, which CSS has placed.
 */
export function plate(
  root: HTMLElement,
  { free = 'Loc liber', radius = 41 }: PlateOptions = {},
): Plate {
  const letter = el('span', { class: 'av', 'aria-hidden': true, 'data-noi18n': true });
  const name = fitLine(el('b', { class: 'nm', 'data-noi18n': true }));
  const nobody = el('span', { class: 'nm' }, free);
  const tag = el('span', { class: 'tag' });
  const line = el('div', { class: 'sb' });
  const ring = turnRing(radius);
  const medal = el('div', { class: 'medal' }, ring.root, letter, tag);
  root.classList.add('pl', 'empty');
  root.style.setProperty('--radius', `${radius}px`);
  root.replaceChildren(medal, name, nobody, line);
  return {
    root,
    ring,
    line,
    show(seat, player, turn = false) {
      root.classList.toggle('empty', !player);
      root.classList.toggle('me', player?.me ?? false);
      root.classList.toggle('turn', turn);
      root.classList.toggle('away', Boolean(player?.away));
      root.style.setProperty('--enamel', enamel(seat));
      if (player) root.dataset.seat = String(seat);
      else delete root.dataset.seat;
      name.hidden = !player;
      nobody.hidden = Boolean(player);
      tag.hidden = !player;
      setText(letter, player ? initial(player.name) : '+');
      setText(name, player?.name ?? '');
      setText(tag, player?.me ? 'TU' : 'JUCĂTOR');
      if (!turn) ring.show(null);
    },
  };
}
