import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { scope } from '../../base/scope.ts';
import { toast } from '../../base/toast.ts';
import { openConnection } from './connection.ts';
import { emitter } from './emitter.ts';

vi.mock('../../base/toast.ts', () => ({ toast: vi.fn() }));
vi.mock('../../player/profile.ts', () => ({
  VeskProfile: { connection: () => ({ base: 'http://game', token: 'secret' }) },
}));

const DISCONNECTED = 'Nu ai legătură. Încearcă din nou când revine.';

type Sent = [request: string, data: object, answer: (error: unknown, reply?: unknown) => void];

let told = emitter<Record<string, unknown>>();
const tell = (event: string, data?: unknown) => told.emit(event, data);
let sent: Sent[] = [];
const socket = {
  active: true,
  connected: true,
  connect: vi.fn(),
  sendBuffer: [] as { data: unknown[] }[],
  emit: (...data: unknown[]) => socket.sendBuffer.push({ data }),
  on: (...listener: Parameters<typeof told.on>) => told.on(...listener),
  timeout: (_: number) => ({ emit: (...packet: Sent) => sent.push(packet) }),
};

interface Events {
  online: boolean;
  stalled?: boolean;
  state: unknown;
  left: unknown;
  gone?: string;
}
const open = () => openConnection<Events>('sah', { pushes: ['state', 'left'] });

beforeEach(() => {
  vi.useFakeTimers();
  sent = [];
  told = emitter();
  scope.io = vi.fn(() => socket) as never;
});
afterEach(() => {
  vi.useRealTimers();
});

test("connects to the game's namespace, returns replies and raises the server's events", async () => {
  const connection = open();
  const left = vi.fn();
  connection.on('left', () => {
    throw new Error('a listener of its own');
  });
  connection.on('left', left);
  vi.spyOn(console, 'error').mockImplementationOnce(() => {});
  const answer = connection.ask('lobby');
  await vi.advanceTimersByTimeAsync(0);
  expect(scope.io).toHaveBeenCalledWith('http://game/sah', {
    auth: expect.any(Function),
    transports: ['websocket', 'polling'],
    tryAllTransports: true,
  });
  sent[0][2](null, { ok: true, tables: [] });
  expect(await answer).toEqual({ ok: true, tables: [] });
  await vi.advanceTimersByTimeAsync(0);
  tell('left', { tourney: true });
  expect(left).toHaveBeenCalledWith({ tourney: true });
});

test.each([
  ['no answer in ten seconds', 10_000, undefined, { ok: false, error: 'Serverul nu răspunde.' }],
  ['an empty answer', 9999, null, { ok: false }],
])('%s counts as an error', async (_, ms, error, reply) => {
  const answer = open().ask('act', { action: {} });
  await vi.advanceTimersByTimeAsync(ms);
  sent[0][2](error);
  expect(await answer).toEqual(reply);
});

test('while disconnected, a request waits for a short time, and after reconnecting it has the usual timeout', async () => {
  const connection = open();
  void connection.ask('watch', { id: 's1' });
  await vi.advanceTimersByTimeAsync(0);
  tell('disconnect');
  const early = connection.ask('act');
  await vi.advanceTimersByTimeAsync(100);
  const late = connection.ask('chat');
  await vi.advanceTimersByTimeAsync(2400);
  expect(await early).toEqual({ ok: false, error: DISCONNECTED });

  tell('connect');
  await vi.advanceTimersByTimeAsync(5000);
  // `watch` comes first, because the server only accepts chat messages for a watched table.
  expect(sent.map(([name]) => name)).toEqual(['watch', 'watch', 'chat']);
  sent[2][2](null, { ok: true });
  expect(await late).toEqual({ ok: true });
});

test('a request to leave is sent again after reconnecting, because a match may have begun meanwhile', async () => {
  const connection = open();
  const answer = connection.ask('leave', { id: 's1' });
  await vi.advanceTimersByTimeAsync(0);
  tell('disconnect');
  sent[0][2](new Error('the socket has been disconnected'));
  await vi.advanceTimersByTimeAsync(7000);
  tell('connect');
  await vi.advanceTimersByTimeAsync(0);
  expect(sent[1][0]).toBe('leave');
  // Reconnecting has cancelled the first request, whose reply the server would only repeat.
  expect(sent[1][1]).not.toEqual(sent[0][1]);
  sent[1][2](null, { ok: true, begun: true });
  expect(await answer).toEqual({ ok: true, begun: true });
});

