import { barLine } from './bar-line.ts';
import type { Emitter } from './emitter.ts';

/** A connection that is back at once is not worth a word. */
const SHORT_MS = 1500;

/** Says that the line to the game server is lost until it is back: the table only looks alive. */
export function showLostLine(on: Emitter<{ online: boolean }>['on']): void {
  let lost: ReturnType<typeof setTimeout> | undefined;
  on('online', online => {
    clearTimeout(lost);
    if (online) barLine('line');
    else lost = setTimeout(barLine, SHORT_MS, 'line', 'Se reconectează…');
  });
}
