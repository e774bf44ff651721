import { afterAll, beforeAll, expect, test } from 'vitest';
import type { VeskProfile as Profile } from '../site/player/profile.ts';
import { closeBrowser, newContext, openPage, type Player } from './kit/browser.ts';
import { audit, simulateCrowd } from './kit/crowd.ts';
import { acceptInvite } from './kit/invites.ts';
import { openPortal } from './kit/portal.ts';

/** Global of the pages, used inside `page.evaluate`. */
declare const VeskProfile: typeof Profile;

let portal: Awaited<ReturnType<typeof openPortal>>;

beforeAll(async () => {
  portal = await openPortal({ limits: {} }); // no rate limits: the simulated players are faster than people
});
afterAll(async () => {
  await closeBrowser();
  await portal.close();
});

const game = () => `${portal.url}/games/vpoker/index.html`;

const door = (name: string, body: object) =>
  fetch(`${portal.url}/door/${name}`, {
    method: 'POST',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify(body),
  });

const start = ({ page }: Player) =>
  page.evaluate(async () => {
    const { credit } = await VeskProfile.ready();
    return { mode: VeskProfile.mode, credit, id: VeskProfile.user()!.id };
  });

test('video poker: a server restart during a hand neither loses a stake nor pays a win twice', async () => {
  const player = await openPage(game(), { allow: /ERR_|status of 400|WebSocket/ });
  const { page } = player;
  expect(await start(player)).toMatchObject({ mode: 'remote', credit: 2000 });
  const act = (operation: 'draw' | 'collect') =>
    page.evaluate(async name => {
      const poker = VeskProfile.vpoker();
      const reply = name === 'draw' ? poker.draw([true, true, true, true, true]) : poker.collect();
      return reply.catch((error: { code: string }) => error.code);
    }, operation);

  const dealt = await page.evaluate(() => VeskProfile.vpoker().deal(5));
  expect(dealt.profile.credit).toBe(1995);
  await portal.stop();
  expect(await act('draw')).toBe('network');

  await portal.startAgain();
  await page.waitForFunction(() => VeskProfile.io?.connected);
  expect(await act('draw')).toMatchObject({ profile: { credit: 1995 } });
  expect(await act('draw')).toBe('not_dealt');
  await act('collect');
  const credit = await page.evaluate(async () => (await VeskProfile.refresh(true)).credit);
  await player.close();

  await portal.stop();
  expect(audit(portal.data)).toMatchObject({ credit, ledger: credit, wrong: 0 });
  await portal.startAgain();
});

test('demo credit stays separate from the credit of the account', async () => {
  const context = await newContext({ demo: true });
  const demo = await openPage(game(), { context, demo: true });
  expect(await start(demo)).toEqual({ mode: 'local', credit: 2000, id: 0 });
  await demo.page.evaluate(() => VeskProfile.localCredit(-700));
  await demo.page.reload();
  expect(await start(demo)).toMatchObject({ mode: 'local', credit: 1300 });

  await context.unrouteAll();
  await demo.page.reload();
  expect(await start(demo)).toMatchObject({ mode: 'remote', credit: 2000 });
  await demo.close();
});

const waitForBlocker = ({ page }: Player, text: string) =>
  page.locator('#vqBlocker').getByText(text).waitFor();
const retry = ({ page }: Player) => page.getByRole('button', { name: 'ÎNCEARCĂ DIN NOU' }).click();

test('signing out also applies to other open pages, and to those that the browser keeps for Back', async () => {
  // The other page's requests are refused, because its session has ended, too.
  const player = await openPage(game());
  const { page } = player;
  const member = await page.evaluate(async () => {
    await VeskProfile.ready();
    return (await VeskProfile.auth.register('back@example.org', 'secret-1', 'Ana')).user.id;
  });
  const goBack = () =>
    page.evaluate(() => {
      dispatchEvent(new PageTransitionEvent('pageshow', { persisted: true }));
    });
  const other = await openPage(game(), player);
  await goBack();
  expect((await start(player)).id).toBe(member);
  await other.page.evaluate(() => VeskProfile.auth.logout());
  await page.getByText('AI FOST DECONECTAT').waitFor();
  expect(await page.locator('body').innerText()).toMatch(/^\s*AI FOST DECONECTAT/);
  const reloaded = page.waitForEvent('load');
  await goBack();
  await reloaded;
  expect((await start(player)).id).not.toBe(member);

  // The page on which the player has signed out still shows the account, too.
  const left = page.waitForEvent('load');
  await page.evaluate(() => VeskProfile.auth.logout());
  await goBack();
  await left;
  await player.close();
});

test('a link with a user name in the address opens the page as usual, with the account', async () => {
  const { page, close } = await openPage(game().replace('//', '//somebody:secret@'));
  await page.waitForFunction(() => !document.URL.includes('@') && VeskProfile.mode === 'remote');
  await close();
});

