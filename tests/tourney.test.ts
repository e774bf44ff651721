import { afterAll, beforeAll, expect, test } from 'vitest';
import { closeBrowser, openPage, placeOf, placeOnAppearance } from './kit/browser.ts';
import { newClient } from './kit/client.ts';
import { openPortal } from './kit/portal.ts';

let portal: Awaited<ReturnType<typeof openPortal>>;

beforeAll(async () => {
  portal = await openPortal();
});
afterAll(async () => {
  await closeBrowser();
  await portal.close();
});

const HOUR = 3_600_000;

const passTime = (by: number) =>
  fetch(`${portal.url}/door/clock`, {
    method: 'POST',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify({ by }),
  });

test('tournament: a server restart keeps registrations, and refunds the fees of a running tournament', async () => {
  const ana = await newClient(portal.url);
  const ask = async (request: string) => {
    const { socket } = await ana.connect('menu', '/turnee');
    return socket.emitWithAck(request, { game: 'table' });
  };
  const credit = async () => (await ana.get('/api/me')).user.credit;
  const before = await credit();
  expect(await ask('register')).toMatchObject({ ok: true, credit: before - 100 });
  expect(await ana.refused('/api/auth/delete', { confirm: 'STERGE' })).toMatch(
    'înscris la un turneu',
  );

  await portal.stop();
  await portal.startAgain();
  const { current } = await ask('info');
  expect(current).toMatchObject({ state: 'reg', me: { st: 'reg' } });
  expect(await credit()).toBe(before - 100);

  await passTime(current.startsIn + 1000);
  await expect.poll(async () => (await ask('info')).current.me?.st).toBe('play');
  await portal.stop();
  await portal.startAgain();
  expect(await credit()).toBe(before);
  expect((await ask('info')).current).toMatchObject({ state: 'reg', me: null });
  ana.close();
});

test.each([
  ['an upright phone', 390, 844],
  ['a laptop', 1366, 768],
])(
  'tournament: on %s, registering shows a readable message, and the button to withdraw is elsewhere',
  async (_, width, height) => {
    const address = `${portal.url}/games/turneu_remi/index.html`;
    const { page, close } = await openPage(address, { width, height });
    const button = page.getByRole('button', { name: 'Înscrie-te · 100' });
    const register = await placeOf(button);
    const toast = placeOnAppearance(page, '#toast');
    await button.click();
    const message = await toast;
    expect(message.y).toBeGreaterThan(0);
    expect(message.height).toBeLessThan(height / 8);

    const withdraw = await placeOf(page.getByRole('button', { name: 'Renunță' }));
    const beside = withdraw.x + withdraw.width <= register.x;
    const below = withdraw.y >= register.y + register.height;
    expect(beside || below).toBe(true);
    await close();
  },
);

test.each(['turneu', 'turneu_remi_tabla'])(
  '%s: in windows wider than 760 pixels, the top bar shows the player, and nothing overlaps',
  async lobby => {
    const { page, close } = await openPage(`${portal.url}/games/${lobby}/index.html`);
    await page.getByRole('button', { name: /^Înscrie-te · 100/ }).click();
    await page.locator('#tOther', { hasText: 'Joacă până la start' }).waitFor();
    await page.evaluate(() => {
      document.getElementById('tCredit')!.textContent = '1.234.567';
      document.getElementById('tPlayer')!.textContent = 'Alexandru Mihail';
    });
    for (const width of [360, 761, 1100, 1101, 1366]) {
      await page.setViewportSize({ width, height: 768 });
      expect(await page.locator('#tPlayer').isVisible()).toBe(width > 760);
      const overlapping = () =>
        page.evaluate(() => {
          const parts = [...document.querySelectorAll('.tBar > :not(.who), .who > *')]
            .map(part => {
              // Texts can be larger than their element.
              const text = document.createRange();
              text.selectNodeContents(part);
              return { part, boxes: [part.getBoundingClientRect(), text.getBoundingClientRect()] };
            })
            .filter(({ boxes }) => boxes[0].width);
          const meets = (a: DOMRect, b: DOMRect) =>
            a.left < b.right - 1 &&
            b.left < a.right - 1 &&
            a.top < b.bottom - 1 &&
            b.top < a.bottom - 1;
          return parts.flatMap((a, i) =>
            parts
              .slice(i + 1)
              .filter(b => a.boxes.some(box => b.boxes.some(other => meets(box, other))))
              .map(b => `${a.part.className} / ${b.part.className}`),
          );
        });
      await expect.poll(overlapping, { message: `${width} pixels` }).toEqual([]);
    }
    await close();
  },
);

