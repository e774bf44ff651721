import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import type { VeskProfile as Profile } from '../site/account/profile.ts';
import { closeBrowser, newContext, openPage, type Player } from './kit/browser.ts';
import { openPortal } from './kit/portal.ts';

/** Inside the pages. */
declare const VeskProfile: typeof Profile;

let portal: Awaited<ReturnType<typeof openPortal>>;

beforeAll(async () => {
  portal = await openPortal();
});
afterAll(async () => {
  await closeBrowser();
  await portal.close();
});

const SLOT = '/games/dacii/index.html';
const TABLE = '/games/sah/index.html';
/** The lobby asks for the player's age once; here it was answered. */
const LOBBY = '/index.html';

const door = (name: string, body: object) =>
  fetch(`${portal.url}/door/${name}`, {
    method: 'POST',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify(body),
  });

/** Pictures that are still being drawn are no fault of the shell. */
const allow = /status of 404/;

const visit = async (path: string, options: Parameters<typeof openPage>[1] = {}) => {
  const context = options.context ?? (await newContext(options));
  await context.addInitScript(() => {
    sessionStorage.setItem('vq_loaded', '1');
    localStorage.setItem('veskora_prefs_v1', JSON.stringify({ ageOk: true, sound: false }));
  });
  const player = await openPage(portal.url + path, { allow, ...options, context });
  await barStands(player.page);
  return player;
};

const barStands = (page: Page) =>
  page.waitForFunction(
    () =>
      document.querySelector('#vqHud, .hudTop #btnSocial') &&
      !document.getElementById('vqFx')?.classList.contains('on'),
  );

async function register({ page }: Player, name: string): Promise<number> {
  const id = await page.evaluate(async who => {
    await VeskProfile.ready();
    await VeskProfile.auth.register(`${who}@example.org`, 'secret-1', who);
    return VeskProfile.user()!.id;
  }, name);
  await page.reload();
  await barStands(page);
  return id;
}

/** Waits until a table is the one that the page shows. */
const atTable = (page: Page, id: string) =>
  page.waitForFunction(
    table => (window as { VeskCurrentTable?: string }).VeskCurrentTable === table,
    id,
  );

const said = (page: Page, text: string) => page.getByText(text).first().waitFor();
const press = (page: Page, name: string) =>
  page.getByRole('button', { name, exact: true }).first().click();

/** What stands in the top bar: where, how large its text shows, and whether a press reaches it. */
const readBar = (page: Page) =>
  page.evaluate(() => {
    const parts =
      '#btnHome, #btnAccount, #btnInfo, #vqTopProf, #stage > .level, #stage > .credit, ' +
      '.topbar > .credit, .topbar > .name, .hudTop > .credit, #btnProfile, #btnSocial, ' +
      '#btnSound, #btnGear, #btnSettings, #btnWa';
    const shown = [...document.querySelectorAll<HTMLElement>(parts)].filter(
      each => each.getClientRects().length > 0,
    );
    return shown.map(each => {
      const box = each.getBoundingClientRect();
      const scale = box.width / each.offsetWidth;
      const texts = [...each.querySelectorAll<HTMLElement>('*')].filter(
        inner =>
          inner.childElementCount === 0 &&
          inner.textContent?.trim() &&
          inner.getClientRects().length > 0,
      );
      const hit = document.elementFromPoint(box.x + box.width / 2, box.y + box.height / 2);
      return {
        name: each.id || each.className,
        left: box.left,
        right: box.right,
        top: box.top,
        bottom: box.bottom,
        isButton: each.matches('button'),
        hit: each.contains(hit),
        text: Math.min(
          99,
          ...texts.map(t => Number.parseFloat(getComputedStyle(t).fontSize) * scale),
        ),
      };
    });
  });

