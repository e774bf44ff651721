import { beforeEach, expect, test, vi } from 'vitest';
import { errorReply, fakeServer, loadProfile, REPLIES } from '../../tests/kit/account.ts';
import { eventually } from '../../tests/kit/eventually.ts';

beforeEach(() => {
  localStorage.clear();
  vi.useRealTimers();
});

async function start(answers: Parameters<typeof fakeServer>[0]) {
  const calls = fakeServer({ ...REPLIES, ...answers });
  const profile = await loadProfile();
  await profile.ready();
  return { calls, profile, slot: profile.game('fructe') };
}

test('game actions run one after another, even after one has failed', async () => {
  let playing = 0;
  let most = 0;
  const { calls, slot } = await start({
    'POST /api/slot/fructe/spin': async ({ body }) => {
      most = Math.max(most, ++playing);
      await new Promise(done => setTimeout(done, 5));
      playing--;
      if (body.bet === 2) throw new TypeError('Failed to fetch');
      return { credit: body.bet };
    },
  });
  const ends = await Promise.allSettled([1, 2, 3].map(bet => slot.spin({ lines: 5, bet })));
  expect(ends).toMatchObject([
    { value: { credit: 1 } },
    {
      reason: { code: 'network', message: 'Nu mă pot conecta la server. Verifică internetul.' },
    },
    { value: { credit: 3 } },
  ]);
  expect(most).toBe(1);
  expect(calls.filter(call => call.to.endsWith('spin')).map(call => call.body.bet)).toEqual([
    1, 2, 3,
  ]);
});

test('a request fails after twelve seconds, not counting its time in the queue', async () => {
  const { slot } = await start({
    'POST /api/slot/fructe/spin': () => new Promise(() => {}),
    'POST /api/slot/fructe/collect': () => new Promise(done => setTimeout(done, 10_000, {})),
  });
  vi.useFakeTimers();
  const spin = expect(slot.spin({ lines: 1, bet: 1 })).rejects.toMatchObject({ code: 'network' });
  const collect = slot.collect();
  await vi.advanceTimersByTimeAsync(12_000);
  await spin;
  await vi.advanceTimersByTimeAsync(10_000);
  expect(await collect).toEqual({});
});

test.each([
  [errorReply(500), { status: 500, code: 'http', message: 'Eroare 500' }],
  [
    errorReply(400, { code: 'bad_bet', error: 'Miză nepermisă.' }),
    { status: 400, code: 'bad_bet', message: 'Miză nepermisă.' },
  ],
])('an error response reaches the screen with status, code and message', async (reply, error) => {
  const { slot } = await start({ 'POST /api/slot/fructe/half': () => reply });
  await expect(slot.half()).rejects.toMatchObject(error);
});

test('without enough credit, the caller gets the error before the event nocredit is raised', async () => {
  const { profile, slot } = await start({
    'POST /api/slot/fructe/spin': () => errorReply(400, { code: 'credit', error: 'Credit puțin.' }),
  });
  const order: string[] = [];
  profile.on('nocredit', ({ message }) => order.push(message));
  await slot.spin({ lines: 1, bet: 1 }).catch(() => order.push('caller'));
  await eventually(() => expect(order).toEqual(['caller', 'Credit puțin.']));
});

test('a banned player sees a message that cannot be closed', async () => {
  const { profile } = await start({
    'POST /api/me/name': () => errorReply(403, { code: 'banned', error: 'Contul a fost blocat.' }),
  });
  await expect(profile.setName('Ion')).rejects.toMatchObject({ code: 'banned' });
  const texts = [...document.querySelectorAll('#vqBlocker :is(h2, p, button)')];
  expect(texts.map(e => e.textContent)).toEqual(['CONT BLOCAT', 'Contul a fost blocat.']);
});

test('the credit is updated before the screen gets the reply, and an older reply does not change it back', async () => {
  const { profile, slot } = await start({
    'POST /api/slot/fructe/spin': () => ({ profile: { credit: 480, rev: 9 } }),
    'POST /api/slot/fructe/collect': () => ({ profile: { credit: 500, rev: 8 } }),
  });
  const played = vi.fn();
  profile.on('played', played);
  await slot.spin({ lines: 5, bet: 4 });
  expect(profile.get().credit).toBe(480);
  await slot.collect(); // this reply has a lower revision, as if it had been delayed
  expect(profile.get().credit).toBe(480);
  expect(played.mock.calls).toEqual([[{ path: '/api/slot/fructe/spin' }]]);
});

test('barbut: a new level is reported to the top bar, although the round does not count as `played`', async () => {
  const { profile } = await start({
    'POST /api/barbut/play': () => ({ profile: { level: 2, spins: 0 } }),
  });
  const [played, progress] = [vi.fn(), vi.fn()];
  profile.on('played', played);
  profile.on('progress', progress);
  await profile.barbut().play(5);
  expect(progress).toHaveBeenCalledOnce();
  expect(played).not.toHaveBeenCalled();
});

const ONCE = { 'GET /api/health': () => ({ app: 'veskora', once: true }) };
const lost = () => {
  throw new TypeError('Failed to fetch');
};
const lostBehindProxy = () => new Response('<h1>502 Bad Gateway</h1>', { status: 502 });

test('a request whose response was lost is repeated with the same id, so that nothing is played twice', async () => {
  const answers = [lost, () => ({ win: 5 }), lostBehindProxy, () => ({ win: 7 })];
  const { calls, slot } = await start({
    ...ONCE,
    'POST /api/slot/fructe/spin': () => answers.shift()!(),
  });
  expect(await slot.spin({ lines: 5, bet: 1 })).toEqual({ win: 5 });
  expect(await slot.spin({ lines: 5, bet: 1 })).toEqual({ win: 7 });
  const names = calls.filter(({ to }) => to.endsWith('spin')).map(({ requestId }) => requestId);
  expect(names[0]).toMatch(/^\w+$/);
  expect(names).toEqual([names[0], names[0], names[2], names[2]]);
  expect(names[2]).not.toBe(names[0]);
});

test('a pinball game whose response was lost is returned to the next attempt, even after a reload', async () => {
  const answers = [lost, lost, () => ({ gid: 'bought' }), () => ({ gid: 'next' })];
  const { calls, profile } = await start({
    ...ONCE,
    'POST /api/pinball/start': () => answers.shift()!(),
  });
  await expect(profile.pinball().start(50)).rejects.toMatchObject({ code: 'network' });
  const reloaded = await loadProfile();
  await reloaded.ready();
  expect(await reloaded.pinball().start(100)).toEqual({ gid: 'bought' });
  expect(await reloaded.pinball().start(50)).toEqual({ gid: 'next' });
  const names = calls.filter(({ to }) => to.endsWith('start')).map(({ requestId }) => requestId);
  expect(new Set(names).size).toBe(2);
  expect(names[3]).not.toBe(names[2]);
});
