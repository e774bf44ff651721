import type { FastifyInstance } from 'fastify';
import type { Services } from '../services.ts';
import { visitorOf } from '../web/pages.ts';
import { redeemCode } from './codes.ts';
import { RETURN_PAGE } from './providers.ts';

/**
 * Takes away other sites' control over the portal's windows that they have opened. Otherwise, they
 * could lead such a window to `#` and a button's id, and the player's next key would press it. They
 * could also close it before the player sees that it is signed in.
 */
export function separateWindows(app: FastifyInstance, services: Services): void {
  app.addHook('onRequest', async (request, reply) => {
    const { 'sec-fetch-site': from, 'sec-fetch-mode': mode } = request.headers;
    if (from !== 'cross-site' || mode !== 'navigate') return;
    // The small window in which the player signs in with a provider reports to the portal's page that
    // has opened it.
    if (request.routeOptions.url === RETURN_PAGE) return;
    if (redeemCode(services, 'return', visitorOf(request))) return;
    reply.header('cross-origin-opener-policy', 'same-origin-allow-popups');
  });
}