test('tournament: a registered player is taken to the table at the start, and back to the lobby after losing', async () => {
  const { page, close } = await openPage(`${portal.url}/games/turneu_sah/index.html`);
  await page.click('.chair >> nth=0');
  await page.locator('#tAction', { hasText: 'Ești înscris la Turneu de Șah' }).waitFor();
  expect(await page.locator('.table.mine li.me').count()).toBe(1);

  const time = (await page.textContent('aside .countdown'))!.split(':').map(Number);
  const [seconds, minutes, hours = 0] = time.reverse();
  await passTime(hours * HOUR + minutes * 60_000 + (seconds + 2) * 1000);
  await page.waitForURL('**/games/sah/index.html');
  await page.locator('#btnResign:enabled').click();
  await page.locator('#mBtns .danger, #mBtns .gold').last().click();
  await page.waitForURL('**/games/turneu_sah/index.html');
  await page.locator('#mTitle', { hasText: 'AI FOST ELIMINAT' }).waitFor();
  expect(await page.innerText('#mText')).toMatch(/^Ai terminat pe locul \d+ din 16\./);
  await close();
});

test('tournament start during a match: the player chooses between the match and the tournament', async () => {
  const { page, context, close } = await openPage(`${portal.url}/games/turneu_table/index.html`);
  await page.click('.chair >> nth=0');
  await page.locator('#tAction', { hasText: 'Ești înscris la Turneu de Table' }).waitFor();
  const time = (await page.textContent('aside .countdown'))!.split(':').map(Number);
  // Another tab shows the table list. It must not take the player away from the match.
  const otherTab = await context.newPage();
  for (const tab of [otherTab, page]) {
    await tab.goto(`${portal.url}/games/table/index.html`);
    await tab.locator('#tables [data-t]').first().waitFor();
  }
  await page.locator('#lobby').getByText('JOACĂ', { exact: true }).first().click();
  const inMatch = page.locator('html.in-round #stage');
  await inMatch.waitFor();

  const [seconds, minutes, hours = 0] = time.reverse();
  await passTime(hours * HOUR + minutes * 60_000 + (seconds + 2) * 1000);
  const question = page.locator('#mText', { hasText: 'pierzi miza de' });
  await question.waitFor();
  expect(await question.innerText()).toMatch(/te mai așteaptă 0:\d\d\..*taxa plătită\./s);
  await otherTab.locator('#mText', { hasText: 'pierzi miza de' }).waitFor();
  await otherTab.close();
  await page.reload();
  await question.waitFor();
  await page.getByRole('button', { name: 'MERG LA TURNEU' }).click();
  await page.locator('#tName', { hasText: 'TURNEU DE TABLE · OPTIMI' }).waitFor();
  await inMatch.waitFor();
  await close();
});

test('poker tournament: a registered player is taken to the table at the start, and returns to it after a reload', async () => {
  // Notifications open this address.
  const { page, close } = await openPage(`${portal.url}/games/turneu/index.html?table=go`);
  const time = (await page.textContent('aside .countdown'))!.split(':').map(Number);
  await page.getByRole('button', { name: /^Înscrie-te · 100/ }).click();
  await page.getByText('Ești înscris la Turneu de poker').waitFor();
  const [seconds, minutes, hours = 0] = time.reverse();
  await passTime(hours * HOUR + minutes * 60_000 + (seconds + 2) * 1000);
  await page.waitForURL('**/games/pokerro/index.html?turneu=1&masa=turneu-*');
  for (const visit of ['first', 'second']) {
    if (visit === 'second') await page.reload();
    await page.locator('#thLeft', { hasText: '/ 27' }).waitFor();
    // Cards are dealt once the table waits for no more players.
    await page.locator('#tWait').waitFor({ state: 'hidden' });
    await page.locator('#btnAway').waitFor();
  }
  await page.click('#btnHome');
  await page.click('#mBtns .gold');
  await page.waitForURL('**/games/turneu/index.html');
  // Back must not return to the table, which would ask again.
  await page.goBack();
  await page.waitForURL('about:blank');
  await close();
});
