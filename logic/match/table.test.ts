import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { now } from '../base/platform.ts';
import type { Payment } from '../base/task-queue.ts';
import type { Game, Outcome } from './game.ts';
import { BOT_NAMES } from './names.ts';
import type { Human } from './seats.ts';
import { type Hooks, MatchTable } from './table.ts';

// A minimal game that ends when a player sends the action "end" with an outcome.
interface Race {
  turn: number;
  outcome: Outcome | null;
  ev: { t: 'ran'; seat: number }[];
}
const race: Game<Race, { turn: number }, { t: 'ran'; seat: number }> = {
  id: 'race',
  minSeats: 2,
  newGame: () => ({ turn: 0, outcome: null, ev: [] }),
  current: g => (g.outcome ? -1 : g.turn),
  act: (g, seat, action) => {
    if (action.type === 'crash') throw new Error('a fault in the rules');
    if (seat !== g.turn) return { ok: false, error: 'Nu e rândul tău.' };
    if (action.type === 'end') g.outcome = action.outcome as Outcome;
    g.ev.push({ t: 'ran', seat });
    g.turn = 1 - seat;
    return { ok: true };
  },
  auto: () => ({ type: 'run' }),
  bot: () => ({ type: 'run' }),
  over: g => g.outcome,
  view: g => ({ turn: g.turn }),
  drain: g => g.ev.splice(0),
};

/** Creates credit hooks that record the balances of all players and every payment. */
function bank(money: Record<string, number>) {
  const paid: [uid: unknown, amount: number, Payment][] = [];
  const take = (seat: Human, amount: number) => {
    const uid = String(seat.uid);
    money[uid] -= amount;
    return amount;
  };
  const hooks: Partial<Hooks> = {
    debit: async (seat, amount) => money[String(seat.uid)] >= amount && take(seat, amount) >= 0,
    extra: async (seat, amount) => take(seat, Math.min(amount, money[String(seat.uid)])),
    credit: async (seat, amount, payment) => {
      take(seat, -amount);
      paid.push([seat.uid, amount, payment]);
    },
  };
  return { money, paid, hooks };
}

const player = (uid: string) => ({ uid, name: uid });
const table = (cfg: object, hooks: Partial<Hooks>, game: typeof race = race) =>
  new MatchTable({ id: 't1', name: 'Masa', seq: 1, stake: 100, ...cfg }, hooks, game);
const pass = (ms: number) => vi.advanceTimersByTimeAsync(ms);

beforeEach(() => {
  vi.useFakeTimers();
  vi.spyOn(console, 'error').mockImplementation(() => {});
});
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

test.each<[string, object, Outcome, Record<string, number>, number[]]>([
  ['a single winner', { seats: 2 }, { winner: 0 }, {}, [200, 0]],
  ['the rake', { seats: 4, stake: 50, rake: 0.05 }, { winner: 2 }, {}, [0, 0, 190, 0]],
  ['a rake above the limit', { seats: 2, rake: 0.5 }, { winner: 0 }, {}, [160, 0]],
  [
    "a rake that binary fractions can't represent exactly",
    { stake: 250, rake: 0.07 },
    { winner: 0 },
    {},
    [465, 0],
  ],
  ['a winning team', { seats: 4 }, { winner: 0, winners: [0, 1, 3] }, {}, [133, 133, 0, 133]],
  ['a draw', { rake: 0.1 }, { winner: 0, winners: [0, 1], draw: true }, {}, [100, 100]],
  ['a double loss', { stake: 250 }, { winner: 0, mult: 2 }, {}, [750, 0]],
  [
    "a loser who can't pay the full double loss",
    { stake: 250 },
    { winner: 0, mult: 2 },
    { b: 350 },
    [600, 0],
  ],
  ['a double loss with a rake', { rake: 0.1 }, { winner: 0, mult: 2 }, {}, [280, 0]],
])('pays the right amounts after %s', async (_, cfg, outcome, money, won) => {
  const { hooks, paid } = bank({ a: 1000, b: 1000, c: 1000, d: 1000, ...money });
  const t = table(cfg, hooks);
  const uids = ['a', 'b', 'c', 'd'].slice(0, t.cfg.seats);
  for (const uid of uids) t.sit(player(uid));
  await pass(2500);
  await t.act('a', { type: 'end', outcome });
  await pass(0);
  expect(paid.map(([uid, amount]) => [uid, amount])).toEqual(uids.map((uid, i) => [uid, won[i]]));
  expect(t.view('a').result).toMatchObject({ winner: outcome.winner, share: Math.max(...won) });
});

