import { rootHref } from '../../base/addresses.ts';
import { el } from '../../base/dom.ts';

/** Returns an emoji as a picture, because some devices lack it and others draw it differently. */
export const emojiPicture = (name: string, emoji: string): HTMLImageElement =>
  el('img', { class: 'emoji', src: rootHref(`games/fazan/img/${name}.webp`), alt: emoji });
