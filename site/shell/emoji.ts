import { el } from '../base/dom.ts';
import bolt from '../base/pictures/bolt.webp';
import clap from '../base/pictures/clap.webp';
import clover from '../base/pictures/clover.webp';
import coin from '../base/pictures/coin.webp';
import cool from '../base/pictures/cool.webp';
import disk from '../base/pictures/disk.webp';
import gift from '../base/pictures/gift.webp';
import party from '../base/pictures/party.webp';
import shake from '../base/pictures/shake.webp';
import sweat from '../base/pictures/sweat.webp';
import thumb from '../base/pictures/thumb.webp';
import timer from '../base/pictures/timer.webp';
import wave from '../base/pictures/wave.webp';

// As pictures they look the same on every device, also where it has none of its own.

const PICTURES: Record<string, string> = {
  '👋': wave,
  '🍀': clover,
  '👏': clap,
  '😎': cool,
  '⏱': timer,
  '⏳': timer,
  '😅': sweat,
  '🤝': shake,
  '👍': thumb,
  '⚡': bolt,
  '🎉': party,
  '💾': disk,
  '🪙': coin,
  '🎁': gift,
};

const KNOWN = new RegExp(`(${Object.keys(PICTURES).join('|')})\ufe0f?`, 'u');

/** A text as nodes, its emoji drawn as pictures. */
export const withEmoji = (text: string): (Node | string)[] =>
  text
    .split(KNOWN)
    .filter(part => part !== '')
    .map(part =>
      Object.hasOwn(PICTURES, part)
        ? el('img', { class: 'emoji', src: PICTURES[part], alt: part })
        : part,
    );

/** What such an element says, its emoji as signs again. */
export const spoken = (element: Element): string =>
  [...element.childNodes]
    .map(node => (node instanceof HTMLImageElement ? node.alt : (node.textContent ?? '')))
    .join('');
