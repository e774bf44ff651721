import type { Frame, Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { DOUBLE_CLICK_MS } from '../site/base/noticed.ts';
import type { VeskProfile as Profile } from '../site/player/profile.ts';
import { closeBrowser, newContext, openPage } from './kit/browser.ts';
import { newClient } from './kit/client.ts';
import { HOST, PORTAL, simulateHostSite } from './kit/host-site.ts';
import { openPortal } from './kit/portal.ts';

let portal: Awaited<ReturnType<typeof openPortal>>;

beforeAll(async () => {
  portal = await openPortal();
});
afterAll(async () => {
  await closeBrowser();
  await portal.close();
});

/** Global of the game's page, used inside `evaluate`. */
declare const VeskProfile: typeof Profile;
/**
 * Globals of the simulated host site: the messages from its frames, and a function that sends one
 * to the balance frame.
 */
declare const heard: {
  type: string;
  state?: string;
  credit?: number;
  name?: string;
  id?: number;
  code?: string | null;
}[];
declare const ask: (message: object) => void;

/**
 * Expected errors: missing pictures, requests that the test wants rejected, and WebSockets, which
 * don't work through a simulated address.
 */
const allow = /status of 40\d|WebSocket/;

test("host site: gets the player's name and credit, and sign-in codes that work only once", async () => {
  const context = await newContext();
  await simulateHostSite(context, portal.url);
  // The balance frame receives its first reply only after a bet, and so with the previous credit.
  await context.route(`${PORTAL}/api/me`, async route => {
    const frame = route.request().frame();
    if (!frame.url().endsWith('/sold.html')) return route.fallback();
    const response = await route.fetch({ url: `${portal.url}/api/me` });
    await frame.page().waitForFunction(() => heard.some(each => each.credit === 1990));
    await route.fulfill({ response });
  });
  const player = await openPage(`${HOST}/`, { context, allow });
  const { page } = player;

  // The game creates a guest account, and the balance frame reports it without being asked.
  await page.waitForFunction(() => heard.some(each => each.state === 'ok'));
  expect(await page.textContent('#player')).toMatch(/2000$/);
  expect(JSON.stringify(await page.evaluate(() => heard))).not.toMatch(/token/i);
  // Bets in the game's frame change the credit in the site's own bar, also after an invitation has
  // led to another game.
  const game = page.frame({ url: /\/games\// })!;
  const play = async (credit: number) => {
    await game.evaluate(() => VeskProfile.pinball().start(10));
    await page.waitForFunction(
      shown => document.getElementById('player')!.textContent!.endsWith(shown),
      `${credit}`,
    );
  };
  await play(1990);
  await page.waitForFunction(() => heard.some(each => each.name && each.credit === 1990));
  await Promise.all([
    game.waitForURL(/dacii/),
    game.evaluate(() => location.assign('../dacii/index.html')),
  ]);
  await game.evaluate(() => VeskProfile.ready());
  await play(1980);

  await page.evaluate(() => {
    ask({ type: 'dvo-handoff', id: 1 });
    ask({ type: 'dvo-handoff', id: 2 });
  });
  await page.waitForFunction(() => heard.filter(each => each.type === 'dvo-handoff').length === 2);
  const codes = await page.evaluate(() => heard.filter(each => each.type === 'dvo-handoff'));
  expect(codes.map(each => each.id).sort()).toEqual([1, 2]);
  const exchange = async () => {
    const reply = await fetch(`${portal.url}/api/auth/oauth/exchange`, {
      method: 'POST',
      headers: { 'content-type': 'application/json' },
      body: JSON.stringify({ code: codes[0].code }),
    });
    return reply.status;
  };
  expect([await exchange(), await exchange()]).toEqual([200, 400]);
  await player.close();
});

/** Returns the player of a page or frame once it has started. */
const playerOf = (page: Page | Frame) =>
  page.evaluate(async () => {
    await VeskProfile.ready();
    return VeskProfile.user()!.id;
  });

test('a link of the host site with a sign-in code or token opens another account only if the player agrees', async () => {
  const eve = await newClient(portal.url);
  const context = await newContext();
  await simulateHostSite(context, portal.url);
  const player = await openPage(`${PORTAL}/cont.html`, { context, allow });
  const { page } = player;
  const own = await playerOf(page);
  const question = page.getByText('Linkul deschide contul');
  const fromHost = { referer: `${HOST}/` };
  const { code } = await eve.post('/api/auth/handoff');
  for (const link of [`barbut/index.html?authcode=${code}`, `craps/index.html#t=${eve.token}`]) {
    // Anybody can send such a link.
    await page.goto(`${PORTAL}/games/${link}`, { referer: 'https://evil.test/' });
    expect(await playerOf(page)).toBe(own);
    await page.goto(`${PORTAL}/credits.txt`); // otherwise, the next link only changes the fragment
    await page.goto(`${PORTAL}/games/${link}`, fromHost);
    await question.waitFor();
    expect(page.url()).toMatch(/index\.html$/);
    // Until the player has answered, the browser's other pages keep the player's account.
    const other = await openPage(`${PORTAL}/cont.html`, { context, allow });
    expect(await playerOf(other.page)).toBe(own);
    await other.page.close();
    await page.getByRole('button', { name: 'NU', exact: true }).click();
    expect(await playerOf(page)).toBe(own);
  }
  await page.goto(`${PORTAL}/cont.html#t=${eve.token}`, fromHost);
  await question.waitFor();
  await page.reload();
  await question.waitFor();
  await page.waitForTimeout(DOUBLE_CLICK_MS); // the question ignores earlier presses
  await page.getByRole('button', { name: 'DESCHIDE CONTUL' }).click();
  expect(await playerOf(page)).toBe(eve.id);
  await player.close();
});

/** Opens a page of another site that shows a game in a frame with this player's account. */
async function openInFrame(site: string, token: string) {
  const context = await newContext();
  await simulateHostSite(context, portal.url);
  const game = `${PORTAL}/games/barbut/index.html?embedded=1#t=${token}`;
  const body = `<iframe src="${game}" width="900" height="600"></iframe>`;
  await context.route(`${site}/game`, route => route.fulfill({ contentType: 'text/html', body }));
  const player = await openPage(`${site}/game`, { context, allow });
  return { player, frame: player.page.frame({ url: /\/games\// })! };
}

test('the host site opens a game in a frame with the account of its player, until the player registers', async () => {
  const ana = await newClient(portal.url);
  const { player, frame } = await openInFrame(HOST, ana.token);
  expect(await playerOf(frame)).toBe(ana.id);
  // Somebody else may know the session of a guest.
  await frame.evaluate(() => VeskProfile.auth.register('ana@example.org', 'secret-1', 'Ana'));
  expect((await ana.ask('GET', '/api/me')).status).toBe(401);
  expect(await frame.evaluate(() => VeskProfile.refresh(true).then(({ name }) => name))).toBe(
    'Ana',
  );
  await player.close();
});

test.each(['https://evil.test', 'https://blog.dremova.example'])(
  "%s can't open its account in a frame",
  async site => {
    const eve = await newClient(portal.url);
    const { player, frame } = await openInFrame(site, eve.token);
    expect(await playerOf(frame)).not.toBe(eve.id);
    await player.close();
  },
);

test("another site can't use the host site's frames to open its account without a question", async () => {
  const eve = await newClient(portal.url);
  const context = await newContext();
  await simulateHostSite(context, portal.url);
  const player = await openPage(`${PORTAL}/credits.txt`, { context, allow });
  const { page } = player;
  // A link of the host site led to the other site, which has redirected the browser.
  const link = `${PORTAL}/games/barbut/index.html#t=${eve.token}`;
  await page.goto(link, { referer: `${HOST}/` });
  await page.getByText('Linkul deschide contul').waitFor();
  // It can send the window on before the player has answered.
  await page.goto(`${HOST}/`);
  const game = page.frameLocator('#game');
  await game.getByText('Linkul deschide contul').waitFor();
  await game.getByRole('button', { name: 'NU', exact: true }).click();
  expect(await playerOf(page.frame({ url: /\/games\// })!)).not.toBe(eve.id);
  await player.close();
});

test('an invitation from a game in the host site opens its table and counts for the inviter', async () => {
  const visit = async (address: string) => {
    const context = await newContext();
    await simulateHostSite(context, portal.url);
    const player = await openPage(address, { context, allow });
    const game = player.page.frame({ url: /\/games\// })!;
    await game.evaluate(() => VeskProfile.ready());
    return { ...player, game };
  };
  const ana = await visit(`${HOST}/?dvo_joc=moara&table=mo2`);
  const link = await ana.game.evaluate(() => VeskProfile.inviteLink());
  const dan = await visit(link);
  expect(dan.game.url()).toMatch(/\/moara\/.*table=mo2/);
  expect(await ana.game.evaluate(() => VeskProfile.referrals())).toMatchObject({ joined: 1 });
  await ana.close();
  await dan.close();
});

test('balance frame: sends nothing to other sites', async () => {
  const context = await newContext();
  const other = 'https://dremova.example.evil.test';
  await simulateHostSite(context, portal.url);
  await context.route(`${other}/**`, route =>
    route.fulfill({
      contentType: 'text/html',
      body: `<script>heard = []; addEventListener('message', e => heard.push(e.data))</script>
        <iframe id="sold" src="${PORTAL}/sold.html"></iframe>`,
    }),
  );
  const player = await openPage(`${other}/`, { context, allow });
  const { page } = player;
  const frame = page.frames().find(each => each.url().includes('sold'))!;
  await frame.waitForLoadState('networkidle');
  await page.evaluate(() => {
    const { contentWindow } = document.getElementById('sold') as HTMLIFrameElement;
    contentWindow!.postMessage({ type: 'dvo-sold-refresh' }, '*');
    contentWindow!.postMessage({ type: 'dvo-handoff', id: 1 }, '*');
  });
  await page.waitForTimeout(500);
  expect(await page.evaluate(() => heard)).toEqual([]);
  await player.close();
});

test('account page in the host site: shows guests the sign-in form, and can be closed', async () => {
  const context = await newContext();
  await simulateHostSite(context, portal.url);
  const player = await openPage(`${HOST}/?dvo_joc=cont`, { context, allow });
  const { page } = player;
  const account = page.frameLocator('#game');
  await account.getByRole('button', { name: 'AM DEJA CONT' }).waitFor();
  await account.getByRole('button', { name: 'Închide', exact: true }).click();
  await page.waitForSelector('#game', { state: 'detached' });
  await player.close();
});
