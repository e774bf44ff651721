import { afterAll, beforeAll, expect, test } from 'vitest';
import { befriend, type Client, newClient } from '../../tests/kit/client.ts';
import { eventually } from '../../tests/kit/eventually.ts';
import { openPortal } from '../../tests/kit/portal.ts';

let portal: Awaited<ReturnType<typeof openPortal>>;
let ana: Client;
let dan: Client;
beforeAll(async () => {
  portal = await openPortal();
  [ana, dan] = [await newClient(portal.url), await newClient(portal.url)];
  await ana.post('/api/me/name', { name: 'Ștefana' });
  await dan.post('/api/me/name', { name: 'Dan' });
});
afterAll(async () => {
  ana.close();
  dan.close();
  await portal.close();
});

test('finds players by name without accents and by id, but not hidden ones', async () => {
  const names = async (q: string) => {
    const { players } = await dan.get(`/api/players/search?q=${encodeURIComponent(q)}`);
    return players.map((player: { name: string }) => player.name);
  };
  expect(await names('stef')).toEqual(['Ștefana']);
  expect(await names('%')).toEqual([]);
  expect((await dan.get(`/api/players/${ana.id}`)).player).toMatchObject({
    id: ana.id,
    name: 'Ștefana',
    level: 1,
    online: false,
    friend: false,
    me: false,
  });
  expect(await dan.ask('GET', '/api/players/999999')).toEqual({
    status: 404,
    data: { error: 'Jucător inexistent.' },
  });
  await ana.post('/api/account/settings', { hideProfile: true });
  expect(await names('stef')).toEqual([]);
  const eva = await newClient(portal.url);
  expect((await eva.ask('GET', `/api/players/${ana.id}`)).status).toBe(404);
  expect((await eva.ask('POST', `/api/friends/${ana.id}`)).status).toBe(404);
  await ana.post(`/api/friends/${eva.id}`);
  expect((await eva.get(`/api/players/${ana.id}`)).player.name).toBe('Ștefana');
  await ana.ask('DELETE', `/api/friends/${eva.id}`);
  await ana.post('/api/account/settings', { hideProfile: false });
});

test('a player adds a friend, sees their game, invites them, and gets the reply', async () => {
  const [hers, his] = [await ana.connect('menu'), await dan.connect('menu')];
  // Requests that add or remove a friend have neither a body nor a content type.
  expect((await ana.ask('POST', `/api/friends/${dan.id}`)).status).toBe(200);
  expect(await his.next('friendAdded')).toEqual({ id: ana.id, name: 'Ștefana' });
  expect(await his.next('inbox')).toMatchObject({ unread: 1, msg: { kind: 'friend' } });
  await dan.post(`/api/friends/${ana.id}`);
  expect((await ana.ask('POST', `/api/friends/${ana.id}`)).status).toBe(400);

  his.socket.emit('here', { game: 'sah' });
  // On a slow machine, Dan is first reported as online, without a game.
  let event = await hers.next('friendOnline');
  if (!event.game) event = await hers.next('friendOnline');
  expect(event).toMatchObject({ name: 'Dan', game: 'sah' });
  expect((await ana.get('/api/friends')).friends).toMatchObject([
    { id: dan.id, name: 'Dan', online: true, where: { game: 'sah' } },
  ]);
  expect((await ana.get('/api/online')).games).toEqual({ sah: 1 });

  hers.socket.emit('here', { game: 'whist' });
  const table = await ana.connect('whist', '/whist');
  await table.socket.emitWithAck('sit', { id: 'wh1' });
  const url = 'https://evil.example/games/whist/index.html?table=wh1&ref=3';
  expect(await ana.post(`/api/friends/${dan.id}/invite`, { url })).toMatchObject({
    offline: false,
  });
  const invite = await his.next('invite');
  expect(invite).toEqual({
    from: ana.id,
    name: 'Ștefana',
    game: 'whist',
    gameName: 'Whist',
    tableId: 'wh1',
    stake: 100,
    msgId: expect.any(Number),
  });
  expect(JSON.stringify(await dan.get('/api/inbox'))).not.toContain('evil');

  const twice = await ana.refused(`/api/friends/${dan.id}/invite`, { url });
  expect(twice).toBe('Invitația e trimisă. Așteaptă răspunsul.');

  const reply = `/api/invites/${invite.msgId}/reply`;
  expect(await dan.post(reply, { accept: true })).toMatchObject({ game: 'whist', tableId: 'wh1' });
  const answer = { from: dan.id, accept: true, name: 'Dan', gameName: 'Whist' };
  expect(await hers.next('inviteReply')).toEqual(answer);
  expect((await dan.get('/api/inbox')).notices[0].data.reply).toBe('yes');
  expect((await ana.ask('POST', reply, {})).status).toBe(410);

  expect((await ana.ask('DELETE', `/api/friends/${dan.id}`)).status).toBe(200);
  for (const caller of [ana, dan]) expect((await caller.get('/api/friends')).friends).toEqual([]);
  table.socket.disconnect();
  hers.socket.disconnect();
  his.socket.disconnect();
});

