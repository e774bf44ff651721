import { creditChanges, isHostSite } from '../base/host.ts';
import { tab } from '../base/storage.ts';
import { link, prof } from './player.ts';

// The host site shows games in an iframe and the player's credit in its own menu bar.

const parentSite = (): string | undefined => {
  if (window.parent === window) return;
  const page = new URLSearchParams(location.search).get('page');
  // After the player has followed an invitation to another page, only the tab's storage still has
  // the address of the host site.
  const address = [document.referrer, page, tab.read('vq_site_page')].find(isHostSite);
  return address ? new URL(address).origin : undefined;
};

const site = parentSite();
const changes = site ? creditChanges() : undefined;

export function notifyHostSite(): void {
  if (!site || link.mode !== 'remote' || typeof prof.credit !== 'number') return;
  const guest = link.user?.guest === true;
  const level = Number(prof.level) || 0;
  window.parent.postMessage(
    { type: 'dvo-sold', state: 'ok', credit: prof.credit, guest, level },
    site,
  );
  changes?.postMessage('');
}