test('computer players fill the free seats, and the table is free again after the result', async () => {
  const { hooks, money } = bank({ a: 1000 });
  const t = table({ seats: 4, botWaitMs: 4000 }, hooks);
  t.sit({ uid: 'a', name: BOT_NAMES[0] }, 2);
  await pass(3999);
  expect(t.phase).toBe('waiting');
  await pass(1);
  const names = t.view().seats.map(seat => seat?.name);
  expect(new Set(names).size).toBe(4);
  expect(t.view('a')).toMatchObject({ phase: 'playing', round: 1, me: 2, current: 0 });
  expect(t.drainEvents().map(event => event.t)).toEqual(['sit', 'start']);
  expect(() => t.sit(player('b'))).toThrow('Partida a început.');
  expect(t.sit(player('a'))).toBe(2);

  await t.stand('a');
  expect(t.view().result).toMatchObject({ winner: 0, reason: 'forfeit', prize: 400 });
  expect(money.a).toBe(900);
  await pass(7000);
  expect(t.summary()).toMatchObject({ taken: 0, running: false });
  expect(t.view().game).toBe(null);
});

test("the result is shown for its full time after the last action's animation", async () => {
  const t = table({}, {}, { ...race, showMs: () => 6500 });
  t.sit(player('a'));
  t.sit(player('b'));
  await pass(2500);
  await t.act('a', { type: 'end', outcome: { winner: 0 } });
  await pass(6500 + 6999);
  expect(t.phase).toBe('result');
  await pass(1);
  expect(t.phase).toBe('waiting');
});

test("a prolonged result doesn't shorten the result of the next match", async () => {
  const t = table(
    { botWaitMs: 1000 },
    { receivesUpdates: () => false },
    { ...race, showMs: () => 6500 },
  );
  t.sit(player('a'));
  await pass(1000);
  await t.act('a', { type: 'end', outcome: { winner: 0 } });
  await pass(6500 + 7000);
  await t.stand('a');
  t.sit(player('b'));
  await pass(1000);
  await t.act('b', { type: 'end', outcome: { winner: 0 } });
  await pass(6500 + 6999);
  expect(t.phase).toBe('result');
});

test("a player who can't pay the stake loses the seat, and the others get a refund", async () => {
  const { hooks, money, paid } = bank({ a: 1000, b: 50, c: 1000 });
  const left: unknown[] = [];
  const t = table({}, { ...hooks, onLeave: seat => left.push(seat.uid) });
  t.sit(player('b'));
  t.sit(player('a'));
  const debit = t.h.debit;
  t.h.debit = async (seat, amount) => {
    // Another player takes the freed seat while the other stakes are still being collected.
    if (seat.uid === 'a') expect(t.sit(player('c'))).toBe(0);
    return debit(seat, amount);
  };
  await pass(2500);
  expect(t.phase).toBe('waiting');
  expect(left).toEqual(['b']);
  expect(paid).toEqual([['a', 100, { refund: true }]]);
  expect(money).toEqual({ a: 1000, b: 50, c: 1000 });
  await pass(2500);
  expect(t.phase).toBe('playing');
  expect(money).toEqual({ a: 900, b: 50, c: 900 });
});

