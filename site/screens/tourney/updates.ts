import { byId } from '../../base/dom.ts';
import { realtimeClient } from '../../base/realtime-client.ts';
import { toast } from '../../base/toast.ts';
import { VeskProfile } from '../../player/profile.ts';
import { runCountdowns } from './time.ts';

// Keeps the lobby of a tournament up to date.

const POLL_MS = 15_000;

interface Online {
  on(event: 'online', run: (online: boolean) => void): void;
}

/**
 * Reads the tournament at regular intervals, and whenever the connection to the game server is
 * restored.
 */
export function pollTournament(connection: Online, read: () => Promise<void>): void {
  const readUnlessCovered = (): void => {
    // The server reports missed events only once, so they aren't requested while a message covers
    // the page.
    if (!byId('vqBlocker')) void read();
  };
  connection.on('online', online => {
    if (online) readUnlessCovered();
  });
  realtimeClient(VeskProfile.connection().base).catch(() =>
    toast('Nu mă pot conecta la server. Verifică internetul.', 5000),
  );
  setInterval(readUnlessCovered, POLL_MS);
  runCountdowns();
}

/**
 * Returns a function that tells whether new data changes what is shown. Needless redrawing would
 * replace a button while the player presses it, and the click would be lost.
 */
export function changeDetector<Info extends { current?: object | null }>(): (
  info: Info,
) => boolean {
  let shown = '';
  return info => {
    const { current } = info;
    const seen = JSON.stringify({ ...info, current: current && { ...current, startsIn: 0 } });
    const isNew = seen !== shown;
    shown = seen;
    return isNew;
  };
}

interface Tournament {
  state: 'reg' | 'run' | 'done';
  /** The player's registration, if there is one. */
  me: unknown;
}

/**
 * Leads a player who opened the lobby from a notification to the tournament table, as soon as there
 * is one.
 */
export function tableEscort(): (now: Tournament, table?: string | false) => void {
  const query = new URLSearchParams(location.search);
  let going = query.get('go') === '1' || query.get('table') === 'go';
  let notified = false;
  return ({ state, me }, table) => {
    if (!going) return;
    if (state === 'run' && table) {
      going = false;
      location.href = table;
    } else if (state === 'reg' && me && !notified) {
      notified = true;
      toast('Ești înscris. La start te ducem automat la masa ta — ține pagina deschisă.', 6000);
    } else if (state === 'done') going = false;
  };
}
