import { afterAll, beforeAll, expect, test } from 'vitest';
import type { VeskProfile as Profile } from '../site/player/profile.ts';
import { closeBrowser } from './kit/browser.ts';
import { keepBotsAway } from './kit/chess.ts';
import { type Client, newClient } from './kit/client.ts';
import { acceptInvite } from './kit/invites.ts';
import { openPortal } from './kit/portal.ts';
import { SLOT, TABLE, visit } from './kit/visit.ts';

/** Global of the pages, used inside `page.evaluate`. */
declare const VeskProfile: typeof Profile;

let portal: Awaited<ReturnType<typeof openPortal>>;
let ana: Client;
let ion: Client;
beforeAll(async () => {
  portal = await openPortal({
    settings: { poker: { botsPerTable: 0 }, roulette: { betSec: 300 } },
  });
  await keepBotsAway(portal.url);
  [ana, ion] = [await newClient(portal.url), await newClient(portal.url)];
  await ana.post('/api/me/name', { name: 'Ana' });
});
afterAll(async () => {
  for (const caller of [ana, ion]) caller.close();
  await closeBrowser();
  await portal.close();
});

/** Opens a page as a new player and makes this player and the inviter friends. */
async function visitFriend(address: string, allow?: RegExp, inviter = ana) {
  const friend = await visit(portal.url + address, { allow });
  const me = await friend.page.evaluate(() => ({
    id: VeskProfile.user()!.id,
    token: VeskProfile.connection().token,
  }));
  await inviter.post(`/api/friends/${me.id}`);
  await fetch(`${portal.url}/api/friends/${inviter.id}`, {
    method: 'POST',
    headers: { authorization: `Bearer ${me.token}` },
  });
  return { ...friend, id: me.id };
}

test('invitation during a match: the player leaves the match only if the new table has a free seat', async () => {
  // If the inviter isn't at the table, the server refuses to accept the invitation with status 409.
  const dan = await visitFriend(TABLE, /409/);
  const { page, id } = dan;
  await ana.connect('sah');
  const [inviterTable, others] = [
    await ana.connect('sah', '/sah'),
    await ion.connect('sah', '/sah'),
  ];
  const credit = () => page.evaluate(() => VeskProfile.get().credit);
  const invite = async () => {
    await inviterTable.socket.emitWithAck('sit', { id: 'sh2' });
    await ana.post(`/api/friends/${id}/invite`, { url: '/games/sah/?table=sh2' });
    await page.locator('.notice', { hasText: 'miza 250' }).waitFor();
  };
  const accept = async () => {
    await acceptInvite(page);
    await page.getByRole('button', { name: 'PLEC' }).click();
  };

  await page.click('[data-t="sh1"]');
  await page.waitForSelector('#waitBox');
  await others.socket.emitWithAck('sit', { id: 'sh1' });
  await page.waitForSelector('html.in-round', { state: 'attached' });

  // The inviter has left the table before the invitation is accepted.
  await invite();
  await inviterTable.socket.emitWithAck('leave', {});
  await accept();
  await page.getByText('nu e în joc acum').waitFor();
  expect(await page.textContent('#tLimits')).toContain('Miză 50');
  await expect.poll(credit).toBe(1950);

  // An open window must not hide the next invitation, which can be sent after 20 seconds.
  await ana.post('/door/clock', { by: 20_000 });
  await page.click('#btnSocial');
  await invite();
  await accept();
  await page.waitForSelector('#tLimits:has-text("Miză 250")', { state: 'attached' });
  await page.waitForSelector('#waitBox', { state: 'hidden' });
  await expect.poll(credit).toBe(1700);
  expect(await page.isHidden('#lobby')).toBe(true);
  await dan.close();
});

test('invitation at a poker table between hands: the chips are refunded before the new game opens', async () => {
  const dan = await visitFriend('/games/poker/index.html');
  const { page, id } = dan;
  await page.click('#tables [data-t="p1"]');
  await page.click('#biOk');
  await page.waitForSelector('.seat.me > .who');
  await ana.connect('dacii');
  await ana.post(`/api/friends/${id}/invite`, { url: SLOT });
  await acceptInvite(page);
  await page.getByRole('button', { name: 'DA, MĂ RIDIC' }).click();
  await page.waitForURL(`${portal.url}${SLOT}`);
  expect(await page.evaluate(() => VeskProfile.ready().then(() => VeskProfile.get().credit))).toBe(
    2000,
  );
  await dan.close();
});

test("roulette: the link to a friend's game refunds the open bet before the game opens", async () => {
  const dan = await visitFriend('/games/roulette/index.html');
  const { page } = dan;
  await page.click('#tables [data-t="r1"]');
  await page.click('[aria-label="Pariu roșu"]');
  await page.waitForSelector('html.in-round', { state: 'attached' });
  await ana.connect('dacii');
  await page.click('#btnSocial');
  await page.getByText('PRIETENI', { exact: true }).click();
  await page.click('.soc-name');
  await page.getByRole('link', { name: 'JOACĂ ȘI TU' }).click();
  await page.waitForURL(`${portal.url}${SLOT}`);
  expect(await page.evaluate(() => VeskProfile.ready().then(() => VeskProfile.get().credit))).toBe(
    2000,
  );
  await dan.close();
});

test('invitation during a pinball game: the game is lost only if the inviter is there', async () => {
  // If the sender has no game open, the server refuses the invitation with status 409.
  const eva = await newClient(portal.url);
  const dan = await visitFriend('/games/pinball/index.html', /409/, eva);
  const { page, id } = dan;
  const isEvaOnline = () =>
    page.evaluate(async () => {
      const headers = { authorization: `Bearer ${VeskProfile.connection().token}` };
      const { friends } = await (await fetch('/api/friends', { headers })).json();
      return friends[0].online;
    });
  const sit = async () => {
    await eva.connect('sah');
    const table = await eva.connect('sah', '/sah');
    await table.socket.emitWithAck('sit', { id: 'sh3' });
  };
  const accept = async () => {
    await acceptInvite(page);
    await page.click('#leaveGo');
  };
  await sit();
  await page.click('#btnPlay');
  await page.locator('#btnLaunch').waitFor();
  await eva.post(`/api/friends/${id}/invite`, { url: '/games/sah/?table=sh3' });
  await page.getByRole('button', { name: 'VIN!' }).waitFor();
  eva.close();
  await expect.poll(isEvaOnline).toBe(false);
  await accept();
  await page.getByText('nu e în joc acum').waitFor();
  expect(await page.isVisible('#btnLaunch')).toBe(true);

  await sit();
  await accept();
  await page.waitForURL(/\/games\/sah\//);
  eva.close();
  await dan.close();
});