test('a computer player replaces a player who leaves, who then gets no prize', async () => {
  const { hooks, money } = bank({ a: 1000, b: 1000 });
  const t = table({ seats: 4 }, hooks);
  t.sit(player('a'));
  t.sit(player('b'));
  await pass(8000);
  await t.stand('b');
  expect(t.view('b')).toMatchObject({ me: -1, phase: 'playing' });
  expect(t.view().seats[1]).toMatchObject({ name: 'b', bot: true, pid: null });
  await t.act('a', { type: 'end', outcome: { winner: 1 } });
  await pass(0);
  expect(money).toEqual({ a: 900, b: 900 });
  expect(t.view().seats[1]).toBe(null);
});

test('when the last human player leaves, the first other seat wins', async () => {
  const t = table({ seats: 3 }, {});
  t.sit(player('a'));
  t.sit(player('b'));
  await pass(8000);
  await t.stand('a');
  await t.stand('b');
  expect(t.view().result).toMatchObject({ winner: 0, reason: 'forfeit' });
});

test("a client can't send the action that ends a timed turn for all players", async () => {
  const t = table({}, {}, { ...race, quietTimeout: true });
  t.sit(player('a'));
  t.sit(player('b'));
  await pass(2500);
  expect(await t.act('a', { type: 'run' })).toEqual({ ok: false, error: 'Acțiune necunoscută.' });
  expect(t.view().current).toBe(0);
  await pass(30_000);
  expect(t.view().current).toBe(1);
});

test('a winner who leaves at once still gets the prize', async () => {
  const { hooks, money } = bank({ a: 1000, b: 1000 });
  const t = table({}, hooks);
  t.sit(player('a'));
  t.sit(player('b'));
  await pass(2500);
  await Promise.all([t.act('a', { type: 'end', outcome: { winner: 0 } }), t.stand('a')]);
  expect(money).toEqual({ a: 1100, b: 900 });
});

test('a decided match rejects further actions', async () => {
  const { hooks, money } = bank({ a: 1000, b: 1000 });
  const t = table({}, hooks);
  t.sit(player('a'));
  t.sit(player('b'));
  await pass(2500);
  const [, late] = await Promise.all([
    t.act('a', { type: 'end', outcome: { winner: 0 } }),
    t.act('b', { type: 'end', outcome: { winner: 1 } }),
  ]);
  expect(late).toEqual({ ok: false });
  await pass(0);
  expect(money).toEqual({ a: 1100, b: 900 });
});

test.each<[string, number, (t: MatchTable, close: () => void) => void]>([
  ['while stakes are taken', 0, (t, close) => wrap(t, 'debit', close)],
  ['while prizes are paid', 1, (t, close) => wrap(t, 'credit', close)],
])('no credit is lost when the table closes %s, after %i matches', async (_, matches, arm) => {
  const { hooks, money } = bank({ a: 1000, b: 1000 });
  const t = table({}, hooks);
  let closed: Promise<void> | undefined;
  arm(t, () => {
    closed ??= t.close();
  });
  t.sit(player('a'));
  t.sit(player('b'));
  await pass(2500);
  if (!closed) await t.act('a', { type: 'end', outcome: { winner: 0 } });
  await pass(0);
  await closed;
  expect(money.a + money.b).toBe(2000);
  expect(t.round).toBe(matches);
  expect(t.summary()).toMatchObject({ taken: 0, running: false });
  await pass(60_000);
  expect(money.a + money.b).toBe(2000);
});

test('when the table closes during a match, players who had left get a refund, too', async () => {
  const { hooks, paid } = bank({ a: 1000, b: 1000, c: 1000 });
  const t = table({ seats: 3 }, hooks);
  for (const uid of ['a', 'b', 'c']) t.sit(player(uid));
  await pass(2500);
  await t.stand('b');
  await t.close();
  expect(paid).toEqual([
    ['a', 100, { refund: true }],
    ['b', 100, { refund: true }],
    ['c', 100, { refund: true }],
  ]);
});

function wrap(t: MatchTable, hook: 'debit' | 'credit', before: () => void): void {
  const plain = t.h[hook] as (...facts: unknown[]) => Promise<never>;
  t.h[hook] = async (...facts: unknown[]) => {
    before();
    return plain(...facts);
  };
}

