/*
 * Shows the bonus meter after a spin. The reply carries the new value and whether the meter has
 * just become full; the bar and text are painted from it, and sparks mark the symbols that added
 * points. Pages without the elements simply show less.
 */
import type { SpinReply } from '../../../logic/slots/reel-game.ts';
import { byId } from '../../base/dom.ts';
import { restartAnimation } from '../../base/motion.ts';
import { fmt, setText } from '../../base/text.ts';
import { FX } from './particles.ts';
import { centreOf } from './reels.ts';
import { theme } from './theme.ts';

// The bonus meter, on pages that have one. A certain symbol fills it; a full meter brings free
// spins.

export function paintMeter(points: number, max = theme.meter?.max ?? 1): void {
  // Keeps the bar between empty and full: 130 points of 100 show as 100.
  const value = Math.min(max, Math.max(0, points));
  const fill = byId('meterFill');
  if (fill) fill.style.width = `${(value / max) * 100}%`;
  setText(byId('meterTxt'), `${fmt(value)} / ${fmt(max)}`);
}

export function showMeter({ meter, meterMax, meterAdd, meterHit, grid }: SpinReply): void {
  if (meter === null || meterMax === null) return;
  const box = byId('meter');
  if (box && (meterHit || meterAdd)) restartAnimation(box, 'pulse');
  // The reply already holds the value after the hit, so the full meter is shown first and the new
  // value follows 2.6 seconds later.
  if (meterHit) {
    const chest = byId('meterChest');
    paintMeter(meterMax, meterMax);
    chest?.classList.add('open');
    setTimeout(() => {
      paintMeter(meter, meterMax);
      chest?.classList.remove('open');
    }, 2600);
    return;
  }
  paintMeter(meter, meterMax);
  if (!meterAdd) return;
  const symbol = theme.symbols.findIndex(each => each.id === theme.meter?.sym);
  grid.forEach((column, reel) => {
    column.forEach((each, row) => {
      if (each === symbol) FX.sparkle(...centreOf([reel, row]), 14);
    });
  });
}
