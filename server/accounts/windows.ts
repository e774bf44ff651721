import type { FastifyInstance, FastifyRequest } from 'fastify';
import { record } from '../../logic/base/input.ts';
import type { Services } from '../services.ts';
import { startedHere, visitorOf } from '../web/pages.ts';
import { readCode, redeemCode } from './codes.ts';
import { type Consent, isOwnPopup, RETURN_PAGE, type Started } from './providers.ts';

/** Pages that may report to the portal's or the host site's page that has opened them in a window. */
const REPORTING = /^\/(cont|notificari)\b/;

/**
 * Takes away other sites' control over the portal's windows. Otherwise, they could lead such a window to
 * `#` and a button's id, and the player's next key would press it. They could also close it before the
 * player sees that it is signed in.
 *
 * Games always get the same header, also when they are reloaded: otherwise, Back would load the page
 * again instead of asking whether the player gives up the match.
 */
export function separateWindows(app: FastifyInstance, services: Services): void {
  app.addHook('onRequest', async (request, reply) => {
    const { 'sec-fetch-site': from = '', 'sec-fetch-mode': mode } = request.headers;
    if (mode !== 'navigate' || request.headers['sec-fetch-dest'] === 'iframe') return;
    if (REPORTING.test(request.url) && /^same-/.test(`${from}`)) return;
    // Apple sends its answer without cookies. The next request to the same address has them.
    if (request.method === 'POST' && request.routeOptions.url === RETURN_PAGE) return;
    if (isPopup(request)) return;
    reply.header('cross-origin-opener-policy', 'same-origin-allow-popups');
  });

  /**
   * Returns whether this is the small window of a sign-in, which reports to the portal's page that has
   * opened it.
   */
  function isPopup(request: FastifyRequest): boolean {
    const visitor = visitorOf(request);
    const { cod, state } = record(request.query);
    const consent = readCode<Consent>(services, 'consent', cod);
    if (consent?.popup && startedHere(request) === cod) return true;
    if (isOwnPopup(readCode<Started>(services, 'provider', state), visitor)) return true;
    return redeemCode(services, 'return', visitor) !== undefined;
  }
}
