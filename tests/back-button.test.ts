import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import type { PageScope } from '../site/base/scope.ts';
import type { VeskProfile as Profile } from '../site/player/profile.ts';
import { closeBrowser, newContext, openPage, type Player } from './kit/browser.ts';
import { HOST, simulateHostSite } from './kit/host-site.ts';
import { fakePhone } from './kit/phone.ts';
import { openPortal } from './kit/portal.ts';
import { LOBBY, visit } from './kit/visit.ts';

/** Global of the pages, used inside `page.evaluate`. */
declare const VeskProfile: typeof Profile;

declare global {
  interface Window {
    waiting?: (() => void)[];
  }
}

let portal: Awaited<ReturnType<typeof openPortal>>;
beforeAll(async () => {
  // Long time limits, so that a slow browser keeps up.
  const poker = { botsPerTable: 0 }; // no new hand begins while a question is open
  portal = await openPortal({
    settings: { blackjack: { betSec: 300 }, sah: { botWaitSec: 600 }, poker },
  });
});
afterAll(async () => {
  await closeBrowser();
  await portal.close();
});

/** Opens a game after the lobby, so that Back leads to the lobby. */
async function open(game: string, options: Parameters<typeof visit>[1] = {}) {
  // Leaving a page may interrupt a connection that is being opened, which the browser logs as an
  // error.
  const player = await visit(portal.url + LOBBY, { allow: /socket\.io/, ...options });
  await player.page.goto(`${portal.url}/games/${game}/index.html`);
  await player.page.locator('#vqFx:not(.on)').waitFor({ state: 'attached' });
  return player;
}

const inLobby = (page: Page) => page.waitForURL(portal.url + LOBBY);

test.each([
  ['sah', true, undefined],
  ['blackjack', false, '#rack [aria-label="Pune 50"]'],
  ['poker', false, '#biOk'],
])(
  '%s: Back asks for confirmation while a stake would be lost, and otherwise leaves the page',
  async (game, demo, stake) => {
    const { page, close } = await open(game, { demo });
    await page.locator('#lobby .title').first().click();
    await page.goBack();
    await inLobby(page);

    await page.goForward();
    await page.locator('#tables [data-t]').first().click();
    if (stake) await page.click(stake);
    await page.locator('html.in-round').waitFor({ state: 'attached' });
    await page.goBack();
    await page.locator('#mBtns button').first().click();
    await page.locator('#modal').waitFor({ state: 'hidden' });
    await page.goBack();
    await page.locator('#mBtns button').last().click();
    await inLobby(page);
    await close();
  },
);

test.each([
  ['the Home button', 'moara', '#btnHome'],
  ["the table list's button", 'poker', '#lobbyHome'],
  ['Back', 'roulette', undefined],
])(
  '%s asks after a reload, even if it is pressed before the game has started (%s)',
  async (_, game, button) => {
    const { page, close } = await open(game);
    await page.locator('#tables [data-t]').first().click();
    if (game === 'poker') await page.click('#biOk');
    if (game === 'roulette') await page.click('[aria-label="Pariu roșu"]');
    await page.locator('html.in-round').waitFor({ state: 'attached' });
    let answer = () => {};
    const pressed = new Promise<void>(done => {
      answer = done;
    });
    await page.route('**/api/me', async route => {
      await pressed;
      await route.continue();
    });
    await page.reload();
    // The page is visible, although the account hasn't loaded yet.
    await page.locator('#vqFx:not(.on)').waitFor({ state: 'attached' });
    if (button) await page.click(button);
    else await page.evaluate(() => history.back());
    answer();
    await page.locator('#mBtns button').last().click();
    await inLobby(page);
    await close();
  },
);

test('on a phone held upright, Back asks after a reload, although the phone should be turned first', async () => {
  const { page, close } = await open('moara', { width: 844, height: 390 });
  await page.locator('#tables [data-t]').first().click();
  await page.locator('html.in-round').waitFor({ state: 'attached' });
  await page.setViewportSize({ width: 390, height: 844 });
  await page.reload();
  await page.locator('#vqRot').waitFor();
  await page.evaluate(() => history.back());
  await page.locator('#mBtns button').last().click();
  await inLobby(page);
  await close();
});