test('when a hook fails for one player, the others are still paid', async () => {
  const { hooks, money } = bank({ a: 1000, b: 1000 });
  const { credit } = hooks as Hooks;
  const t = table({}, hooks);
  t.h.credit = (seat, ...facts) =>
    seat.uid === 'a' ? Promise.reject(new Error('no bank')) : credit(seat, ...facts);
  t.h.onChange = () => {
    throw new Error('nobody listens');
  };
  t.sit(player('a'));
  t.sit(player('b'));
  await pass(2500);
  await t.act('a', { type: 'end', outcome: { winner: 0, winners: [0, 1], draw: true } });
  await pass(7000 + 2500);
  expect(money).toEqual({ a: 800, b: 900 });
  expect(t.view()).toMatchObject({ phase: 'playing', round: 2 });
});

test('a late action counts neither for the next turn nor for the next match', async () => {
  const t = table({}, {});
  t.sit(player('a'));
  t.sit(player('b'));
  await pass(2500);
  const [a, b] = ['a', 'b'].map(uid => t.view(uid).turnNo);
  await pass(30_000); // the turn of "a" times out, not that of "b"
  expect(await t.act('b', { type: 'run' }, b)).toEqual({ ok: true });
  // After a valid move, a second press must not report that the time has run out.
  expect(await t.act('b', { type: 'run' }, b)).toEqual({ ok: false, error: 'Nu e rândul tău.' });
  const late = { ok: false, error: 'Timpul a expirat.' };
  expect(await t.act('a', { type: 'run' }, a)).toEqual(late);
  // An action is also too late if the player has already played that turn on another device.
  const seen = t.view('a').turnNo;
  for (const uid of ['a', 'b']) await t.act(uid, { type: 'run' });
  expect(await t.act('a', { type: 'run' }, seen)).toEqual(late);

  const { turnNo } = t.view('a');
  const gives = { type: 'end', outcome: { winner: 1 } };
  expect(await t.act('a', gives, turnNo)).toEqual({ ok: true });
  await pass(7000 + 2500);
  expect(t.view('a')).toMatchObject({ round: 2, current: 0 });
  expect(await t.act('a', gives, turnNo)).toEqual(late);
});

test("an exception in the rules rejects the action, and the turn's countdown continues", async () => {
  const t = table({ turnMs: 5000 }, {});
  t.sit(player('a'));
  t.sit(player('b'));
  await pass(2500);
  await pass(1000);
  expect(await t.act('a', { type: 'crash' })).toEqual({ ok: false, error: 'Mutare nepermisă.' });
  expect(t.view('a')).toMatchObject({ timeLeft: 4000, current: 0 });
  t.drainEvents();
  await pass(4000);
  expect(t.drainEvents()).toEqual([
    { t: 'timeout', seat: 0 },
    { t: 'ran', seat: 0 },
  ]);
  await expect(t.act('c', { type: 'run' })).rejects.toThrow('Nu stai la masă.');
});

/** Starts a match between the players "a" and "b"; it is the turn of "a". */
async function playing(seats: number, game = race) {
  const { hooks, money } = bank({ a: 1000, b: 1000 });
  const left: unknown[] = [];
  const onLeave = (seat: Human) => left.push(seat.uid);
  const t = table({ seats }, { ...hooks, onLeave, rnd: () => 0 }, game);
  t.sit(player('a'));
  t.sit(player('b'));
  await pass(8000);
  t.drainEvents();
  return { t, money, left };
}

test('a disconnected player has 15 seconds to return; after that, the table plays for the player', async () => {
  const { t, money } = await playing(4);
  await pass(10_000);
  t.away('a');
  expect(t.view('b')).toMatchObject({ seats: [{ away: 'lost' }, {}, {}, {}], timeLeft: 15_000 });
  await pass(5000);
  expect(t.back('a')).toBe(0);
  expect(t.view('b').seats[0]).not.toHaveProperty('away');
  expect(t.view('b')).toMatchObject({ timeLeft: 15_000, current: 0 });

  t.away('a');
  // The deadline doesn't depend on the system clock.
  vi.setSystemTime(Date.now() - 3_600_000);
  t.reschedule();
  await pass(14_999);
  expect(t.view().current).toBe(0);
  await pass(1);
  expect(t.view().current).toBe(1);
  for (let played = 2; played < 50; played++) {
    await t.act('b', { type: 'run' });
    await pass(1600);
  }
  expect(t.view('a')).toMatchObject({ me: 0, phase: 'playing', current: 1 });
  expect(t.back('a')).toBe(49);
  expect(money).toEqual({ a: 900, b: 900 });
});

