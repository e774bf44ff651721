import { need } from '../base/dom.ts';
import { replay } from '../base/motion.ts';
import { fmt } from '../base/text.ts';
import { config } from './config.ts';
import { FX } from './particles.ts';
import { play, stopSnd } from './sounds.ts';
import { S, totalBet } from './state.ts';
import { tween } from './tween.ts';
import { showWin, stopRoll } from './win-roll.ts';

// The window over the whole stage for big wins, jackpots and free spins.

export interface Tier {
  title: string;
  look?: string;
}

const TIERS: Tier[] = [
  { title: 'SUPER CÂȘTIG!' },
  { title: 'MEGA CÂȘTIG!', look: 'super' },
  { title: 'ULTRA CÂȘTIG!', look: 'mega' },
];

/** How big a win is for the stake it was won with; most are not. */
export const bigTier = (amount: number): Tier | undefined =>
  TIERS[config.bigWin.findLastIndex(times => amount / totalBet() >= times)];

/** Shows a text for a moment, or counts an amount up. Ends when the window has closed. */
export function celebrate({ title, look }: Tier, shown: string | number): Promise<void> {
  const layer = need('bigwin');
  const display = need('bwAmt');
  const counted = typeof shown === 'number';
  S.celebrating = true;
  layer.className = ['celebrate', look].filter(Boolean).join(' ');
  need('bwTitle').textContent = title;
  display.textContent = counted ? '0' : shown;
  layer.hidden = false;
  play('win_sound', true);
  FX.fountain(counted ? 30 : 40);

  return new Promise(done => {
    let stopCount = () => {};
    let timer = counted ? undefined : setTimeout(end, 1800);
    let pulse: ReturnType<typeof setInterval> | undefined;
    let ended = false;

    function end(): void {
      if (ended) return close();
      ended = true;
      stopCount();
      clearTimeout(timer);
      clearInterval(pulse);
      stopSnd('count_sound');
      if (counted) {
        display.textContent = fmt(shown);
        showWin(shown);
      }
      timer = setTimeout(close, 1300);
    }

    function close(): void {
      clearTimeout(timer);
      layer.onclick = null;
      layer.hidden = true;
      S.celebrating = false;
      done();
    }

    layer.onclick = end;
    if (!counted) return;
    play('count_sound');
    FX.rain(70);
    stopRoll();
    pulse = setInterval(() => {
      replay(display, 'pop');
      FX.rain(12);
    }, 700);
    const ms = Math.min(4200, 1600 + (shown / totalBet()) * 40);
    stopCount = tween(
      ms,
      part => {
        const now = shown * (1 - (1 - part) ** 2);
        display.textContent = fmt(now);
        showWin(now);
      },
      end,
    );
  });
}
