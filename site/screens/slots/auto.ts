import { S } from './state.ts';

let timer: ReturnType<typeof setTimeout> | undefined;

/** The next step of auto-play; a newer one takes its place, and none follows once it is off. */
export function autoStep(ms: number, step: () => unknown): void {
  clearTimeout(timer);
  if (!S.auto) return;
  timer = setTimeout(() => {
    if (S.auto) step();
  }, ms);
}

export function autoOff(): void {
  S.auto = false;
  clearTimeout(timer);
}