test.each([
  [1920, 1080],
  [1366, 768],
  [844, 390],
])(
  'the bar stands right at %i×%i for guests and registered players',
  async (width, height) => {
    const player = await visit(SLOT, { width, height });
    const { page } = player;
    for (const who of ['guest', 'member']) {
      if (who === 'member') await register(player, `Maximilian${width}`);
      for (const path of [SLOT, TABLE, LOBBY]) {
        await page.goto(portal.url + path);
        await barStands(page);
        await page.waitForTimeout(1200); // the bar follows pages that build themselves late
        const parts = await readBar(page);
        const at = (what: string) => `${what} on ${path} for a ${who}`;
        expect(parts.length, at('parts')).toBeGreaterThan(4);
        for (const part of parts) {
          expect(part.left, at(part.name)).toBeGreaterThanOrEqual(0);
          expect(part.right, at(part.name)).toBeLessThanOrEqual(width);
          expect(part.text, at(`text of ${part.name}`)).toBeGreaterThan(7.5);
          if (part.isButton) {
            expect(part.hit, at(`press on ${part.name}`)).toBe(true);
            expect(part.bottom - part.top, at(`height of ${part.name}`)).toBeGreaterThan(24);
          }
          const over = parts.filter(
            other =>
              other !== part &&
              other.left < part.right - 1 &&
              part.left < other.right - 1 &&
              other.top < part.bottom - 1 &&
              part.top < other.bottom - 1,
          );
          expect(
            over.map(other => other.name),
            at(`over ${part.name}`),
          ).toEqual([]);
        }
      }
    }
    await player.close();
  },
  240_000,
);

test('two players become friends, talk at a table, and an invitation brings them together', async () => {
  const ana = await visit(TABLE);
  const dan = await visit(LOBBY);
  const anaId = await register(ana, 'Ana');
  await register(dan, 'Dan');

  // Dan finds Ana by her friend code; she learns of it and adds him too.
  await press(dan.page, 'Social: prieteni și mesaje');
  await dan.page.getByRole('tab', { name: 'ADAUGĂ' }).click();
  await dan.page.getByPlaceholder('Numele sau codul prietenului').fill(`#${anaId}`);
  await press(dan.page, 'ADAUGĂ');
  await said(dan.page, '✓ prieteni');
  await dan.page.keyboard.press('Escape');

  await ana.page.waitForFunction(() => document.querySelector('.vqBadge')?.textContent === '1');
  await press(ana.page, 'Social: prieteni și mesaje');
  await said(ana.page, 'te-a adăugat la prieteni');
  await press(ana.page, 'ADAUGĂ ȘI TU');
  await said(ana.page, '✓ PRIETENI');

  // A message arrives while the other reads the conversation, once.
  await said(dan.page, 'te-a adăugat la prieteni.');
  await press(dan.page, 'OK');
  await press(dan.page, 'Social: prieteni și mesaje');
  await dan.page.getByRole('tab', { name: 'PRIETENI' }).click();
  await dan.page.locator('.soc-name', { hasText: 'Ana' }).click();
  await press(dan.page, 'MESAJ');
  await dan.page.getByLabel('Mesaj', { exact: true }).fill('Jucăm <b>șah</b>?');
  await dan.page.keyboard.press('Enter');
  await said(dan.page, 'Jucăm <b>șah</b>?');
  await ana.page.getByRole('tab', { name: 'MESAJE' }).click();
  await ana.page.locator('button.row', { hasText: 'Dan' }).click();
  await said(ana.page, 'Jucăm <b>șah</b>?');
  expect(await ana.page.locator('.soc-lines > li').count()).toBe(1);

  // Ana sits down and calls Dan, who comes to the same table.
  await ana.page.keyboard.press('Escape');
  await ana.page.click('[data-t="sh1"]');
  await atTable(ana.page, 'sh1');
  await press(ana.page, 'Social: prieteni și mesaje');
  await ana.page.getByRole('tab', { name: 'PRIETENI' }).click();
  await press(ana.page, 'CHEAMĂ');
  await ana.page.getByText(/✓ (TRIMIS|NOTIFICAT)/).waitFor();
  await ana.page.keyboard.press('Escape');
  await Promise.all([dan.page.waitForURL(/sah.*table=sh1/), press(dan.page, 'VIN!')]);
  await barStands(dan.page);
  await atTable(dan.page, 'sh1');

  // What one says at the table, the other reads there.
  await press(dan.page, 'Chat');
  await dan.page.getByPlaceholder('Scrie un mesaj…').fill('Am venit!');
  await dan.page.keyboard.press('Enter');
  await ana.page.waitForFunction(
    () => document.querySelector('.soc-chatBtn .badge')?.textContent === '1',
  );
  await press(ana.page, 'Chat');
  await said(ana.page, 'Am venit!');
  await Promise.all([ana.close(), dan.close()]);
}, 240_000);

