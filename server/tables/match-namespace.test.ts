import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import * as engines from '../../logic/index.ts';
import type { AnyGame } from '../../logic/match/game.ts';
import { matchGames } from '../../logic/match/rules.ts';
import type { MatchTable } from '../../logic/match/table.ts';
import { FazanWords } from '../../logic/party/fazan-cuvinte.ts';
import { seeded } from '../../tests/kit/chance.ts';
import { matchNamespace } from './match-namespace.ts';
import type { Client, GameNamespace, Hub, LiveTable } from './namespace.ts';

// Test setup: four players and one kind of table, for chess unless another game is given. `friends`
// lists each player's friends.

const ANA = 1;
const DAN = 2;
const EVA = 3;
const ION = 4;

let credit: Record<number, number>;
let away: Set<number>;
let stalled: Set<number>;
let friends: Record<number, number[]>;
let stake: number;
let botWaitSec: number;
let settingsChanged: () => void;
let changed: LiveTable[];
let sent: [player: number, event: string, data: object][];
let notified: [player: number, text: string][];
let savedValues: Record<string, unknown>;

const rules = matchGames(engines) as Record<string, AnyGame>;

function open(game = 'sah', seats = 2) {
  const move = (player: number, amount: number) => {
    credit[player] += amount;
  };
  const hub = {
    name: game,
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
    changed: (table: LiveTable) => changed.push(table),
    connected: (player: number) => !away.has(player),
    missesUpdates: (_: LiveTable, player: number) => stalled.has(player),
    expect() {},
    send: (...event: (typeof sent)[number]) => sent.push(event),
    services: {
      keyValues: {
        read: (name: string) => savedValues[name],
        write: (name: string, value: unknown) => {
          savedValues[name] = value;
        },
      },
      rnd: () => 0.2,
      thinking: {
        think: async (_: string, g: unknown, seat: number) => rules[game].bot(g, seat, seeded(1)),
      },
      settings: {
        all: () => ({ [game]: { botWaitSec, tables: [{ id: 'sh1', name: 'Șah', stake, seats }] } }),
        onChange: (run: () => void) => {
          settingsChanged = run;
        },
        gameName: () => 'Șah',
      },
      players: {
        profile: (player: number) => ({ credit: credit[player], name: `P${player}` }),
        mutualFriends: (player: number) => new Set(friends[player]),
      },
      push: { notify: (player: number, text: string) => notified.push([player, text]) },
    },
  } as unknown as Hub;
  const namespace = matchNamespace(game, rules[game])(hub);
  const ask = (player: number, request: string, data: object = {}) => {
    const watch = (table: LiveTable) => table.view(player);
    const client = { player: { id: player }, watch, watched() {} } as unknown as Client;
    return namespace.requests[request](client, data as Record<string, unknown>) as object;
  };
  const sit = (player: number, id = 'sh1') => ask(player, 'sit', { id, seat: null });
  /** `leave` closes the player's page, `come` opens it again. */
  const leave = (player: number) => {
    away.add(player);
    namespace.onAway?.(player, 0);
  };
  const come = (player: number) => {
    away.delete(player);
    namespace.onConnect?.(player);
    const seat = namespace.seatedAt?.(player);
    if (seat) namespace.onTableShown?.(player, seat);
  };
  return { namespace, ask, sit, leave, come };
}

const listRowsOf = (namespace: GameNamespace) => (namespace.listRows?.() ?? []) as { id: string }[];
const firstTable = (namespace: GameNamespace) =>
  listRowsOf(namespace).find(({ id }) => id === 'sh1');

const pass = (ms: number) => vi.advanceTimersByTimeAsync(ms);

beforeEach(() => {
  vi.useFakeTimers();
  credit = { [ANA]: 1000, [DAN]: 1000, [EVA]: 1000, [ION]: 1000 };
  stake = 100;
  botWaitSec = 4;
  away = new Set();
  stalled = new Set();
  friends = {};
  changed = [];
  sent = [];
  notified = [];
  savedValues = {};
});
afterEach(() => {
  vi.useRealTimers();
});

