import { nextHint } from './message.ts';
import { S } from './state.ts';

let timer: ReturnType<typeof setTimeout> | undefined;

/**
 * Schedules the next step of auto-play, in place of any step scheduled before. The step is skipped
 * if auto-play has been switched off by then.
 */
export function autoStep(ms: number, step: () => unknown): void {
  clearTimeout(timer);
  if (!S.auto) return;
  timer = setTimeout(() => {
    if (S.auto) step();
  }, ms);
}

export function autoOff(): void {
  if (S.auto) nextHint(); // the message line says that auto-play is running
  S.auto = false;
  clearTimeout(timer);
}
