import { el, need } from '../../base/dom.ts';
import { reducedMotion } from '../../base/motion.ts';

/** Adds bubbles that rise behind the reels; the CSS of some pages hides them. */
export function buildBubbles(): void {
  if (reducedMotion()) return;
  const between = (low: number, high: number) => low + Math.random() * (high - low);
  for (let i = 0; i < 16; i++) {
    const [size, rise] = [between(14, 60), between(9, 21)];
    const style = `left:${between(0, 1900)}px;width:${size}px;height:${size}px;animation-duration:${rise}s;animation-delay:${-between(0, 20)}s`;
    need('bubbles').append(el('i', { style }));
  }
}