test('in a two-player match, a player who is absent for a minute loses', async () => {
  const { t, money, left } = await playing(2);
  t.away('a');
  let seconds = 0;
  for (; t.phase === 'playing'; seconds++) {
    if (t.view().current === 1) await t.act('b', { type: 'run' });
    await pass(1000);
  }
  expect(seconds).toBeGreaterThanOrEqual(60);
  expect(seconds).toBeLessThan(63);
  expect(t.view('b').result).toMatchObject({ winner: 1, reason: 'forfeit' });
  expect(left).toEqual(['a']);
  expect(money).toEqual({ a: 900, b: 1100 });
});

test('if both players disconnect, the timeout starts only when one of them returns', async () => {
  const { t, money } = await playing(2);
  t.away('a');
  t.away('b');
  await pass(19_000);
  expect(t.view().current).toBe(0);
  t.back('b');
  await pass(5000);
  expect(t.view().current).toBe(0);
  t.back('a');
  expect(t.view('a')).toMatchObject({ phase: 'playing', current: 0 });
  expect(money).toEqual({ a: 900, b: 900 });
});

test.each([
  ['at normal speed while others wait for a seat', true, 15_000, 2],
  ['fast when nobody is watching', false, 180_000, 11],
])('a match without connected players continues %s', async (_, wanted, ms, moves) => {
  const { t } = await playing(4, { ...race, turnMs: () => 600_000 });
  t.h.hasQueue = () => wanted;
  t.away('a');
  t.away('b');
  await pass(ms - 1);
  expect(t.view().current).toBe(0);
  t.drainEvents();
  await pass(1001);
  expect(t.drainEvents().filter(event => event.t === 'ran')).toHaveLength(moves);
});

test('a match starts only when all players are present or their timeout has passed', async () => {
  const { hooks, money } = bank({ a: 1000, b: 1000 });
  const t = table({}, hooks);
  t.sit(player('a'));
  t.sit(player('b'));
  t.expect('b', 45_000);
  await pass(40_000);
  expect(t.view('a')).toMatchObject({ phase: 'waiting', seats: [{}, { away: 'coming' }] });
  t.back('b');
  // The player took 40 seconds to reach the table. A short disconnection after that must not cost
  // the seat.
  t.away('b');
  await pass(1000);
  t.back('b');
  await pass(2500);
  expect(t.phase).toBe('playing');

  await t.act('a', { type: 'end', outcome: { winner: 0 } });
  t.away('b');
  await pass(14_999);
  expect(t.view().seats[1]).toMatchObject({ away: 'lost' });
  await pass(1);
  expect(t.view().seats).toMatchObject([{ name: 'a' }, null]);
  expect(money).toEqual({ a: 1100, b: 900 });
});

test.each([
  ['for another player', false, 60_000],
  ['for the full delay until a computer player joins', true, 7999],
])('when a player leaves before the match, the other waits %s', async (_, bots, ms) => {
  const { hooks, money } = bank({ a: 1000, b: 1000 });
  const t = table({ bots }, hooks);
  t.sit(player('a'));
  t.sit(player('b'));
  await pass(2499);
  (t.seats[1] as Human).missedTurns = 2;
  t.reschedule();
  await pass(ms);
  expect(t.view('a')).toMatchObject({ phase: 'waiting', seats: [{ name: 'a' }, null] });
  expect(money).toEqual({ a: 1000, b: 1000 });
});