test('waiting players get free seats, friends of the seated player first', async () => {
  friends = { [DAN]: [ION] };
  const { namespace, ask, sit } = open();
  sit(ANA);
  sit(DAN);
  await pass(2500);
  expect(sit(EVA)).toMatchObject({ queued: true, pos: 1 });
  expect(sit(ION)).toMatchObject({ queued: true, pos: 2, state: { queuePos: 2, me: -1 } });
  expect(namespace.lobby?.(ION)).toEqual({ queuedAt: 'sh1' });
  expect(() => namespace.inviteFriend?.(ION, DAN, 22_000)).toThrow('când ai un loc');
  await ask(ANA, 'leave');
  await pass(0);
  expect(credit).toMatchObject({ [ANA]: 900, [DAN]: 1100 });
  expect(sent).toEqual([
    [ANA, 'left', { id: 'sh1' }],
    [ION, 'seated', { id: 'sh1', fromQueue: true }],
  ]);
  expect(firstTable(namespace)).toMatchObject({
    people: [{ uid: ION }, { uid: DAN }],
    waiting: [{ uid: EVA }],
    queue: 1,
    phase: 'result',
    tpl: 'sh1',
  });
});

test('a busy table adds a free one above it, which disappears when it is no longer needed', async () => {
  const { namespace, ask, sit } = open();
  const ids = () => listRowsOf(namespace).map(({ id }) => id);
  sit(ANA);
  expect(ids()).toEqual(['sh1']);
  sit(DAN);
  expect(ids()).toEqual(['sh1-2', 'sh1']);
  expect(() => sit(ANA, 'sh1-2')).toThrow('Stai deja la Șah · Masa 1.');
  expect(() => sit(EVA, 'nowhere')).toThrow('Masa nu există.');
  credit[EVA] = 99;
  expect(() => sit(EVA, 'sh1-2')).toThrow('Ai nevoie de cel puțin 100 credite la această masă.');
  await ask(ANA, 'leave');
  expect(ids()).toEqual(['sh1']);
});

test('maintenance refunds the stakes and clears the queue', async () => {
  const { namespace, sit } = open();
  for (const player of [ANA, DAN]) sit(player);
  await pass(2500);
  sit(EVA);
  namespace.onMaintenance?.();
  await pass(20_000);
  expect(credit).toMatchObject({ [ANA]: 1000, [DAN]: 1000, [EVA]: 1000 });
  sit(EVA);
  expect(namespace.seatedAt?.(EVA)?.id).toBe('sh1');
});

test('after a server stop, a player is told once that the stake was refunded', async () => {
  const { namespace, sit } = open();
  sit(ANA);
  await pass(8000);
  sit(DAN);
  await namespace.close?.();
  expect(credit).toMatchObject({ [ANA]: 1000 });

  sent = [];
  const again = open().namespace;
  for (const player of [ANA, DAN, ANA]) again.onConnect?.(player);
  await pass(1500);
  const text = 'Serverul a fost repornit. Miza s-a întors în cont.';
  expect(sent).toEqual([[ANA, 'queueMsg', { text }]]);
});

test('a disconnected player keeps the seat for 15 seconds, but doesn’t pay for another match', async () => {
  const { namespace, ask, sit, leave, come } = open();
  sit(ANA);
  sit(DAN);
  await pass(2500);
  leave(DAN);
  await ask(ANA, 'act', { action: { type: 'resign' } });
  await expect(ask(ANA, 'act', { action: { type: 'resign' } })).rejects.toThrow(
    'Partida nu a început.',
  );
  await pass(14_999);
  expect(namespace.seatedAt?.(DAN)?.id).toBe('sh1');
  await pass(1);
  expect(namespace.seatedAt?.(DAN)).toBe(undefined);
  expect(namespace.seatedAt?.(ANA)?.id).toBe('sh1');
  expect(credit).toMatchObject({ [ANA]: 900, [DAN]: 1100 });
  sent = [];
  come(DAN);
  await pass(1500);
  const text = 'Ai lipsit prea mult și te-ai ridicat de la masă.';
  expect(sent).toEqual([[DAN, 'queueMsg', { text }]]);

  await pass(4000);
  expect(credit[ANA]).toBe(800);
  await namespace.close?.();
  expect(credit).toMatchObject({ [ANA]: 900, [DAN]: 1100 });
});