test('mill: Back asks above an open window, but leaves at once if a message covers the page', async () => {
  const { page, close } = await open('moara', { allow: /socket\.io|status of 403/ });
  await page.locator('#tables [data-t]').first().click();
  await page.locator('html.in-round').waitFor({ state: 'attached' });
  await page.getByRole('button', { name: 'Setări' }).click();
  await page.locator('.vqSet').waitFor();
  await page.goBack();
  await page.locator('#mBtns button').first().click();
  const id = await page.evaluate(() => VeskProfile.user()!.id);
  await fetch(`${portal.url}/door/ban`, {
    method: 'POST',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify({ player: id, reason: 'insulte' }),
  });
  await page.locator('#vqBlocker').waitFor();
  await page.goBack();
  await inLobby(page);
  await close();
});

test('chess: Back before the match begins gives up the seat', async () => {
  const { page, close } = await open('sah');
  await page.locator('#tables [data-t]').first().click();
  await page.locator('#btnLeave').waitFor();
  await page.goBack();
  await inLobby(page);
  // If the player still had a seat, the page would open that table instead of the list.
  await page.goto(`${portal.url}/games/sah/index.html`);
  await page.locator('#tables [data-t]').first().waitFor();
  await close();
});

test('mill: a player who sits down again while the lobby is still loading stays for the match', async () => {
  const { page, close } = await open('moara');
  await page.locator('#tables [data-t]').first().click();
  await page.locator('#btnLeave').waitFor();
  await page.route(portal.url + LOBBY, () => {}); // never answers
  const returned = page.waitForRequest(/games\/moara\/index/);
  // The browser accepts no commands while a page is loading, so the page itself acts.
  await page.evaluate(() => {
    const { VeskTables, VeskCurrentTable } = window as unknown as PageScope;
    const sitDown = () => VeskTables!.goTo(VeskCurrentTable!);
    addEventListener('beforeunload', () => setTimeout(sitDown), { once: true });
    document.getElementById('btnHome')!.click();
  });
  await returned;
  await page.locator('html.in-round').waitFor({ state: 'attached' });
  await close();
});

test('chess: in a tab that opened with the game, Back gives up the seat and leads to the lobby', async () => {
  const { page: opener, close } = await open('sah');
  const [page] = await Promise.all([
    opener.waitForEvent('popup'),
    opener.evaluate(() => void window.open(location.href, '_blank', 'noopener')),
  ]);
  await page.locator('#tables [data-t]').first().click();
  await page.locator('#btnLeave').waitFor();
  await page.goBack();
  await inLobby(page);
  await close();
});

/**
 * Simulates a slow connection: after `hold`, the page gets no messages from the server. Pings still
 * arrive, because the server would otherwise disconnect the page.
 */
async function slowConnection({ page, context }: Player) {
  await context.addInitScript(() => {
    const socket = Object.getOwnPropertyDescriptor(WebSocket.prototype, 'onmessage')!;
    Object.defineProperty(WebSocket.prototype, 'onmessage', {
      set(react: (event: MessageEvent) => void) {
        socket.set!.call(this, (event: MessageEvent) => {
          const isPing = event.data === '2';
          if (window.waiting && !isPing) window.waiting.push(() => react(event));
          else react(event);
        });
      },
    });
  });
  await page.reload();
  return {
    hold: () =>
      page.evaluate(() => {
        window.waiting = [];
      }),
    /**
     * Presses Back twice, and then lets the messages arrive. Both happen at once, because the page
     * doesn't wait long for a server that doesn't answer.
     */
    backAndRelease: () =>
      page.evaluate(async () => {
        for (let presses = 0; presses < 2; presses++) {
          history.back();
          await new Promise(done => addEventListener('popstate', done, { once: true }));
        }
        const messages = window.waiting!;
        window.waiting = undefined;
        for (const receive of messages) receive();
      }),
  };
}

