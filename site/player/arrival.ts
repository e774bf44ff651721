import type { ArrivalSource } from '../../logic/portal/calls.ts';
import { inPhoneApp } from '../base/bridge.ts';
import { isHostFamily, isHostName, urlOf } from '../base/host.ts';
import { noteInviter } from '../base/inviter.ts';
import { device, tab } from '../base/storage.ts';
import { whenAccountChanges } from './merge-records.ts';
import { link } from './player.ts';
import { rest } from './rest.ts';

// Stores what the address of the first page says: who invited the player, and which page and
// campaign led here. It has to be stored at once, because the next page's address no longer has it.

const query = new URLSearchParams(location.search);
const param = (name: string, length: number) => (query.get(name) ?? '').slice(0, length);

const referrer = (): URL | null => urlOf(document.referrer);

function noteSitePage(): void {
  // The portal itself may run on a subdomain of the host site, but the portal's pages don't count
  // as pages of the host site.
  const from = referrer()?.origin === location.origin ? '' : document.referrer;
  const page = [query.get('page'), from].find(isHostFamily);
  if (!page) return;
  const { origin, pathname } = new URL(page);
  // The server would refuse requests with an endless address.
  if (pathname.length < 1000) tab.write('vq_site_page', origin + pathname);
}

function noteSource(): void {
  if (device.read('vq_src')) return;
  const from = referrer();
  const foreign = from && from.host !== location.host && !isHostName(from.hostname);
  device.writeJson('vq_src', {
    r: param('src_r', 300) || (foreign ? from.href.slice(0, 300) : ''),
    us: param('utm_source', 120),
    um: param('utm_medium', 120),
    uc: param('utm_campaign', 120),
    l: param('src_l', 200) || param('page', 200) || location.pathname.slice(0, 200),
    p: inPhoneApp() ? 'app' : query.has('page') ? 'site' : 'web',
  });
}

noteInviter();
noteSitePage();
noteSource();

/**
 * Returns where the link in a confirmation e-mail should lead: to the phone app, to the page of the
 * host site, or, if empty, to the portal.
 */
export function returnTarget(): { app?: true; back?: string } {
  if (inPhoneApp()) return { app: true };
  const back = tab.read('vq_site_page');
  return back ? { back } : {};
}

let reporting = false;

/** Reports once per account which page and campaign led the player to the portal. */
export async function reportSource(): Promise<void> {
  const source = device.readJson('vq_src') as ArrivalSource | undefined;
  const id = link.user?.id;
  if (reporting || !source || !id || device.read('vq_src_sent') === String(id)) return;
  reporting = true;
  try {
    await rest('POST /api/me/src', source);
    device.write('vq_src_sent', String(id));
  } catch {
    // After an error, the next visit sends the report again.
  } finally {
    reporting = false;
  }
}

whenAccountChanges(() => void reportSource());