test.each<[string, (portal: Portal) => unknown]>([
  [
    'accepts an invitation minutes later',
    async ({ namespace, sit, come }) => {
      await pass(120_000);
      sit(ANA);
      await namespace.acceptInvite?.(DAN, 'sh1');
      come(DAN);
    },
  ],
  [
    'sits down as soon as the page is open',
    ({ sit, come }) => {
      come(DAN);
      sit(DAN);
    },
  ],
])('a player who lost the seat and %s isn’t told to have stood up', async (_, sitsAgain) => {
  const portal = open();
  portal.sit(DAN);
  portal.leave(DAN);
  await pass(60_000);
  expect(portal.namespace.seatedAt?.(DAN)).toBe(undefined);
  await sitsAgain(portal);
  await pass(1500);
  expect(portal.namespace.seatedAt?.(DAN)?.id).toBe('sh1');
  expect(sent.map(([, event]) => event)).not.toContain('queueMsg');
});

test.each(['is lost', 'stalls'])(
  'a player whose connection %s at the end of a match sees the result before the next one takes a stake',
  async how => {
    const { namespace, ask, sit, leave, come } = open();
    sit(ANA);
    sit(DAN);
    await pass(2500);
    if (how === 'is lost') leave(DAN);
    else stalled.add(DAN);
    await ask(ANA, 'act', { action: { type: 'resign' } });
    await pass(9500);
    stalled.clear();
    come(DAN);
    expect(namespace.find?.('sh1', DAN)?.view(DAN)).toMatchObject({ phase: 'result', me: 1 });
    await pass(4000);
    expect(credit).toMatchObject({ [ANA]: 900, [DAN]: 1100 });
    await pass(4000);
    expect(credit).toMatchObject({ [ANA]: 800, [DAN]: 1000 });
  },
);

test('a player whose tournament has begun doesn’t pay for another match, even before opening its table', async () => {
  const { namespace, ask, sit } = open();
  sit(ANA);
  sit(DAN);
  await pass(2500);
  const entrants = [{ uid: ANA, name: 'Ana' }, { name: 'Horia R.' }];
  namespace.tourney!({ id: 't1', name: 'Masa 1', entrants, onEnd() {} });
  await ask(DAN, 'act', { action: { type: 'resign' } });
  await pass(20_000);
  expect(namespace.seatedAt?.(ANA)?.id).toBe('t1');
  expect(credit).toMatchObject({ [ANA]: 1100 });
});

// One of the two players disconnects: the one whose turn it is (`active`), or the other one.
test.each<[string, number, 'active' | 'other', against: string, seconds: number, found: string]>([
  ['sah', 2, 'active', 'a human', 10, 'nothing has changed'],
  ['sah', 2, 'active', 'a human', 30, 'nothing has changed'],
  ['sah', 2, 'active', 'a human', 59, 'nothing has changed'],
  ['sah', 2, 'active', 'a human', 61, 'the match is lost'],
  ['sah', 2, 'other', 'a human', 59, 'nothing has changed'],
  ['sah', 2, 'other', 'a human', 61, 'the match is lost'],
  ['sah', 2, 'active', 'a computer', 200, 'nothing has changed'],
  ['sah', 2, 'active', 'a computer, with another player waiting', 59, 'nothing has changed'],
  ['sah', 2, 'active', 'a computer, with another player waiting', 61, 'the match is lost'],
  ['moara', 2, 'active', 'a human', 10, 'nothing has changed'],
  ['moara', 2, 'active', 'a human', 20, 'nothing has changed'],
  ['moara', 2, 'active', 'a human', 40, 'moves were made automatically'],
  ['navala', 2, 'active', 'a human', 40, 'nothing has changed'],
  ['moara', 2, 'other', 'a human', 20, 'nothing has changed'],
  ['moara', 2, 'other', 'a human', 61, 'the match is lost'],
  ['whist', 4, 'active', 'a human', 10, 'nothing has changed'],
  ['whist', 4, 'active', 'a human', 20, 'moves were made automatically'],
  ['whist', 4, 'active', 'a human', 70, 'moves were made automatically'],
  ['fazan', 2, 'active', 'a human', 59, 'nothing has changed'],
  ['fazan', 2, 'active', 'a human', 61, 'the match is lost'],
  ['fazan', 4, 'active', 'a human', 70, 'nothing has changed'],
  ['bingo', 2, 'active', 'a human', 70, 'nothing has changed'],
])(
  '%s with %i seats: the %s player, against %s, is disconnected for %i s: %s',
  async (...facts) => {
    const [game, seats, who, against, seconds, found] = facts;
    const { namespace, sit, leave, come } = open(game, seats);
    sit(ANA);
    if (against === 'a human') sit(DAN);
    await pass(8000);
    const { table } = namespace.find!('sh1', ANA) as unknown as { table: MatchTable };
    if (against.includes('waiting')) sit(EVA);
    // Seats 2 and 3 belong to computer players, who may have the first turn.
    while (table.view().current > 1) await pass(100);
    const mover = table.view().current === 0 ? ANA : DAN;
    const away = who === 'active' ? mover : ANA + DAN - mover;
    sent = [];
    leave(away);
    await pass(seconds * 1000);
    const lost = table.phase !== 'playing';
    come(away);
    await pass(1500);
    const played = sent.some(([, event]) => event === 'queueMsg');
    expect(
      lost ? 'the match is lost' : played ? 'moves were made automatically' : 'nothing has changed',
    ).toBe(found);
  },
);

