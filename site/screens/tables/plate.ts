import './plate.css';
import { el } from '../../base/dom.ts';
import { fitLine } from '../../base/fit.ts';
import { initial, setText } from '../../base/text.ts';
import { seatColour } from './seat-colour.ts';
import { type TurnRing, turnRing } from './turn-ring.ts';

/** The player at a seat, as shown on the name plate. */
interface Occupant {
  name: string;
  me: boolean;
  /** Set if the player is disconnected. */
  away?: unknown;
}

export interface Plate {
  root: HTMLElement;
  ring: TurnRing;
  /** The line below the name, for the game's own text. */
  line: HTMLElement;
  /** Shows the player at this seat; null shows a free seat. */
  show(seat: number, player: Occupant | null, turn?: boolean): void;
}

interface PlateOptions {
  /** The text on a free seat. */
  free?: string;
  /** Radius of the ring that shows the time left. The avatar's size depends on it. */
  radius?: number;
}

/**
 * Builds a player's name plate in `root`, an element of the page: the avatar with a ring that shows
 * the time left, the name, and a line for the game's own text.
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
      root.style.setProperty('--enamel', seatColour(seat));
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
