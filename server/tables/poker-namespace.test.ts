import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { record } from '../../logic/base/input.ts';
import type { PokerTableSummary, PokerView } from '../../logic/poker/view.ts';
import { seeded } from '../../tests/kit/chance.ts';
import { befriend, type Client, newClient } from '../../tests/kit/client.ts';
import { openPortal } from '../../tests/kit/portal.ts';
import { openTestHub, type TestPlayer } from '../testing/hub.ts';
import { pokerNamespace } from './poker-namespace.ts';

test('no chips are lost by hands, rebuys, leaving players, maintenance or a server stop', async () => {
  vi.useFakeTimers();
  const rnd = seeded(11);
  const hub = openTestHub('poker', pokerNamespace('poker', 'pokerlive'), rnd);
  // Computer players are switched off, because they would change the total number of chips.
  Object.assign(hub.settings.poker as object, { bots: false });
  const sum = (sql: string) => hub.store.get<{ n: number }>(`SELECT ${sql} AS n`)?.n ?? 0;
  const rows = () => hub.namespace.listRows?.() as PokerTableSummary[];
  const players = Array.from({ length: 9 }, () => hub.newPlayer(5000));
  const one = <T>(items: T[]): T => items[Math.floor(rnd() * items.length)];
  const ask = async (player: TestPlayer, request: string, data = {}) =>
    record(await player.ask(request, data).catch(error => ({ error: error.message })));

  const moved: unknown[] = [];
  for (const player of players) {
    moved.push((await ask(player, 'sit', { id: 'p1', seat: 2, buyIn: 600 })).movedTo);
  }
  // The first table has six seats, so the seventh player gets one at another table of the same
  // kind.
  expect(moved.slice(5, 7)).toEqual([undefined, 'Masa Începătorilor 2']);
  expect(rows().map(({ id, players }) => [id, players])).toEqual([
    ['p1', 6],
    ['p1-2', 3],
    ['p2', 0],
    ['p3', 0],
  ]);

  const had = '(SELECT sum(credit) FROM players)';
  const onTables = '(SELECT sum(amount) FROM open_stakes)';
  const given = () =>
    sum("(SELECT sum(amount) FROM ledger WHERE kind IN ('start', 'level_bonus'))");
  for (let step = 0; step < 2500; step++) {
    // If the server crashed at this moment, all chips on the tables would be refunded.
    expect(sum(had) + sum(onTables)).toBe(given());
    const player = one(players);
    const mood = rnd();
    if (mood < 0.01) await ask(player, 'leave');
    else if (mood < 0.04) await ask(player, 'sit', { id: 'p1', buyIn: one([200, 1000, 700.5]) });
    else if (mood < 0.07) await ask(player, 'rebuy', { amount: one([50, 300, -5, 0.5, '9']) });
    else if (mood < 0.08) await ask(player, 'sitback');
    else if (mood < 0.081) {
      // Maintenance may begin at any point of a hand, and has to refund all chips.
      hub.namespace.onMaintenance?.();
      expect(sum('(SELECT count(*) FROM open_stakes)')).toBe(0);
    } else {
      const hosted = hub.namespace.seatedAt?.(player.id);
      const view = hosted?.view(player.id) as PokerView | undefined;
      const amount = one([30, 77.7, 5000]);
      if (view?.opts) await ask(player, 'act', { action: one(['call', 'raise', 'fold']), amount });
      else await vi.advanceTimersByTimeAsync(700);
    }
  }
  expect(sum("(SELECT sum(rounds) FROM tallies WHERE game = 'poker')")).toBeGreaterThan(100);

  await vi.advanceTimersByTimeAsync(300_000);
  expect(sum(onTables)).toBeGreaterThan(0);

  const closed = hub.namespace.close?.();
  await vi.advanceTimersByTimeAsync(10_000);
  await closed;
  expect([sum('(SELECT count(*) FROM open_stakes)'), sum(had)]).toEqual([0, given()]);
  await hub.close();
  vi.useRealTimers();
});

test('the last seat is reserved for a friend on the way, who must be able to pay for it', async () => {
  const hub = openTestHub('poker', pokerNamespace('poker'), seeded(1));
  hub.set({ poker: { bots: false, autoTables: false } });
  const [dan, poor, late, ...others] = [600, 100, 600, 600, 600, 600, 600, 600].map(hub.newPlayer);
  const sit = (player: TestPlayer) => player.ask('sit', { id: 'p1', buyIn: 600 });
  for (const other of others) await sit(other);
  const welcome = ({ id }: TestPlayer) => hub.namespace.acceptInvite?.(id, 'p1', {});
  expect(() => welcome(poor)).toThrow('Ai nevoie de cel puțin 200 credite');
  welcome(dan);
  expect(() => welcome(late)).toThrow('Masa este plină.');
  await expect(sit(late)).rejects.toThrow('Masa este plină.');
  await sit(dan);
  expect(hub.namespace.seatedAt?.(dan.id)?.id).toBe('p1');
  await hub.close();
});

let portal: Awaited<ReturnType<typeof openPortal>>;
let ana: Client;
let dan: Client;
let eva: Client;
beforeAll(async () => {
  portal = await openPortal();
  [ana, dan, eva] = await Promise.all([1, 2, 3].map(() => newClient(portal.url)));
  await befriend(ana, dan);
});
afterAll(async () => {
  for (const caller of [ana, dan, eva]) caller.close();
  await portal.close();
});

