import './offline-badge.css';
import { byId, el, ready } from '../base/dom.ts';
import { setText } from '../base/text.ts';
import { probe } from './probe.ts';

// The phone app plays in demo mode while it has no internet. The badge says so, and leads back
// to the account once the server answers again.

const OFFLINE = 'MOD DEMO · FĂRĂ INTERNET';

export function showOfflineBadge(server: string): void {
  const badge = el('button', { id: 'vqOffline', onclick: () => check(true) });
  let back = false;
  let checking = false;

  async function check(tapped: boolean): Promise<void> {
    if (back) {
      if (tapped) location.reload();
      return;
    }
    if (checking) return;
    checking = true;
    back = await probe(server);
    checking = false;
    if (!back) {
      if (tapped) stillOffline();
    } else if (tapped || byId('hub')) {
      location.reload();
    } else {
      // A round may be under way: the player decides when to leave it.
      badge.classList.add('back');
      setText(badge, 'INTERNETUL A REVENIT · ATINGE PENTRU CONT');
    }
  }

  function stillOffline(): void {
    setText(badge, 'ÎNCĂ FĂRĂ INTERNET');
    setTimeout(() => {
      if (!back) setText(badge, OFFLINE);
    }, 2000);
  }

  setText(badge, OFFLINE);
  ready(() => document.body.append(badge));
  addEventListener('online', () => check(false));
  setInterval(() => check(false), 20_000);
}