type Portal = ReturnType<typeof open>;
const nothing = async () => {};
const matchTable = ({ namespace }: Portal): MatchTable =>
  (namespace.find!('sh1', ANA) as unknown as { table: MatchTable }).table;
const refusedWords = async (portal: Portal) => {
  const table = matchTable(portal);
  while (table.phase === 'playing') {
    const word = portal.ask(ANA, 'act', { action: { type: 'word', word: '7' } });
    await expect(word).rejects.toThrow();
    await pass(5000);
  }
};
/** Ana plays a single turn; Dan plays to the end. */
const leavesScreen = async (portal: Portal) => {
  const table = matchTable(portal);
  const { G } = table;
  let anaPlays = true;
  while (table.phase === 'playing') {
    for (const [seat, player] of [ANA, DAN].entries()) {
      const isAwaited = G.isAwaited?.(table.g, seat) ?? G.current(table.g) === seat;
      if (!isAwaited || (player === ANA && !anaPlays)) continue;
      const action = G.isAwaited ? { type: 'answer', choice: 0 } : G.bot(table.g, seat, seeded(1));
      await portal.ask(player, 'act', { action });
      if (player === ANA) anaPlays = G.current(table.g) === seat && !G.isAwaited;
    }
    await pass(1000);
  }
};
/** Ana finds one word and knows none in all later rounds; Dan always finds one. */
const knowsOneWord = async (portal: Portal) => {
  const table = matchTable(portal);
  const { norm, byLetter } = FazanWords;
  while (table.phase === 'playing') {
    const { stage, cat, L, used, ans, hist } = table.g;
    const words = stage === 'q' ? byLetter(cat.id, L) : [];
    const free = words.filter(word => !used.has(`${cat.id}:${norm(word)}`));
    for (const [seat, player] of [ANA, DAN].entries()) {
      if (!free[seat] || ans[seat] || (player === ANA && hist.length > 0)) continue;
      await portal.ask(player, 'act', { action: { type: 'word', word: free[seat] } });
    }
    await pass(1000);
  }
};
const opponentLeaves = async ({ ask }: Portal) => {
  await pass(4000);
  await ask(DAN, 'leave');
};

test.each<[string, string, (portal: Portal) => Promise<unknown>, stays: boolean]>([
  ['an idle player loses the seat', 'fazan', nothing, false],
  ['an idle player loses the seat', 'arena', nothing, false],
  ['an idle player loses the seat', 'septica', nothing, false],
  ['a player who had nothing to do keeps the seat', 'bingo', nothing, true],
  ['a player whose words were all rejected keeps the seat', 'fazan', refusedWords, true],
  ['a player who soon knew no more words keeps the seat', 'fazan', knowsOneWord, true],
  ['a player who moved once and left the screen loses the seat', 'septica', leavesScreen, false],
  ['a player who moved once and left the screen loses the seat', 'sah', leavesScreen, false],
  ['a player who answered once and left the screen loses the seat', 'arena', leavesScreen, false],
  ['a player who won before answering keeps the seat', 'arena', opponentLeaves, true],
  ['a player who won before answering keeps the seat', 'fazan', opponentLeaves, true],
  ['a player who won before moving keeps the seat', 'sah', opponentLeaves, true],
])('after a match, %s (%s)', async (_, game, story, stays) => {
  const portal = open(game);
  portal.sit(ANA);
  portal.sit(DAN);
  await pass(2500);
  await story(portal);
  const table = matchTable(portal);
  while (table.phase === 'playing') await pass(1000);
  while (table.phase === 'result') await pass(1000);
  expect(table.seatOf(ANA) >= 0).toBe(stays);
});

