import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import * as published from '../../logic/index.ts';
import { VeskRules } from '../../logic/index.ts';
import { matchGames } from '../../logic/match/rules.ts';
import { cups } from '../../logic/tourneys/cups.ts';
import { prizesOf } from '../../logic/tourneys/prizes.ts';
import { seeded } from '../../tests/kit/chance.ts';
import { matchNamespace } from '../tables/match-namespace.ts';
import type { GameNamespace, Hub } from '../tables/namespace.ts';
import type { TourneyTable } from '../tables/tourney-tables.ts';
import { openTestHub, type TestPlayer } from '../testing/hub.ts';
import { knockoutNamespace } from './knockout-namespace.ts';

const NOON = Date.UTC(2026, 0, 14, 10);
const rules = matchGames(published);

beforeEach(() => {
  vi.useFakeTimers({ now: NOON });
});
afterEach(() => {
  vi.useRealTimers();
});

interface Info {
  current: {
    state: string;
    startsIn: number;
    registered: number;
    pool: number;
    prizes: number[];
    me: { st: string; place: number | null } | null;
    tables: { id?: string; status: string; players: ({ name: string; me: boolean } | null)[] }[];
  };
}

function open(game: string, elsewhere = false, isWatched = () => false) {
  let tables: GameNamespace | undefined;
  const called = vi.fn();
  const pushed = vi.fn();
  const sent: [player: number, event: string, data: Record<string, unknown>][] = [];
  // Computer players use the simple moves made for absent players, because thinking would slow down
  // the test.
  const quick = { ...rules[game], slowBot: false, bot: rules[game].auto };
  let restart = () => {};
  const hub = openTestHub(
    'turnee',
    function start(lobby): GameNamespace {
      const send: Hub['send'] = (player, event, data) =>
        void sent.push([player, event, data as Record<string, unknown>]);
      const connected = () => !elsewhere;
      tables = matchNamespace(game, quick)({ ...lobby, name: game, send, connected, isWatched });
      const services = {
        ...lobby.services,
        tables: {
          tourney: () => tables?.tourney,
          seatOf: vi.fn(),
          all: () => [],
          namespaceOf: () => undefined,
        },
        live: {
          gameOf: () => 'fructe',
          isAt: () => !elsewhere,
          send: called,
        } as unknown as Hub['services']['live'],
        push: { notify: pushed } as unknown as Hub['services']['push'],
      };
      const namespace = knockoutNamespace({ ...lobby, services, send });
      restart = () => {
        void namespace.close?.();
        start(lobby);
      };
      // Closes the tournaments and the match tables together, as the server does when it stops.
      return { ...namespace, close: () => Promise.all([namespace.close?.(), tables?.close?.()]) };
    },
    seeded(5),
  );
  const info = async (player: TestPlayer) => (await player.ask('info', { game })) as Info;
  return {
    hub,
    sent,
    called,
    pushed,
    /** Starts the tournaments again, as after a restart of the server. */
    restart: () => restart(),
    info,
    seatedAt: (player: TestPlayer) => tables?.seatedAt?.(player.id),
    watch: (id = '') => tables?.find?.(id, 0)?.view(0),
    /** Simulates that the player opens the page with the tables. */
    came: (player: TestPlayer) => tables?.onConnect?.(player.id),
    /** Makes moves for the player while it is the player's turn. Returns whether it made any. */
    async play(player: TestPlayer): Promise<boolean> {
      const { table } = (tables?.seatedAt?.(player.id) ?? {}) as Partial<TourneyTable>;
      const seat = table?.seatOf(player.id) ?? -1;
      let moved = false;
      while (table?.phase === 'playing' && rules[game].current(table.g) === seat) {
        const action = rules[game].bot(table.g, seat, table.h.rnd);
        // The previous move may have ended the match.
        const reply = await table.act(player.id, action).catch(() => undefined);
        if (!reply?.ok) break;
        moved = true;
      }
      return moved;
    },
    leave: (player: TestPlayer) =>
      tables?.requests.leave(
        { player: { id: player.id }, watched() {} } as never,
        {},
      ) as Promise<void>,
    credit: (player: TestPlayer) =>
      hub.store.get<{ credit: number }>('SELECT credit FROM players WHERE id = ?', player.id)!
        .credit,
  };
}

