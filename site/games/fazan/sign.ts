import { el } from '../../base/dom.ts';
import { rootHref } from '../../base/place.ts';

/** An emoji as a picture: not every device has it, and hardly two the same. */
export const sign = (name: string, emoji: string): HTMLImageElement =>
  el('img', { class: 'emoji', src: rootHref(`games/fazan/img/${name}.webp`), alt: emoji });
