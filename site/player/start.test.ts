import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import {
  accountReply,
  errorReply,
  fakeServer,
  loadProfile,
  REPLIES,
} from '../../tests/kit/account.ts';
import { eventually } from '../../tests/kit/eventually.ts';
import { markOf } from '../base/mark.ts';
import { scope } from '../base/scope.ts';

const blocker = () => document.querySelector('#vqBlocker');
const texts = () =>
  [...(blocker()?.querySelectorAll('h2, p, button') ?? [])].map(e => e.textContent);

beforeEach(() => {
  localStorage.clear();
  sessionStorage.clear();
  scope.VESK_CONFIG = { server: 'auto', localFallback: true };
});
afterEach(() => {
  vi.restoreAllMocks();
  vi.useRealTimers();
});

test('a new device gets one guest account, even if several screens start at once', async () => {
  const calls = fakeServer(REPLIES);
  const profile = await loadProfile();
  const [a, b] = await Promise.all([profile.ready(), profile.ready()]);
  expect(a).toBe(b);
  expect(a).toBe(profile.get());
  expect(a).toMatchObject({ credit: 500, name: 'Ana', role: 'player', sound: true });
  expect(profile.mode).toBe('remote');
  expect(calls.filter(call => call.to === 'GET /api/health')).toHaveLength(1);
  const guest = calls.find(call => call.to === 'POST /api/auth/guest');
  expect(guest?.body.deviceId).toBe(localStorage.getItem('veskora_device'));
  expect(calls.find(call => call.to === 'GET /api/me')?.token).toBe('guest-token-0123456789');
});

test('a player whose session has ended is told so and asked to sign in again', async () => {
  localStorage.setItem('veskora_token', 'old');
  fakeServer({ ...REPLIES, 'GET /api/me': () => accountReply({}, { guest: false }) });
  const profile = await loadProfile();
  await profile.ready();
  fakeServer({
    ...REPLIES,
    'GET /api/me': ({ token }) => (token === 'old' ? errorReply(401) : accountReply()),
  });
  await profile.refresh(true);
  await eventually(() =>
    expect(texts()).toEqual([
      'AI FOST DECONECTAT',
      'Intră din nou în cont ca să joci mai departe.',
      'INTRĂ ÎN CONT',
    ]),
  );

  const later = async () => {
    const page = await loadProfile();
    await page.ready();
    return page.auth.takeNote();
  };
  expect(await later()).toMatchObject({ again: true });
  // Guests can't sign in again, so they aren't asked to.
  localStorage.setItem('veskora_token', 'old');
  expect(await later()).toBeNull();
});

test('if several pages open after the session has ended, they share the new one and all tell the player', async () => {
  localStorage.setItem('veskora_token', 'old');
  localStorage.setItem('vq_member', '1');
  const calls = fakeServer({
    ...REPLIES,
    'GET /api/me': ({ token }) => {
      if (token !== 'old') return accountReply();
      localStorage.setItem('veskora_token', 'new');
      localStorage.setItem('vq_member', '');
      return errorReply(401);
    },
  });
  const profile = await loadProfile();
  await profile.ready();
  expect(profile.authToken()).toBe('new');
  expect(calls.some(({ to }) => to === 'POST /api/auth/guest')).toBe(false);
  expect(profile.auth.takeNote()).toMatchObject({ again: true });
});

test.each([
  ['this account', { key: 'veskora_token', oldValue: 'mine', newValue: null }],
  [
    'all accounts in this browser',
    { key: 'vq_ended_sessions', newValue: `["other","${markOf('mine')}"]` },
  ],
])('a player who signs out of %s on another page is asked to sign in again', async (_, change) => {
  localStorage.setItem('veskora_token', 'mine');
  const member = () => accountReply({}, { guest: false });
  fakeServer({ ...REPLIES, 'GET /api/me': member });
  await (await loadProfile()).ready();
  localStorage.removeItem('veskora_token');
  localStorage.setItem(change.key, change.newValue ?? '');
  dispatchEvent(new StorageEvent('storage', change));
  vi.spyOn(location, 'reload').mockImplementation(() => {});
  await eventually(() => blocker()!.querySelector('button')!.click());

  fakeServer(REPLIES);
  const reloaded = await loadProfile();
  await reloaded.ready();
  expect(reloaded.auth.takeNote()).toMatchObject({ again: true });
});

