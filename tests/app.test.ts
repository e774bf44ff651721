import { copyFileSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { BrowserContext, Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import type { VeskProfile as Profile } from '../site/player/profile.ts';
import type { VeskAds as Ads } from '../site/shell/ads/ads.ts';
import { closeBrowser, newContext, openPage } from './kit/browser.ts';
import { newClient } from './kit/client.ts';
import { fakePhone } from './kit/phone.ts';
import { MIDNIGHT, openPortal } from './kit/portal.ts';
import { LOBBY, register, TABLE, visit, waitForTopBar } from './kit/visit.ts';

/** Globals of the pages, used inside `page.evaluate`. */
declare const VeskAds: typeof Ads;
declare const VeskProfile: typeof Profile;

let portal: Awaited<ReturnType<typeof openPortal>>;
beforeAll(async () => {
  portal = await openPortal();
});
afterAll(async () => {
  await closeBrowser();
  await portal.close();
});

const door = (name: string, body: object) =>
  fetch(`${portal.url}/door/${name}`, {
    method: 'POST',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify(body),
  });

test('offline page: appears when the server is down, and opens the requested page when it is back', async () => {
  const context = await newContext({ worker: true });
  const { page } = await visit(portal.url + LOBBY, { context, allow: /ERR_|WebSocket/ });
  await page.evaluate(() => navigator.serviceWorker.ready);
  await portal.stop();
  const address = `${portal.url + TABLE}?table=sh1`;
  await page.goto(address);
  expect(await page.title()).toBe('Veskora – fără internet');
  const icon = page.locator('img');
  expect(await icon.evaluate((image: HTMLImageElement) => image.decode())).toBeUndefined();

  // Only the server was stopped, not the network, so the browser fires no `online` event. The
  // offline page has to notice by itself that the server is back.
  await portal.startAgain();
  await page.locator('#vqFx:not(.on)').waitFor({ state: 'attached' });
  expect(page.url()).toBe(address);

  // The worker can't load such an address.
  await page.goto(address.replace('//', '//:secret@'));
  await page.waitForFunction(() => !document.URL.includes('@') && VeskProfile.mode === 'remote');
  await context.close();
});

test('a new release replaces cached pictures at once', async () => {
  const site = mkdtempSync(join(tmpdir(), 'veskora-site-'));
  const icon = join(site, 'icon.png');
  writeFileSync(join(site, 'index.html'), '<img src="icon.png">');
  copyFileSync('public/assets/icon-192.png', icon);
  const small = await openPortal({ site });
  const context = await newContext();
  const width = async () => {
    const { page } = await openPage(small.url, { context });
    const image = page.locator('img');
    const found = await image.evaluate(async (each: HTMLImageElement) => {
      await each.decode();
      return each.naturalWidth;
    });
    await page.close();
    return found;
  };
  expect(await width()).toBe(192);
  await small.stop();
  copyFileSync('public/assets/icon-512.png', icon);
  await small.startAgain();
  expect(await width()).toBe(512);
  await context.close();
  await small.close();
  rmSync(site, { recursive: true });
});

test('notifications page: removes the token from the address, and explains in Romanian why the browser refuses', async () => {
  const context = await newContext({ worker: true });
  await context.addInitScript(() => {
    Object.defineProperty(Notification, 'permission', { value: 'default' });
    Notification.requestPermission = async () => 'granted';
  });
  const { page, close } = await openPage(`${portal.url}/credits.txt`, {
    context,
    allow: /incognito/,
  });
  const address = `${portal.url}/notificari#t=secret-token`;
  // A link's token may belong to somebody else.
  await page.goto(address);
  expect(await page.getByRole('button').isEnabled()).toBe(false);
  await page.goto(`${portal.url}/credits.txt`);
  await page.evaluate(url => location.assign(url), address);
  await page.waitForURL(`${portal.url}/notificari`);
  // On iPhones, players add the portal to the home screen from here.
  expect(await page.locator('link[rel=manifest]').count()).toBe(1);
  // A private window accepts no push notifications. The browser reports this in English, the page
  // in Romanian.
  await page.getByRole('button').click();
  await page.getByText('Într-o fereastră incognito nu merg').waitFor();
  expect(await page.getByRole('button').isEnabled()).toBe(true);
  await page.reload();
  expect(await page.getByRole('button').isEnabled()).toBe(false);
  await page.getByText('Deschide pagina aceasta din joc').waitFor();
  await close();
});

/** Gives the browser a push subscription. A real one would need a push service. */
const addSubscription = (context: BrowserContext) =>
  context.addInitScript(() => {
    const sub = { endpoint: 'https://push.example/1', keys: { p256dh: 'k', auth: 'a' } };
    const shown = { close: () => Object.assign(window, { closedNotification: true }) };
    const worker = {
      pushManager: { getSubscription: async () => sub },
      getNotifications: async () => [shown],
    };
    const open = async () => worker;
    Object.assign(ServiceWorkerContainer.prototype, { register: open, getRegistration: open });
    Object.defineProperty(ServiceWorkerContainer.prototype, 'ready', { get: open });
    Object.defineProperty(Notification, 'permission', { value: 'granted' });
    Notification.requestPermission = async () => 'granted';
  });

const devicesOf = async (token: string | null): Promise<number> => {
  const headers = { authorization: `Bearer ${token}` };
  return (await (await fetch(`${portal.url}/api/push/me`, { headers })).json()).devices;
};

test('browser notifications: stop after signing out, and follow the player who signs in', async () => {
  const context = await newContext();
  await addSubscription(context);
  const player = await visit(portal.url + TABLE, { context });
  const { page } = player;
  await register(player, 'Ana');
  const laptop = await newClient(portal.url);
  const login = { email: 'Ana@example.org', password: 'secret-1' };
  const { token } = await laptop.post('/api/auth/login', login);
  const devicesOfAna = () => devicesOf(token);
  await expect.poll(devicesOfAna).toBe(1);

  // The host site closes the account page after signing out, and no other page of the portal opens.
  await page.evaluate(() => VeskProfile.auth.logout());
  await page.waitForFunction(() => 'closedNotification' in window);
  await page.goto(`${portal.url}/credits.txt`);
  await expect.poll(devicesOfAna).toBe(0);

  let requests = 0;
  page.on('request', request => {
    if (request.url().endsWith('/api/push/sub')) requests++;
  });
  await page.goto(`${portal.url}/cont.html`);
  await expect.poll(() => requests).toBe(1); // for the guest
  await page.evaluate(() => VeskProfile.auth.login('Ana@example.org', 'secret-1'));
  await page.reload();
  await expect.poll(devicesOfAna).toBe(1);

  const openSocialWindow = async () => {
    await page.goto(portal.url + TABLE);
    await waitForTopBar(page);
    await page.click('#btnSocial');
    await page.getByText('ADAUGĂ', { exact: true }).click();
    await page.getByText('✔ Pornite pe acest dispozitiv').waitFor();
  };
  await openSocialWindow();
  // Further pages have nothing to send.
  requests = 0;
  await openSocialWindow();
  expect(requests).toBe(0);
  await player.close();
});

test('notifications page: uses the account of the game that opened it, never that of a link', async () => {
  const stranger = await newClient(portal.url);
  const address = `${portal.url}/notificari#t=${stranger.token}`;
  const context = await newContext();
  await addSubscription(context);
  const { page, close } = await visit(portal.url + TABLE, { context });
  const game = await page.evaluate(() => VeskProfile.authToken());
  await expect.poll(() => devicesOf(game)).toBe(1);
  // A game in another site's frame may have another account than the portal's other pages.
  const device = await newClient(portal.url);
  await page.evaluate(token => localStorage.setItem('veskora_token', token), device.token);
  const switchOn = async (asked: Page) => {
    await asked.getByRole('button').click();
    await asked.getByText('✔ Gata!').waitFor();
    return Promise.all([game, device.token, stranger.token].map(devicesOf));
  };
  const open = async () => {
    const next = context.waitForEvent('page');
    await page.evaluate(url => void window.open(url), address);
    return next;
  };
  expect(await switchOn(await open())).toEqual([1, 0, 0]);
  // The site that opened the window may have gone on to a page of the portal.
  const opened = await open();
  await page.goto(`${portal.url}/credits.txt`);
  expect(await switchOn(opened)).toEqual([0, 1, 0]);
  await close();
});

const code = `<p id="code"></p><script>
  try { code.textContent = 'reads ' + parent.localStorage.length }
  catch { code.textContent = 'sees nothing' }
</script>`;

test("ads: can be closed only after the countdown, and their code can't read the player's data", async () => {
  await door('ads', {
    ads: [
      { placement: 'interstitial', kind: 'google', code },
      {
        placement: 'banner',
        kind: 'banner',
        img: '/assets/icon-192.png',
        url: 'https://a.example',
      },
    ],
  });
  // A banner appears even if the server replies slowly. The limit of four seconds applies only to
  // ads that delay a game.
  await door('upset', { path: 'placement=banner', delay: 4500 });
  // `visit` writes to the page's storage in every frame. The ad's sandboxed frame has no access to
  // it, which the browser logs as an error.
  const player = await visit(portal.url + LOBBY, { allow: /sandboxed/ });
  const { page } = player;
  await page.locator('#adMenu a img').waitFor();
  const close = page.locator('.adLayer').getByRole('button', { name: 'Închide reclama' });
  const countdown = page.locator('.adLayer .adClose:disabled').waitFor();
  const closed = page.evaluate(
    () => new Promise(done => void VeskAds.interstitial('game', () => done('closed'))),
  );
  await page.frameLocator('.adLayer iframe').getByText('sees nothing').waitFor();
  await countdown;
  await close.click();
  expect(await closed).toBe('closed');
  // The next ad is allowed only after a minute.
  expect(
    await page.evaluate(
      () => new Promise(done => void VeskAds.interstitial('game', () => done('none'))),
    ),
  ).toBe('none');

  await page.waitForFunction(() => VeskProfile.io?.connected);
  await door('settings', { ads: { web: false } });
  await page.locator('#adMenu').waitFor({ state: 'hidden' });
  await door('settings', { ads: { web: true } });
  await page.locator('#adMenu a img').waitFor();
  await door('ads', { ads: [] });
  await player.close();
});

test('phone app: registers for push, schedules the bonus notification and handles the back button', async () => {
  const context = await newContext();
  // The app schedules the notification by the phone's clock, which the test sets to midnight: then
  // the next bonus is due in the morning.
  await context.clock.setSystemTime(MIDNIGHT);
  await fakePhone(context);
  const player = await visit(portal.url + TABLE, { context });
  const { page } = player;
  const calls = (kind: string, name: string) =>
    page.evaluate(
      ([plugin, call]) =>
        (window as unknown as { phoneCalls: unknown[][] }).phoneCalls.filter(
          each => each[0] === plugin && each[1] === call,
        ),
      [kind, name],
    );
  await expect.poll(() => calls('push', 'register')).toHaveLength(1);
  await expect.poll(() => calls('statusBar', 'hide')).toHaveLength(1);
  await expect.poll(async () => (await calls('notices', 'schedule')).length).toBeGreaterThan(0);
  const [[, , [notice]]] = (await calls('notices', 'schedule')) as [string, string, object[]][];
  expect(notice).toMatchObject({ id: 7001, channel: 'bonus', title: '🎁 Bonusul tău e gata!' });

  await page.evaluate(() => {
    const { phoneCalls } = window as unknown as { phoneCalls: unknown[][] };
    const back = phoneCalls.find(each => each[0] === 'app' && each[2] === 'back');
    (back![3] as () => void)();
  });
  await page.waitForURL(portal.url + LOBBY);
  await player.close();
});
