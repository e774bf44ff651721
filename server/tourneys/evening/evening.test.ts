import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { randomInt } from '../../../logic/base/chance.ts';
import type { Uid } from '../../../logic/poker/records.ts';
import type { PokerView, TourneyStatus } from '../../../logic/poker/view.ts';
import { seeded } from '../../../tests/kit/chance.ts';
import type { Hub, LiveTable } from '../../tables/namespace.ts';
import { openTestHub, type TestPlayer } from '../../testing/hub.ts';
import { eveningNamespace } from './evening-namespace.ts';
import type { RunningTable } from './tourney-play.ts';

const NOON = Date.UTC(2026, 0, 14, 10);

beforeEach(() => {
  vi.useFakeTimers({ now: NOON });
});
afterEach(() => {
  vi.useRealTimers();
});

interface Standings {
  state: string;
  left: number;
  rows: {
    place: number;
    uid?: number;
    bot: boolean;
    chips: number;
    out: boolean;
    prize?: number;
  }[];
}

interface Tournament {
  state: string;
  startsIn: number;
  me: string;
  pool: number;
  planned: { tables: number; players: number; bots: number };
  tables: { players: ({ bot: boolean; me: boolean } | null)[] }[];
}

function open(rules: object, seed = 3) {
  const rnd = seeded(seed);
  const tables = new Set<RunningTable>();
  /** Players who are connected and take part in the tournament. */
  const there = new Map<Uid, TestPlayer>();
  const sent: [player: number, event: string, data: Record<string, unknown>][] = [];
  const hub = openTestHub(
    'pokerturneu',
    lobby =>
      eveningNamespace({
        ...lobby,
        services: { ...lobby.services, live: { gameOf: () => '', send() {} } as never },
        send: (player, event, data) =>
          void sent.push([player, event, data as Record<string, unknown>]),
        changed: (table: LiveTable) => void tables.add(table as RunningTable),
        connected: (player: number) => there.has(player),
      } as Hub),
    rnd,
  );
  hub.set({ pokerTourney: { ...hub.settings.pokerTourney, ...rules } });
  return {
    hub,
    tables,
    there,
    credit: (player: TestPlayer) =>
      hub.store.get<{ credit: number }>('SELECT credit FROM players WHERE id = ?', player.id)!
        .credit,
    told: (player: TestPlayer, event: string) =>
      sent.filter(([to, name]) => to === player.id && name === event).map(([, , data]) => data),
    info: async (player: TestPlayer) =>
      ((await player.ask('info')) as { current: Tournament }).current,
    standings: async (player: TestPlayer) =>
      ((await player.ask('live')) as { standings: Standings }).standings,
    async enter(count: number) {
      const players = Array.from({ length: count }, () => hub.newPlayer());
      for (const player of players) {
        await player.ask('register');
        there.set(player.id, player);
      }
      return players;
    },
    goAway(players: TestPlayer[]) {
      for (const { id } of players) {
        there.delete(id);
        hub.namespace.onAway?.(id, 0);
      }
    },
    async start() {
      vi.advanceTimersByTime(8 * 3_600_000 + 1000);
      for (const player of there.values()) await player.ask('watch');
    },
    /** Makes a random move for the player whose turn it is at the table. */
    async turn({ table: { hand, seats } }: RunningTable) {
      const actor = there.get(seats[hand?.toAct ?? -1]?.uid ?? '');
      await actor?.ask('act', { action: ['call', 'raise', 'fold', 'fold'][randomInt(4, rnd)] });
    },
  };
}

