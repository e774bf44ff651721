import { need } from '../../base/dom.ts';
import { fmt } from '../../base/text.ts';
import { play, stopSnd } from './sounds.ts';
import { tween } from './tween.ts';

export interface Tier {
  title: string;
  look?: string;
}

interface Celebration extends Tier {
  /** A text stands for a moment; an amount is counted up. */
  shown: string | number;
  /** How long it counts, or stands. */
  ms: number;
  /** How long the final amount stays. */
  stay: number;
  /** Follows the count. */
  counted?: (amount: number) => void;
}

// The first big win must not wait for its letters.
for (const font of ['900 1em Cinzel', '800 1em "Barlow Condensed"', '600 1em "Barlow Condensed"'])
  document.fonts.load(font, 'Ș').catch(() => {}); // then it does wait

/** Ends by itself or with a tap; a tap during the count jumps to its end. */
export function showCelebration(celebration: Celebration): Promise<void> {
  const { title, look = '', shown, ms, stay, counted } = celebration;
  const layer = need('bigwin');
  const display = need('bwAmt');
  const amount = typeof shown === 'number' ? shown : 0;
  layer.className = `celebrate ${look}`;
  need('bwTitle').textContent = title;
  display.textContent = amount ? '0' : String(shown);
  layer.hidden = false;
  play('win_sound', true);

  return new Promise(done => {
    let closing: ReturnType<typeof setTimeout> | undefined;

    const write = (now: number) => {
      if (!amount) return;
      display.textContent = fmt(now);
      counted?.(now);
    };
    const stop = tween(ms, part => write(amount * (1 - (1 - part) ** 2)), end);

    function end(): void {
      if (closing) return close();
      stop();
      stopSnd('count_sound');
      write(amount);
      closing = setTimeout(close, stay);
    }

    function close(): void {
      clearTimeout(closing);
      layer.onclick = null;
      layer.hidden = true;
      done();
    }

    layer.onclick = end;
    if (amount) play('count_sound');
  });
}
