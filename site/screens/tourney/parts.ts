import type { Champion } from '../../../logic/portal/tourneys/records.ts';
import './parts.css';
import { el, need } from '../../base/dom.ts';
import cup from '../../base/pictures/cup.webp';
import medal1 from '../../base/pictures/medal-1.webp';
import medal2 from '../../base/pictures/medal-2.webp';
import medal3 from '../../base/pictures/medal-3.webp';
import { initial } from '../../base/text.ts';
import { colourOf } from '../../shell/avatar.ts';

const MEDALS = [medal1, medal2, medal3];

/** Draws a rank: a medal for the first three, a number for the others. */
export const rankBadge = (rank: number): HTMLElement => {
  const medal = MEDALS[rank - 1];
  return medal
    ? el('img', { class: 'place', src: medal, alt: rank })
    : el('b', { class: 'place' }, rank);
};

/** Draws the message to a winner, with the cup or medal above it. */
export const winnerMessage = (rank: number, ...said: (Node | string)[]): HTMLElement => {
  const picture = rank === 1 ? cup : MEDALS[rank - 1];
  return el(
    'span',
    { class: 'honour' },
    picture ? el('img', { src: picture, alt: '' }) : null,
    el('span', {}, ...said),
  );
};

const numberOf = (name: string): number =>
  Array.from(name).reduce((sum, letter) => sum + (letter.codePointAt(0) ?? 0), 0);

/** Draws a small cup that stands for the word "champion" within a text. */
export const smallCup = (): HTMLElement => el('img', { class: 'smallCup', src: cup, alt: '🏆' });

/** Draws a player's avatar: the first letter of the name, in a colour that depends on the name. */
export const avatar = (name: string): HTMLElement =>
  el(
    'span',
    { class: 'avatar', style: `--color:${colourOf(numberOf(name))}`, 'aria-hidden': true },
    initial(name),
  );

/**
 * Shows the same content in every element for this part of the page, because wide and narrow
 * windows have separate elements.
 */
export function showPart(name: string, content: () => (Node | string)[]): void {
  for (const element of document.querySelectorAll(`[data-part="${name}"]`)) {
    element.replaceChildren(...content());
  }
}

/** Draws the box with the champion, which replaces the tables after the end of a tournament. */
export const championBox = (winner: Champion | null | undefined, line: string): HTMLElement =>
  el(
    'section',
    { class: 'pane champion' },
    el('img', { src: cup, alt: '' }),
    el('p', { class: 'label' }, 'CAMPIONUL TURNEULUI'),
    el('h3', { class: 'title' }, winner?.name ?? '–'),
    el('p', {}, line),
  );

/** Draws the buttons that filter the list of tables; `choose` is called with the new filter. */
export function showFilter<F extends string>(
  names: [id: F, name: string][],
  current: F,
  choose: (next: F) => void,
): void {
  const button = ([id, name]: [F, string]): HTMLElement =>
    el(
      'button',
      {
        type: 'button',
        class: 'tab',
        'aria-pressed': `${id === current}`,
        onClick: () => choose(id),
      },
      name,
    );
  need('tFilter').replaceChildren(...names.map(button));
}