test('a player who reconnects during a question gets its full time to answer', async () => {
  const { namespace, ask, sit, leave, come } = open('arena', 3);
  for (const player of [ANA, DAN, EVA]) sit(player);
  await pass(2500);
  leave(ANA);
  type State = { timeLeft: number; game: { stage: string; idx: number } };
  const state = () => namespace.find!('sh1', DAN)!.view(DAN) as State;
  const answer = (player: number) => ask(player, 'act', { action: { type: 'answer', choice: 0 } });
  const question = async (idx: number) => {
    while (state().game.stage !== 'q' || state().game.idx !== idx) await pass(100);
  };
  await question(1);
  await answer(DAN);
  await answer(EVA);
  expect(state().timeLeft).toBeLessThan(1300);
  await question(2);
  await pass(1000);
  come(ANA);
  await answer(DAN);
  await answer(EVA);
  expect(state().timeLeft).toBeGreaterThan(10_000);
  await answer(ANA);
  expect(state().timeLeft).toBeLessThan(1300);

  // The game still waits for the answer of a player who has left the match, so the question runs
  // for its full time.
  await ask(ANA, 'leave');
  await question(3);
  await answer(DAN);
  await answer(EVA);
  expect(state().timeLeft).toBeGreaterThan(10_000);
});

test.each<[string, (portal: Portal) => unknown]>([
  ['an invitation expires', ({ namespace }) => namespace.cancelInvite?.(ION, 'sh1')],
  ['another player briefly disconnects', ({ leave, come }) => [leave(DAN), come(DAN)]],
  ['another player sits down', ({ sit }) => sit(EVA)],
  ['another player stands up', ({ sit, ask }) => [sit(EVA), ask(EVA, 'leave')]],
])('a player disconnected for long doesn’t pay for a match, even if %s', async (_, happens) => {
  const portal = open('whist', 4);
  const { namespace, sit, leave } = portal;
  sit(ANA);
  sit(DAN);
  namespace.inviteFriend?.(DAN, ION, 60_000);
  leave(ANA);
  await pass(20_000);
  happens(portal);
  await pass(70_000);
  expect(credit).toMatchObject({ [ANA]: 1000, [DAN]: 900 });
});

test('repeated disconnecting doesn’t delay the match for ever', async () => {
  const { namespace, sit, leave, come } = open('whist', 4);
  sit(ANA);
  sit(DAN);
  for (let cut = 0; cut < 3; cut++) {
    leave(DAN);
    await pass(1000);
    come(DAN);
    await pass(3000);
  }
  expect(namespace.find!('sh1', ANA)!.view(ANA)).toMatchObject({ phase: 'playing' });
});

test('a player who leaves the game while waiting for a seat doesn’t get it', async () => {
  const { namespace, ask, sit } = open();
  sit(ANA);
  sit(DAN);
  await pass(2500);
  sit(EVA);
  await ask(EVA, 'leave', { id: 'sh1', round: 1 });
  await ask(ANA, 'leave');
  await pass(0);
  expect(namespace.seatedAt?.(EVA)).toBeUndefined();
});

test('an invited friend’s seat is reserved, and the match waits until their page has loaded', async () => {
  const { namespace, sit, come } = open();
  const table = () => namespace.find!('sh1', ANA)!.view(ANA);
  away.add(DAN);
  sit(ANA);
  namespace.inviteFriend?.(ANA, DAN, 22_000);
  expect(table()).toMatchObject({ called: ['P2'], timeLeft: 22_000 });
  expect(firstTable(namespace)).toMatchObject({ players: 1, taken: 2 });
  await pass(10_000);
  expect(sit(EVA)).toMatchObject({ queued: true, pos: 1 });
  await namespace.acceptInvite?.(DAN, 'sh1');
  expect(table()).toMatchObject({
    called: [],
    seats: [{ me: true }, { pid: DAN, away: 'coming' }],
  });
  await pass(30_000);
  namespace.onConnect?.(DAN); // connected, but the page doesn't show the table yet
  await pass(5000);
  expect(table()).toMatchObject({ phase: 'waiting' });
  come(DAN);
  await pass(2500);
  expect(table()).toMatchObject({ phase: 'playing' });
  expect(credit).toMatchObject({ [ANA]: 900, [DAN]: 900, [EVA]: 1000 });
});

