import type { FastifyInstance, FastifyRequest } from 'fastify';
import { record } from '../../logic/base/input.ts';
import type { Services } from '../services.ts';
import { HOST_SITE } from '../web/host-site.ts';
import { startedHere, visitorOf } from '../web/pages.ts';
import { readCode, redeemCode } from './codes.ts';
import { type Consent, isOwnPopup, RETURN_PAGE, type Started } from './providers.ts';

/**
 * The account page and the page on which players allow notifications. They report to the portal's or the
 * host site's page that has opened them in a window.
 */
const REPORTING = /^\/(cont|notificari)\b/;
const HEADER = 'cross-origin-opener-policy';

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
    const { 'sec-fetch-mode': mode, 'sec-fetch-dest': target, accept = '' } = request.headers;
    // iPhones tell only since iOS 16.4 what a request is for.
    const isPage = mode === undefined ? accept.includes('text/html') : mode === 'navigate';
    if (!isPage || target === 'iframe') return;
    // Apple sends its answer without cookies. The next request to the same address has them.
    if (request.method === 'POST' && request.routeOptions.url === RETURN_PAGE) return;
    const reports = (REPORTING.test(request.url) && isOwnPage(request)) || isPopup(request);
    // Without this value, browsers would keep the header of a page that they have stored.
    reply.header(HEADER, reports ? 'unsafe-none' : 'same-origin-allow-popups');
  });

  /** Returns whether a page of the portal or of the host site leads here. */
  function isOwnPage({ headers: { referer = '', host } }: FastifyRequest): boolean {
    const site = /^https?:\/\/(www\.)?[^/]+/.exec(referer)?.[0] ?? '';
    return site.replace('//www.', '//') === HOST_SITE || site.endsWith(`//${host}`);
  }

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