test('a player who reloads the page while registering is asked to sign in', async () => {
  localStorage.setItem('veskora_token', 'old');
  const calls = fakeServer({ ...REPLIES, 'POST /api/auth/register': () => new Promise(() => {}) });
  const profile = await loadProfile();
  await profile.ready();
  void profile.auth.register('ana@example.org', 'secret-1', 'Ana').catch(() => {});
  await eventually(() => expect(calls.at(-1)?.to).toBe('POST /api/auth/register'));

  fakeServer({
    ...REPLIES,
    'GET /api/me': ({ token }) => (token === 'old' ? errorReply(401) : accountReply()),
  });
  const reloaded = await loadProfile();
  await reloaded.ready();
  expect(reloaded.auth.takeNote()).toMatchObject({ again: true });
});

test("sends the player's language to the server if the server has another one", async () => {
  localStorage.setItem('veskora_lang', 'hu');
  const told = async (lang: string) => {
    const calls = fakeServer({ ...REPLIES, 'GET /api/me': () => accountReply({}, { lang }) });
    await (await loadProfile()).ready();
    return calls.filter(({ to }) => to === 'POST /api/account/settings').map(({ body }) => body);
  };
  expect(await told('ro')).toEqual([{ lang: 'hu' }]);
  expect(await told('hu')).toEqual([]);
});

test('an expired session is replaced by a guest account, with a limited number of attempts', async () => {
  localStorage.setItem('veskora_token', 'old');
  const accept = fakeServer({
    ...REPLIES,
    'GET /api/me': ({ token }) => (token === 'old' ? errorReply(401) : accountReply()),
  });
  await (await loadProfile()).ready();
  expect(accept.filter(call => call.to === 'POST /api/auth/guest')).toHaveLength(1);

  const deny = fakeServer({ ...REPLIES, 'GET /api/me': () => errorReply(401, { error: 'Nu.' }) });
  await expect((await loadProfile()).ready()).rejects.toMatchObject({ status: 401 });
  expect(deny.filter(call => call.to === 'POST /api/auth/guest').length).toBeLessThan(4);
  expect(texts()).toEqual(['FĂRĂ CONEXIUNE', 'Nu.', 'ÎNCEARCĂ DIN NOU']);
});

test.each([
  ['another server responds', { 'GET /api/health': () => ({ app: 'router' }) }],
  ["a hotel's sign-in page responds", { 'GET /api/health': () => '<html>' }],
  ['no server responds', {}],
])('starts demo mode if %s', async (_, answers) => {
  const calls = fakeServer(answers);
  const profile = await loadProfile();
  expect(await profile.ready()).toMatchObject({ credit: 2000, name: 'Jucător', level: 1 });
  expect([profile.mode, profile.user()?.guest, profile.offline]).toEqual(['local', true, false]);
  expect(calls).toHaveLength(1);
});

test("demo mode tells a player with an account only once that the account's credit is untouched", async () => {
  const visit = async (answers: Parameters<typeof fakeServer>[0]) => {
    fakeServer(answers);
    await (await loadProfile()).ready();
  };
  const told = () => document.querySelector('#vqFriendToasts')?.textContent;
  localStorage.setItem('veskora_token', 'mine');
  await visit({});
  await eventually(() => expect(told()).toContain('contul și creditele tale rămân neatinse'));
  await visit({});
  await new Promise(done => setTimeout(done, 100));
  expect(told()).toBeUndefined();
  await visit(REPLIES);
  await visit({});
  await eventually(() => expect(told()).toBeDefined());
});

test('without demo mode, the page waits until the player retries and the server responds', async () => {
  scope.VESK_CONFIG = { server: 'auto', localFallback: false };
  fakeServer({});
  const profile = await loadProfile();
  const ready = profile.ready();
  await eventually(() => expect(blocker()).not.toBeNull());
  expect(texts()).toEqual([
    'FĂRĂ CONEXIUNE',
    'Nu mă pot conecta la server. Verifică internetul și încearcă din nou.',
    'ÎNCEARCĂ DIN NOU',
  ]);
  fakeServer(REPLIES);
  blocker()!.querySelector('button')!.click();
  expect(await ready).toMatchObject({ credit: 500 });
  expect(blocker()).toBeNull();
});

test.each([
  ['the guest sign-in', { 'POST /api/auth/guest': () => '<html>' }],
  ['the account request', { 'GET /api/me': () => '<html>' }],
])(
  'shows a connection error if something other than the game server responds to %s',
  async (_, answers) => {
    fakeServer({ ...REPLIES, ...answers });
    await expect((await loadProfile()).ready()).rejects.toMatchObject({ code: 'network' });
    expect(texts()[0]).toBe('FĂRĂ CONEXIUNE');
    expect(localStorage.getItem('veskora_token')).not.toBe('undefined');
  },
);

