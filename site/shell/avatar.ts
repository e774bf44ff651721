import { el } from '../base/dom.ts';
import { initial } from '../base/text.ts';

const COLOURS =
  '#6ea8ff #ff7ad1 #ffb24a #45e0d4 #c87bff #f5c542 #ff5d5d #7dd87a #9ad1ff #ff9f6e'.split(' ');

/** Returns a player's colour, which is the same in the chat and on the avatar. */
export const colourOf = (id: number | string | null | undefined): string =>
  COLOURS[Math.abs(Number(id) || 0) % COLOURS.length];

/** Returns a player's avatar. `playing` means in a game, `online` means elsewhere on the portal. */
export const avatar = (
  name: string | undefined,
  id: number | string | null | undefined,
  state: 'playing' | 'online' | '' = '',
): HTMLElement =>
  el(
    'span',
    {
      class: `avatar ${state}`,
      style: `--color:${colourOf(id)}`,
      'aria-hidden': true,
      'data-noi18n': true,
    },
    initial(name),
  );

export const nameOf = (name: string): HTMLElement => el('b', { 'data-noi18n': true }, name);
