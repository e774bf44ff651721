import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import type { VeskProfile as Profile } from '../site/player/profile.ts';
import { closeBrowser } from './kit/browser.ts';
import { keepBotsAway } from './kit/chess.ts';
import { acceptInvite } from './kit/invites.ts';
import { MIDNIGHT, openPortal } from './kit/portal.ts';
import { LOBBY, register, SLOT, TABLE, visit, waitForTopBar } from './kit/visit.ts';

/** Global of the pages, used inside `page.evaluate`. */
declare const VeskProfile: typeof Profile;

let portal: Awaited<ReturnType<typeof openPortal>>;

beforeAll(async () => {
  // Disables the offer for guests with little credit, which would appear over other windows.
  portal = await openPortal({ settings: { promo: { lowCredit: 0 } } });
  await keepBotsAway(portal.url);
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

/** Waits until the page shows the given table. */
const atTable = (page: Page, id: string) =>
  page.waitForFunction(
    table => (window as { VeskCurrentTable?: string }).VeskCurrentTable === table,
    id,
  );

const matchBegins = (page: Page) => page.waitForSelector('html.in-round', { state: 'attached' });
const waitForText = (page: Page, text: string) => page.getByText(text).first().waitFor();
const press = (page: Page, name: string) =>
  page.getByRole('button', { name, exact: true }).first().click();

test('two players become friends, exchange messages, and meet at a table by invitation', async () => {
  const ana = await visit(portal.url + TABLE);
  const dan = await visit(portal.url + LOBBY);
  const anaId = await register(ana, 'Ana');
  await register(dan, 'Dan');

  // Dan adds Ana by her friend code. She is notified and adds him, too.
  await press(dan.page, 'Social: prieteni și mesaje');
  await dan.page.getByRole('tab', { name: 'ADAUGĂ' }).click();
  await dan.page.getByPlaceholder('Numele sau codul prietenului').fill(`#${anaId}`);
  await press(dan.page, 'ADAUGĂ');
  await waitForText(dan.page, '✓ prieteni');
  await dan.page.keyboard.press('Escape');

  await ana.page.waitForFunction(() => document.querySelector('.vqBadge')?.textContent === '1');
  await press(ana.page, 'Social: prieteni și mesaje');
  await waitForText(ana.page, 'te-a adăugat la prieteni');
  await press(ana.page, 'ADAUGĂ ȘI TU');
  await waitForText(ana.page, '✓ PRIETENI');

  // A message appears exactly once in the other player's conversation.
  await waitForText(dan.page, 'te-a adăugat la prieteni.');
  await press(dan.page, 'OK');
  await press(dan.page, 'Social: prieteni și mesaje');
  await dan.page.getByRole('tab', { name: 'PRIETENI' }).click();
  await dan.page.locator('.soc-name', { hasText: 'Ana' }).click();
  await press(dan.page, 'MESAJ');
  await dan.page.getByLabel('Mesaj', { exact: true }).fill('Jucăm <b>șah</b>?');
  await dan.page.keyboard.press('Enter');
  await waitForText(dan.page, 'Jucăm <b>șah</b>?');
  await ana.page.getByRole('tab', { name: 'MESAJE' }).click();
  await ana.page.locator('button.row', { hasText: 'Dan' }).click();
  await waitForText(ana.page, 'Jucăm <b>șah</b>?');
  expect(await ana.page.locator('.soc-lines > li').count()).toBe(1);
  // Closing the window keeps an unfinished message.
  await ana.page.getByLabel('Mesaj', { exact: true }).fill('Da, dar');
  await ana.page.keyboard.press('Escape');
  await press(ana.page, 'Social: prieteni și mesaje');
  await ana.page.getByRole('tab', { name: 'MESAJE' }).click();
  await ana.page.locator('button.row', { hasText: 'Dan' }).click();
  expect(await ana.page.getByLabel('Mesaj', { exact: true }).inputValue()).toBe('Da, dar');

  // Ana sits down and invites Dan, who joins the same table.
  await ana.page.keyboard.press('Escape');
  await ana.page.click('[data-t="sh1"]');
  await atTable(ana.page, 'sh1');
  await press(ana.page, 'Social: prieteni și mesaje');
  await ana.page.getByRole('tab', { name: 'PRIETENI' }).click();
  await press(ana.page, 'CHEAMĂ');
  await ana.page.getByText(/✓ (TRIMIS|NOTIFICAT)/).waitFor();
  await ana.page.keyboard.press('Escape');
  await Promise.all([dan.page.waitForURL(/sah.*table=sh1/), acceptInvite(dan.page)]);
  await waitForTopBar(dan.page);
  await atTable(dan.page, 'sh1');
  await matchBegins(ana.page);
  await waitForText(ana.page, 'Dan');
  await expect.poll(() => dan.page.evaluate(() => VeskProfile.get().credit)).toBe(1950);

  // Messages in the table's chat reach the other player. The text field keeps the focus after each
  // message.
  await press(dan.page, 'Chat');
  for (const text of ['Am venit!', 'Începem?']) {
    await dan.page.keyboard.type(text);
    await dan.page.keyboard.press('Enter');
  }
  await ana.page.waitForFunction(
    () => document.querySelector('.soc-chatBtn .badge')?.textContent === '2',
  );
  await press(ana.page, 'Chat');
  await waitForText(ana.page, 'Am venit!');
  await dan.close();
  await waitForText(ana.page, 'Dan a pierdut legătura');
  await ana.close();
});

test('table list: appears without waiting for the list of friends', async () => {
  const player = await visit(portal.url + LOBBY);
  const { page } = player;
  let answer = () => {};
  const listed = new Promise<void>(done => {
    answer = done;
  });
  await page.route('**/api/friends', route => listed.then(() => route.continue()));
  await page.goto(portal.url + TABLE);
  await page.getByRole('button', { name: 'JOACĂ Șah · 50' }).waitFor();
  answer();
  await player.close();
});

test('windows: keep the keyboard focus inside, close with Escape and return the focus', async () => {
  const player = await visit(portal.url + SLOT);
  const { page } = player;
  const focused = () => page.evaluate(() => document.activeElement?.id);
  const inside = (selector: string) =>
    page.evaluate(box => document.querySelector(box)!.contains(document.activeElement), selector);

  for (const [opener, window] of [
    ['btnGear', '.vqSet'],
    ['btnSocial', '.soc-layer'],
    ['btnAccount', '#vq-account-shade'],
  ]) {
    await page.focus(`#${opener}`);
    await page.keyboard.press('Enter');
    await page.waitForSelector(`${window} .title`);
    for (let i = 0; i < 14; i++) {
      await page.keyboard.press(i < 11 ? 'Tab' : 'Shift+Tab');
      expect(await inside(window), `${window} after ${i + 1} steps`).toBe(true);
    }
    await page.keyboard.press('Escape');
    await page.waitForSelector(`${window} .title`, { state: 'hidden' });
    await expect.poll(focused, { message: `after ${window}` }).toBe(opener);
  }

  // Windows that belong to the game also keep the focus inside and return it afterwards. They can
  // be closed with the × or Escape.
  for (const close of [() => page.click('#info .vq-x'), () => page.keyboard.press('Escape')]) {
    await page.focus('#btnInfo');
    await page.keyboard.press('Enter');
    await page.waitForSelector('#info .vq-x');
    await expect.poll(() => inside('#info')).toBe(true);
    await page.keyboard.press('Tab');
    await expect.poll(() => inside('#info')).toBe(true);
    await close();
    await page.waitForSelector('#info', { state: 'hidden' });
    await page.waitForFunction(() => document.activeElement?.id === 'btnInfo');
  }
  await player.close();
});

test('account window: a guest can register, and a failed sign-in keeps the typed address', async () => {
  const player = await visit(portal.url + TABLE, { allow: /status of (40\d|503)/ });
  const { page } = player;
  const fill = async (email: string, password: string) => {
    await page.fill('.vq-account-panel #email', email);
    await page.fill('.vq-account-panel #password', password);
    await page.keyboard.press('Enter');
  };
  await page.click('#btnAccount');
  const error = 'Google nu răspunde.';
  await page.route('**/oauth/google', route => route.fulfill({ status: 400, json: { error } }));
  await press(page, 'Continuă cu Google');
  await page.locator('.vq-providers + .vq-error').getByText(error).waitFor();
  await press(page, 'AM DEJA CONT');
  await fill('nimeni@example.org', 'secret-1');
  await page.waitForFunction(() => document.querySelector('.vq-error')?.textContent);
  expect(await page.inputValue('#email')).toBe('nimeni@example.org');

  await press(page, 'ÎNAPOI');
  await press(page, 'CREEAZĂ CONT');
  expect(await page.getAttribute('#password', 'autocomplete')).toBe('new-password');
  await fill('ilinca@example.org', '12345');
  await waitForText(page, 'Parola trebuie să aibă cel puțin 6 caractere.');
  await fill('ilinca@example.org', '123456');
  await waitForText(page, 'CONFIRMĂ EMAILUL');
  // Registering has opened a new session, with which the page connects again.
  await page.waitForFunction(() => VeskProfile.io?.connected);
  // The player opens the link in the e-mail elsewhere, for example in another tab.
  await door('confirm', { player: await page.evaluate(() => VeskProfile.user()!.id) });
  await page.locator('.vq-account-panel').getByText('Adresa de email a fost confirmată.').waitFor();
  await Promise.all([page.waitForEvent('load'), press(page, 'CONTINUĂ JOCUL')]);
  await page.waitForSelector('#vqTopProf');
  expect(await page.isVisible('#btnAccount')).toBe(false);

  // After an account is deleted, the page reloads, however the window is closed.
  await page.click('#vqTopProf');
  await press(page, 'ȘTERGE CONTUL');
  await page.fill('#conf', 'STERGE');
  await page.keyboard.press('Enter');
  await waitForText(page, 'CONT ȘTERS');
  await Promise.all([page.waitForEvent('load'), page.keyboard.press('Escape')]);
  await page.waitForSelector('#btnAccount');
  await player.close();
});

test('account window: changing the account during a match needs a confirmation', async () => {
  const allow = /status of 40\d/;
  const friend = await visit(portal.url + LOBBY);
  await register(friend, 'Horia');
  await friend.close();
  const ana = await visit(portal.url + TABLE, { allow });
  const dan = await visit(portal.url + TABLE);
  await register(dan, 'Radu');
  for (const { page } of [ana, dan]) {
    await page.click('[data-t="sh2"]');
    await atTable(page, 'sh2');
  }
  for (const { page } of [ana, dan]) await matchBegins(page);
  const question = ({ page }: typeof ana) => page.getByText('PĂRĂSEȘTI PARTIDA?');

  // The page asks whether to leave the match only after a correct password. If the player stays,
  // the form keeps its contents.
  const { page } = ana;
  await page.click('#btnAccount');
  await press(page, 'AM DEJA CONT');
  await page.fill('#email', 'Horia@example.org');
  await page.fill('#password', 'secret-2');
  await page.keyboard.press('Enter');
  await waitForText(page, 'Adresa de email sau parola nu este corectă.');
  expect(await question(ana).isVisible()).toBe(false);
  await page.fill('#password', 'secret-1');
  await page.keyboard.press('Enter');
  await question(ana).waitFor();
  await press(page, 'RĂMÂN');
  expect(await page.inputValue('#password')).toBe('secret-1');
  await page.locator('.vqSoc .google').click();
  await question(ana).waitFor();
  await page.keyboard.press('Escape');

  await dan.page.click('#vqTopProf');
  await press(dan.page, 'IEȘI DIN CONT');
  await press(dan.page, 'DA, IEȘI');
  await question(dan).waitFor();
  await press(dan.page, 'RĂMÂN');
  await waitForText(dan.page, 'Te deconectezi din cont?');

  await press(page, 'AUTENTIFICĂ-TE');
  await question(ana).waitFor();
  await Promise.all([page.waitForEvent('load'), press(page, 'PLEC')]);
  await waitForTopBar(page);
  expect(await page.evaluate(() => VeskProfile.get().name)).toBe('Horia');
  // The opponent wins the match that was given up.
  await dan.page.waitForFunction(() => VeskProfile.get().credit > 2000);
  await ana.close();
  await dan.close();
});

test('a player without credit is offered the bonus and can collect it', async () => {
  const player = await visit(portal.url + SLOT, { allow: /status of 40\d/ });
  const { page } = player;
  const id = await page.evaluate(async () => {
    await VeskProfile.ready();
    return VeskProfile.user()!.id;
  });
  await door('player', { player: id, credit: 0 });
  await page.evaluate(() => VeskProfile.refresh(true));
  const refused = () =>
    page.evaluate(() =>
      VeskProfile.game('dacii')
        .spin({ lines: 9, bet: 1 })
        .catch(() => {}),
    );
  await refused();
  await waitForText(page, 'Ai rămas fără credite');
  expect(await page.isVisible('.vqDlg .vqClock')).toBe(true);

  // At noon of the next day the free bonus is due.
  await door('clock', { at: MIDNIGHT + 12 * 3_600_000 });
  await page.reload();
  await waitForTopBar(page);
  await refused();
  await page.getByRole('button', { name: /IA BONUSUL/ }).click();
  await waitForText(page, 'Creditele au fost adăugate. Spor la joc!');
  await page.waitForFunction(
    () => Number(document.querySelector('#stage > .credit b')?.textContent) > 0,
  );
  await player.close();
});

test('demo mode: friends, account and chat say that they need the game server', async () => {
  const player = await visit(portal.url + TABLE, { demo: true });
  const { page } = player;
  await press(page, 'Social: prieteni și mesaje');
  await waitForText(
    page,
    'Prietenii și mesajele merg doar când ești conectat la server (cu cont).',
  );
  await page.keyboard.press('Escape');
  await page.click('#btnAccount');
  await waitForText(page, 'FĂRĂ CONEXIUNE');
  await page.keyboard.press('Escape');
  await page.locator('#tables [data-t]').first().click();
  await press(page, 'Chat');
  expect(await page.isDisabled('.soc-chat input')).toBe(true);
  await player.close();
});