test('a disconnected player invited back to their own seat keeps it while the page loads', async () => {
  const { namespace, sit, leave, come } = open();
  sit(ANA);
  sit(DAN);
  leave(DAN);
  await pass(14_000);
  await namespace.acceptInvite?.(DAN, 'sh1');
  await pass(20_000);
  come(DAN);
  expect(namespace.seatedAt?.(DAN)?.id).toBe('sh1');
});

test('a friend who accepts an invitation and sits down at the same time gets only one seat', async () => {
  const { namespace, sit } = open();
  sit(ANA);
  const comes = namespace.acceptInvite?.(DAN, 'sh1');
  sit(DAN);
  await comes;
  expect(namespace.seatedAt?.(DAN)?.id).toBe('sh1');
  expect(namespace.lobby?.(DAN)).toEqual({ queuedAt: null });
});

test('a player can’t give up a paid match for a position in the queue', async () => {
  const { namespace, sit } = open();
  for (const [player, table] of [
    [ANA, 'sh1'],
    [EVA, 'sh1'],
    [DAN, 'sh1-2'],
    [ION, 'sh1-2'],
  ] as const) {
    sit(player, table);
    await pass(1300);
  }
  await pass(2500);
  await expect(namespace.acceptInvite?.(DAN, 'sh1', {})).rejects.toThrow('Vino când se termină.');
  expect(namespace.seatedAt?.(DAN)?.id).toBe('sh1-2');
  // The guest plays a match of another game. The chess tables know this only because the last
  // argument of `acceptInvite` is set.
  const GUEST = 77;
  credit[GUEST] = 1000;
  await expect(namespace.acceptInvite?.(GUEST, 'sh1', {})).rejects.toThrow('Vino când se termină.');
  for (const player of [DAN, GUEST]) {
    expect(namespace.lobby?.(player)).toMatchObject({ queuedAt: null });
  }
});

test('a player gives up only a match that the page has already shown', async () => {
  const { namespace, ask, sit } = open();
  sit(EVA, 'sh1');
  sit(DAN, 'sh1');
  await pass(2500);
  sit(ANA, 'sh1-2');
  expect(await ask(DAN, 'leave', { id: 'sh1', round: 0 })).toEqual({ begun: true });
  const unaware = namespace.acceptInvite?.(DAN, 'sh1-2', { id: 'sh1', round: 0 });
  await expect(unaware).rejects.toThrow('Termină întâi partida.');
  expect(namespace.seatedAt?.(DAN)?.id).toBe('sh1');
  await namespace.acceptInvite?.(DAN, 'sh1-2', { id: 'sh1', round: 1 });
  expect(namespace.seatedAt?.(DAN)?.id).toBe('sh1-2');
});

test('a page that still shows an earlier match can’t give up a new one', async () => {
  const { namespace, ask, sit } = open();
  const start = async () => {
    sit(DAN);
    sit(EVA);
    await pass(2500);
  };
  await start();
  const { round } = namespace.find!('sh1', DAN)!.view(DAN) as { round: number };
  for (const player of [DAN, EVA]) await ask(player, 'leave');
  await pass(0);
  await start();
  expect(await ask(DAN, 'leave', { id: 'sh1', round })).toEqual({ begun: true });
});

test.each<[string, (namespace: GameNamespace) => unknown]>([
  ['declines', namespace => namespace.cancelInvite?.(DAN, 'sh1')],
  ['doesn’t reply', () => pass(22_000)],
])('an invited friend who %s loses the reserved seat', async (_, answer) => {
  const { namespace, sit } = open();
  sit(ANA);
  namespace.inviteFriend?.(ANA, DAN, 22_000);
  sit(EVA);
  await answer(namespace);
  await pass(0);
  expect(namespace.seatedAt?.(EVA)?.id).toBe('sh1');
});

test('the seat reserved for a friend is freed when the inviter leaves', async () => {
  const { namespace, ask, sit } = open();
  sit(ANA);
  namespace.inviteFriend?.(ANA, DAN, 22_000);
  await ask(ANA, 'leave');
  await pass(0);
  expect(namespace.find!('sh1', EVA)!.view(EVA)).toMatchObject({ called: [], seats: [null, null] });
});