test.for(
  cups.flatMap(({ game, seats }) => [3, 16, 32].map(people => [game, people, seats * 8] as const)),
)(
  '%s tournament with %i entrants: has a champion and pays those who played',
  async ([game, count, seats], { signal }) => {
    const { hub, sent, info, seatedAt, play, leave, credit } = open(game);
    const people = Array.from({ length: count }, () => hub.newPlayer());
    const entered: TestPlayer[] = [];
    for (const player of people) {
      const entry = player.ask('register', { game });
      if (entered.length < seats) {
        await entry;
        entered.push(player);
      } else await expect(entry).rejects.toThrow('Toate locurile sunt ocupate.');
    }
    const [first] = entered;
    const { current } = await info(first);
    await vi.advanceTimersByTimeAsync(current.startsIn + 5000);
    expect((await info(first)).current).toMatchObject({ state: 'run', registered: seats });
    expect(entered.every(seatedAt)).toBe(true);

    // Of every three players, one plays, one stays but makes no moves, and one leaves at once.
    const players = entered.filter((_, i) => i % 3 === 0);
    const leavers = entered.filter((_, i) => i % 3 === 2);
    for (const player of leavers) if (seatedAt(player)) await leave(player);
    for (let steps = 0; (await info(first)).current.state === 'run'; steps++) {
      expect(steps).toBeLessThan(20_000);
      // After a timeout, this function would keep running and advance the clock of the next test.
      signal.throwIfAborted();
      let moved = true;
      while (moved) {
        moved = false;
        for (const player of players) moved = (await play(player)) || moved;
      }
      await vi.advanceTimersByTimeAsync(5000);
    }

    const rows = hub.store.all<{ player: number; place: number; prize: number }>(
      'SELECT player, place, prize FROM tourney_places ORDER BY place',
    );
    const prizes = prizesOf(50_000, seats);
    expect(prizes.reduce((sum, prize) => sum + prize, 0)).toBe(50_000);
    expect(rows.map(({ player }) => player).sort((a, b) => a - b)).toEqual(entered.map(p => p.id));
    expect(new Set(rows.map(({ place }) => place)).size).toBe(entered.length);
    // The prizes of players who didn't play go to the next ones in the ranking.
    const paid = rows.filter(({ player }) => players.some(({ id }) => id === player));
    const computers = seats - entered.length;
    for (const [i, { place, prize }] of paid.entries()) {
      expect(prize).toBeGreaterThanOrEqual(prizes[place - 1] ?? 0);
      if (computers === 0) expect(prize).toBe(prizes[i] ?? 0);
    }
    for (const { player, place, prize } of rows) {
      expect(place).toBeLessThanOrEqual(seats);
      if (!players.some(({ id }) => id === player)) expect(prize).toBe(0);
      expect(credit(entered.find(({ id }) => id === player)!)).toBe(1900 + prize);
      const out = sent.filter(([to, event]) => to === player && event === 'kOut');
      expect(out.map(([, , data]) => data.place)).toEqual(place === 1 ? [] : [place]);
    }
    for (const player of people.slice(entered.length)) expect(credit(player)).toBe(2000);
    expect(hub.store.all('SELECT * FROM open_stakes')).toEqual([]);
    expect(entered.some(seatedAt)).toBe(false);

    await vi.advanceTimersByTimeAsync(61_000);
    expect((await info(first)).current).toMatchObject({ state: 'reg', me: null });
    await hub.close();
  },
);

