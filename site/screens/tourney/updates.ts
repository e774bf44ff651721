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

const PRESSED_MS = 50;

/**
 * Returns a function that shows new data. Redrawing would replace a button while the player presses
 * it, and the click would be lost. So the page is drawn only if something has changed, and not
 * while a button is held down.
 */
export function drawChanges<Info extends { current?: object | null }>(
  draw: (info: Info) => void,
): (info: Info) => void {
  let latest: Info;
  let shown = '';
  const show = (): void => {
    if (document.querySelector('button:active')) {
      setTimeout(show, PRESSED_MS);
      return;
    }
    const { current } = latest;
    const seen = JSON.stringify({ ...latest, current: current && { ...current, startsIn: 0 } });
    if (seen === shown) return;
    shown = seen;
    draw(latest);
  };
  return info => {
    latest = info;
    show();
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
  const address = new URL(location.href);
  const { searchParams: query } = address;
  let going = query.get('go') === '1' || query.get('table') === 'go';
  // A player who returns from the table to this lobby must not be led to the table again.
  query.delete('go');
  query.delete('table');
  history.replaceState(history.state, '', address);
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
