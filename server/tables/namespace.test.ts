import { afterAll, beforeAll, expect, test } from 'vitest';
import { befriend, type Client, newClient } from '../../tests/kit/client.ts';
import { openPortal } from '../../tests/kit/portal.ts';

let portal: Awaited<ReturnType<typeof openPortal>>;
let ana: Client;
let dan: Client;
beforeAll(async () => {
  portal = await openPortal();
  [ana, dan] = [await newClient(portal.url), await newClient(portal.url)];
});
afterAll(async () => {
  ana.close();
  dan.close();
  await portal.close();
});

type Page = Awaited<ReturnType<Client['connect']>>;
const ask = ({ socket }: Page, request: string, data: object = {}) =>
  socket.emitWithAck(request, data);

test('the chat of a table reaches everybody there, including the writer and later visitors', async () => {
  const [hers, his] = [await ana.connect('', '/roulette'), await dan.connect('', '/roulette')];
  expect(await ask(hers, 'chat', { text: 'Salut' })).toMatchObject({ ok: false });
  expect(await ask(hers, 'watch', { id: 'nowhere' })).toEqual({
    ok: false,
    error: 'Masa nu există.',
  });
  await ask(hers, 'watch', { id: 'r1' });
  await hers.next('chatHistory');
  expect(await ask(hers, 'chat', { text: ' Salut,\n lume! ' })).toEqual({ ok: true });
  const message = { pid: ana.id, name: 'Jucător', text: 'Salut, lume!', ts: expect.any(Number) };
  expect(await hers.next('chat')).toEqual(message);

  await ask(his, 'watch', { id: 'r1' });
  expect(await his.next('chatHistory')).toEqual([message]);
  for (const text of ['', 'x'.repeat(141), 'ești un Tampit!', 42]) {
    expect(await ask(his, 'chat', { text })).toMatchObject({ ok: false });
  }
  expect(await ask(his, 'chat', { text: 'Populația crește' })).toEqual({ ok: true });
});

test('when a player sits down, friends, spectators and pages with the table list see it', async () => {
  const [hers, his] = [await ana.connect('', '/roulette'), await dan.connect('', '/roulette')];
  await ana.connect('roulette');
  await befriend(ana, dan);
  const list = await dan.connect('', '/roulette');
  for (const page of [his, list]) await ask(page, 'lobby');
  await ask(his, 'watch', { id: 'r1' });
  // Ignores table lists that the page received before it began to watch the table.
  his.pushed.length = 0;
  expect(await ask(hers, 'sit', { id: 'r1' })).toMatchObject({ ok: true, state: { ev: [] } });

  expect((await his.next('state')).ev[0]).toMatchObject({ t: 'join', name: 'Jucător' });
  // A list sent before the seat was taken may arrive first.
  await list.next('lobby', ({ tables }) =>
    tables.some(
      (table: { id: string; players: number }) => table.id === 'r1' && table.players === 1,
    ),
  );
  expect(his.pushed.map(([event]) => event)).not.toContain('lobby');
  expect(await ask(hers, 'lobby')).toMatchObject({ seatedAt: 'r1', credit: 2000, enabled: true });
  expect((await dan.get('/api/friends')).friends[0].where).toMatchObject({
    game: 'roulette',
    tableId: 'r1',
  });
});

test('a player counts as away when the page with the seat closes, even if another page is open', async () => {
  const [list, hers] = [await ana.connect('', '/sah'), await ana.connect('', '/sah')];
  const his = await dan.connect('', '/sah');
  await ask(list, 'lobby');
  await ask(hers, 'sit', { id: 'sh1' });
  await ask(his, 'watch', { id: 'sh1' });
  hers.socket.disconnect();
  await expect
    .poll(async () => (await ask(his, 'watch', { id: 'sh1' })).state.seats[0])
    .toMatchObject({ away: 'lost' });
  await ask(list, 'leave', { id: 'sh1' });
  for (const { socket } of [list, his]) socket.disconnect();
});

test('each player at a betting table receives their own view of it', async () => {
  const pages = [await ana.connect('', '/baccarat'), await dan.connect('', '/baccarat')];
  for (const page of pages) await ask(page, 'sit', { id: 'c1' });
  await ask(pages[0], 'bets', { bets: { player: 30 } });
  await ask(pages[1], 'bets', { bets: { tie: 20 } });
  for (const page of pages) {
    const isLast = ({ ev }: { ev: object[] }) => JSON.stringify(ev).includes('"total":20');
    const { timeLeft, ev, ...told } = await page.next('state', isLast);
    const { state } = await ask(page, 'watch', { id: 'c1' });
    expect({ ...told, timeLeft: state.timeLeft, ev: [] }).toEqual(state);
  }
});

test('a player who deletes the account while waiting for a seat is skipped', async () => {
  const callers = [];
  const pages = [];
  for (let i = 0; i < 4; i++) {
    const caller = await newClient(portal.url);
    const page = await caller.connect('', '/sah');
    await ask(page, 'sit', { id: 'sh1' });
    callers.push(caller);
    pages.push(page);
  }
  await callers[2].post('/api/auth/delete', { confirm: 'STERGE' });
  await ask(pages[0], 'leave');
  expect(await pages[3].next('seated')).toEqual({ id: 'sh1', fromQueue: true });
  for (const caller of callers) caller.close();
});