test('only the owner and invited friends can see and join a private table', async () => {
  const open = async (caller: Client) => {
    const page = await caller.connect('', '/pokerro');
    const ask = (request: string, data: object = {}) => page.socket.emitWithAck(request, data);
    return { ...page, ask, list: async () => (await ask('lobby')).tables.slice(3) };
  };
  const [hers, his, others] = [await open(ana), await open(dan), await open(eva)];
  const shell = await dan.connect();

  const wish = { name: '  Seara\n noastră ', seats: 3, level: 1 };
  const made = await hers.ask('privCreate', { ...wish, invite: [dan.id, eva.id, ana.id, 'x'] });
  expect(made).toMatchObject({
    ok: true,
    invited: 1, // the others aren't friends
    table: { name: 'Seara noastră', sb: 10, bb: 20, minBuy: 200, maxBuy: 2000 },
  });
  const { id } = made;
  expect(await shell.next('invite')).toMatchObject({ game: 'pokerro', tableId: id });
  expect(await his.list()).toMatchObject([{ id, priv: true, mine: false, invitedN: 1 }]);
  expect(await others.list()).toEqual([]);
  for (const request of ['watch', 'sit', 'privInfo']) {
    expect(await others.ask(request, { id, buyIn: 200 })).toMatchObject({ ok: false });
  }
  for (const request of ['privInvite', 'privRemove', 'privRename', 'privClose']) {
    expect(await his.ask(request, { id: ana.id, ids: [] })).toMatchObject({ ok: false });
  }

  expect(await his.ask('sit', { id, seat: 2, buyIn: 500 })).toMatchObject({
    ok: true,
    credit: 1500,
    state: { you: 2, players: 1, priv: { mine: false, ownerName: 'Jucător' } },
  });
  expect(await hers.ask('privInfo', { id })).toMatchObject({
    info: { mine: true, invited: [{ id: dan.id, seated: true }] },
  });

  await hers.ask('sit', { id, seat: 0, buyIn: 300 });
  await hers.next('state');
  expect(await hers.ask('privRemove', { id: dan.id })).toMatchObject({ info: { invited: [] } });
  expect(await his.next('privKicked')).toEqual({ name: 'Seara noastră' });
  expect(await his.next('left')).toEqual({ id, chips: 500, credit: 2000 });
  expect(await his.ask('watch', { id })).toMatchObject({ ok: false });
  // After a new invitation, Dan may join again, whether or not Ana has a seat.
  for (const stand of [() => {}, () => hers.ask('leave')]) {
    await stand();
    await hers.ask('privRemove', { id: dan.id });
    await ana.post(`/api/friends/${dan.id}/invite`, { url: `/games/pokerro/?table=${id}` });
    expect(await his.ask('watch', { id })).toMatchObject({ ok: true });
  }
  await his.next('privKicked');
  await hers.ask('watch', { id });
  expect(await his.ask('sit', { id, seat: 2, buyIn: 500 })).toMatchObject({ ok: true });
  await ana.ask('DELETE', `/api/friends/${dan.id}`);
  expect(await his.next('privKicked')).toEqual({ name: 'Seara noastră' });
  expect(await his.next('left')).toMatchObject({ chips: 500, credit: 2000 });
  expect(await hers.ask('privInfo', { id })).toMatchObject({ info: { invited: [] } });
  for (const [request, data] of Object.entries({ watch: { id }, chat: { text: 'Și eu?' } }))
    expect(await his.ask(request, data)).toMatchObject({ ok: false });
  await hers.ask('sit', { id, seat: 0, buyIn: 300 });

  expect(await hers.ask('privClose')).toEqual({ ok: true });
  expect(await hers.next('left')).toEqual({ id, chips: 300, credit: 2000 });
  expect(await hers.list()).toEqual([]);
});

test('a guest at a friend’s private table can open another one and invite friends', async () => {
  const [eva, ion, dora] = await Promise.all([1, 2, 3].map(() => newClient(portal.url)));
  await befriend(eva, ion);
  await befriend(ion, dora);
  const [hers, his] = [await eva.connect('poker', '/poker'), await ion.connect('poker', '/poker')];
  const news = await dora.connect();
  const wish = { name: '', seats: 4, level: 0 };
  const { id } = await hers.socket.emitWithAck('privCreate', { ...wish, invite: [ion.id] });
  expect(await his.socket.emitWithAck('sit', { id, buyIn: 100 })).toMatchObject({ ok: true });
  const own = await his.socket.emitWithAck('privCreate', { ...wish, invite: [dora.id] });
  expect(own).toMatchObject({ ok: true, invited: 1 });
  expect(await news.next('invite')).toMatchObject({ tableId: own.id });
  for (const caller of [eva, ion, dora]) caller.close();
});

test('a player with chips at a table has to leave it before accepting an invitation to another', async () => {
  await befriend(ana, eva);
  const [hers, his] = [await ana.connect('poker', '/poker'), await eva.connect('poker', '/poker')];
  const news = await eva.connect('poker');
  const sit = (page: typeof hers, id: string, buyIn: number) =>
    page.socket.emitWithAck('sit', { id, buyIn });
  expect(await sit(hers, 'p2', 1000)).toMatchObject({ ok: true });
  expect(await sit(his, 'p1', 200)).toMatchObject({ ok: true });
  await ana.post(`/api/friends/${eva.id}/invite`, { url: '/games/poker/?table=p2' });
  const { msgId } = await news.next('invite');
  const reply = `/api/invites/${msgId}/reply`;
  expect(await eva.refused(reply, { accept: true })).toBe('Stai deja la Masa Începătorilor.');
  await his.socket.emitWithAck('leave', {});
  expect(await eva.post(reply, { accept: true })).toEqual({ game: 'poker', tableId: 'p2' });
});
