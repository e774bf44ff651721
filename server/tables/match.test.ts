import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { SahEngine } from '../../logic/boards/sah.ts';
import { matchTables } from './match.ts';
import type { LiveTable, Room, Space, Visitor } from './space.ts';

// A portal with four players and one kind of chess table; friends are whom `friends` names.

const ANA = 1;
const DAN = 2;
const EVA = 3;
const ION = 4;

let credit: Record<number, number>;
let away: Set<number>;
let friends: Record<number, number[]>;
let stake: number;
let settingsChanged: () => void;
let sent: [player: number, event: string, data: object][];
let told: [player: number, text: string][];
let facts: Record<string, unknown>;

function open() {
  const move = (player: number, amount: number) => {
    credit[player] += amount;
  };
  const room = {
    bank: () => ({
      take: (player: number, amount: number) => {
        if (credit[player] < amount) return false;
        move(player, -amount);
        return true;
      },
      pay: move,
      refund: move,
    }),
    checkOpen() {},
    changed() {},
    connected: (player: number) => !away.has(player),
    expect() {},
    send: (...news: (typeof sent)[number]) => sent.push(news),
    services: {
      facts: {
        read: (name: string) => facts[name],
        write: (name: string, value: unknown) => {
          facts[name] = value;
        },
      },
      rnd: () => 0.2,
      settings: {
        all: () => ({ sah: { tables: [{ id: 'sh1', name: 'Șah', stake }] } }),
        onChange: (run: () => void) => {
          settingsChanged = run;
        },
        gameName: () => 'Șah',
      },
      players: {
        profile: (player: number) => ({ credit: credit[player], name: `P${player}` }),
        mutualFriends: (player: number) => new Set(friends[player]),
      },
      push: { tell: (player: number, text: string) => told.push([player, text]) },
    },
  } as unknown as Room;
  const space = matchTables('sah', SahEngine.Game)(room);
  const ask = (player: number, request: string, data: object = {}) => {
    const watch = (table: LiveTable) => table.view(player);
    const visitor = { player: { id: player }, watch, watched() {} } as unknown as Visitor;
    return space.requests[request](visitor, data as Record<string, unknown>) as object;
  };
  const sit = (player: number, id = 'sh1') => ask(player, 'sit', { id, seat: null });
  /** The player's page closes, or opens. */
  const leave = (player: number) => {
    away.add(player);
    space.gone?.(player, 0);
  };
  const come = (player: number) => {
    away.delete(player);
    space.came?.(player);
  };
  return { space, ask, sit, leave, come };
}

const pass = (ms: number) => vi.advanceTimersByTimeAsync(ms);

beforeEach(() => {
  vi.useFakeTimers();
  credit = { [ANA]: 1000, [DAN]: 1000, [EVA]: 1000, [ION]: 1000 };
  stake = 100;
  away = new Set();
  friends = {};
  sent = [];
  told = [];
  facts = {};
});
afterEach(() => {
  vi.useRealTimers();
});

test('whoever waits takes a free seat, friends of the player there first', async () => {
  friends = { [DAN]: [ION] };
  const { space, ask, sit } = open();
  sit(ANA);
  sit(DAN);
  await pass(2500);
  expect(sit(EVA)).toMatchObject({ queued: true, pos: 1 });
  expect(sit(ION)).toMatchObject({ queued: true, pos: 2, state: { queuePos: 2, me: -1 } });
  expect(space.lobby?.(ION)).toEqual({ queuedAt: 'sh1' });
  await ask(ANA, 'leave');
  await pass(0);
  expect(credit).toMatchObject({ [ANA]: 900, [DAN]: 1100 });
  expect(sent).toEqual([
    [ANA, 'left', { id: 'sh1' }],
    [ION, 'seated', { id: 'sh1', fromQueue: true }],
  ]);
  expect(space.lines?.()[0]).toMatchObject({
    people: [{ uid: ION }, { uid: DAN }],
    waiting: [{ uid: EVA }],
    queue: 1,
    phase: 'result',
    tpl: 'sh1',
  });
});

