import type { FastifyInstance } from 'fastify';
import { record } from '../../logic/base/input.ts';
import type { Services } from '../services.ts';
import { visitorOf } from '../web/pages.ts';
import { readCode, redeemCode } from './codes.ts';
import { isOwnSignIn, RETURN_PAGE } from './providers.ts';

/**
 * Takes away other sites' control over the portal's windows that they have opened. Otherwise, they
 * could lead such a window to `#` and a button's id, and the player's next key would press it. They
 * could also close it before the player sees that it is signed in.
 */
export function separateWindows(app: FastifyInstance, services: Services): void {
  app.addHook('onRequest', async (request, reply) => {
    const { 'sec-fetch-site': from, 'sec-fetch-mode': mode } = request.headers;
    // Some browsers keep the connection even if the player enters the portal's address (`none`).
    if (!(from === 'cross-site' || from === 'none') || mode !== 'navigate') return;
    // Apple sends its answer without cookies. The next request to the same address has them.
    if (request.method === 'POST' && request.routeOptions.url === RETURN_PAGE) return;
    // The small window in which the player signs in with a provider stays connected to the portal's
    // page that has opened it, because it reports to this page.
    const visitor = visitorOf(request);
    const { state } = record(request.query);
    if (isOwnSignIn(readCode(services, 'provider', state), visitor)) return;
    if (redeemCode(services, 'return', visitor)) return;
    reply.header('cross-origin-opener-policy', 'same-origin-allow-popups');
  });
}
