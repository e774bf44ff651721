import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { afterAll, beforeAll, expect, test } from 'vitest';
import type { VeskProfile as Profile } from '../site/player/profile.ts';
import { closeBrowser, newContext, openPage, placeOf } from './kit/browser.ts';
import { newClient } from './kit/client.ts';
import { openPortal } from './kit/portal.ts';

/** Global of the pages, used inside `page.evaluate`. */
declare const VeskProfile: typeof Profile;

let portal: Awaited<ReturnType<typeof openPortal>>;

beforeAll(async () => {
  portal = await openPortal();
});
afterAll(async () => {
  await closeBrowser();
  await portal.close();
});

const allow = /status of 40\d/;

test("account page: shows the account's data, and saves changed settings and names", async () => {
  const context = await newContext();
  const player = await openPage(`${portal.url}/cont.html?login=1`, { context, allow });
  const { page } = player;
  const press = (name: string) => page.getByRole('button', { name, exact: true }).click();
  const waitForText = (text: string) => page.getByText(text).first().waitFor();

  // `login=1` opens the sign-in form, because this player is a guest. After the registration, the
  // page shows the account.
  await page.waitForSelector('.vq-account-panel #password');
  await page.evaluate(() => VeskProfile.auth.register('ana@example.org', 'secret-1', 'Ana'));
  await page.goto(`${portal.url}/cont.html#nivel`);
  await waitForText('Toate nivelurile');
  for (const [section, text] of [
    ['Istoric jocuri', 'Încă nu ai jucat nimic'],
    ['Bonusul meu', 'Credit de start'],
    ['Clasament', 'Încă nimeni săptămâna asta'],
    ['Ajutor', 'Jocurile sunt gratuite?'],
    ['Setări cont', 'Newsletter'],
  ]) {
    await press(section);
    await waitForText(text);
  }
  expect(page.url()).toMatch(/#setari$/);

  // Returning the switch to its saved position disables the save button again.
  await page.click('#swHide');
  expect(await page.isEnabled('#btnSave')).toBe(true);
  await page.click('#swHide');
  expect(await page.isEnabled('#btnSave')).toBe(false);
  await page.click('#swHide');
  await page.click('#btnSave');
  await waitForText('Modificările au fost salvate ✓');
  await page.reload();
  await page.waitForSelector('#swHide[aria-checked="true"]');

  await press('Profilul meu');
  await page.click('#resend:enabled');
  await waitForText('Ți-am trimis din nou emailul ✓');
  await fetch(`${portal.url}/door/confirm`, {
    method: 'POST',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify({ player: await page.evaluate(() => VeskProfile.user()!.id) }),
  });
  await page.waitForSelector('#resend', { state: 'detached' });
  await page.click('#chName');
  await page.fill('#f_name', ' x ');
  await page.keyboard.press('Enter');
  await waitForText('Scrie un nume de cel puțin 2 litere.');
  await page.fill('#f_name', 'Ana <b>Maria</b>');
  await page.keyboard.press('Enter');
  await page.waitForFunction(
    () => document.getElementById('meName')?.textContent === 'Ana <b>Maria</b>',
  );

  await press('Setări cont');
  await page.click('#delAcc');
  await page.fill('#f_confirm', 'nu');
  await page.keyboard.press('Enter');
  await page.waitForFunction(() => document.getElementById('ferr')?.textContent);
  await page.fill('#f_confirm', ' STERGE ');
  await Promise.all([page.waitForEvent('load'), page.keyboard.press('Enter')]);
  await page.waitForSelector('#vq-account-shade:not([hidden])');
  await player.close();
});

test('account page: a sign-in window opened by another site closes after the sign-in', async () => {
  const context = await newContext();
  const opener = await openPage(`${portal.url}/sold.html`, { context, allow });
  const [window] = await Promise.all([
    context.waitForEvent('page'),
    opener.page.evaluate(() => void open('/cont.html?login=1', 'cont', 'width=500,height=700')),
  ]);
  await window.waitForSelector('.vq-account-panel #password');
  await window.getByRole('button', { name: 'ÎNAPOI', exact: true }).click();
  await window.getByRole('button', { name: 'CREEAZĂ CONT', exact: true }).click();
  await window.fill('#email', 'dan@example.org');
  await window.fill('#password', 'secret-1');
  await window.keyboard.press('Enter');
  const closed = window.waitForEvent('close');
  await window.getByRole('button', { name: 'CONTINUĂ JOCUL' }).click();
  await closed;
  await opener.close();
});

test('account page: saving the settings asks for permission and enables push notifications', async () => {
  const context = await newContext({ worker: true });
  // A headless browser can't ask for permission and has no push service, so the test replaces both.
  await context.addInitScript(() => {
    Object.defineProperty(Notification, 'permission', { get: () => 'default' });
    Notification.requestPermission = async () => 'granted';
    const subscription = { endpoint: 'https://push.example/1', keys: { p256dh: 'k', auth: 'a' } };
    PushManager.prototype.getSubscription = async () => null;
    PushManager.prototype.subscribe = async () => subscription as never;
  });
  const player = await openPage(`${portal.url}/cont.html`, { context, allow });
  const { page } = player;
  await page.waitForSelector('.vq-account-panel');
  await page.evaluate(() => VeskProfile.auth.register('eva@example.org', 'secret-1', 'Eva'));
  await page.goto(`${portal.url}/cont.html#setari`);
  await page.reload();
  await page.click('#swHide');
  await page.click('#btnSave');
  await page.getByText('Modificările au fost salvate ✓').waitFor();
  expect(await page.evaluate(() => VeskProfile.pushMe())).toEqual({ devices: 1 });
  await player.close();
});

test("a game's account window shows the current address, leads to the account page, and ends the newsletter", async () => {
  const { page, context, close } = await openPage(`${portal.url}/games/sah/index.html`);
  await page.evaluate(async () => {
    await VeskProfile.ready();
    await VeskProfile.auth.register('lia@example.org', 'secret-1', 'Lia');
    await VeskProfile.auth.newsletter();
  });
  // Changes the address as another device would: this page isn't notified.
  await page.evaluate(() => {
    const { base, token } = VeskProfile.connection();
    const headers = { authorization: `Bearer ${token}`, 'content-type': 'application/json' };
    const body = JSON.stringify({ email: 'lia.pop@example.org', password: 'secret-1' });
    return fetch(`${base}/api/account/email`, { method: 'POST', headers, body });
  });
  await page.getByRole('button', { name: 'Setări' }).click();
  await page.click('#ssAcc');
  await page.getByText('lia.pop@example.org').waitFor();
  const [opened] = await Promise.all([
    context.waitForEvent('page'),
    page.getByRole('link', { name: 'Setări cont' }).click(),
  ]);
  const inAccount = opened.getByRole('switch', { name: 'Primește noutăți' });
  await expect.poll(() => inAccount.getAttribute('aria-checked')).toBe('true');
  await opened.close();
  await page.getByText('Dezabonare newsletter').click();
  await page.getByText('Te-ai dezabonat').waitFor();
  await page.evaluate(() => VeskProfile.refresh(true));
  expect(await page.evaluate(() => VeskProfile.user()?.newsletter)).toBe(false);
  await close();
});

test('account page: can be used after a sign-in with Google', async () => {
  const player = await openPage(`${portal.url}/cont.html`);
  const { page } = player;
  await page.clock.install();
  await page.getByRole('button', { name: 'Continuă cu Google' }).click();
  await page.getByLabel('Numele tău').fill('Ana');
  await page.getByRole('button', { name: 'Sunt de acord' }).click();
  const settings = page.getByRole('button', { name: 'Setări cont' });
  await settings.waitFor();
  // Other pages report the sign-in in a window that opens after a moment.
  await page.clock.runFor(1000);
  await settings.click();
  await page.getByText('Ștergerea contului').waitFor();
  await player.close();
});

/** Registers the address with the password "secret-1", and returns a link to choose a new one. */
async function linkForPassword(email: string): Promise<string> {
  const ana = await newClient(portal.url);
  await ana.post('/api/auth/register', { email, password: 'secret-1' });
  await ana.post('/api/auth/forgot', { email });
  const folder = join(portal.data, 'mail');
  const mails = readdirSync(folder).map(file => readFileSync(join(folder, file), 'utf8'));
  const mail = mails.find(text => text.startsWith(`To: ${email}`) && text.includes('/parola'))!;
  return /http\S+\/parola\S+/.exec(mail)![0];
}

test('new password: signing out ends a link that the player has opened but not used', async () => {
  const email = 'elena@example.org';
  const link = await linkForPassword(email);
  const player = await openPage(link);
  const { page } = player;
  await page.getByLabel('Parola nouă').waitFor();
  await page.goto(`${portal.url}/cont.html`);
  const ended = page.waitForResponse(/logout/);
  await page.evaluate(async email => {
    await VeskProfile.ready();
    await VeskProfile.auth.login(email, 'secret-1');
    VeskProfile.auth.logout();
  }, email);
  await ended;
  await page.goto(link);
  await page.getByText('Linkul nu mai este valabil').waitFor();
  await player.close();
});

test('new password: a double click on the button saves it and reports the success', async () => {
  const link = await linkForPassword('maria@example.org');
  const player = await openPage(link);
  const { page } = player;
  await page.getByLabel('Parola nouă').fill('secret-2');
  const { x, y } = await placeOf(page.getByRole('button', { name: 'Salvează parola' }));
  const click = () => page.mouse.click(x + 9, y + 9);
  // The second click comes when the server has saved the password, but its reply hasn't arrived.
  await page.route(
    link,
    async route => {
      const response = await route.fetch();
      await click();
      await route.fulfill({ response });
    },
    { times: 1 },
  );
  await click();
  await page.getByText('Parola a fost schimbată').waitFor();
  await player.close();
});