test('windows hold the keyboard, close with Escape and give the focus back', async () => {
  const player = await visit(SLOT);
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
    expect(await focused(), `after ${window}`).toBe(opener);
  }

  // So do the game's own windows, whose × presses their closing button.
  for (const close of [() => page.click('#info .vq-x'), () => page.keyboard.press('Escape')]) {
    await page.focus('#btnInfo');
    await page.keyboard.press('Enter');
    await page.waitForSelector('#info .vq-x');
    await page.keyboard.press('Tab');
    expect(await inside('#info')).toBe(true);
    await close();
    await page.waitForSelector('#info', { state: 'hidden' });
    await page.waitForFunction(() => document.activeElement?.id === 'btnInfo');
  }
  await player.close();
}, 120_000);

test('a guest registers in the window; a refused sign-in keeps what was typed', async () => {
  const player = await visit(TABLE, { allow: /status of 40\d/ });
  const { page } = player;
  const fill = async (email: string, password: string) => {
    await page.fill('.vq-account-panel #email', email);
    await page.fill('.vq-account-panel #password', password);
    await page.keyboard.press('Enter');
  };
  await page.click('#btnAccount');
  await press(page, 'AM DEJA CONT');
  await fill('nimeni@example.org', 'secret-1');
  await page.waitForFunction(() => document.querySelector('.vq-error')?.textContent);
  expect(await page.inputValue('#email')).toBe('nimeni@example.org');

  await press(page, 'ÎNAPOI');
  await press(page, 'CREEAZĂ CONT');
  await fill('ilinca@example.org', '12345');
  await said(page, 'Parola trebuie să aibă cel puțin 6 caractere.');
  await fill('ilinca@example.org', '123456');
  await said(page, 'CONFIRMĂ EMAILUL');
  await Promise.all([page.waitForEvent('load'), press(page, 'CONTINUĂ JOCUL')]);
  await page.waitForSelector('#vqTopProf');
  expect(await page.isVisible('#btnAccount')).toBe(false);
  await player.close();
}, 120_000);

test('a player without credit is offered the bonus, and gets it', async () => {
  const player = await visit(SLOT, { allow: /status of 40\d/ });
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
  await said(page, 'Ai rămas fără credite');
  expect(await page.isVisible('.vqDlg .vqClock')).toBe(true);

  // At noon of the next day the free bonus is due.
  await door('clock', { at: new Date(Date.now() + 24 * 3_600_000).setUTCHours(10) });
  await page.reload();
  await barStands(page);
  await refused();
  await page.getByRole('button', { name: /IA BONUSUL/ }).click();
  await said(page, 'Creditele au fost adăugate. Spor la joc!');
  expect(await page.evaluate(() => VeskProfile.get().credit)).toBeGreaterThan(0);
  await player.close();
}, 120_000);

test('without the game server the shell says what needs it', async () => {
  const player = await visit(TABLE, { demo: true });
  const { page } = player;
  await press(page, 'Social: prieteni și mesaje');
  await said(page, 'Prietenii și mesajele merg doar când ești conectat la server (cu cont).');
  await page.keyboard.press('Escape');
  await page.click('#btnAccount');
  await said(page, 'FĂRĂ CONEXIUNE');
  await page.keyboard.press('Escape');
  await press(page, 'Chat');
  expect(await page.isDisabled('.soc-chat input')).toBe(true);
  await player.close();
}, 120_000);
