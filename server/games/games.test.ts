import { afterAll, beforeAll, expect, test } from 'vitest';
import { seeded } from '../../tests/kit/chance.ts';
import { newClient } from '../../tests/kit/client.ts';
import { openPortal } from '../../tests/kit/portal.ts';

let portal: Awaited<ReturnType<typeof openPortal>>;
let chance = seeded(5);
beforeAll(async () => {
  portal = await openPortal({ rnd: () => chance() });
});
afterAll(() => portal.close());

const SPIN = { lines: 5, bet: 1 };

test('a slot keeps its state and history after a restart', async () => {
  const ana = await newClient(portal.url);
  let waiting = 0;
  while (!waiting) waiting = (await ana.post('/api/slot/fructe/spin', SPIN)).win;
  const { credit } = (await ana.get('/api/me')).user;

  await portal.stop();
  await portal.startAgain();
  expect((await ana.get('/api/slot/fructe/state')).session.win).toBe(waiting);
  const { profile } = await ana.post('/api/slot/fructe/collect');
  expect(profile.credit).toBe(credit + waiting);

  const { games, totals } = await ana.get('/api/account');
  expect(games).toMatchObject([{ game: 'fructe', rounds: profile.spins }]);
  expect(totals.won).toBe(profile.credit - 2000 + profile.played);
  expect((await ana.get('/api/leaders/slots')).me).toEqual({ rank: 1, won: totals.won });
});

test('a refused action changes nothing and returns the reason', async () => {
  const ana = await newClient(portal.url);
  const before = await ana.get('/api/slot/fructe/state');
  expect(await ana.ask('POST', '/api/slot/fructe/spin', { lines: 5, bet: 20 })).toEqual({
    status: 400,
    data: { code: 'bet_cap', error: 'Pariul depășește maximul nivelului.' },
  });
  expect(await ana.get('/api/slot/fructe/state')).toEqual(before);
  expect((await ana.ask('POST', '/api/slot/nothing/spin', SPIN)).status).toBe(404);
  expect((await ana.ask('POST', '/api/slot/__proto__/spin', SPIN)).status).toBe(404);
});

test('all pages of a player get the credit when they connect and after each round', async () => {
  const ana = await newClient(portal.url);
  const pages = [await ana.connect(), await ana.connect('fructe')];
  for (const page of pages) expect(await page.next('profile')).toMatchObject({ credit: 2000 });
  const { profile } = await ana.post('/api/slot/fructe/spin', SPIN);
  for (const page of pages) expect(await page.next('profile')).toEqual(profile);
  ana.close();
});

test('video poker: all players share one jackpot, and it is paid once', async () => {
  const [ana, dan] = [await newClient(portal.url), await newClient(portal.url)];
  const other = await dan.connect('vpoker');
  await dan.post('/api/vpoker/deal', { bet: 5 });
  // These random numbers swap the royal flush in spades (cards 8 to 12) with the first five cards
  // of the deck.
  let index = 53;
  chance = () => {
    index--;
    return (index >= 8 && index <= 12 ? index - 7.5 : index + 0.5) / (index + 1);
  };
  expect((await ana.post('/api/vpoker/deal', { bet: 5 })).hand).toEqual([8, 9, 10, 11, 12]);
  chance = seeded(6);

  // The maximum bet at level 1 is nine credits, so a bet of five wins five ninths of the jackpot of
  // 5000.
  const held = [true, true, true, true, true];
  const draws = [1, 2].map(() => ana.ask('POST', '/api/vpoker/draw', { held }));
  expect((await Promise.all(draws)).map(({ status }) => status).sort()).toEqual([200, 400]);
  const won = { name: 'Jucător', amount: 2777 };
  expect(await other.next('vpJackpot')).toEqual(won);
  expect(await dan.get('/api/vpoker/state')).toMatchObject({ jackpot: 5000, last: won });
  expect((await ana.post('/api/vpoker/collect')).credit).toBe(2000 - 5 + 5 * 300 + 2777);
  dan.close();
});

test('a disabled game refuses new rounds, but pays the current win', async () => {
  const ana = await newClient(portal.url);
  const off = (enabled: boolean) =>
    ana.post('/door/settings', { games: { fructe: { enabled }, pinball: { enabled } } });
  let waiting = 0;
  while (!waiting) waiting = (await ana.post('/api/slot/fructe/spin', SPIN)).win;
  await off(false);
  const { credit } = (await ana.get('/api/me')).user;
  expect((await ana.post('/api/slot/fructe/collect')).profile.credit).toBe(credit + waiting);
  expect(await ana.refused('/api/slot/fructe/spin', SPIN)).toMatch('indisponibil');
  expect(await ana.refused('/api/pinball/start', { stake: 50 })).toMatch('indisponibil');
  expect((await ana.get('/api/me')).user.credit).toBe(credit + waiting);
  await off(true);
});

test('craps: when disabled, refuses new bets, but plays those already on the table', async () => {
  const ana = await newClient(portal.url);
  const roll = (add = {}) => ana.post('/api/craps/roll', { add });
  let point = null;
  while (!point) ({ point } = await roll({ pass: 5 }));
  await ana.post('/door/settings', { games: { craps: { enabled: false } } });
  expect(await ana.refused('/api/craps/roll', { add: { come: 5 } })).toMatch('indisponibil');
  while (point) ({ point } = await roll());
  expect(await ana.get('/api/craps/state')).toMatchObject({ session: { bets: {} } });
  await ana.post('/door/settings', { games: { craps: { enabled: true } } });
});