test('computer players wait up to a minute while a player chooses a friend to invite', async () => {
  botWaitSec = 10;
  const { namespace, ask, sit } = open('remiro', 4);
  sit(ANA);
  sit(DAN);
  const left: number[] = [];
  for (; credit[ANA] === 1000 && left.length < 40; await pass(3000)) {
    await ask(ANA, 'look');
    left.push((namespace.find!('sh1', DAN)!.view(DAN) as { timeLeft: number }).timeLeft);
  }
  // No countdown is shown while the player may still choose a friend. Then it runs for ten seconds
  // without interruption, until computer players join.
  const counted = left.slice(left.findIndex(ms => ms > 0));
  expect(left.length - counted.length).toBeGreaterThanOrEqual(20);
  expect(counted).toHaveLength(4);
  expect(counted).toEqual([...counted].sort((a, b) => b - a));
});

test('a player who disconnects before the first match doesn’t pay for it', async () => {
  const { namespace, sit, leave } = open();
  sit(ANA);
  leave(ANA);
  await pass(60_000);
  expect(namespace.seatedAt?.(ANA)).toBe(undefined);
  expect(credit[ANA]).toBe(1000);
});

test('a player who can no longer pay the stake is informed, even though the table is reset', async () => {
  const { namespace, sit } = open();
  sit(ANA);
  credit[ANA] = 99;
  await pass(60_000);
  const ev = namespace.find?.('sh1', ANA)?.drainEvents();
  expect(ev).toContainEqual({ t: 'nocredit', seat: 0, name: 'P1' });
});

test('a match given up against a computer player still shows its result for seven seconds', async () => {
  const { namespace, ask, sit } = open();
  const shows = (phase: string) => expect(firstTable(namespace)).toMatchObject({ phase });
  sit(ANA);
  await pass(4000);
  await ask(ANA, 'leave');
  await pass(6999);
  shows('result');
  await pass(1);
  shows('waiting');
});

test('new settings apply to a table once it is empty', async () => {
  const { namespace, ask, sit } = open();
  const stakes = () => (namespace.listRows?.() ?? []).map(row => (row as { stake: number }).stake);
  sit(ANA);
  stake = 250;
  settingsChanged();
  expect(stakes()).toEqual([100]);
  await ask(ANA, 'leave');
  await pass(0);
  expect(stakes()).toEqual([250]);
  // The new stake is sent to the clients at once, so that nobody sits down expecting the old one.
  changed = [];
  stake = 500;
  settingsChanged();
  expect(changed).toEqual([namespace.find!('sh1', ANA)]);
  expect(sit(ANA)).toMatchObject({ state: { stake: 500, me: 0 } });
});

test('a tournament table seats all participants, connected or not, without stakes, and isn’t listed', async () => {
  const { namespace, ask, sit, come } = open();
  sit(ANA);
  away.add(DAN);
  const onEnd = vi.fn();
  const entrants = [
    { uid: ANA, name: 'Ana' },
    { uid: DAN, name: 'Dan' },
  ];
  const match = namespace.tourney!({ id: 'final', name: 'Finală', entrants, onEnd });
  expect(notified).toEqual([ANA, DAN].map(player => [player, 'tourney']));
  await pass(2500);
  expect(namespace.seatedAt?.(ANA)).toMatchObject({ id: 'final', name: 'Finală' });
  const table = () => namespace.find!('final', EVA)!.view(EVA);
  expect(table()).toMatchObject({ phase: 'waiting', seats: [{}, { away: 'coming' }] });
  come(DAN);
  await pass(2500);
  expect(table()).toMatchObject({ phase: 'playing', stake: 0 });
  expect(namespace.listRows?.()).toMatchObject([{ id: 'sh1', people: [] }]);
  expect(() => sit(EVA, 'final')).toThrow('Masa nu există.');

  await ask(ANA, 'act', { action: { type: 'resign' } });
  await pass(0);
  expect(onEnd.mock.calls).toMatchObject([[{ winner: 1 }]]);
  expect([ANA, DAN, EVA].map(match.partOf)).toEqual(['played', 'ready', 'absent']);
  sent = [];
  await match.close();
  expect(sent).toEqual([ANA, DAN].map(player => [player, 'left', { tourney: true }]));
  expect(namespace.seatedAt?.(ANA)).toBeUndefined();
  expect(credit).toMatchObject({ [ANA]: 1000, [DAN]: 1000 });
});