test('an invitation ends with the reply, the end of the friendship, the inviter leaving, or after its time limit', async () => {
  const [eva, ion] = [await newClient(portal.url), await newClient(portal.url)];
  const connection = await ion.connect('menu');
  const page = await eva.connect('sah');
  const table = await eva.connect('sah', '/sah');
  const invite = async () => {
    await befriend(eva, ion);
    page.socket.emit('here', { game: 'sah' });
    await table.socket.emitWithAck('sit', { id: 'sh1' });
    await eva.post(`/api/friends/${ion.id}/invite`, { url: '/games/sah/?table=sh1' });
    return (await connection.next('invite')).msgId as number;
  };
  const ends: Record<string, (msgId: number) => unknown> = {
    answered: id => ion.post(`/api/invites/${id}/reply`, { accept: false }),
    removed: () => ion.ask('DELETE', `/api/friends/${eva.id}`),
    left: () => page.socket.emit('here', { game: 'menu' }),
    late: () => eva.post('/door/clock', { by: 30 * 60_000 }),
  };
  for (const [how, end] of Object.entries(ends)) {
    const msgId = await invite();
    await end(msgId);
    if (how !== 'late') expect(await connection.next('inviteOver')).toEqual({ msgId });
    const said = await ion.refused(`/api/invites/${msgId}/reply`, { accept: true });
    expect(said, how).toBe('Invitația a expirat.');
  }
  await table.socket.emitWithAck('leave', {});
  expect(page.pushed.filter(([event]) => event === 'inviteReply')).toHaveLength(1);
  for (const caller of [eva, ion]) caller.close();
});

test('if the inviter has moved to a table with a higher stake, the friend has to accept again', async () => {
  const [eva, ion] = [await newClient(portal.url), await newClient(portal.url)];
  await befriend(eva, ion);
  const connection = await ion.connect('menu');
  const table = await eva.connect('sah', '/sah');
  await table.socket.emitWithAck('sit', { id: 'sh1' });
  await eva.post(`/api/friends/${ion.id}/invite`, { url: '/games/sah/?table=sh1' });
  const { msgId, stake } = await connection.next('invite');
  expect(stake).toBe(50);
  await table.socket.emitWithAck('leave', {});
  await table.socket.emitWithAck('sit', { id: 'sh2' });
  const reply = `/api/invites/${msgId}/reply`;
  expect(await ion.refused(reply, { accept: true })).toMatch(/^Te cheamă acum la .*miza 250\.$/);
  const seats = async () => (await table.socket.emitWithAck('watch', { id: 'sh2' })).state.seats;
  expect(await seats()).toContain(null);
  expect(await ion.post(reply, { accept: true })).toMatchObject({ tableId: 'sh2' });
  expect(await seats()).not.toContain(null);
  for (const caller of [eva, ion]) caller.close();
});

test.each([
  ['has reloaded the page', [], '', { game: 'sah', tableId: 'sh1' }],
  [
    'has opened another game in a second tab',
    ['sah', 'moara'],
    '',
    { game: 'sah', tableId: 'sh1' },
  ],
  ['has gone to another game', ['moara'], '', { game: 'moara', tableId: null }],
  ['has sat down in another game', ['moara'], 'mo1', { game: 'moara', tableId: 'mo1' }],
])('a friend who accepts gets to the inviter, who meanwhile %s', async (_, pages, id, location) => {
  const [eva, ion] = [await newClient(portal.url), await newClient(portal.url)];
  await befriend(eva, ion);
  const connection = await ion.connect('menu');
  await eva.connect('sah');
  const table = await eva.connect('sah', '/sah');
  await table.socket.emitWithAck('sit', { id: 'sh1' });
  await eva.post(`/api/friends/${ion.id}/invite`, { url: '/games/sah/?table=sh1' });
  const { msgId } = await connection.next('invite');

  eva.close();
  for (const game of pages) await eva.connect(game);
  if (id) await (await eva.connect('moara', '/moara')).socket.emitWithAck('sit', { id });
  const reply = `/api/invites/${msgId}/reply`;
  expect(await ion.post(reply, { accept: true })).toEqual(location);
  for (const caller of [eva, ion]) {
    await (await caller.connect('sah', '/sah')).socket.emitWithAck('leave', {});
    caller.close();
  }
});

