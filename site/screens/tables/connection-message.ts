import { showBarMessage } from './bar-message.ts';
import type { Emitter } from './emitter.ts';

/** Shorter interruptions of the connection aren't shown. */
const SHORT_MS = 1500;

/** Shows a message while the page is disconnected from the game server. */
export function watchConnection(on: Emitter<{ online: boolean }>['on']): void {
  let timer: ReturnType<typeof setTimeout> | undefined;
  on('online', online => {
    clearTimeout(timer);
    if (online) showBarMessage('line');
    else timer = setTimeout(showBarMessage, SHORT_MS, 'line', 'Se reconectează…');
  });
}
