import type { Reply } from '../../logic/portal/calls.ts';
import { fetchFromServer } from '../base/prefetch.ts';
import { link } from './player.ts';

/**
 * Returns whether the portal's game server responds at this address, and not a captive portal or
 * another server.
 */
export async function probe(base: string): Promise<boolean> {
  const address = `${base}/api/health`;
  const limit = new AbortController();
  const timer = setTimeout(() => limit.abort(), 4000);
  try {
    const reply = await fetchFromServer(address, { cache: 'no-store', signal: limit.signal });
    const { app, once }: Reply<'GET /api/health'> = await reply.json();
    link.once = once === true;
    return app === 'veskora';
  } catch {
    return false;
  } finally {
    clearTimeout(timer);
  }
}
