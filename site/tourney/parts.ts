import { el } from '../base/dom.ts';
import medal1 from '../base/pictures/medal-1.webp';
import medal2 from '../base/pictures/medal-2.webp';
import medal3 from '../base/pictures/medal-3.webp';
import { initial } from '../base/text.ts';
import { colourOf } from '../shell/avatar.ts';

const MEDALS = [medal1, medal2, medal3];

/** A place with its number: the first three in gold, silver and bronze. */
export const placeBadge = (place: number): HTMLElement => {
  const medal = MEDALS[place - 1];
  return medal
    ? el('img', { class: 'place', src: medal, alt: place })
    : el('b', { class: 'place' }, place);
};

const numberOf = (name: string): number =>
  Array.from(name).reduce((sum, letter) => sum + (letter.codePointAt(0) ?? 0), 0);

/** A player's letter; whoever has the same name has the same colour. */
export const letter = (name: string): HTMLElement =>
  el(
    'span',
    { class: 'avatar', style: `--color:${colourOf(numberOf(name))}`, 'aria-hidden': true },
    initial(name),
  );

/** Shows the same in every place that the page has for it; wide and narrow windows have their own. */
export function showPart(name: string, content: () => (Node | string)[]): void {
  for (const place of document.querySelectorAll(`[data-part="${name}"]`)) {
    place.replaceChildren(...content());
  }
}
