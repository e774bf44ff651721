import { chromium } from 'playwright-core';
import { findChromium, findInstalled } from './kit/chromium.ts';
import { HOST, simulateHostSite } from './kit/host-site.ts';

// `npx tsx tests/host-site.ts [portal] [game]` opens a running portal inside the simulated host
// site, for manual tests. The game `cont` is the account page.

const [portal = 'http://127.0.0.1:7700', game = 'sah'] = process.argv.slice(2);

const browser = await chromium.launch({
  headless: false,
  // Prefers a browser with a user interface, which the browser of the tests may not have.
  executablePath: process.env.CHROME || findInstalled() || findChromium(),
  args: ['--disable-features=LocalNetworkAccessChecks'],
});
const context = await browser.newContext({ viewport: null });
await simulateHostSite(context, portal);
await (await context.newPage()).goto(`${HOST}/?dvo_joc=${encodeURIComponent(game)}`);