test('seats can be taken, changed and given up before the start', async () => {
  const { hub, info, credit } = open('sah');
  const [ana, dan] = [hub.newPlayer(), hub.newPlayer(50)];
  const ask = (player: TestPlayer, request: string, data = {}) =>
    player.ask(request, { game: 'sah', ...data });
  const { tables } = (await info(ana)).current;
  const free = tables.findIndex(({ players }) => players.every(player => !player));
  const mine = async () =>
    (await info(ana)).current.tables.map(({ players }) => players.findIndex(p => p?.me));

  expect(await ask(ana, 'register', { table: free, seat: 1 })).toMatchObject({
    credit: 1900,
    moved: false,
  });
  expect(await ask(ana, 'register', { table: free, seat: 0 })).toMatchObject({
    credit: 1900,
    moved: true,
  });
  expect((await mine())[free]).toBe(0);
  await expect(ask(dan, 'register', { table: free, seat: 0 })).rejects.toThrow('ocupat');
  await expect(ask(dan, 'register', { table: 99, seat: 0 })).rejects.toThrow('Locul nu există.');
  await expect(ask(dan, 'register')).rejects.toThrow('Nu ai destule puncte');
  expect(await ask(ana, 'unregister')).toMatchObject({ credit: 2000, current: { me: null } });
  await expect(ask(ana, 'unregister')).rejects.toThrow('Nu ești înscris');
  expect(credit(dan)).toBe(50);
  await hub.close();
});

test('entrants on other pages are invited to the start and to their table', async () => {
  const { hub, sent, called, info } = open('sah', true);
  const ana = hub.newPlayer();
  await ana.ask('register', { game: 'sah' });
  const { startsIn } = (await info(ana)).current;
  await vi.advanceTimersByTimeAsync(startsIn + 2000);
  const invitations = called.mock.calls.map(([, , invitation]) => invitation);
  expect(invitations).toMatchObject([
    { game: 'turneu_sah', gameName: 'start, la 17:00' },
    { game: 'turneu_sah', gameName: 'start, la 17:00' },
    { game: 'sah', gameName: 'Optimi', tableId: expect.stringContaining('turneu-1-') },
  ]);
  sent.length = 0;
  await info(ana);
  await vi.advanceTimersByTimeAsync(0);
  expect(sent).toEqual([[ana.id, 'kSeat', { game: 'sah', round: 'Optimi' }]]);
  await hub.close();
});

test('entrants get a push notification 30 and 5 minutes before the start', async () => {
  const { hub, pushed, info } = open('sah', true);
  const ana = hub.newPlayer();
  await ana.ask('register', { game: 'sah' });
  const { startsIn } = (await info(ana)).current;
  const page = { game: 'turneu_sah', table: 'go' };
  const reminder = [ana.id, 'soon', ['17:00', 'Turneu de Șah'], page];
  await vi.advanceTimersByTimeAsync(startsIn - 29 * 60_000);
  expect(pushed.mock.calls).toEqual([reminder]);
  await vi.advanceTimersByTimeAsync(25 * 60_000);
  expect(pushed.mock.calls).toEqual([reminder, reminder]);
  await hub.close();
});

test('the reminder before a tournament waits during maintenance, and a restart sends no second one', async () => {
  const { hub, pushed, info, restart } = open('sah', true);
  const ana = hub.newPlayer();
  await ana.ask('register', { game: 'sah' });
  const { startsIn } = (await info(ana)).current;
  hub.set({ maintenance: { on: true } });
  await vi.advanceTimersByTimeAsync(startsIn - 29 * 60_000);
  expect(pushed).not.toHaveBeenCalled();
  hub.set({});
  await vi.advanceTimersByTimeAsync(1000);
  expect(pushed).toHaveBeenCalledOnce();
  restart();
  await vi.advanceTimersByTimeAsync(60_000);
  expect(pushed).toHaveBeenCalledOnce();
  await hub.close();
});

test('an entrant playing another game is invited to the table, even with the lobby open in another tab', async () => {
  const { hub, called, info } = open('sah');
  const ana = hub.newPlayer();
  await ana.ask('register', { game: 'sah' });
  await vi.advanceTimersByTimeAsync((await info(ana)).current.startsIn + 1000);
  expect(called).toHaveBeenLastCalledWith(
    ana.id,
    'invite',
    expect.objectContaining({ game: 'sah', gameName: 'Optimi' }),
  );
  await hub.close();
});

