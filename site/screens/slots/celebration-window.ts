import { need } from '../../base/dom.ts';
import { fmt } from '../../base/text.ts';
import { play, stopSnd } from './sounds.ts';
import { tween } from './tween.ts';

export interface Tier {
  title: string;
  look?: string;
}

interface Celebration extends Tier {
  /** A text is shown for a moment; an amount is counted up from 0. */
  content: string | number;
  /** Duration of the count; a text is shown for the same time. */
  ms: number;
  /** How long the final amount or the text stays visible after that. */
  stayMs: number;
  /** Called with every amount during the count. */
  onCount?: (amount: number) => void;
}

// Loads the fonts early, so that the first big win appears without delay.
for (const font of ['900 1em Cinzel', '800 1em "Barlow Condensed"', '600 1em "Barlow Condensed"'])
  document.fonts.load(font, 'Ș').catch(() => {}); // the first big win then has to wait for its font

/**
 * Shows a celebration until it ends by itself or the player taps it; a tap during the count jumps
 * to the final amount.
 */
export function showCelebration(celebration: Celebration): Promise<void> {
  const { title, look = '', content, ms, stayMs, onCount } = celebration;
  const layer = need('bigwin');
  const display = need('bwAmt');
  const amount = typeof content === 'number' ? content : 0;
  layer.className = `celebrate ${look}`;
  need('bwTitle').textContent = title;
  display.textContent = amount ? '0' : String(content);
  layer.hidden = false;
  play('win_sound', true);

  return new Promise(done => {
    let closing: ReturnType<typeof setTimeout> | undefined;

    const write = (now: number) => {
      if (!amount) return;
      display.textContent = fmt(now);
      onCount?.(now);
    };
    const stop = tween(ms, part => write(amount * (1 - (1 - part) ** 2)), end);

    function end(): void {
      if (closing) return close();
      stop();
      stopSnd('count_sound');
      write(amount);
      closing = setTimeout(close, stayMs);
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
