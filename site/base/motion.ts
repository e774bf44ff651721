import { fmt, setText } from './text.ts';

const preference = matchMedia('(prefers-reduced-motion: reduce)');

/** Whether the device asks for less motion: effects are then shortened or left out. */
export const calm = (): boolean => preference.matches;

/** Whether motion would only cost time: nobody wants it, or nobody sees the page. */
export const unseen = (): boolean => calm() || document.hidden;

export const wait = (ms: number): Promise<void> => new Promise(done => setTimeout(done, ms));

export const nextFrame = (): Promise<number> => new Promise(done => requestAnimationFrame(done));

/** Starts a CSS animation class anew, also while it still runs. */
export function replay(element: Element, name: string): void {
  element.classList.remove(name);
  void (element as HTMLElement).offsetWidth;
  element.classList.add(name);
}

const counting = new WeakMap<Element, number>();

/** Counts an amount of credits up or down; a newer count on the same element takes over. */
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
      const part = ms > 0 && !calm() ? Math.min(1, Math.max(0, (time - start) / ms)) : 1;
      setText(element, fmt(from + (to - from) * ease(part)));
      if (part < 1) requestAnimationFrame(step);
      else done();
    };
    step(start);
  });
}

/** Shakes the device in its player's hand. Browsers complain of it before the page was touched. */
export function buzz(ms: number | number[]): void {
  if (navigator.userActivation?.hasBeenActive !== false) navigator.vibrate?.(ms);
}
