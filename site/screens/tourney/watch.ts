import { byId } from '../../base/dom.ts';
import { realtimeClient } from '../../base/realtime-client.ts';
import { toast } from '../../base/toast.ts';
import { VeskProfile } from '../../player/profile.ts';
import { runCountdowns } from './time.ts';

// How an open lobby keeps to its tournament.

const POLL_MS = 15_000;

interface Online {
  on(event: 'online', run: (online: boolean) => void): void;
}

/** Reads the tournament from time to time, and whenever the line to the game server is back. */
export function keepReading(line: Online, read: () => Promise<void>): void {
  const look = (): void => {
    // What was missed is told once only, and should not come under the cover.
    if (!byId('vqBlocker')) void read();
  };
  line.on('online', online => {
    if (online) look();
  });
  realtimeClient(VeskProfile.connection().base).catch(() =>
    toast('Nu mă pot conecta la server. Verifică internetul.', 5000),
  );
  setInterval(look, POLL_MS);
  runCountdowns();
}

/**
 * Tells which news change what is shown. Most repeat it; drawn anew, a button under the finger
 * would lose its press.
 */
export function changes<Info extends { current?: object | null }>(): (info: Info) => boolean {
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
  /** The player's part, if any. */
  me: unknown;
}

/** Takes whoever came through a notice to the page of their table as soon as there is one. */
export function escort(): (now: Tournament, table?: string | false) => void {
  const query = new URLSearchParams(location.search);
  let going = query.get('go') === '1' || query.get('table') === 'go';
  let told = false;
  return ({ state, me }, table) => {
    if (!going) return;
    if (state === 'run' && table) {
      going = false;
      location.href = table;
    } else if (state === 'reg' && me && !told) {
      told = true;
      toast('Ești înscris. La start te ducem automat la masa ta — ține pagina deschisă.', 6000);
    } else if (state === 'done') going = false;
  };
}
