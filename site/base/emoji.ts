import { el } from './dom.ts';
import bell from './pictures/bell.webp';
import bolt from './pictures/bolt.webp';
import clap from './pictures/clap.webp';
import clover from './pictures/clover.webp';
import coin from './pictures/coin.webp';
import cool from './pictures/cool.webp';
import crown from './pictures/crown.webp';
import cup from './pictures/cup.webp';
import disk from './pictures/disk.webp';
import gift from './pictures/gift.webp';
import party from './pictures/party.webp';
import people from './pictures/people.webp';
import shake from './pictures/shake.webp';
import sweat from './pictures/sweat.webp';
import thumb from './pictures/thumb.webp';
import timer from './pictures/timer.webp';
import wave from './pictures/wave.webp';
import { translated } from './text.ts';

// Replaces emoji by pictures, so that they look the same on every device.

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
  '🏆': cup,
  '👑': crown,
  '🔔': bell,
  '👥': people,
};

const EMOJI = new RegExp(`(${Object.keys(PICTURES).join('|')})\ufe0f?`, 'u');

/** Splits a text into text nodes and pictures, one for each emoji. */
export const withEmoji = (text: string): (Node | string)[] =>
  text
    .split(EMOJI)
    .filter(part => part !== '')
    .map(part =>
      Object.hasOwn(PICTURES, part)
        ? el('img', { class: 'emoji', loading: 'lazy', src: PICTURES[part], alt: part })
        : part,
    );

/**
 * Translates one of our own texts and then inserts the pictures for its emoji. The page's automatic
 * translation would see only the parts between the pictures.
 */
export const translatedWithEmoji = (text: string): (Node | string)[] =>
  withEmoji(translated(text)).flatMap(part => (typeof part === 'string' ? keepWords(part) : part));

/** Keeps words such as "s-a" on one line: browsers may wrap after a hyphen. */
const keepWords = (text: string): (Node | string)[] =>
  text
    .split(/(\p{L}+-\p{L}+)/u)
    .map((part, i) => (i % 2 === 1 ? el('span', { style: 'white-space: nowrap' }, part) : part));

/** Returns an element's text, with pictures of emoji turned back into characters. */
export const textWithEmoji = (element: Element): string =>
  [...element.childNodes]
    .map(node => (node instanceof HTMLImageElement ? node.alt : (node.textContent ?? '')))
    .join('');
