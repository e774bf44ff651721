import { need } from '../../base/dom.ts';
import { reducedMotion } from '../../base/motion.ts';
import { fmt, setText, translated } from '../../base/text.ts';

const POP_IN = [{ scale: 0.5, opacity: 0 }, {}];
let hiding: ReturnType<typeof setTimeout> | undefined;

/** Shows a large message over the table for `ms` milliseconds, replacing the previous one. */
export function say(big: string, small = '', ms = 1800): void {
  const box = need('msg');
  setText(need('msgBig'), big);
  setText(need('msgSmall'), small);
  box.hidden = false;
  // Uses `animate`, because restarting a CSS animation would force a reflow in the middle of the
  // game.
  if (!reducedMotion())
    box.animate(POP_IN, { duration: 350, easing: 'cubic-bezier(0.2, 0.8, 0.3, 1.1)' });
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
export const floatingTexts: { text: string; life: number }[] = [];

export function addFloatingText(text: string, points?: number): void {
  // These texts are drawn on a canvas, where the page's automatic translation can't reach them.
  const line = translated(text);
  floatingTexts.unshift({ text: points ? `${line} +${fmt(points)}` : line, life: POP_LIFE });
  floatingTexts.length = Math.min(floatingTexts.length, 3);
}

export function ageFloatingTexts(seconds: number): void {
  for (const each of floatingTexts) each.life -= seconds;
  while (floatingTexts.length && floatingTexts[floatingTexts.length - 1].life <= 0)
    floatingTexts.pop();
}