test('a busy table opens another one, which leaves the list when nobody needs it', async () => {
  const { space, ask, sit } = open();
  const ids = () => (space.lines?.() ?? []).map(line => (line as { id: string }).id);
  sit(ANA);
  expect(ids()).toEqual(['sh1']);
  sit(DAN);
  expect(ids()).toEqual(['sh1', 'sh1-2']);
  expect(() => sit(ANA, 'sh1-2')).toThrow('Stai deja la Șah · Masa 1.');
  expect(() => sit(EVA, 'nowhere')).toThrow('Masa nu există.');
  credit[EVA] = 99;
  expect(() => sit(EVA, 'sh1-2')).toThrow('Ai nevoie de cel puțin 100 credite la această masă.');
  await ask(ANA, 'leave');
  expect(ids()).toEqual(['sh1']);
});

test('whose match a stop of the server has ended hears once that the stake is back', async () => {
  const { space, sit } = open();
  sit(ANA);
  await pass(8000);
  sit(DAN);
  await space.close?.();
  expect(credit).toMatchObject({ [ANA]: 1000 });

  sent = [];
  const again = open().space;
  for (const player of [ANA, DAN, ANA]) again.came?.(player);
  await pass(1500);
  const text = 'Serverul a fost repornit. Miza s-a întors în cont.';
  expect(sent).toEqual([[ANA, 'queueMsg', { text }]]);
});

test('a lost connection keeps the seat, but pays for no second match', async () => {
  const { space, ask, sit, leave, come } = open();
  sit(ANA);
  sit(DAN);
  await pass(2500);
  leave(DAN);
  await ask(ANA, 'act', { action: { type: 'resign' } });
  await expect(ask(ANA, 'act', { action: { type: 'resign' } })).rejects.toThrow(
    'Partida nu a început.',
  );
  await pass(14_999);
  expect(space.seatedAt?.(DAN)?.id).toBe('sh1');
  await pass(1);
  expect(space.seatedAt?.(DAN)).toBe(undefined);
  expect(space.seatedAt?.(ANA)?.id).toBe('sh1');
  expect(credit).toMatchObject({ [ANA]: 900, [DAN]: 1100 });
  sent = [];
  come(DAN);
  await pass(1500);
  const text = 'Ai lipsit prea mult și te-ai ridicat de la masă.';
  expect(sent).toEqual([[DAN, 'queueMsg', { text }]]);

  await pass(4000);
  expect(credit[ANA]).toBe(800);
  await space.close?.();
  expect(credit).toMatchObject({ [ANA]: 900, [DAN]: 1100 });
});

test('a called friend finds the seat free, and the match waits for the page', async () => {
  const { space, sit, come } = open();
  const table = () => space.find!('sh1', ANA)!.view(ANA);
  away.add(DAN);
  sit(ANA);
  space.call?.(ANA, DAN, 22_000);
  expect(table()).toMatchObject({ called: ['P2'], timeLeft: 22_000 });
  expect(space.lines?.()[0]).toMatchObject({ players: 1, taken: 2 });
  await pass(10_000);
  expect(sit(EVA)).toMatchObject({ queued: true, pos: 1 });
  await space.welcome?.(DAN, 'sh1');
  expect(table()).toMatchObject({
    called: [],
    seats: [{ me: true }, { pid: DAN, away: 'coming' }],
  });
  await pass(30_000);
  expect(table()).toMatchObject({ phase: 'waiting' });
  come(DAN);
  await pass(2500);
  expect(table()).toMatchObject({ phase: 'playing' });
  expect(credit).toMatchObject({ [ANA]: 900, [DAN]: 900, [EVA]: 1000 });
});

test.each<[string, (space: Space) => unknown]>([
  ['says no', space => space.decline?.(DAN, 'sh1')],
  ['does not answer', () => pass(22_000)],
])('a friend who %s leaves the seat to others', async (_, answer) => {
  const { space, sit } = open();
  sit(ANA);
  space.call?.(ANA, DAN, 22_000);
  sit(EVA);
  await answer(space);
  await pass(0);
  expect(space.seatedAt?.(EVA)?.id).toBe('sh1');
});

test('with the caller the seat of the called friend is gone', async () => {
  const { space, ask, sit } = open();
  sit(ANA);
  space.call?.(ANA, DAN, 22_000);
  await ask(ANA, 'leave');
  await pass(0);
  expect(space.find!('sh1', EVA)!.view(EVA)).toMatchObject({ called: [], seats: [null, null] });
});

test('whoever looks for a friend to call has a minute before a computer sits down', async () => {
  const { ask, sit } = open();
  sit(ANA);
  let seconds = 0;
  for (; credit[ANA] === 1000; seconds += 4) {
    await ask(ANA, 'look');
    await pass(4000);
  }
  expect(seconds).toBeGreaterThan(60);
  expect(seconds).toBeLessThan(80);
});

