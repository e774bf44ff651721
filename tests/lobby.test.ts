import { writeFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Page } from 'playwright-core';
import { afterAll, afterEach, beforeAll, beforeEach, expect, test } from 'vitest';
import type { VeskProfile as Profile } from '../site/player/profile.ts';
import { closeBrowser, newContext, openPage, type Player, placeOf } from './kit/browser.ts';
import { MIDNIGHT, openPortal } from './kit/portal.ts';

/** Global of the pages, used inside `page.evaluate`. */
declare const VeskProfile: typeof Profile;

const NOON = Date.UTC(2026, 0, 15, 10);

let portal: Awaited<ReturnType<typeof openPortal>>;
let player: Player | undefined;

beforeAll(async () => {
  portal = await openPortal();
});
beforeEach(() => door('clock', { at: MIDNIGHT }));
afterEach(async () => {
  await player?.close();
  player = undefined;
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

/** Opens the lobby as a returning player, without loading screen and age question. */
async function openLobby(query = '', options: Parameters<typeof openPage>[1] = {}): Promise<Page> {
  const context = await newContext(options);
  await context.addInitScript(() => {
    sessionStorage.vq_loaded ??= '1';
    localStorage.veskora_prefs_v1 ??= '{"ageOk":true}';
  });
  player = await openPage(`${portal.url}/index.html${query}`, { ...options, context });
  await player.page.locator('#vqFx:not(.on)').waitFor({ state: 'attached' });
  return player.page;
}

async function register(page: Page): Promise<void> {
  await page.evaluate(() =>
    VeskProfile.auth.register(`${crypto.randomUUID()}@example.com`, 'secret', 'Ana'),
  );
  await page.reload();
}

const title = (page: Page) => page.locator('#modal:not([hidden]) #mTitle');
const press = (page: Page, label: string) =>
  page.locator('#mBtns').getByText(label, { exact: true }).click();

test('lobby: a new player confirms the age, gets the welcome bonus, and returns from a game to the same place', async () => {
  player = await openPage(`${portal.url}/index.html`);
  const { page } = player;
  await title(page).getByText('AI PESTE 18 ANI?').waitFor();

  // The player can't avoid the age question by reloading the page or moving the focus out of the
  // window.
  await page.reload();
  await title(page).getByText('AI PESTE 18 ANI?').waitFor();
  for (let i = 0; i < 12; i++) {
    await page.keyboard.press('Tab');
    expect(await page.evaluate(() => document.activeElement?.closest('#modal') !== null)).toBe(
      true,
    );
  }
  await press(page, 'NU');
  await title(page).getByText('NE PARE RĂU').waitFor();
  await press(page, 'ÎNAPOI');
  await press(page, 'DA, AM PESTE 18 ANI');
  await page.evaluate(() => sessionStorage.removeItem('vq_loaded'));
  await page.reload();
  await title(page).getByText('BONUS DE BUN VENIT').waitFor();
  await press(page, 'COLECTEAZĂ');
  await page.locator('#credit').getByText('2.100').waitFor();

  await page.locator('[data-cat=sloturi]').click();
  await page.locator('#next').click();
  const scroll = () => page.evaluate(() => document.getElementById('track')!.scrollLeft);
  await expect.poll(scroll).toBe(3 * 614);
  await page.waitForFunction(() => sessionStorage.vq_scroll === '1842');
  await page.locator('.game[data-id=oceanul]').click();
  await page.waitForURL(/games\/oceanul\/index\.html/);
  await page.locator('#btnHome').click();
  await page.waitForURL(/\/index\.html$/);
  await page.locator('#secTitle').getByText('Sloturi').waitFor();
  await expect.poll(scroll).toBe(3 * 614);
  // The cards appear one after the other, the first one without delay.
  const turn = () => page.locator('.game').first().getAttribute('style');
  await expect.poll(turn).toMatch(/--fi: ?0/);
  // The browser's Back button leads to the categories, not out of the lobby.
  await page.goBack();
  await page.locator('#secTitle').getByText('Alege un joc').waitFor();
  await page.locator('[data-cat=sloturi]').click();

  await page.locator('#btnSettings').click();
  await page.locator('.settings .row').getByText('Română').click();
  await page.locator('#langPick').getByText('English').click();
  await page.locator('#secTitle').getByText('Slots').waitFor();
  expect(await page.locator('.game[data-id=pirati]').innerText()).toContain('Pirates’ Treasure');
  expect(await page.locator('html').getAttribute('lang')).toBe('en');
});

test('lobby: favourites are saved in the account, and undoing a failed change keeps the others', async () => {
  const page = await openLobby('', { allow: /status of 503/ });
  expect(await page.locator('.heart').count()).toBe(0); // guests have none
  await register(page);
  await page.locator('[data-cat=favorite]').click();
  await title(page).getByText('JOCURI FAVORITE').waitFor();
  await press(page, 'AM ÎNȚELES');

  await page.locator('[data-cat=ruleta]').click();
  const heart = (id: string) => page.locator(`.heart[data-fav=${id}]`);
  await heart('roulette').click();
  await expect.poll(() => heart('roulette').getAttribute('aria-pressed')).toBe('true');
  await door('upset', { path: 'favorites', delay: 300, status: 503 });
  await page.evaluate(() => {
    for (const id of ['roulette_us', 'roulettelive'])
      document.querySelector<HTMLElement>(`.heart[data-fav=${id}]`)!.click();
  });
  await title(page).getByText('FAVORITE').waitFor();
  await press(page, 'OK');
  await page.reload();
  await page.locator('#track .heart').first().waitFor();
  const liked = () =>
    page.$$eval('.heart[aria-pressed=true]', all =>
      all.map(one => (one as HTMLElement).dataset.fav),
    );
  await expect.poll(liked).toEqual(['roulette', 'roulettelive']);

  await page.locator('#btnBack').click();
  await page.locator('[data-cat=favorite]').click();
  await heart('roulettelive').click();
  await expect.poll(() => page.locator('#track .game').count()).toBe(1);
  await heart('roulette').click();
  await page.locator('#secTitle').getByText('Alege un joc').waitFor();
});

test('lobby: a due bonus is offered once and can be collected later with its button', async () => {
  const page = await openLobby();
  await page
    .locator('#bonusTime')
    .getByText(/^\d\d:\d\d:\d\d$/)
    .waitFor();
  await door('clock', { at: NOON });
  await page.reload();
  await title(page).getByText('BONUSUL TĂU E GATA!').waitFor();
  await press(page, 'MAI TÂRZIU');
  await page.reload();
  await page.locator('#bonusTime').getByText('COLECTEAZĂ').waitFor();
  await page.waitForTimeout(1500);
  expect(await title(page).count()).toBe(0);

  await page.locator('#btnPlus').click();
  await page.locator('#credit').getByText('2.100').waitFor();
  await page.locator('#bonusBtn').click();
  await title(page).getByText('BONUS', { exact: true }).waitFor();
  expect(await page.locator('#mBody').innerText()).toContain('la fiecare 4 ore');
});

test('lobby: offers a due bonus once the age is confirmed and the welcome bonus collected', async () => {
  await door('clock', { at: NOON });
  player = await openPage(`${portal.url}/index.html`);
  const { page } = player;
  await title(page).getByText('AI PESTE 18 ANI?').waitFor();
  await page.evaluate(async () => {
    for (let visit = 0; visit < 2; visit++) await VeskProfile.claimWelcome();
    VeskProfile.get().ageOk = true;
    VeskProfile.save();
    sessionStorage.clear();
    setTimeout(() => location.reload());
  });
  await title(page).getByText('BONUSUL TĂU E GATA!').waitFor();
});

test('lobby: a changed setting locks and unlocks games at once', async () => {
  const page = await openLobby();
  await page.locator('[data-cat=poker]').click();
  const card = page.locator('.game[data-id=poker]');
  expect(await card.innerText()).toContain('JOACĂ');
  await page.waitForFunction(() => VeskProfile.io?.connected);
  await door('settings', { unlockAll: false });
  await card.getByText('NIVEL 4').first().waitFor();
  await card.click();
  await title(page).getByText('JOC BLOCAT').waitFor();
  expect(await page.locator('#mBody').innerText()).toContain(
    "Texas Hold'em se deblochează la nivelul 4.",
  );
  await press(page, 'OK');
  await door('settings', { unlockAll: true });
  await card.getByText('JOACĂ').waitFor();
});

test('lobby: announcements added together are shown one after the other', async () => {
  const page = await openLobby();
  await page.waitForFunction(() => VeskProfile.io?.connected);
  const [first, second] = ['Turneu', 'Joc nou'].map(title => ({ title, body: 'Diseară la 20.' }));
  writeFileSync(join(portal.data, 'announcements.json'), JSON.stringify([first, second]));
  await title(page).getByText(first.title).waitFor();
  await press(page, 'OK');
  await title(page).getByText(second.title).waitFor();
  await press(page, 'OK');
  expect(await title(page).count()).toBe(0);
});

test('lobby: dragging a row scrolls it to the edge of a card and opens no game', async () => {
  const page = await openLobby();
  await page.locator('[data-cat=multiplayer]').click();
  const box = await placeOf(page.locator('.game').nth(2));
  const y = box.y + box.height / 2;
  await page.mouse.move(box.x + 100, y);
  await page.mouse.down();
  for (let step = 1; step <= 10; step++) await page.mouse.move(box.x + 100 - 30 * step, y);
  await page.mouse.up();
  const scroll = () => page.evaluate(() => document.getElementById('track')!.scrollLeft);
  // The drag of 300 px on the screen is 667 px on the stage, slightly more than the width of a
  // card.
  await expect.poll(scroll).toBeGreaterThan(0);
  await expect.poll(async () => (await scroll()) % 614).toBe(0);
  expect(page.url()).not.toContain('games');
});

test('lobby: after a failed sign-in, the account window opens with the reason', async () => {
  const page = await openLobby('?autherr=x');
  await title(page).getByText('SALVEAZĂ PROGRESUL').waitFor();
  expect(await page.locator('#mBody .err').innerText()).toBe('Autentificare eșuată.');
});

test('lobby: registration keeps the credit and shows the account', async () => {
  const page = await openLobby('', { allow: /status of 400/ });
  await page.locator('#btnSettings').click();
  await page.locator('.settings .row').getByText('SCHIMBĂ').click();
  await page.locator('#mBody .input').fill('Ana');
  await page.locator('#mBody .input').press('Enter');
  await page.waitForFunction(() => VeskProfile.get().name === 'Ana');
  await page.locator('#btnSettings').click();
  await page.locator('.settings .row').getByText('DESCHIDE').click();
  await press(page, 'CONT NOU CU EMAIL');
  const [email, password] = [
    page.locator('#mBody [type=email]'),
    page.locator('#mBody [type=password]'),
  ];
  await email.fill(' ana@example.com ');
  await password.fill('abc');
  await password.press('Enter');
  await page.getByText('Parola trebuie să aibă cel puțin 6 caractere.').waitFor();
  expect(await email.inputValue()).toBe('ana@example.com');
  expect(await password.inputValue()).toBe('');
  await password.fill('secret');
  let answer = () => {};
  const checked = new Promise<void>(done => {
    answer = done;
  });
  await page.route('**/auth/register', route => checked.then(() => route.continue()));
  await password.press('Enter');
  expect(await title(page).count()).toBe(0); // Enter activates nothing behind the form
  answer();
  await title(page).getByText('CONTUL TĂU').waitFor();
  expect(await page.locator('#mBody .ok').innerText()).toContain('7777 credite bonus');
  // On a phone, the window's content scrolls, so that its texts don't have to be squeezed together.
  await page.setViewportSize({ width: 844, height: 390 });
  const isSqueezed = (lines: Element[]) => lines.some(p => p.scrollHeight > p.clientHeight + 6);
  expect(await page.locator('#mBody p').evaluateAll(isSqueezed)).toBe(false);
  await page.locator('#btnProfile').waitFor({ state: 'attached' });
  expect(await page.locator('#credit').innerText()).toBe('2.000');

  // The player confirms the address in another tab.
  await page.getByText('Email neconfirmat.').waitFor();
  // Registering has opened a new session, with which the page connects again.
  await page.waitForFunction(() => VeskProfile.io?.connected);
  await door('confirm', { player: await page.evaluate(() => VeskProfile.user()!.id) });
  await page.getByText('Email neconfirmat.').waitFor({ state: 'detached' });
  await press(page, 'ÎNCHIDE');
});

test("a page whose dictionary can't be loaded is shown in Romanian", async () => {
  const context = await newContext();
  await context.route(/\/dictionary-/, route => route.abort());
  await context.addInitScript(() => {
    localStorage.veskora_lang = 'en';
  });
  player = await openPage(`${portal.url}/index.html`, { context, allow: /ERR_FAILED/ });
  await title(player.page).getByText('AI PESTE 18 ANI?').waitFor();
});
