import { rootHref } from '../../base/addresses.ts';
import { el } from '../../base/dom.ts';

/** An emoji as a picture: not every device has it, and hardly two the same. */
export const sign = (name: string, emoji: string): HTMLImageElement =>
  el('img', { class: 'emoji', src: rootHref(`games/fazan/img/${name}.webp`), alt: emoji });