test("a player who left the match isn't sent to its table again", async () => {
  const { hub, sent, info, leave } = open('sah', true);
  const ana = hub.newPlayer();
  await ana.ask('register', { game: 'sah' });
  await vi.advanceTimersByTimeAsync((await info(ana)).current.startsIn + 1000);
  await leave(ana);
  sent.length = 0;
  await info(ana);
  await vi.advanceTimersByTimeAsync(0);
  expect(sent.map(([, event]) => event)).toEqual(['kOut']);
  await hub.close();
});

test("a player who doesn't arrive at the table is eliminated", async () => {
  const { hub, sent, info, seatedAt, came } = open('table', true);
  const ana = hub.newPlayer();
  await ana.ask('register', { game: 'table' });
  await vi.advanceTimersByTimeAsync((await info(ana)).current.startsIn + 1000);
  expect(seatedAt(ana)?.view(ana.id)).toMatchObject({ phase: 'waiting' });
  await vi.advanceTimersByTimeAsync(45_000);
  expect((await info(ana)).current.me).toMatchObject({ st: 'out', place: 16 });
  // A player who arrives too late is sent back to the lobby, once.
  sent.length = 0;
  for (const _ of [1, 2]) came(ana);
  expect(sent).toEqual([[ana.id, 'left', { tourney: true }]]);
  await hub.close();
});

const table = VeskRules.DEFAULTS.tourneyTable;

test('if the opponent gives up before the match, the player reaches the next round at once', async () => {
  const { hub, sent, info, seatedAt, leave } = open('table');
  hub.set({ tourneyTable: { ...table, fillBots: false } });
  const [ana, dan, eva] = [0, 1, 7].map(first => ({ first, player: hub.newPlayer() }));
  for (const { first, player } of [ana, dan, eva]) {
    await player.ask('register', { game: 'table', table: first, seat: 0 });
  }
  await vi.advanceTimersByTimeAsync((await info(ana.player)).current.startsIn + 8000);
  expect(seatedAt(dan.player)?.view(0)).toMatchObject({ phase: 'waiting' });
  await leave(dan.player);
  await vi.advanceTimersByTimeAsync(0);
  expect(seatedAt(ana.player)).toBeUndefined();
  expect(sent).toContainEqual([ana.player.id, 'left', { tourney: true, through: true }]);
  await vi.advanceTimersByTimeAsync(8000);
  expect(seatedAt(ana.player)).toBe(seatedAt(eva.player));
  await hub.close();
});

test("the champion is paid at once, so a server stop can't cost the prize", async () => {
  const { hub, info, seatedAt, leave, credit } = open('table');
  hub.set({ tourneyTable: { ...table, fillBots: false } });
  const [ana, dan] = [hub.newPlayer(), hub.newPlayer()];
  for (const player of [ana, dan]) await player.ask('register', { game: 'table' });
  await vi.advanceTimersByTimeAsync((await info(ana)).current.startsIn + 8000);
  expect(seatedAt(ana)).toBe(seatedAt(dan));
  await leave(dan);
  expect([ana, dan].map(credit)).toEqual([1900 + prizesOf(50_000, 2)[0], 1900]);
  await hub.close();
});

test.each(['first', 'last'])(
  'a champion present at the %s match gets the prize, even if the final opponent gives up before it',
  async at => {
    const { hub, info, seatedAt, leave, credit } = open('table', true);
    hub.set({ tourneyTable: { ...table, fillBots: false } });
    const [ana, dan, eva] = [0, 1, 7].map(first => ({ first, player: hub.newPlayer() }));
    for (const { first, player } of [ana, dan, eva]) {
      await player.ask('register', { game: 'table', table: first, seat: 0 });
    }
    const come = () => (seatedAt(ana.player) as TourneyTable).table.back(ana.player.id);
    await vi.advanceTimersByTimeAsync((await info(ana.player)).current.startsIn + 8000);
    if (at === 'first') come();
    await leave(dan.player);
    await vi.advanceTimersByTimeAsync(8000);
    expect(seatedAt(ana.player)).toBe(seatedAt(eva.player));
    if (at === 'last') come();
    await leave(eva.player);
    expect(credit(ana.player)).toBe(1900 + prizesOf(50_000, 3)[0]);
    await hub.close();
  },
);

