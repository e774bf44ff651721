import { need } from '../../base/dom.ts';
import { scope } from '../../base/scope.ts';
import { setResolution } from './layer.ts';

const TABLE = { wide: 694, high: 1080 };
/** Space reserved above and below the table in portrait orientation, in stage pixels. */
const ABOVE = 250;
const BELOW = 262;

/**
 * Arranges the stage for landscape or portrait, whichever suits the window, and makes the table as
 * large as possible.
 */
function fitStage(): void {
  const upright = innerHeight > 1.1 * innerWidth;
  const wide = upright ? 1080 : 1920;
  const high = upright ? Math.max(1700, Math.round((innerHeight * wide) / innerWidth)) : 1080;
  const freeHeight = high - ABOVE - BELOW;
  const t = upright ? Math.min(1040 / TABLE.wide, freeHeight / TABLE.high) : 1;
  const left = upright ? (wide - TABLE.wide * t) / 2 : 613;
  const top = upright ? ABOVE + (freeHeight - TABLE.high * t) / 2 : 0;

  const scale = Math.min(innerWidth / wide, innerHeight / high);
  const { style } = document.documentElement;
  style.setProperty('--sw', `${wide}px`);
  style.setProperty('--sh', `${high}px`);
  style.setProperty('--scale', `${scale}`);
  need('stage').classList.toggle('port', upright);
  need('machine').style.transform = `translate(${left}px, ${top}px) scale(${t})`;
  setResolution(TABLE.wide * t * scale * devicePixelRatio);
  scope.VeskHudSize?.();
}

export function fitToWindow(): void {
  need('stage').setAttribute('data-portrait', '');
  fitStage();
  addEventListener('resize', fitStage);
  // Phones report their new window size only a moment after this event.
  addEventListener('orientationchange', () => setTimeout(fitStage, 250));
}