test('an action is refused if another page has continued the game', async () => {
  const ana = await newClient(portal.url);
  const { move } = await ana.post('/api/oasis/deal', { ante: 1 });
  const other = await ana.post('/api/oasis/swap', { idx: [0, 1], move });
  const before = await ana.get('/api/oasis/state');
  for (const press of ['raise', 'fold', 'swap'])
    expect(await ana.refused(`/api/oasis/${press}`, { idx: [2], move })).toMatch('a continuat');
  expect(await ana.get('/api/oasis/state')).toEqual(before);
  expect(before.move).toBe(other.move);
  expect(await ana.post('/api/oasis/raise', { move: before.move })).toMatchObject({ raise: 2 });

  // `empty` is the state before any chips were placed. A page that still shows this state can't
  // roll the dice, but it can take back the player's chips.
  const empty = await ana.get('/api/craps/state');
  let { point, credit } = await ana.post('/api/craps/roll', { add: { dont: 5, place6: 5 } });
  while (!point) ({ point, credit } = await ana.post('/api/craps/roll', { add: { dont: 5 } }));
  const roll = { add: { field: 5 }, move: empty.move };
  expect(await ana.refused('/api/craps/roll', roll)).toMatch('a continuat');
  const taken = await ana.post('/api/craps/takedown', { keys: null, move: empty.move });
  expect(taken.credit).toBe(credit + taken.back);
  expect(taken.back).toBeGreaterThan(0);
  expect(await ana.refused('/api/craps/roll', { ...roll, move: taken.move })).toMatch(
    'a continuat',
  );
});

test("a page with an outdated state can't gamble a win, but can collect it and spin again", async () => {
  const ana = await newClient(portal.url);
  const spin = (more = {}) => ana.post('/api/slot/fructe/spin', { ...SPIN, ...more });
  const older = await spin();
  let newer = older;
  while (newer.win < 2 || newer === older) newer = await spin();
  const behind = { move: older.move };
  expect(await ana.refused('/api/slot/fructe/gamble', { red: true, ...behind })).toMatch(
    'continuat',
  );
  const half = await ana.post('/api/slot/fructe/half', behind);
  expect(half.win + half.credited).toBe(newer.win);
  // The page now knows the halved win, but the rest of its state is still outdated, so it can't
  // gamble.
  const next = { red: true, move: half.move };
  expect(await ana.refused('/api/slot/fructe/gamble', next)).toMatch('continuat');
  expect((await ana.post('/api/slot/fructe/collect', behind)).credited).toBe(half.win);

  let lost = await spin(behind);
  while (!lost.holdAllowed) lost = await spin({ move: lost.move });
  const held = [true, false, false, false, false];
  const hold = { ...SPIN, held, ...behind };
  expect(await ana.refused('/api/slot/fructe/spin', hold)).toMatch('continuat');
  expect((await spin({ held, move: lost.move })).heldMask).toEqual(held);
});

test("free spins continued on another page can't be spun by an outdated page", async () => {
  const ana = await newClient(portal.url);
  const path = '/api/slot/dacii/spin';
  let newer = await ana.post(path, SPIN);
  while (!newer.inFS) newer = await ana.post(path, SPIN);
  const behind = { move: newer.move };
  while (newer.inFS) {
    expect(await ana.refused(path, { ...SPIN, move: 0 })).toMatch('a continuat');
    newer = await ana.post(path, { move: newer.move });
    expect(await ana.refused(path, behind)).toMatch('a continuat');
  }
  expect((await ana.post('/api/slot/dacii/collect', behind)).credited).toBe(newer.fsWin);
});

test('pinball: each paid game accepts one plausible score', async () => {
  const ana = await newClient(portal.url);
  expect(await ana.refused('/api/pinball/start', { stake: 7 })).toMatch('Miza');
  const { gid, profile } = await ana.post('/api/pinball/start', { stake: 50 });
  expect(profile.credit).toBe(1950);
  expect(await ana.refused('/api/pinball/end', { gid, score: '9e99' })).toMatch('Scorul');
  const unearned = { gid, score: Number.MAX_SAFE_INTEGER };
  expect(await ana.refused('/api/pinball/end', unearned)).toMatch('timpul jucat');
  expect(await ana.post('/api/pinball/end', { gid, score: 900 })).toMatchObject({
    best: 900,
    me: { rank: 1, score: 900 },
    top: [{ rank: 1, score: 900, me: true }],
  });
  expect(await ana.refused('/api/pinball/end', { gid, score: 99999 })).toMatch('încheiat');
  expect((await ana.get('/api/me')).user.credit).toBe(1950);

  const next = await ana.post('/api/pinball/start', { stake: 50 });
  await ana.post('/door/clock', { by: 60_000 });
  const jackpots = { gid: next.gid, score: 8_000_000 };
  expect(await ana.post('/api/pinball/end', jackpots)).toMatchObject({ best: 8_000_000 });
});