test('maintenance blocks players but not admins, and pages reload within half a minute after its end', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout'] });
  const reload = vi.spyOn(location, 'reload').mockImplementation(() => {});
  const maintenance = { on: true, message: 'Revenim la 12.' };
  const refusal = () => errorReply(503, { code: 'maintenance' });
  fakeServer({
    ...REPLIES,
    'GET /api/me': () => accountReply({ maintenance }),
    'GET /api/inbox/unread': refusal,
  });
  const profile = await loadProfile();
  await expect(profile.ready()).rejects.toMatchObject({ code: 'maintenance' });
  expect(texts()).toEqual(['MENTENANȚĂ', 'Revenim la 12.', 'ÎNCEARCĂ DIN NOU']);
  await vi.advanceTimersByTimeAsync(60_000);
  // The server may restart during the maintenance.
  fakeServer({});
  await vi.advanceTimersByTimeAsync(60_000);
  expect(reload).not.toHaveBeenCalled();
  fakeServer(REPLIES);
  await vi.advanceTimersByTimeAsync(30_000);
  expect(reload).toHaveBeenCalledOnce();

  // The player may stay if the browser asks before reloading. During the next maintenance, the
  // player's session ends.
  expect(blocker()).toBeNull();
  fakeServer({ 'GET /api/inbox': refusal });
  await expect(profile.inbox()).rejects.toMatchObject({ code: 'maintenance' });
  fakeServer({ 'GET /api/inbox/unread': () => errorReply(401) });
  await vi.advanceTimersByTimeAsync(30_000);
  expect(reload).toHaveBeenCalledTimes(2);

  fakeServer({ ...REPLIES, 'GET /api/me': () => accountReply({ maintenance }, { role: 'admin' }) });
  expect((await (await loadProfile()).ready()).role).toBe('admin');
  expect(blocker()).toBeNull();
});

test('reads a demo player of an early version or with a damaged credit, and keeps the other fields', async () => {
  fakeServer({});
  const keep = (credit: unknown) => {
    const stored = { credit, claimed: 2, spins: 7, name: 'Dan' };
    localStorage.setItem('veskora_profile_v1', JSON.stringify(stored));
  };
  keep(730.5);
  expect((await (await loadProfile()).ready()).credit).toBe(730);

  keep('x');
  const profile = await loadProfile();
  const start = { credit: 2000, loginClaimed: 2, spins: 7, name: 'Dan' };
  expect(await profile.ready()).toMatchObject(start);

  profile.localCredit(-5000);
  expect(JSON.parse(localStorage.getItem('veskora_profile_v1')!)).toMatchObject({
    ...start,
    credit: 0,
  });
});

test('reads the account at most every three seconds, and raises an event only if it has changed', async () => {
  const calls = fakeServer(REPLIES);
  const profile = await loadProfile();
  await profile.ready();
  const told = vi.fn();
  profile.on('profile', told);
  const reads = () => calls.filter(call => call.to === 'GET /api/me').length;
  const before = reads();
  await Promise.all([profile.refresh(), profile.refresh()]);
  await profile.refresh();
  expect([reads() - before, told.mock.calls.length]).toEqual([1, 0]);

  fakeServer({ ...REPLIES, 'GET /api/me': () => accountReply({}, { credit: 900 }) });
  await profile.refresh(true);
  expect(told.mock.calls).toEqual([[{ credit: 900, level: 1, bestWin: 0 }]]);
  fakeServer({});
  expect(await profile.refresh(true)).toBe(profile.get());
});

test('stores preferences on the device and keeps the language that another module has stored', async () => {
  fakeServer({});
  localStorage.setItem('veskora_prefs_v1', JSON.stringify({ lang: 'hu', sound: false }));
  const profile = await loadProfile();
  const prof = await profile.ready();
  expect(prof.sound).toBe(false);
  Object.assign(prof, { fructe_turbo: true, fructe_bet: 5, secret: 1, tableChat: false });
  profile.save();
  const kept = JSON.parse(localStorage.getItem('veskora_prefs_v1')!);
  expect(kept).toMatchObject({ lang: 'hu', fructe_turbo: true, fructe_bet: 5, tableChat: false });
  expect(kept).not.toHaveProperty('secret');
  expect(kept).not.toHaveProperty('credit');

  for (let id = 1; id <= 51; id++) profile.markSeen(id);
  expect([prof.seenAnn.length, prof.seenAnn[0]]).toEqual([50, 2]);
});