test('chess: a player who confirms to leave does so, even if the match began after Back', async () => {
  const player = await open('sah');
  const { page, close } = player;
  const { hold, backAndRelease } = await slowConnection(player);
  await page.locator('#tables [data-t]').first().click();
  await page.locator('#btnLeave').waitFor();
  await hold();
  const other = await open('sah');
  await other.page.locator('#tables [data-t]').first().click();
  await other.page.locator('html.in-round').waitFor({ state: 'attached' });

  await backAndRelease();
  await page.locator('#mBtns button').last().dblclick();
  await inLobby(page);
  await close();
  await other.close();
});

test('poker: Back asks even if the server has not confirmed the seat yet', async () => {
  const player = await open('poker');
  const { page, close } = player;
  const { hold, backAndRelease } = await slowConnection(player);
  await page.locator('#tables [data-t]').first().click();
  await page.locator('#biOk').waitFor();
  await hold();
  await page.click('#biOk');
  await backAndRelease();
  await page.locator('#mBtns button').last().click();
  await inLobby(page);
  await close();
});

test('pinball: Back asks even if the game has not started yet, because it is already paid', async () => {
  const { page, close } = await open('pinball');
  await page.mouse.click(1, 1);
  await page.locator('#btnPlay:enabled').waitFor();
  await page.evaluate(() => {
    document.getElementById('btnPlay')!.click();
    history.back();
  });
  await page.click('#leaveGo');
  await inLobby(page);
  await close();
});

test('pinball: Back, links and reloading ask for confirmation while a game is running', async () => {
  const { page, close } = await open('pinball');
  const questions: string[] = [];
  page.on('dialog', async dialog => {
    questions.push(dialog.type());
    await dialog.dismiss();
  });
  await page.click('#btnPlay');
  await page.locator('#btnLaunch').waitFor();
  await page.evaluate(() => void setTimeout(() => location.reload()));
  await expect.poll(() => questions).toEqual(['beforeunload']);
  await page.locator('#vqFx:not(.on)').waitFor({ state: 'attached' });

  // The question appears above an open window.
  await page.click('#btnInfo');
  await page.goBack();
  await page.click('#leaveClose');
  await page.click('#infoClose');
  await page.locator('#btnLaunch').waitFor();
  // Some phones don't show the browser's own question, so the page also asks after a link.
  await page.evaluate(() => {
    const link = document.body.appendChild(document.createElement('a'));
    link.href = '../../index.html';
    link.click();
  });
  await page.click('#leaveClose');
  await page.goBack();
  await page.click('#leaveGo');
  await inLobby(page);
  expect(questions).toHaveLength(1);
  await close();
});

test("host site: Back asks in the game's frame, where the Home button opens the account", async () => {
  const context = await newContext();
  await simulateHostSite(context, portal.url);
  const { page, close } = await openPage(`${HOST}/?dvo_joc=blackjack`, {
    context,
    allow: /status of 40\d|WebSocket|socket\.io/,
  });
  const game = page.frameLocator('#game');
  await game.locator('#tables [data-t]').first().click();
  await game.locator('#rack [aria-label="Pune 50"]').click();
  await game.locator('html.in-round').waitFor({ state: 'attached' });
  // Playwright can't wait for a page change that happens only in a frame.
  await page.evaluate(() => history.back());
  await game.locator('#mBtns button').first().click();
  await close();
});

test("phone app: the phone's back button asks before it ends a pinball game", async () => {
  const context = await newContext();
  await fakePhone(context);
  const { page, close } = await openPage(`${portal.url}/games/pinball/index.html`, { context });
  await page.click('#btnPlay');
  await page.locator('#btnLaunch').waitFor();
  await page.evaluate(() => {
    const { phoneCalls } = window as unknown as { phoneCalls: unknown[][] };
    const back = phoneCalls.find(each => each[0] === 'app' && each[2] === 'back');
    (back![3] as () => void)();
  });
  await page.click('#leaveGo');
  await inLobby(page);
  await close();
});