test('a player who disconnects shortly before a tournament match keeps the seat', async () => {
  const { namespace, leave, come } = open();
  const entrants = [ANA, DAN].map(uid => ({ uid, name: `P${uid}` }));
  const onLeave = vi.fn();
  namespace.tourney!({ id: 't1', name: 'Masa 1', entrants, onLeave, onEnd() {} });
  leave(ANA);
  await pass(40_000);
  come(ANA);
  await pass(2500);
  expect(namespace.find!('t1', ANA)!.view(ANA)).toMatchObject({ phase: 'playing', me: 0 });
  expect(onLeave).not.toHaveBeenCalled();
});

test("repeated disconnecting doesn't delay a tournament match for ever", async () => {
  const { namespace, leave, come } = open();
  const entrants = [ANA, DAN].map(uid => ({ uid, name: `P${uid}` }));
  const onLeave = vi.fn();
  namespace.tourney!({ id: 't1', name: 'Masa 1', entrants, onLeave, onEnd() {} });
  for (let cut = 0; cut < 2; cut++) {
    leave(DAN);
    await pass(40_000);
    come(DAN);
    await pass(2000);
  }
  expect(onLeave.mock.calls).toEqual([[DAN]]);
});

test('a player who agrees to lose a hand of another game keeps the match at a table with the same id', async () => {
  const { namespace, sit } = open();
  for (const player of [ANA, EVA]) sit(player);
  await pass(2500);
  sit(DAN, 'sh1-2');
  const accept = (game: string) =>
    namespace.acceptInvite?.(ANA, 'sh1-2', { game, id: 'sh1', round: 1 });
  await expect(accept('pokerro')).rejects.toThrow('Termină întâi partida.');
  await accept('sah');
  expect(namespace.seatedAt?.(ANA)?.id).toBe('sh1-2');
});

test('players can’t accept an invitation to a tournament match, or leave one for an invitation', async () => {
  const { namespace, sit } = open();
  away.add(DAN);
  const entrants = [ANA, DAN].map(uid => ({ uid, name: `P${uid}` }));
  namespace.tourney!({ id: 't1', name: 'Masa 1', entrants, onEnd() {} });
  sit(EVA);
  await expect(namespace.acceptInvite?.(ANA, 'sh1', {})).rejects.toThrow('Termină întâi partida.');
  // An invitation to a tournament table is refused, whether the player would lose a match or only
  // leave a seat.
  for (const lost of [{}, undefined]) {
    await expect(namespace.acceptInvite?.(EVA, 't1', lost)).rejects.toThrow(
      'Vino când se termină.',
    );
  }
  expect(() => namespace.inviteFriend?.(ANA, EVA, 22_000)).toThrow('Termină întâi partida.');
  expect([ANA, EVA].map(player => namespace.seatedAt?.(player)?.id)).toEqual(['t1', 'sh1']);
});

test('a player in a running match isn’t moved to a tournament table, but chooses between them', async () => {
  const { namespace, ask, sit } = open();
  sit(ANA);
  sit(DAN);
  await pass(2500);
  const entrants = [{ uid: ANA, name: 'Ana' }, { name: 'Horia R.' }];
  namespace.tourney!({ id: 't1', name: 'Masa 1', entrants, onEnd() {} });
  const [paid, cup] = ['sh1', 't1'].map(id => namespace.find!(id, ANA)!);
  const awayFrom = (table: LiveTable) =>
    (table.view(EVA) as { seats: { away?: string }[] }).seats[0].away;
  namespace.onTableShown?.(ANA, paid);
  expect([paid, cup].map(awayFrom)).toEqual([undefined, 'coming']);
  // After a reload, the client asks the player again which match to continue.
  expect(namespace.lobby?.(ANA)).toMatchObject({ seatedAt: 'sh1', calledTo: { id: 't1' } });
  namespace.onTableShown?.(ANA, cup);
  expect([paid, cup].map(awayFrom)).toEqual(['lost', undefined]);
  expect(credit[ANA]).toBe(900);
  await ask(ANA, 'leave', { id: 'sh1' });
  expect(namespace.seatedAt?.(ANA)).toBe(cup);
  // The player left the first match to play in the tournament, so no message says that they were
  // away too long.
  expect(sent.map(([, event]) => event)).not.toContain('queueMsg');
  expect(credit).toMatchObject({ [ANA]: 900, [DAN]: 1100 });
});
