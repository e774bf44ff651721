import { el, need } from '../base/dom.ts';
import { reducedMotion } from '../base/motion.ts';

/** Adds rising sparks in front of the lobby's background. */
export function scatterSparks(): void {
  if (reducedMotion()) return;
  const spark = () => {
    const style = [
      `left:${Math.random() * 100}%`,
      `top:${700 + Math.random() * 900}px`,
      `animation-duration:${6 + Math.random() * 8}s`,
      `animation-delay:${-Math.random() * 12}s`,
      `--size:${0.5 + Math.random()}`,
    ];
    return el('i', { style: style.join(';') });
  };
  need('sparks').append(...Array.from({ length: 26 }, spark));
}