test('another site has no control over a window of the portal that it has opened', async () => {
  const { page, close } = await openPage(game().replace('127.0.0.1', 'localhost'));
  const [opened] = await Promise.all([
    page.waitForEvent('popup'),
    page.evaluate(address => void open(address), game()),
  ]);
  await opened.waitForURL(game());
  expect(await opened.evaluate(() => window.opener === null)).toBe(true);
  await close();
});

test('registering and changing the password end copied sessions, while the open pages of the player go on', async () => {
  const player = await openPage(game());
  const { page } = player;
  await start(player);
  const other = await openPage(game(), player);
  await start(other);
  for (const endSession of [
    () => VeskProfile.auth.register('copied@example.org', 'secret-1', 'Ana'),
    () => VeskProfile.auth.changePassword('secret-1', 'secret-2'),
  ]) {
    for (const each of [page, other.page])
      await each.waitForFunction(() => VeskProfile.io?.connected);
    const copied = await page.evaluate(() => VeskProfile.authToken());
    await page.evaluate(endSession);
    const headers = { authorization: `Bearer ${copied}` };
    expect((await fetch(`${portal.url}/api/me`, { headers })).status).toBe(401);
    for (const each of [page, other.page]) {
      await each.waitForFunction(old => VeskProfile.authToken() !== old, copied);
      await each.waitForFunction(() => VeskProfile.io?.connected);
      await each.evaluate(() => VeskProfile.setName('Maria'));
      expect(await each.locator('#vqBlocker').count()).toBe(0);
    }
  }
  await player.close();
});

test('a page without connection or in maintenance shows the reason and a retry button; a banned player sees only the reason', async () => {
  const context = await newContext({ demo: true });
  const framed = { context, demo: true, allow: /status of (403|503)/ };
  const player = await openPage(`${game()}?embedded=1`, framed);
  await waitForBlocker(player, 'Nu mă pot conecta la server. Verifică internetul');
  await context.unrouteAll();
  await retry(player);
  const { id } = await start(player);
  await player.page.waitForFunction(() => VeskProfile.io?.connected);

  await door('settings', { maintenance: { on: true, message: 'Revenim la 12.' } });
  await waitForBlocker(player, 'Revenim la 12.');
  await door('settings', { maintenance: { on: false } });
  await Promise.all([player.page.waitForEvent('load'), retry(player)]);
  await player.page.waitForFunction(() => VeskProfile.io?.connected);

  await door('ban', { player: id, reason: 'insulte' });
  await waitForBlocker(player, 'Contul a fost blocat: insulte');
  expect(await player.page.locator('#vqBlocker button').count()).toBe(0);
  await player.page.reload();
  await waitForBlocker(player, 'Contul a fost blocat: insulte');
  await player.close();
});

test('simultaneous requests from two devices per player keep credit and ledger equal', async () => {
  expect((await simulateCrowd(portal.url, { players: 12, seconds: 2 })).stale).toBe(0);
  await portal.stop();
  const books = audit(portal.data);
  expect(books).toMatchObject({ credit: books.ledger, wrong: 0, welcomedTwice: 0 });
  await portal.startAgain();
});

test('two players become friends, exchange messages and invite each other', async () => {
  const [ana, ion] = await Promise.all([openPage(game()), openPage(game())]);
  const names = [
    [ana, 'Ana'],
    [ion, 'Ion'],
  ] as const;
  const ids = await Promise.all(
    names.map(async ([player, name]) => {
      const { id } = await start(player);
      await player.page.evaluate(text => VeskProfile.setName(text), name);
      await player.page.waitForFunction(() => VeskProfile.io?.connected);
      return id;
    }),
  );
  const befriend = ({ page }: Player, id: number) =>
    page.evaluate(async friend => {
      const { base, token } = VeskProfile.connection();
      const headers = { authorization: `Bearer ${token}` };
      await fetch(`${base}/api/friends/${friend}`, { method: 'POST', headers });
    }, id);
  await befriend(ana, ids[1]);
  await befriend(ion, ids[0]);
  expect(await ana.page.evaluate(async () => [...(await VeskProfile.friendSet())])).toEqual([
    ids[1],
  ]);

  await ana.page.evaluate(id => VeskProfile.sendMessage(id, 'Joci <b>ceva</b>?'), ids[1]);
  await ion.page.getByText('Joci <b>ceva</b>?').waitFor();
  await ion.page.evaluate(id => VeskProfile.sendMessage(id, 'Da!'), ids[0]);
  await ana.page.getByText('Da!').waitFor();

  await ana.page.evaluate(id => VeskProfile.invite(id), ids[1]);
  await ion.page.getByText('te cheamă la').waitFor();
  await acceptInvite(ion.page);
  await ana.page.getByText('a acceptat invitația ta').waitFor();
  await Promise.all([ana.close(), ion.close()]);
});
