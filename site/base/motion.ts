import { fmt, setText } from './text.ts';

const preference = matchMedia('(prefers-reduced-motion: reduce)');

/** Returns whether the device asks for reduced motion; effects are then shortened or left out. */
export const reducedMotion = (): boolean => preference.matches;

/**
 * Returns whether to skip animations: with reduced motion, or while the page is in the background.
 */
export const skipsMotion = (): boolean => reducedMotion() || document.hidden;

export const wait = (ms: number): Promise<void> => new Promise(done => setTimeout(done, ms));

export const nextFrame = (): Promise<number> => new Promise(done => requestAnimationFrame(done));

/** Restarts the CSS animation that a class starts, even if it is still running. */
export function restartAnimation(element: Element, name: string): void {
  element.classList.remove(name);
  void (element as HTMLElement).offsetWidth;
  element.classList.add(name);
}

const counting = new WeakMap<Element, number>();

/**
 * Animates a credit amount from one value to another; a newer animation of the element replaces it.
 */
export function countUp(
  element: Element,
  from: number,
  to: number,
  ms: number,
  ease = (part: number) => part,
): Promise<void> {
  const run = (counting.get(element) ?? 0) + 1;
  counting.set(element, run);
  return new Promise(done => {
    const start = performance.now();
    const step = (time: number) => {
      if (counting.get(element) !== run) return done();
      const part = ms > 0 && !reducedMotion() ? Math.min(1, Math.max(0, (time - start) / ms)) : 1;
      setText(element, fmt(from + (to - from) * ease(part)));
      if (part < 1) requestAnimationFrame(step);
      else done();
    };
    step(start);
  });
}

/**
 * Vibrates the device. Does nothing before the player has touched the page, because browsers would
 * log a warning.
 */
export function vibrate(ms: number | number[]): void {
  if (navigator.userActivation?.hasBeenActive !== false) navigator.vibrate?.(ms);
}
