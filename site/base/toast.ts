import './toast.css';
import { need } from './dom.ts';
import { translatedWithEmoji } from './emoji.ts';
import { restartAnimation } from './motion.ts';

let timer: ReturnType<typeof setTimeout> | undefined;

/** Shows a short message over the game for `ms` milliseconds; a newer message replaces it. */
export function toast(text: string, ms = 2400): void {
  const line = need('toast');
  clearTimeout(timer);
  line.replaceChildren(...translatedWithEmoji(text));
  line.hidden = false;
  restartAnimation(line, 'on');
  timer = setTimeout(() => {
    line.hidden = true;
  }, ms);
}