test.each([
  ['with 24 people and 36 computer players', 24, true],
  ['with 60 people', 60, false],
])(
  'a poker tournament %s ranks everybody and pays all of the prize money',
  async (_, people, fillBots) => {
    const evening = open({ seats: 10, minEntrants: 60, levelMin: 2, fillBots });
    const { hub, tables, there, credit, told, standings, turn } = evening;
    const players = await evening.enter(people);
    // Of every five players, one never arrives and another one leaves after a while.
    const absent = players.filter((_, i) => i % 5 === 0);
    const leavers = players.filter((_, i) => i % 5 === 1);
    evening.goAway(absent);
    await evening.start();

    /** The last hand dealt to each player, and the player's chips at its start. */
    const lastHand = new Map<Uid, { hand: object; chips: number }>();
    let before = await standings(players[0]);
    for (let seconds = 0; before.state === 'run'; seconds++) {
      expect(seconds).toBeLessThan(3 * 3600);
      if (seconds === 900) evening.goAway(leavers);
      for (const running of tables) {
        const { hand, seats } = running.table;
        for (const [uid, chips] of hand?.startChips ?? [])
          lastHand.set(uid, { hand: hand!, chips });
        checkSecrets(running, Number(there.get(seats[hand?.toAct ?? -1]?.uid ?? '')?.id ?? 0));
        await turn(running);
      }
      vi.advanceTimersByTime(1000);

      const after = await standings(players[0]);
      expect(after.rows.reduce((sum, { chips }) => sum + chips, 0)).toBe(60 * 3000);
      // Players eliminated in this second are ranked directly ahead of the players eliminated
      // before. If two lost in the same hand, the one who began the hand with more chips is ranked
      // higher.
      const out = after.rows.filter(row => row.out && row.place <= before.left);
      expect(out.map(({ place }) => place)).toEqual(
        Array.from({ length: before.left - after.left }, (_, i) => after.left + i + 1),
      );
      const hands = out.flatMap(({ uid = '' }) => lastHand.get(uid) ?? []);
      for (const [i, { hand, chips }] of hands.entries()) {
        if (hands[i + 1]?.hand === hand) expect(chips).toBeGreaterThanOrEqual(hands[i + 1].chips);
      }
      before = after;
    }

    const { rows } = before;
    expect(rows.map(({ place }) => place)).toEqual(Array.from({ length: 60 }, (_, i) => i + 1));
    expect(rows.reduce((sum, { prize = 0 }) => sum + prize, 0)).toBe(50_000);
    for (const player of players) {
      const { place, prize = 0 } = rows.find(({ uid }) => uid === player.id)!;
      expect(credit(player)).toBe(1900 + prize);
      if (absent.includes(player)) expect(prize).toBe(0);
      if (leavers.includes(player)) continue;
      const news = absent.includes(player) || place === 1 ? [] : [{ place, entrants: 60 }];
      expect(told(player, 'tOut')).toEqual(news);
    }
    expect(hub.store.all('SELECT * FROM open_stakes')).toEqual([]);
    await hub.close();
  },
);

test('`together` is true only for players at the same table', async () => {
  const evening = open({ seats: 3, minEntrants: 3, fillBots: false });
  const { hub, tables } = evening;
  const [ana, ...others] = await evening.enter(6);
  const together = () => others.filter(({ id }) => hub.namespace.together?.(ana.id, id));
  expect(together()).toEqual([]);
  await evening.start();
  const hers = [...tables].find(({ table }) => table.seatOf(ana.id) >= 0)!;
  expect(together()).toEqual(others.filter(({ id }) => hers.table.seatOf(id) >= 0));
  expect(together()).toHaveLength(2);
  await hub.close();
});

/**
 * Checks that other players' cards are visible only when the betting is over, and only if they
 * haven't folded.
 */
function checkSecrets({ table, view }: RunningTable, reader: number): void {
  const { seats, toAct, you } = view(reader) as PokerView;
  for (const [seat, player] of seats.entries()) {
    if (seat === you || !Array.isArray(player?.cards)) continue;
    expect([toAct, table.hand?.toAct, player.folded]).toEqual([-1, -1, false]);
  }
}

test.each([
  ['goes to the only player who played', 1],
  ["isn't paid if nobody played", 0],
])('the prize money %s', async (_, playing) => {
  const evening = open({ seats: 3, minEntrants: 3, levelMin: 1, fillBots: false });
  const { tables, there, credit, told, info, turn } = evening;
  const players = await evening.enter(3);
  const absent = players.slice(playing);
  evening.goAway(absent);
  await evening.start();
  for (let seconds = 0; (await info(players[0])).state === 'run'; seconds++) {
    expect(seconds).toBeLessThan(3600);
    for (const running of tables) await turn(running);
    vi.advanceTimersByTime(1000);
  }
  expect(players.map(credit)).toEqual(players.map((_, i) => (i < playing ? 51_900 : 1900)));
  const [ana] = players;
  const ranking = { me: { prize: 50_000 * playing, played: 1 }, winners: [{ entrants: 3 }] };
  expect(await ana.ask('leaderboard', { period: 'month' })).toMatchObject(ranking);
  vi.setSystemTime(NOON + 20 * 24 * 3_600_000);
  expect(await ana.ask('leaderboard', { period: 'month' })).toMatchObject({ rows: [], me: null });
  expect(await ana.ask('leaderboard', { period: 'all' })).toMatchObject(ranking);

  // When they open a page again, absent players are told that they get no prize.
  for (const player of absent) {
    there.set(player.id, player);
    await player.ask('info');
  }
  vi.advanceTimersByTime(0);
  for (const player of absent) {
    expect(told(player, 'tNoPrize')).toMatchObject([{ min: 5, hands: 0 }]);
  }
  await evening.hub.close();
});

const turnOf = ({ table: { hand, seats } }: RunningTable) => seats[hand?.toAct ?? -1]?.uid;

test('a player who never bets gets no prize, even for second place', async () => {
  const evening = open({ seats: 2, minEntrants: 2, levelMin: 1, fillBots: false });
  const { tables, credit, told, info } = evening;
  const [ana, dan] = await evening.enter(2);
  await evening.start();
  let paid = 0;
  while ((await info(ana)).state === 'run') {
    paid = credit(ana);
    for (const running of tables) {
      if (turnOf(running) === dan.id) await dan.ask('act', { action: 'fold' });
      else await ana.ask('act', { action: 'call' });
    }
    vi.advanceTimersByTime(1000);
  }
  expect([ana, dan].map(credit)).toEqual([51_900, 1900]);
  // The prize was paid while the last hand was still shown, so the player gets it even if the
  // server stops at that moment.
  expect(paid).toBe(51_900);
  expect(told(dan, 'tNoPrize')).toMatchObject([{ place: 2, min: 5 }]);
  // After the end, players who open a page aren't sent to the table any more.
  const send = vi.fn();
  await evening.hub.namespace.requests.info({ player: ana, send } as never, {});
  vi.advanceTimersByTime(0);
  expect(send).not.toHaveBeenCalled();
  await evening.hub.close();
});