test('a player who leaves after playing still gets the prize for the final rank', async () => {
  const { hub, info, seatedAt, play, leave, credit } = open('remi');
  hub.set({ tourneyRemi: { ...VeskRules.DEFAULTS.tourneyRemi, fillBots: false } });
  const [ana, dan, eva] = [hub.newPlayer(), hub.newPlayer(), hub.newPlayer()];
  for (const player of [ana, dan, eva]) await player.ask('register', { game: 'remi' });
  await vi.advanceTimersByTimeAsync((await info(ana)).current.startsIn + 8000);
  for (let seconds = 0; !(await play(ana)); seconds++) {
    expect(seconds).toBeLessThan(100);
    await vi.advanceTimersByTimeAsync(1000);
  }
  await leave(ana);
  await vi.advanceTimersByTimeAsync(12_000);
  expect(seatedAt(dan)).toBe(seatedAt(eva));
  await leave(dan);
  const [, second] = prizesOf(50_000, 3);
  expect([ana, dan].map(credit)).toEqual([1900 + second, 1900]);
  await hub.close();
});

test('maintenance cancels a running tournament and refunds the entry fees', async () => {
  const { hub, sent, info, seatedAt, credit } = open('table', true);
  const ana = hub.newPlayer();
  await ana.ask('register', { game: 'table' });
  await vi.advanceTimersByTimeAsync((await info(ana)).current.startsIn + 8000);
  expect(credit(ana)).toBe(1900);
  hub.set({ maintenance: { on: true } });
  await vi.advanceTimersByTimeAsync(0);
  expect([credit(ana), seatedAt(ana)]).toEqual([2000, undefined]);
  // After the maintenance, nobody is sent to the tables of the cancelled tournament.
  hub.set({});
  sent.length = 0;
  expect((await info(ana)).current).toMatchObject({ state: 'reg', me: null });
  await vi.advanceTimersByTimeAsync(0);
  expect(sent).toEqual([[ana.id, 'kDone', { game: 'table', winner: null }]]);
  await hub.close();
});

test('a tournament still takes place if a restart delays its start by a few seconds', async () => {
  const startAt = NOON + 5 * 3_600_000;
  vi.setSystemTime(startAt + 4000);
  const hub = openTestHub(
    'turnee',
    lobby => {
      const people = [{ uid: 1, fee: 0 }];
      lobby.services.store.run(
        "INSERT INTO players (name, name_key, created_at, last_seen) VALUES ('A', 'a', 0, 0)",
      );
      lobby.services.keyValues.write('knockout-sah', { state: 'reg', startAt, people });
      return knockoutNamespace(lobby);
    },
    seeded(5),
  );
  const client = { player: { id: 1 } } as never;
  const { current } = (await hub.namespace.requests.info(client, { game: 'sah' })) as Info;
  expect(current).toMatchObject({ startsIn: 0, me: { st: 'reg' } });
  await hub.close();
});

test('a player who wins during maintenance is notified of the prize afterwards', async () => {
  const { hub, sent, info, leave } = open('table');
  const rules = { tourneyTable: { ...table, fillBots: false } };
  hub.set(rules);
  const [ana, dan] = [hub.newPlayer(), hub.newPlayer()];
  for (const player of [ana, dan]) await player.ask('register', { game: 'table' });
  await vi.advanceTimersByTimeAsync((await info(ana)).current.startsIn + 8000);
  await leave(dan);
  hub.set({ ...rules, maintenance: { on: true } });
  await vi.advanceTimersByTimeAsync(10_000);
  const told = () => sent.filter(([to, event]) => to === ana.id && event === 'kPrize').length;
  expect(told()).toBe(0);
  hub.set(rules);
  await info(ana);
  await vi.advanceTimersByTimeAsync(0);
  expect(told()).toBe(1);
  await hub.close();
});