test('an invitation to the friend’s present table says that they already sit there, even on another game page', async () => {
  const [eva, ion] = [await newClient(portal.url), await newClient(portal.url)];
  await befriend(eva, ion);
  const connection = await ion.connect('blackjack');
  await eva.connect('bjlive');
  for (const player of [eva, ion]) {
    await (await player.connect('blackjack', '/bj')).socket.emitWithAck('sit', { id: 'b1' });
  }
  await eva.post(`/api/friends/${ion.id}/invite`, { url: '/games/bjlive/?table=b1' });
  const { msgId } = await connection.next('invite');
  const answer = await ion.post(`/api/invites/${msgId}/reply`, { accept: true });
  expect(answer).toEqual({ game: 'bjlive', tableId: 'b1', seated: true });
  for (const caller of [eva, ion]) caller.close();
});

/** Eva watches a roulette table and invites Ion, who has to give up a chess match to come. */
async function inviteFromRoulette() {
  const [eva, ion] = [await newClient(portal.url), await newClient(portal.url)];
  await befriend(eva, ion);
  const connection = await ion.connect('sah');
  await eva.connect('roulette');
  await eva.post(`/api/friends/${ion.id}/invite`, { url: '/games/roulette/?table=r1' });
  const { msgId } = await connection.next('invite');
  const answer = { accept: true, quit: true, lost: { id: 'sh1', round: 1 } };
  return { eva, ion, reply: `/api/invites/${msgId}/reply`, answer };
}

test('a friend doesn’t lose a match if the inviter has gone to another game without a seat', async () => {
  const { eva, ion, reply, answer } = await inviteFromRoulette();
  eva.close();
  await eva.connect('dacii');
  expect(await ion.post(reply, answer)).toEqual({ gone: true });
  for (const caller of [eva, ion]) caller.close();
});

const match = { quit: true, lost: { id: 'sh2', round: 1 } };

test.each([
  ['a match', 'without a seat has no game open', 'roulette', 'r1', match],
  ['a match', 'with a seat has no game open', 's66', 'x1', match],
  // The inviter may have lost the seat because the server was restarted.
  ['the invitation', 'has lost the seat', 'navala', 'nv1', {}],
])('a friend doesn’t lose %s while an inviter %s', async (_, how, game, id, lost) => {
  const [eva, ion] = [await newClient(portal.url), await newClient(portal.url)];
  await befriend(eva, ion);
  const connection = await ion.connect('fructe');
  const open = async () => {
    await eva.connect(game);
    const table = await eva.connect(game, `/${game}`);
    await table.socket.emitWithAck('sit', { id });
    return table;
  };
  const table = await open();
  await eva.post(`/api/friends/${ion.id}/invite`, { url: `/games/${game}/?table=${id}` });
  const { msgId } = await connection.next('invite');
  if (!how.startsWith('with a seat')) await table.socket.emitWithAck('leave', {});
  if (how.endsWith('no game open')) {
    eva.close();
    await eventually(async () =>
      expect(await ion.get('/api/friends')).toMatchObject({ friends: [{ online: false }] }),
    );
  }
  const reply = `/api/invites/${msgId}/reply`;
  const answer = { accept: true, ...lost };
  expect(await ion.refused(reply, answer)).toMatch('nu e în joc acum');
  // The invitation is still open when the inviter is back.
  await open();
  expect(await ion.post(reply, answer)).toEqual({ game, tableId: id });
  for (const caller of [eva, ion]) caller.close();
});

test.each([
  // The URL still names the table after the inviter has stood up.
  ['sah', 'sh1', { game: 'sah', tableId: null }],
  ['roulette', 'r1', { game: 'roulette', tableId: 'r1' }],
  ['poker', 'p1', { game: 'poker', tableId: 'p1' }],
  ['dacii', '', { game: 'dacii', tableId: null }],
  ['fructe', '', { game: 'fructe', tableId: null }, 'while the inviter reloads the page'],
  ['baccarat', 'c1', { game: 'baccarat', tableId: 'c1' }, 'with a newer page open', 'dacii'],
])(
  '%s: an inviter without a seat leads friends to a casino table, otherwise only to the game',
  async (game, table, location, when = '', beside = '') => {
    const [eva, ion] = [await newClient(portal.url), await newClient(portal.url)];
    await befriend(eva, ion);
    const connection = await ion.connect('menu');
    await eva.connect(game);
    const url = `/games/${game}/${table && `?table=${table}`}`;
    await eva.post(`/api/friends/${ion.id}/invite`, { url });
    const { msgId, tableId } = await connection.next('invite');
    expect(tableId).toBe(location.tableId);
    if (beside) await eva.connect(beside);
    else if (when) eva.close();
    expect(await ion.post(`/api/invites/${msgId}/reply`, { accept: true })).toEqual(location);
    for (const caller of [eva, ion]) caller.close();
  },
);

