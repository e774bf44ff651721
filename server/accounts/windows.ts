import type { FastifyInstance } from 'fastify';
import { record } from '../../logic/base/input.ts';
import { hash } from '../players.ts';
import type { Services } from '../services.ts';
import { visitorOf } from '../web/pages.ts';
import { readCode } from './codes.ts';
import { RETURN_PAGE } from './providers.ts';

/**
 * Takes away other sites' control over the portal's windows that they have opened. Otherwise, they
 * could lead such a window to `#` and a button's id, and the player's next key would press it.
 */
export function separateWindows(app: FastifyInstance, services: Services): void {
  app.addHook('onRequest', async (request, reply) => {
    const { 'sec-fetch-site': from, 'sec-fetch-mode': mode } = request.headers;
    if (from !== 'cross-site' || mode !== 'navigate') return;
    // The small window for signing in with a provider reports to the page that has opened it.
    if (request.routeOptions.url === RETURN_PAGE) return;
    const { authcode } = record(request.query);
    const signIn = readCode<{ browser?: string }>(services, 'signin', authcode);
    if (signIn?.browser && signIn.browser === hash(visitorOf(request) ?? '')) return;
    reply.header('cross-origin-opener-policy', 'same-origin-allow-popups');
  });
}