test.each<[string, (portal: ReturnType<typeof open>, startsIn: number) => unknown]>([
  ['is disabled', ({ hub }) => hub.set({ tourneyTable: { ...table, enabled: false } })],
  ['moves to another hour', ({ hub }) => hub.set({ tourneyTable: { ...table, dailyAt: '20:00' } })],
  [
    'would start during maintenance',
    ({ hub }, startsIn) => {
      hub.set({ maintenance: { on: true, message: '' } });
      return vi.advanceTimersByTimeAsync(startsIn);
    },
  ],
  [
    'missed its start because the server was down',
    (_, startsIn) => {
      vi.setSystemTime(NOON + startsIn + 301_000);
      return vi.advanceTimersByTimeAsync(1000);
    },
  ],
])('a tournament that %s refunds the entry fees', async (_, happens) => {
  const portal = open('table');
  const ana = portal.hub.newPlayer();
  await ana.ask('register', { game: 'table' });
  await happens(portal, (await portal.info(ana)).current.startsIn);
  expect(portal.credit(ana)).toBe(2000);
  expect(portal.seatedAt(ana)).toBeUndefined();
  portal.hub.set({});
  expect((await portal.info(ana)).current).toMatchObject({ state: 'reg', me: null });
  // The notification was kept until the page opened again, because nobody can read it during
  // maintenance.
  await vi.advanceTimersByTimeAsync(0);
  expect(portal.sent).toContainEqual([ana.id, 'kDone', { game: 'table', winner: null }]);
  await portal.hub.close();
});

test('after the clock was days ahead, the next tournament still starts today', async () => {
  const { hub, info } = open('table');
  const ana = hub.newPlayer();
  const { startsIn } = (await info(ana)).current;
  vi.setSystemTime(NOON + 3 * 86_400_000);
  await vi.advanceTimersByTimeAsync(1000);
  vi.setSystemTime(NOON);
  await vi.advanceTimersByTimeAsync(1000);
  expect((await info(ana)).current.startsIn).toBe(startsIn - 1000);
  await hub.close();
});

test('every table can be watched, including those with only computer players', async () => {
  const { hub, info, watch } = open('table');
  const ana = hub.newPlayer();
  await ana.ask('register', { game: 'table' });
  await vi.advanceTimersByTimeAsync((await info(ana)).current.startsIn + 5000);
  const { tables } = (await info(ana)).current;
  const playing = tables.filter(({ status }) => status === 'play').map(({ id }) => watch(id));
  expect(playing).toMatchObject(Array(8).fill({ phase: 'playing' }));
  await hub.close();
});

test('matches between computer players continue while somebody is watching', async () => {
  let looks = true;
  const { hub, info, leave } = open('table', false, () => looks);
  const ana = hub.newPlayer();
  await ana.ask('register', { game: 'table' });
  await vi.advanceTimersByTimeAsync((await info(ana)).current.startsIn + 5000);
  await leave(ana);
  await vi.advanceTimersByTimeAsync(60_000);
  const inPlay = async () =>
    (await info(ana)).current.tables.filter(({ status }) => status === 'play').length;
  expect(await inPlay()).toBe(7);
  looks = false;
  await vi.advanceTimersByTimeAsync(120_000);
  expect((await info(ana)).current.state).not.toBe('run');
  await hub.close();
});

test('the result of a match says who reaches the next round', async () => {
  const { hub, info, seatedAt, play } = open('remi');
  const ana = hub.newPlayer();
  await ana.ask('register', { game: 'remi' });
  await vi.advanceTimersByTimeAsync((await info(ana)).current.startsIn + 5000);
  const { table } = seatedAt(ana) as TourneyTable;
  while (table.phase === 'playing') {
    await play(ana);
    await vi.advanceTimersByTimeAsync(1000);
  }
  const { result, me } = table.view(ana.id);
  expect(result?.through).toEqual([result?.winner, expect.any(Number)]);
  await vi.advanceTimersByTimeAsync(6000);
  const out = (await info(ana)).current.me?.st === 'out';
  expect(out).toBe(!result?.through?.includes(me));
  await hub.close();
});