test('a friend can’t give up a match for a table that is switched off', async () => {
  const { eva, ion, reply, answer } = await inviteFromRoulette();
  await eva.post('/door/settings', { roulette: { enabled: false } });
  expect(await ion.refused(reply, answer)).toMatch('indisponibil');
  await eva.post('/door/settings', { roulette: { enabled: true } });
  for (const caller of [eva, ion]) caller.close();
});

test('an invitation stays valid if the inviter’s lobby tab reconnects before the game tab', async () => {
  const [eva, ion] = [await newClient(portal.url), await newClient(portal.url)];
  await befriend(eva, ion);
  const connection = await ion.connect('menu');
  const page = await eva.connect('sah');
  await (await eva.connect('sah', '/sah')).socket.emitWithAck('sit', { id: 'sh1' });
  await eva.post(`/api/friends/${ion.id}/invite`, { url: '/games/sah/?table=sh1' });
  const { msgId } = await connection.next('invite');
  page.socket.disconnect();
  await eva.connect('menu');
  await eva.connect('sah');
  const answer = await ion.post(`/api/invites/${msgId}/reply`, { accept: true });
  expect(answer).toEqual({ game: 'sah', tableId: 'sh1' });
  for (const caller of [eva, ion]) caller.close();
});

test('friends are notified only once when a player moves between a tournament’s lobby and its tables', async () => {
  const [eva, ion] = [await newClient(portal.url), await newClient(portal.url)];
  await befriend(eva, ion);
  const connection = await ion.connect('menu');
  for (const game of ['turneu_sah', 'sah', 'turneu_sah', 'fructe']) await eva.connect(game);
  await connection.next('friendOnline', ({ game }) => game === 'fructe');
  const told = connection.pushed.filter(([event]) => event === 'friendOnline');
  expect(told).toMatchObject([['friendOnline', { game: 'turneu_sah' }]]);
  for (const caller of [eva, ion]) caller.close();
});

test('friends who aren’t invited don’t see a private table', async () => {
  const [eva, ion, dora] = await Promise.all([1, 2, 3].map(() => newClient(portal.url)));
  await befriend(eva, ion);
  await befriend(eva, dora);
  await eva.connect('poker');
  const table = await eva.connect('poker', '/poker');
  const connection = await dora.connect('menu');
  await eva.post(`/api/friends/${dora.id}/invite`, { url: '/games/poker/?table=p1' });
  const { msgId } = await connection.next('invite');
  const made = { name: '', seats: 4, level: 0, invite: [ion.id] };
  const { id, table: cfg } = await table.socket.emitWithAck('privCreate', made);
  await table.socket.emitWithAck('sit', { id, buyIn: cfg.minBuy });
  const where = async (viewer: Client) => (await viewer.get('/api/friends')).friends[0].where;
  expect(await where(ion)).toMatchObject({ game: 'poker', tableId: id });
  expect(await where(dora)).toEqual({ game: 'poker' });
  const answer = await dora.post(`/api/invites/${msgId}/reply`, { accept: true });
  expect(answer).toEqual({ game: 'poker', tableId: null });
  for (const caller of [eva, ion, dora]) caller.close();
});

test('a guest without a seat at a private table invites friends to the game, not to the table', async () => {
  const [eva, ion, dora] = await Promise.all([1, 2, 3].map(() => newClient(portal.url)));
  await befriend(eva, ion);
  await befriend(ion, dora);
  const owner = await eva.connect('poker', '/poker');
  const made = { name: '', seats: 4, level: 0, invite: [ion.id] };
  const { id } = await owner.socket.emitWithAck('privCreate', made);
  await ion.connect('poker');
  const url = `/games/poker/?table=${id}`;
  await ion.post(`/api/friends/${dora.id}/invite`, { url });
  const [{ id: inviteId }] = (await dora.get('/api/inbox')).notices.filter(
    ({ kind }: { kind: string }) => kind === 'invite',
  );
  const answer = await dora.post(`/api/invites/${inviteId}/reply`, { accept: true });
  expect(answer).toEqual({ game: 'poker', tableId: null });
  for (const caller of [eva, ion, dora]) caller.close();
});

