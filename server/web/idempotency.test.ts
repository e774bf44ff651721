import { afterAll, beforeAll, expect, test } from 'vitest';
import { newClient } from '../../tests/kit/client.ts';
import { openPortal } from '../../tests/kit/portal.ts';

let portal: Awaited<ReturnType<typeof openPortal>>;
beforeAll(async () => {
  portal = await openPortal();
});
afterAll(() => portal.close());

const SPIN = { lines: 5, bet: 1 };

test('a repeated call is executed once, even while the first one is still running', async () => {
  const ana = await newClient(portal.url);
  const spin = (call: string) => ana.ask('POST', '/api/slot/fructe/spin', SPIN, call);
  const [first, again] = await Promise.all([spin('one'), spin('one')]);
  expect(again).toEqual(first);
  expect(await spin('one')).toEqual(first);
  expect((await ana.get('/api/me')).user).toMatchObject({ spins: 1, played: 5 });

  const { data } = await spin('two');
  expect(data.profile.spins).toBe(2);
  // The same id sent by another player belongs to a different call.
  const dan = await newClient(portal.url);
  const his = await dan.ask('POST', '/api/slot/fructe/spin', SPIN, 'two');
  expect(his.data.profile).toMatchObject({ spins: 1, played: 5 });
});

test('a repeated call that was refused is refused again', async () => {
  const ana = await newClient(portal.url);
  const gamble = () => ana.ask('POST', '/api/slot/fructe/gamble', { red: true }, 'early');
  const refused = await gamble();
  expect(refused.status).toBe(400);
  while (!(await ana.post('/api/slot/fructe/spin', SPIN)).win);
  expect(await gamble()).toEqual(refused);
});

test("calls repeated after a restart aren't charged again", async () => {
  const ana = await newClient(portal.url);
  const buy = (call: string) => ana.ask('POST', '/api/pinball/start', { stake: 50 }, call);
  const bought = [await buy('one page'), await buy('another page')];
  await portal.stop();
  await portal.startAgain();
  expect([await buy('one page'), await buy('another page')]).toEqual(bought);
  expect((await ana.get('/api/me')).user.credit).toBe(1900);
  expect((await buy('a new game')).data.gid).not.toBe(bought[1].data.gid);
  expect((await ana.get('/api/me')).user.credit).toBe(1850);
});

test('a buy-in sent twice is charged once', async () => {
  const ana = await newClient(portal.url);
  const { socket } = await ana.connect('poker', '/poker');
  const ask = (request: string, data: object) => socket.emitWithAck(request, data);
  const { tables } = await ask('lobby', {});
  const { id, minBuy } = tables[0];
  const sit = { id, buyIn: minBuy, call: 'sit' };
  const [seated, again] = await Promise.all([ask('sit', sit), ask('sit', sit)]);
  expect(seated.ok).toBe(true);
  expect(again).toEqual(seated);
  expect((await ana.get('/api/me')).user.credit).toBe(2000 - minBuy);
  ana.close();
});