test("moves that the page plays by itself don't count as activity of the player", async () => {
  const t = table({ bots: false }, {});
  t.sit(player('a'));
  t.sit(player('b'));
  await pass(10_000);
  const [seat] = t.seats as Human[];
  seat.missedTurns = 2;
  await t.act('a', { type: 'unknown', auto: true });
  expect(seat.missedTurns).toBe(2);
  await t.act('a', { type: 'unknown' });
  expect(seat.missedTurns).toBe(0);
});

test("computer players don't take seats that are reserved for invited friends", async () => {
  let until = 0;
  const t = table({ botWaitMs: 4000 }, { reservedUntil: () => until });
  t.sit(player('a'));
  until = now() + 20_000;
  t.reschedule();
  await pass(20_000);
  expect(t.view('a')).toMatchObject({ phase: 'waiting', timeLeft: 4000 });
  await pass(1000);
  t.reschedule();
  expect(t.view('a')).toMatchObject({ timeLeft: 3000 });
  until = now() + 20_000;
  t.reschedule();
  t.sit(player('b'));
  await pass(2500);
  expect(t.view('a').seats).toMatchObject([{ name: 'a' }, { name: 'b' }]);
  expect(t.phase).toBe('playing');
});

test('a player who misses two turns in a row, even in different matches, loses the seat before the next stake', async () => {
  const { t, money } = await playing(2);
  const sleep = async () => {
    await pass(30_000);
    await t.act('b', { type: 'end', outcome: { winner: 1 } });
    await pass(7000);
  };
  await sleep();
  await pass(2500);
  expect(t.view()).toMatchObject({ phase: 'playing', round: 2 });
  await sleep();
  expect(t.view().seats).toMatchObject([null, { name: 'b' }]);
  expect(money).toEqual({ a: 800, b: 1200 });
});

test('a turn of several actions counts as one missed turn', async () => {
  const { t } = await playing(2, {
    ...race,
    auto: g => ({ type: g.ev.length === 0 ? 'draw' : 'run' }),
    act(g, seat, action, rnd) {
      if (action.type !== 'draw') return race.act(g, seat, action, rnd);
      g.ev.push({ t: 'ran', seat });
      return { ok: true };
    },
  });
  await pass(60_000);
  expect(t.view().current).toBe(1);
  expect(t.seats[0]).toMatchObject({ missedTurns: 1 });
});

test.each([
  ['keeps the seat after thinking for two minutes', 120_000, { name: 'a' }],
  ['loses the seat after five minutes without a move', 300_000, null],
])('chess clocks: a player who has lost on time %s', async (_, ms, seat) => {
  const { t } = await playing(2, {
    ...race,
    ownClocks: true,
    turnMs: () => ms,
    auto: () => ({ type: 'end', outcome: { winner: 1 } }),
  });
  await pass(ms);
  expect(t.phase).toBe('result');
  await pass(7000);
  expect(t.view().seats).toMatchObject([seat, { name: 'b' }]);
});

test.each([
  ['3.5', 4],
  [10, 10],
  [11, 0],
  ['x', 0],
])('when a player asks for computer level %s, level %i is stored', async (level, kept) => {
  const t = table({}, {});
  t.sit(player('a'));
  expect(await t.act('a', { type: 'botLv', level })).toEqual({ ok: true });
  expect(t.view('a').seats[0]?.botLv).toBe(kept);
});

test('an action calculated in another thread counts only for the turn that requested it', async () => {
  const answers: ((action: { type: string }) => void)[] = [];
  const think = () => new Promise<{ type: string }>(answer => answers.push(answer));
  const t = table({ botWaitMs: 1000 }, { think }, { ...race, slowBot: true });
  t.sit(player('a'));
  await pass(1000);
  await t.act('a', { type: 'run' });
  await pass(1600);
  expect(answers.length).toBe(1);
  answers[0]({ type: 'run' });
  await pass(0);
  expect(t.view().current).toBe(0);

  await t.act('a', { type: 'run' });
  await pass(1600);
  await t.stand('a');
  answers[1]({ type: 'run' });
  await pass(0);
  expect(t.drainEvents().filter(event => event.t === 'ran').length).toBe(3);
});