test('two players who invited each other meet instead of swapping places', async () => {
  const two = [await newClient(portal.url), await newClient(portal.url)] as const;
  await befriend(...two);
  const games = ['moara', 'table'];
  for (const [i, caller] of two.entries()) {
    const table = await caller.connect(games[i], `/${games[i]}`);
    const { tables } = await table.socket.emitWithAck('lobby', {});
    await table.socket.emitWithAck('sit', { id: tables[0].id });
    const url = `/games/${games[i]}/?table=${tables[0].id}`;
    await caller.post(`/api/friends/${two[1 - i].id}/invite`, { url });
  }
  const replyOf = async (caller: Client) => {
    const { notices } = await caller.get('/api/inbox');
    const invite = notices.find(({ kind }: { kind: string }) => kind === 'invite');
    return `/api/invites/${invite.id}/reply`;
  };
  const [first, second] = [await replyOf(two[0]), await replyOf(two[1])];
  expect(await two[0].post(first, { accept: true })).toMatchObject({ game: 'table' });
  expect(await two[1].refused(second, { accept: true })).toBe('Invitația a expirat.');
  for (const caller of two) caller.close();
});

test('a player can’t write to, invite or locate somebody who hasn’t added them as a friend', async () => {
  const eva = await newClient(portal.url);
  const hers = await ana.connect('menu');
  const page = await eva.connect('sah', '/sah');
  await page.socket.emitWithAck('sit', { id: 'sh1' });
  await ana.post(`/api/friends/${eva.id}`);
  const said = 'Jucător nu te-a adăugat încă la prieteni.';
  expect(await ana.refused(`/api/messages/${eva.id}`, { text: 'Salut' })).toBe(said);
  expect(await ana.refused(`/api/friends/${eva.id}/invite`, { url: '/games/sah/' })).toBe(said);
  expect((await ana.get('/api/friends')).friends).toEqual([
    { id: eva.id, name: 'Jucător', online: false, pending: true },
  ]);
  expect((await ana.get(`/api/players/${eva.id}`)).player.where).toBeUndefined();

  // A friend who is removed and added again isn't notified again.
  await ana.ask('DELETE', `/api/friends/${eva.id}`);
  await ana.post(`/api/friends/${eva.id}`);
  expect((await eva.get('/api/inbox')).notices).toHaveLength(1);
  await ana.ask('DELETE', `/api/friends/${eva.id}`);
  expect(hers.pushed.map(([event]) => event)).not.toContain('friendOnline');
  eva.close();
  hers.socket.disconnect();
});

test('a message reaches all open pages; reading it resets the unread count', async () => {
  await befriend(ana, dan);
  const [hers, second, his] = [await ana.connect(), await ana.connect(), await dan.connect()];
  await dan.post('/api/inbox/read');
  await dan.get(`/api/messages/${ana.id}`);
  const { msg } = await ana.post(`/api/messages/${dan.id}`, { text: ' Salut! ' });
  expect(msg).toMatchObject({ from: ana.id, to: dan.id, text: 'Salut!', kind: 'chat' });
  expect(await second.next('dmSent')).toEqual({ msg });
  expect(await his.next('inbox')).toEqual({ unread: 1, msg });

  expect((await dan.get('/api/inbox')).conversations).toEqual([
    {
      id: ana.id,
      name: 'Ștefana',
      online: true,
      unread: 1,
      last: { mine: false, text: 'Salut!', ts: msg.ts },
    },
  ]);
  his.pushed.length = 0;
  expect((await dan.get(`/api/messages/${ana.id}`)).messages).toMatchObject([{ text: 'Salut!' }]);
  expect(await his.next('unread')).toEqual({ unread: 0 });
  expect(await ana.refused(`/api/messages/${dan.id}`, { text: 'x'.repeat(501) })).toMatch('lung');
  for (const page of [hers, second, his]) page.socket.disconnect();
});

test('rejects a connection with an unknown token', async () => {
  const stranger = await newClient(portal.url);
  stranger.token = 'x'.repeat(32);
  await expect(stranger.connect()).rejects.toThrow('Sesiune');
});

test('unread messages no longer count after their sender has deleted the account', async () => {
  const [eva, ion] = [await newClient(portal.url), await newClient(portal.url)];
  await befriend(eva, ion);
  await ion.post('/api/inbox/read');
  const page = await ion.connect('menu');
  await eva.post(`/api/messages/${ion.id}`, { text: 'Pa!' });
  expect(await page.next('inbox')).toMatchObject({ unread: 1 });
  await eva.post('/api/auth/delete', { confirm: 'STERGE' });
  expect(await page.next('unread')).toEqual({ unread: 0 });
  ion.close();
});
