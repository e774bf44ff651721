import type { Page, Route } from 'playwright-core';

/**
 * Passes the next requests to this address to `fail`, by default the first request and its
 * repetition. Playwright's own option `times` would remove the route afterwards, and Chromium then
 * sometimes aborts other requests of the page.
 */
export function failNext(
  page: Page,
  address: string,
  fail: (route: Route) => Promise<void>,
  times = 2,
): Promise<unknown> {
  let left = times;
  return page.route(address, route => (left-- > 0 ? fail(route) : route.fallback()));
}

/**
 * Loses the reply to the next request at this address, and to its repetition. The server processes
 * the request nevertheless.
 */
export const loseReply = (page: Page, address: string): Promise<unknown> =>
  failNext(page, address, async route => {
    await route.fetch();
    await route.abort();
  });
