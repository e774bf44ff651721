import { afterAll, beforeAll, expect, test } from 'vitest';
import { newClient } from '../../../tests/kit/client.ts';
import { openPortal } from '../../../tests/kit/portal.ts';

let portal: Awaited<ReturnType<typeof openPortal>>;
beforeAll(async () => {
  // Computer players are switched off, because they could take a player's seat first.
  const pokerTourney = { seats: 2, minEntrants: 4, stack: 300, fillBots: false };
  portal = await openPortal({ settings: { pokerTourney } });
});
afterAll(() => portal.close());

const door = (name: string, body: object) =>
  fetch(`${portal.url}/door/${name}`, {
    method: 'POST',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify(body),
  });

test('a player is sent from table to table, and a restart refunds the entry fee', async () => {
  const [ana, ...absent] = await Promise.all([1, 2, 3, 4].map(() => newClient(portal.url)));
  const connect = async (caller = ana) => {
    const page = await caller.connect('', '/pokerturneu');
    const ask = (request: string, data: object = {}) => page.socket.emitWithAck(request, data);
    return { ...page, ask };
  };
  const credit = async () => (await ana.get('/api/me')).user.credit;
  const before = await credit();
  const lobby = await connect();
  expect(await lobby.ask('register', { table: 1, seat: 0 })).toMatchObject({
    ok: true,
    credit: before - 100,
    current: { me: 'reg' },
  });
  for (const caller of absent) {
    expect(await (await connect(caller)).ask('register')).toMatchObject({ ok: true });
    caller.close();
  }
  await portal.stop();
  await portal.startAgain();
  const page = await connect();
  const { current } = await page.ask('info');
  expect(current).toMatchObject({ state: 'reg', me: 'reg', humans: 4 });
  expect(current.tables[1].players[0]).toMatchObject({ me: true });
  expect(await credit()).toBe(before - 100);

  await door('clock', { at: current.startAt });
  expect(await page.next('tStart')).toMatchObject({ table: 'turneu-2', back: false });
  const { state, mine } = await page.ask('watch');
  expect(mine).toBe(true);
  expect(state).toMatchObject({ you: 0, tour: { entrants: 4, left: 4, rank: expect.any(Number) } });
  page.socket.on('state', ({ opts }) => opts && page.socket.emit('act', { action: 'fold' }));
  // The first hand waits less than a minute for the absent players.
  await door('clock', { by: 60_000 });
  await expect.poll(async () => (await page.next('state')).tour.startIn).toBe(0);
  const second = await connect();
  await second.ask('info');
  expect(await second.next('tStart')).toMatchObject({ table: 'turneu-2', back: true });
  // After two hours, the blinds are as high as a whole stack, so a single hand eliminates a player.
  await door('clock', { by: 7_200_000 });
  await expect.poll(async () => (await page.next('state')).name).toBe('MASA FINALĂ');

  await portal.stop();
  await portal.startAgain();
  expect(await credit()).toBe(before);
  const again = await connect();
  expect((await again.ask('info')).current).toMatchObject({ state: 'reg', me: '' });
  expect(await again.next('tCancel')).toEqual({ why: 'Serverul a fost repornit.' });
  ana.close();
});

test('a changed entry fee never costs registered players more', async () => {
  const ana = await newClient(portal.url);
  const credit = async () => (await ana.get('/api/me')).user.credit;
  const before = await credit();
  const setFee = (fee: number) => door('settings', { tourneyTable: { fee } });
  const { socket } = await ana.connect('', '/turnee');
  await socket.emitWithAck('register', { game: 'table' });
  expect(await credit()).toBe(before - 100);
  await setFee(40);
  expect(await credit()).toBe(before - 40);

  await setFee(900);
  await portal.stop();
  await portal.startAgain();
  expect(await credit()).toBe(before - 40);
  const back = await ana.connect('', '/turnee');
  const { current } = await back.socket.emitWithAck('unregister', { game: 'table' });
  expect(current.me).toBeNull();
  expect(await credit()).toBe(before);
  ana.close();
});