test('whoever is gone before the first match pays nothing for it', async () => {
  const { space, sit, leave } = open();
  sit(ANA);
  leave(ANA);
  await pass(60_000);
  expect(space.seatedAt?.(ANA)).toBe(undefined);
  expect(credit[ANA]).toBe(1000);
});

test('whoever has spent the stake meanwhile is told so, though the table begins anew', async () => {
  const { space, sit } = open();
  sit(ANA);
  credit[ANA] = 99;
  await pass(60_000);
  const ev = space.find('sh1')?.drainEvents();
  expect(ev).toContainEqual({ t: 'nocredit', seat: 0, name: 'P1' });
});

test('a match given up against a computer shows its result until the pause ends', async () => {
  const { space, ask, sit } = open();
  const shows = (phase: string) => expect(space.lines?.()[0]).toMatchObject({ phase });
  sit(ANA);
  await pass(4000);
  await ask(ANA, 'leave');
  await pass(6999);
  shows('result');
  await pass(1);
  shows('waiting');
});

test('new settings reach a table when nobody is at it', async () => {
  const { space, ask, sit } = open();
  const stakes = () => (space.lines?.() ?? []).map(line => (line as { stake: number }).stake);
  sit(ANA);
  stake = 250;
  settingsChanged();
  expect(stakes()).toEqual([100]);
  await ask(ANA, 'leave');
  await pass(0);
  expect(stakes()).toEqual([250]);
  expect(sit(ANA)).toMatchObject({ state: { stake: 250, me: 0 } });
});

test('a tournament seats its players, there or not, without stakes and in no list', async () => {
  const { space, ask, sit, come } = open();
  sit(ANA);
  away.add(DAN);
  const onEnd = vi.fn();
  const entrants = [
    { uid: ANA, name: 'Ana' },
    { uid: DAN, name: 'Dan' },
  ];
  const match = space.tourney!({ id: 'final', name: 'Finală', entrants, onEnd });
  expect(told).toEqual([ANA, DAN].map(player => [player, 'tourney']));
  await pass(2500);
  expect(space.seatedAt?.(ANA)).toMatchObject({ id: 'final', name: 'Finală' });
  const table = () => space.find!('final', EVA)!.view(EVA);
  expect(table()).toMatchObject({ phase: 'waiting', seats: [{}, { away: 'coming' }] });
  come(DAN);
  await pass(2500);
  expect(table()).toMatchObject({ phase: 'playing', stake: 0 });
  expect(space.lines?.()).toMatchObject([{ id: 'sh1', people: [] }]);
  expect(() => sit(EVA, 'final')).toThrow('Masa nu există.');

  await ask(ANA, 'act', { action: { type: 'resign' } });
  await pass(0);
  expect(onEnd.mock.calls).toMatchObject([[{ winner: 1 }]]);
  expect([ANA, DAN, EVA].map(match.partOf)).toEqual(['played', 'ready', 'absent']);
  sent = [];
  await match.close();
  expect(sent).toEqual([ANA, DAN].map(player => [player, 'left', { tourney: true }]));
  expect(space.seatedAt?.(ANA)).toBeUndefined();
  expect(credit).toMatchObject({ [ANA]: 1000, [DAN]: 1000 });
});

test('a tournament takes nobody out of a match: the page decides where its player sits', async () => {
  const { space, ask, sit } = open();
  sit(ANA);
  sit(DAN);
  await pass(2500);
  const entrants = [{ uid: ANA, name: 'Ana' }, { name: 'Horia R.' }];
  space.tourney!({ id: 't1', name: 'Masa 1', entrants, onEnd() {} });
  const [paid, cup] = ['sh1', 't1'].map(id => space.find!(id, ANA)!);
  const awayFrom = (table: LiveTable) =>
    (table.view(EVA) as { seats: { away?: string }[] }).seats[0].away;
  space.shows?.(ANA, paid);
  expect([paid, cup].map(awayFrom)).toEqual([undefined, 'coming']);
  space.shows?.(ANA, cup);
  expect([paid, cup].map(awayFrom)).toEqual(['lost', undefined]);
  expect(credit[ANA]).toBe(900);
  await ask(DAN, 'leave');
  expect(credit).toMatchObject({ [ANA]: 1100, [DAN]: 900 });
});
