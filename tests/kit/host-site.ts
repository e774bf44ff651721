import type { BrowserContext, Route } from 'playwright-core';

// Simulates the host site, which isn't part of this portal: a page with a game in a frame, the
// hidden balance frame, and a menu bar that shows the balance.

export const HOST = 'https://dremova.example';
/**
 * The portal's address inside the host site. It has to be https, because browsers don't tell an
 * http page which site embeds it.
 */
export const PORTAL = 'https://joc.dremova.example';

const MENU = `<link rel="stylesheet" href="/fonts.css" data-doc>
<style>nav { display: flex; gap: 24px; padding: 20px; color: #fff; font: 20px sans-serif }</style>
<nav class="site-header"><b>Dremova</b><a href="/">Jocuri</a></nav>`;

const page = (query: URLSearchParams): string => {
  const game = query.get('dvo_joc') ?? 'sah';
  const frame = new URLSearchParams({ embedded: '1', page: `${HOST}/?dvo_joc=${game}` });
  // Invitation links lead to this page, and its game needs their parameters.
  for (const [name, value] of query) {
    if (name === 'ref' || name === 'table') frame.set(name, value);
  }
  const address =
    game === 'cont'
      ? `${PORTAL}/cont.html?games=${encodeURIComponent(`${HOST}/jocuri/`)}`
      : `${PORTAL}/games/${encodeURIComponent(game)}/index.html?${frame}`;
  return `<!doctype html><html lang="ro"><meta charset="utf-8"><title>Dremova</title>
<style>body { margin: 0; background: #09080b; color: #fff; font: 20px sans-serif }
#game { width: 100vw; height: calc(100vh - 70px); border: 0 }</style>
${MENU}<output id="player"></output>
<iframe id="game" src="${address}" allow="autoplay"></iframe>
<iframe id="sold" src="${PORTAL}/sold.html" hidden></iframe>
<script>
  const heard = [];
  addEventListener('message', ({ data, origin }) => {
    if (origin !== '${PORTAL}') return;
    heard.push(data);
    if (data.type === 'dvo-sold') player.textContent = data.state === 'ok' ? (data.name ?? '') + ' ' + data.credit : 'Intră în cont';
    if (data.type === 'dvo-cont-close') game.remove();
  });
  const ask = message => sold.contentWindow.postMessage(message, '${PORTAL}');
</script></html>`;
};

/**
 * Replies to requests for the host site in this browser, and forwards requests for games to a
 * running portal. The host site also serves the portal's pages under its own /games/, for example
 * those of tournaments.
 */
export async function simulateHostSite(context: BrowserContext, portal: string): Promise<void> {
  const pass = async (route: Route) => {
    const { pathname, search } = new URL(route.request().url());
    try {
      await route.fulfill({ response: await route.fetch({ url: portal + pathname + search }) });
    } catch {
      // Aborting the request also fails if the browser is closing, for example after a failed test.
      await route.abort().catch(() => {});
    }
  };
  await context.route(`${PORTAL}/**`, pass);
  await context.route(`${HOST}/**`, async route => {
    const { pathname, searchParams } = new URL(route.request().url());
    const answer = (body: string, contentType = 'text/html') =>
      route.fulfill({ contentType, body });
    if (searchParams.has('dvo_bara')) await answer(MENU);
    else if (pathname === '/') await answer(page(searchParams));
    else if (pathname === '/fonts.css') await answer('', 'text/css');
    else await pass(route);
  });
}
