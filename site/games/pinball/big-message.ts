import { need } from '../../base/dom.ts';
import { calm } from '../../base/motion.ts';
import { fmt, setText, translated } from '../../base/text.ts';

const POP_IN = [{ scale: 0.5, opacity: 0 }, {}];
let hiding: ReturnType<typeof setTimeout> | undefined;

/** Shows a large message over the table for `ms` milliseconds, replacing the previous one. */
export function say(big: string, small = '', ms = 1800): void {
  const box = need('msg');
  setText(need('msgBig'), big);
  setText(need('msgSmall'), small);
  box.hidden = false;
  // Restarting a CSS animation class instead would force a reflow in the middle of the game.
  if (!calm()) box.animate(POP_IN, { duration: 350, easing: 'cubic-bezier(0.2, 0.8, 0.3, 1.1)' });
  clearTimeout(hiding);
  hiding = setTimeout(() => {
    box.hidden = true;
  }, ms);
}

export const POP_LIFE = 1.4;

/**
 * Short texts, such as points, that float up from the middle of the table; newest first. `life`:
 * remaining seconds.
 */
export const pops: { text: string; life: number }[] = [];

export function pop(text: string, points?: number): void {
  // These texts are drawn on a canvas, where the page's automatic translation can't reach them.
  const line = translated(text);
  pops.unshift({ text: points ? `${line} +${fmt(points)}` : line, life: POP_LIFE });
  pops.length = Math.min(pops.length, 3);
}

export function agePops(seconds: number): void {
  for (const each of pops) each.life -= seconds;
  while (pops.length && pops[pops.length - 1].life <= 0) pops.pop();
}
