import './offline-badge.css';
import { byId, el, ready } from '../base/dom.ts';
import { whenIdle } from '../base/idle.ts';
import { tab } from '../base/storage.ts';
import { setText } from '../base/text.ts';
import { showNotice } from './notices.ts';
import { probe } from './probe.ts';

// Without internet, the phone app runs in demo mode. This badge says so, and leads back to the
// account when the server responds again. In a browser, the badge appears only when the server
// responds again.

const OFFLINE = 'MOD DEMO · FĂRĂ INTERNET';
const BACK = 'INTERNETUL A REVENIT · ATINGE PENTRU CONT';

export function showOfflineBadge(server: string): void {
  watch(server, BACK).hidden = false;
}

const DEMO_ANNOUNCED = 'vq_demo_told';

/**
 * Tells a player with an account that the server doesn't respond and that the demo credit isn't the
 * account's credit.
 */
export function announceDemo(server: string): void {
  watch(server, 'SERVERUL RĂSPUNDE DIN NOU · ÎNAPOI LA CONT');
  if (tab.read(DEMO_ANNOUNCED) === '1') return;
  tab.write(DEMO_ANNOUNCED, '1');
  const html =
    'Serverul nu răspunde. Joci doar pe acest dispozitiv; contul și creditele tale rămân neatinse.';
  whenIdle(() => showNotice({ label: 'MOD DEMO', name: '!', color: '#ffb26a', ms: 15_000, html }));
}

/** Called after connecting to the server, so that the next demo mode is announced again. */
export const resetDemoNotice = (): void => tab.remove(DEMO_ANNOUNCED);

function watch(server: string, welcome: string): HTMLElement {
  const badge = el('button', { id: 'vqOffline', hidden: true, onclick: () => check(true) });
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
      if (tapped) showStillOffline();
    } else if (tapped || byId('hub')) {
      location.reload();
    } else {
      // A reload would interrupt a game, so the badge only offers to return to the account.
      badge.hidden = false;
      badge.classList.add('back');
      setText(badge, welcome);
    }
  }

  function showStillOffline(): void {
    setText(badge, 'ÎNCĂ FĂRĂ INTERNET');
    setTimeout(() => {
      if (!back) setText(badge, OFFLINE);
    }, 2000);
  }

  setText(badge, OFFLINE);
  ready(() => document.body.append(badge));
  addEventListener('online', () => check(false));
  setInterval(() => check(false), 20_000);
  return badge;
}