test('a table shows the blinds of the current hand and of the next one', async () => {
  const evening = open({ seats: 2, minEntrants: 2, levelMin: 1, fillBots: false });
  const players = await evening.enter(2);
  await evening.start();
  const [running] = evening.tables;
  const told = () => (running.view(0) as unknown as { tour: TourneyStatus }).tour;
  const act = (action: string) =>
    players.find(({ id }) => id === turnOf(running))?.ask('act', { action });
  // Both players think for so long that their first hand outlasts the blind level.
  for (let seconds = 1; seconds <= 62; seconds++) {
    vi.advanceTimersByTime(1000);
    if (seconds % 12 === 0) await act('call');
  }
  expect(running.table.hand?.id).toBe(1);
  expect(told()).toMatchObject({ level: 1, sb: 20, bb: 40, next: [30, 60], nextIn: 0 });
  await act('fold');
  while (running.table.hand?.id !== 2) vi.advanceTimersByTime(1000);
  expect(told()).toMatchObject({ level: 2, sb: 30, bb: 60, next: [50, 100] });
  await evening.hub.close();
});

test('a player who always folds is eliminated before the best computer players', async () => {
  const places: number[] = [];
  for (const seed of [1, 2, 3, 4]) {
    vi.setSystemTime(NOON);
    const evening = open({}, seed);
    const [folder] = await evening.enter(1);
    await evening.start();
    while ((await evening.info(folder)).me === 'play') {
      for (const running of evening.tables) {
        if (turnOf(running) === folder.id) await folder.ask('act', { action: 'fold' });
      }
      vi.advanceTimersByTime(1000);
    }
    const { rows } = await evening.standings(folder);
    places.push(rows.find(({ uid }) => uid === folder.id)!.place);
    await evening.hub.close();
  }
  // Only the first four ranks win large prizes. A player who always folds must end below them on
  // average.
  expect(places.reduce((sum, place) => sum + place) / places.length).toBeGreaterThan(5);
});

test('entrants replace computer players, and when none are left, a table is added', async () => {
  const { hub, info, enter, credit } = open({ seats: 4, minEntrants: 8, maxPlayers: 14 });
  vi.advanceTimersByTime(1000);
  const [ana] = await enter(1);
  const { planned, tables } = await info(ana);
  expect(planned).toEqual({ tables: 2, players: 8, bots: 7 });
  expect(tables[0].players.some(player => player?.me)).toBe(true);

  const free = tables[1].players.indexOf(null);
  expect(await ana.ask('register', { table: 1, seat: free })).toMatchObject({
    moved: true,
    credit: 1900,
  });
  expect((await info(ana)).tables[1].players[free]).toMatchObject({ me: true });
  const taken = tables[1].players.findIndex(player => player?.bot);
  await expect(ana.ask('register', { table: 1, seat: taken })).rejects.toThrow('Locul s-a ocupat');

  await enter(11);
  expect((await info(ana)).planned).toEqual({ tables: 3, players: 12, bots: 0 });
  await expect(enter(1)).rejects.toThrow('Toate locurile sunt ocupate.');
  expect(await ana.ask('unregister')).toMatchObject({ credit: 2000, current: { me: '' } });
  expect(credit(ana)).toBe(2000);
  await hub.close();
});

test('with too few entrants and no computer players, the entry fees are refunded', async () => {
  const { hub, info, enter, credit, told } = open({ minEntrants: 3, fillBots: false });
  const players = await enter(2);
  vi.advanceTimersByTime(8 * 3_600_000 + 1000);
  expect(players.map(credit)).toEqual([2000, 2000]);
  for (const player of players) {
    expect(told(player, 'tCancel')).toEqual([{ why: 'Nu s-au înscris destui jucători.' }]);
  }
  expect(await info(players[0])).toMatchObject({ state: 'reg', me: '' });
  await hub.close();
});

test.each([
  ['disabled', { enabled: false }, 'Turneele sunt oprite acum.'],
  ['moved to another hour', { dailyAt: '21:00' }, 'Ora turneului s-a schimbat.'],
])('a poker tournament that is %s refunds the entry fees at once', async (_, rules, why) => {
  const { hub, enter, credit, told } = open({});
  const [ana] = await enter(1);
  hub.set({ pokerTourney: { ...hub.settings.pokerTourney, ...rules } });
  expect(credit(ana)).toBe(2000);
  expect(told(ana, 'tCancel')).toEqual([{ why }]);
  await hub.close();
});
