import { showBarMessage } from './bar-message.ts';
import type { Emitter } from './emitter.ts';

/** Shorter interruptions of the connection aren't shown. */
const SHORT_MS = 1500;

/** Shows a message while the connection to the game server is interrupted. */
export function watchConnection(on: Emitter<{ online: boolean; stalled?: boolean }>['on']): void {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const show = (interrupted?: boolean): void =>
    showBarMessage('line', interrupted ? 'Se reconectează…' : '');
  on('online', online => {
    clearTimeout(timer);
    if (online) show(false);
    else timer = setTimeout(show, SHORT_MS, true);
  });
  on('stalled', show);
}