test.each([
  ['a move', 'act', 'was lost', DISCONNECTED, DISCONNECTED],
  ['a purchase', 'rebuy', 'stalled', 'Serverul nu răspunde.', 'Se reconectează…'],
])(
  'after %s (%s) without a reply, no further one is sent until the table has been read again (the connection %s)',
  async (_, request, how, error, then) => {
    const connection = open();
    void connection.ask('watch', { id: 's1' });
    const move = connection.ask(request);
    await vi.advanceTimersByTimeAsync(0);
    if (how === 'was lost') tell('disconnect');
    sent[1][2](new Error('nothing has come back'));
    expect(await move).toEqual({ ok: false, error });
    const again = connection.ask(request);
    await vi.advanceTimersByTimeAsync(0);
    expect(sent.filter(([name]) => name === request)).toHaveLength(1);
    expect(await again).toEqual({ ok: false, error: then });

    if (how === 'was lost') tell('connect');
    await vi.advanceTimersByTimeAsync(0);
    sent[2][2](null, { ok: true, state: {} });
    void connection.ask(request);
    await vi.advanceTimersByTimeAsync(0);
    expect(sent.map(([name]) => name)).toEqual(['watch', request, 'watch', request]);
  },
);

test('if the table is gone after a move without a reply, the player can move at the next table', async () => {
  const connection = open();
  void connection.ask('watch', { id: 's1' });
  void connection.ask('act');
  await vi.advanceTimersByTimeAsync(0);
  sent[1][2](new Error('nothing has come back'));
  await vi.advanceTimersByTimeAsync(0);
  sent[2][2](null, { ok: false, error: 'Masa nu există.' });
  void connection.ask('sit', { id: 's2' });
  await vi.advanceTimersByTimeAsync(0);
  sent[3][2](null, { ok: true, state: { id: 's2' } });
  void connection.ask('act');
  await vi.advanceTimersByTimeAsync(0);
  expect(sent.map(([name]) => name)).toEqual(['watch', 'act', 'watch', 'sit', 'act']);
});

test('a state never replaces a newer one that arrived in the same packet', async () => {
  const connection = open();
  const shown: unknown[] = [];
  const show = (state: unknown) => shown.push((state as { turnNo: number }).turnNo);
  connection.on('state', show);
  const follow = async (request: string) => {
    const answer = await connection.ask<{ state: unknown }>(request, { id: 's1' });
    if (answer.ok) show(answer.state);
  };
  void follow('watch');
  void follow('sit');
  await vi.advanceTimersByTimeAsync(0);
  sent[0][2](null, { ok: true, state: { turnNo: 1 } });
  tell('state', { turnNo: 2 });
  sent[1][2](null, { ok: true, state: { id: 's1', turnNo: 3 } });
  tell('state', { turnNo: 4 });
  await vi.advanceTimersByTimeAsync(10);
  expect(shown).toEqual([1, 2, 3, 4]);

  // After reconnecting, `openConnection` reads the table's state by itself.
  tell('connect');
  await vi.advanceTimersByTimeAsync(0);
  sent[2][2](null, { ok: true, state: { turnNo: 5 } });
  tell('state', { turnNo: 6 });
  await vi.advanceTimersByTimeAsync(0);
  expect(shown.slice(4)).toEqual([5, 6]);
});

test('a table list never replaces a newer one that arrived in the same packet', async () => {
  const connection = openConnection<Events & { lobby: number[] }>('sah', { pushes: ['lobby'] });
  let shown: number[] = [];
  const show = (tables: number[]) => {
    shown = tables;
  };
  connection.on('lobby', show);
  void connection.ask<{ tables: number[] }>('lobby').then(list => list.ok && show(list.tables));
  await vi.advanceTimersByTimeAsync(0);
  sent[0][2](null, { ok: true, tables: [1] });
  tell('lobby', [1, 2]);
  await vi.advanceTimersByTimeAsync(0);
  expect(shown).toEqual([1, 2]);
});

test('an action is discarded if the page stays disconnected', async () => {
  const connection = open();
  connection.sendNow('act', { action: 'fold' });
  connection.send('sitout');
  await vi.advanceTimersByTimeAsync(2400);
  expect(socket.sendBuffer).toHaveLength(2);
  expect(toast).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(100);
  expect(socket.sendBuffer).toEqual([{ data: ['sitout'] }]);
  expect(toast).toHaveBeenCalledWith(DISCONNECTED, 3000);
});

test.each(['connect_error', 'disconnect'])(
  'reconnects after the server has refused or closed the connection: %s',
  async event => {
    const online = vi.fn();
    open().on('online', online);
    await vi.advanceTimersByTimeAsync(0);
    tell(event);
    socket.active = false; // Socket.IO no longer reconnects by itself
    tell(event);
    await vi.advanceTimersByTimeAsync(60_000);
    socket.active = true;
    expect(socket.connect).toHaveBeenCalledOnce();
    expect(online).toHaveBeenLastCalledWith(false);
    socket.connect.mockClear();
  },
);

test.each(['ask', 'sendNow'] as const)(
  'reports a stalled connection 2 seconds after a request without a reply (%s), until anything arrives',
  async send => {
    const connection = open();
    const stalled = vi.fn();
    connection.on('stalled', stalled);
    void connection[send]('act');
    await vi.advanceTimersByTimeAsync(1999);
    expect(stalled).not.toHaveBeenCalled();
    await vi.advanceTimersByTimeAsync(1);
    expect(stalled).toHaveBeenLastCalledWith(true);
    tell('left');
    expect(stalled).toHaveBeenLastCalledWith(false);
  },
);

test('a request that waits for the first connection reports no stalled connection', async () => {
  socket.connected = false;
  const connection = open();
  const stalled = vi.fn();
  connection.on('stalled', stalled);
  void connection.ask('lobby');
  await vi.advanceTimersByTimeAsync(3000);
  socket.connected = true;
  expect(stalled).not.toHaveBeenCalled();
});

test('watches the table again after reconnecting, and reports if it no longer exists', async () => {
  const connection = open();
  const states: unknown[] = [];
  connection.on('state', state => states.push(state));
  const refused = connection.ask('sit', { id: 'sh2' });
  const taken = connection.ask('sit', { id: 'sh1' });
  await vi.advanceTimersByTimeAsync(0);
  sent[0][2](null, { ok: false });
  sent[1][2](null, { ok: true });
  await vi.advanceTimersByTimeAsync(10);
  await Promise.all([refused, taken]);
  tell('connect');
  await vi.advanceTimersByTimeAsync(0);
  expect(sent[2].slice(0, 2)).toEqual(['watch', { id: 'sh1' }]);
  sent[2][2](null, { ok: true, state: { id: 'sh1' } });
  await vi.advanceTimersByTimeAsync(0);
  expect(states).toEqual([{ id: 'sh1', ev: [] }]);

  const gone = vi.fn();
  connection.on('gone', gone);
  tell('connect');
  await vi.advanceTimersByTimeAsync(0);
  tell('disconnect');
  sent[3][2](new Error('socket has been disconnected'));
  await vi.advanceTimersByTimeAsync(0);
  tell('connect');
  await vi.advanceTimersByTimeAsync(10_000); // no reply in time
  expect(gone).not.toHaveBeenCalled(); // the connection was lost, but the table may still exist
  sent[5][2](null, { ok: false, error: 'Masa nu există.' });
  await vi.advanceTimersByTimeAsync(0);
  expect(gone).toHaveBeenCalledWith('Masa nu există.');

  void connection.ask('watch', { id: 'sh1' });
  tell('connect');
  void connection.ask('watch', { id: 'sh2' });
  await vi.advanceTimersByTimeAsync(0);
  sent[7][2](null, { ok: false, error: 'Masa nu există.' });
  await vi.advanceTimersByTimeAsync(0);
  expect(gone).toHaveBeenCalledOnce(); // not raised again, because the player has moved to another table
});
