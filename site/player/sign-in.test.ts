import { beforeEach, expect, test, vi } from 'vitest';
import {
  accountReply,
  errorReply,
  fakeServer,
  loadProfile,
  REPLIES,
} from '../../tests/kit/account.ts';
import { eventually } from '../../tests/kit/eventually.ts';
import { markOf } from '../base/mark.ts';
import { DOUBLE_CLICK_MS, forwardPress } from '../base/noticed.ts';
import { scope } from '../base/scope.ts';

beforeEach(() => {
  localStorage.clear();
  sessionStorage.clear();
  referrer = '';
});

let referrer = '';
Object.defineProperty(document, 'referrer', { get: () => referrer, configurable: true });

const SITE = 'https://www.dremova.example';

async function start(address: string, answers: Parameters<typeof fakeServer>[0] = {}) {
  const calls = fakeServer({ ...REPLIES, ...answers });
  const profile = await loadProfile(address);
  await profile.ready();
  return { calls, profile };
}

test('exchanges the code of a returning sign-in and removes only the code from the address', async () => {
  const { calls, profile } = await start('/games/sah/index.html?authcode=c1&table=m2#top', {
    'POST /api/auth/oauth/exchange': () => ({ token: 'account-token-0123456789' }),
  });
  expect(location.href).toBe('http://localhost:3000/games/sah/index.html?table=m2#top');
  expect(calls.find(call => call.to.endsWith('exchange'))?.body).toEqual({
    code: 'c1',
    app: false,
  });
  expect(calls.some(call => call.to.endsWith('guest'))).toBe(false);
  expect(profile.authToken()).toBe('account-token-0123456789');
  expect([profile.auth.takeNote(), profile.auth.takeNote()]).toEqual([{ ok: true }, null]);
});

test.each([
  [
    '?autherr=Autentificarea%20a%20fost%20anulată.',
    {},
    '',
    { err: 'Autentificarea a fost anulată.' },
  ],
  ['?autherr=Sună%20la%200900', {}, '', { err: 'Autentificare eșuată.' }],
  [
    '?authcode=old',
    { 'POST /api/auth/oauth/exchange': () => errorReply(400, { error: 'Cod vechi.' }) },
    '',
    { err: 'Cod vechi.' },
  ],
  [
    '?authcode=old',
    { 'POST /api/auth/oauth/exchange': () => errorReply(400) },
    `${SITE}/jocuri`,
    null,
  ],
  ['?authcode=old&back=1', { 'POST /api/auth/oauth/exchange': () => errorReply(400) }, '', null],
])('a failed sign-in with %s keeps the current account', async (query, answers, from, note) => {
  referrer = from;
  localStorage.setItem('veskora_token', 'mine');
  const { profile } = await start(`/index.html${query}`, answers);
  expect(profile.auth.takeNote()).toEqual(note);
  expect(profile.authToken()).toBe('mine');
});

const ANA = { name: 'Ana', credit: 500 };
const EVE = { name: 'Eve', credit: 2000 };
const SIGNED_IN = { token: 'account-token-0123456789' };

/**
 * Presses a button of the question whether a link may open another account. `timeStamp` is the time
 * of the press; by default, the question has been open for a long time.
 */
const answer = (label: string, timeStamp = Infinity) =>
  eventually(() => {
    const buttons = [...document.querySelectorAll<HTMLButtonElement>('#vqBlocker button')];
    forwardPress({ timeStamp } as Event, buttons.find(button => button.textContent === label)!);
  });

test.each([
  ['asks a player who has another account', 'mine', SITE, { offered: EVE, current: ANA }, true],
  ['asks a new player, even after a link of the host site', null, SITE, { offered: EVE }, true],
  ['asks nothing if the player started the sign-in', 'mine', '', {}, false],
])('a link with a sign-in code %s', async (_, own, from, owner, asks) => {
  referrer = from;
  if (own) localStorage.setItem('veskora_token', own);
  const open = async (label: string) => {
    const page = start('/index.html?authcode=c1', {
      'POST /api/auth/handoff/owner': () => owner,
      'POST /api/auth/oauth/exchange': () => SIGNED_IN,
    });
    if (asks) await answer(label);
    return (await page).profile.authToken();
  };
  if (asks) expect(await open('NU')).toBe(own ?? 'guest-token-0123456789');
  expect(await open('DESCHIDE CONTUL')).toBe(SIGNED_IN.token);
});

test('a link that the host site has not opened leads to no other account', async () => {
  referrer = 'https://evil.test/';
  localStorage.setItem('veskora_token', 'mine');
  const { calls, profile } = await start('/index.html?authcode=c1', {
    'POST /api/auth/handoff/owner': () => ({ offered: EVE, current: ANA, handedOver: true }),
  });
  expect(profile.authToken()).toBe('mine');
  expect(calls.some(call => call.to.endsWith('exchange'))).toBe(false);
});

test('a link opens no other account by quick presses, by the second press of a double click, or if the player is still writing', async () => {
  localStorage.setItem('veskora_token', 'mine');
  const page = start('/index.html?authcode=c1', {
    'POST /api/auth/handoff/owner': () => ({ offered: EVE, current: ANA }),
    'POST /api/auth/oauth/exchange': () => SIGNED_IN,
  });
  const curtain = document.createElement('div');
  curtain.id = 'vqFx';
  document.body.append(curtain);
  const accept = (at: number) => answer('DESCHIDE CONTUL', at);
  await accept(0);
  const { notifyPageVisible } = await import('../base/idle.ts');
  const appearances = [
    async () => notifyPageVisible(),
    () => curtain.dispatchEvent(new Event('transitionend', { bubbles: true })),
    // Another window was in front of the question, and has closed at the first press.
    () => dispatchEvent(new Event('focus')),
    () => dispatchEvent(Object.assign(new Event('pageshow'), { persisted: true })),
  ];
  for (const appear of appearances) {
    await new Promise(done => setTimeout(done, DOUBLE_CLICK_MS + 1));
    const appearedAt = performance.now();
    await appear();
    await accept(appearedAt + DOUBLE_CLICK_MS - 1);
  }
  // Each early press starts the pause anew.
  const early = performance.now();
  await accept(early);
  await accept(early + DOUBLE_CLICK_MS - 1);
  dispatchEvent(new KeyboardEvent('keydown', { key: 'a' }));
  expect((await page).profile.authToken()).toBe('mine');
});

test("a link that starts the phone app signs in on the app's server as the current guest, or asks first", async () => {
  localStorage.setItem('veskora_token', 'mine');
  scope.VESK_CONFIG = { localFallback: true, appServer: 'https://joc.test' };
  const open = (code: string, owner: object) => {
    const launchLink = async () => ({ url: `ro.veskora.app://auth?code=${code}` });
    scope.PhoneBridge = {
      native: () => true,
      platform: () => 'android',
      plugins: { app: { on: () => ({ remove() {} }), launchLink, exit() {} } },
    };
    return start('/games/sah/index.html', {
      'POST /api/auth/handoff/owner': () => owner,
      'POST /api/auth/oauth/exchange': () => errorReply(400, { error: 'Cod vechi.' }),
    });
  };
  const foreign = await open('c1', { offered: EVE, current: ANA });
  await answer('NU');
  const own = await open('c2', {});
  const exchanged = ({ calls }: typeof own) => calls.find(call => call.to.endsWith('exchange'));
  await eventually(() => expect(exchanged(own)).toBeDefined());
  scope.PhoneBridge = undefined;
  expect(exchanged(own)).toMatchObject({ base: 'https://joc.test', token: 'mine' });
  expect(exchanged(foreign)).toBeUndefined();
});

test('the first inviter is remembered and sent with every new account', async () => {
  await start('/index.html?ref=x');
  expect(localStorage.getItem('vq_ref')).toBeNull();
  await start('/index.html?ref=42');
  const { calls, profile } = await start(
    '/index.html?ref=77&page=https://dremova.example/joc?x=1',
    {
      'POST /api/auth/register': () => ({ token: 'registered-0123456789' }),
    },
  );
  await profile.auth.register('a@b.ro', 'secret', 'Ana');
  expect(calls.at(-1)?.body).toEqual({
    email: 'a@b.ro',
    password: 'secret',
    name: 'Ana',
    ref: '42',
    back: 'https://dremova.example/joc',
  });
});

test('a sign-in reply without a token keeps the current account', async () => {
  const { profile } = await start('/index.html', { 'POST /api/auth/login': () => '<html>' });
  await expect(profile.auth.login('a@b.ro', 'x')).rejects.toMatchObject({ code: 'network' });
  expect(profile.authToken()).toBe('guest-token-0123456789');
});

test('a player who refuses to leave the table keeps the current account unchanged, and the new session ends', async () => {
  let { user } = accountReply();
  const { calls, profile } = await start('/index.html', {
    'POST /api/auth/login': () => ({ token: 'other-token-0123456789', user }),
  });
  const present = () => [profile.authToken(), profile.user()?.id, profile.get().credit];
  scope.VeskTables = { goTo() {}, leave: async () => false };
  // Signing in to the same account again keeps the seat, so the player isn't asked to leave it.
  expect(await profile.auth.login('a@b.ro', 'secret')).toBe(true);

  user = { ...user, id: 8, credit: 9 };
  const before = present();
  expect(await profile.auth.login('a@b.ro', 'secret')).toBe(false);
  expect(present()).toEqual(before);
  const ended = {
    to: 'POST /api/auth/logout',
    body: { ended: [markOf('other-token-0123456789')] },
  };
  expect(calls.at(-1)).toMatchObject(ended);
  delete scope.VeskTables;
  expect(await profile.auth.login('a@b.ro', 'secret')).toBe(true);
  expect(present()).toEqual(['other-token-0123456789', 8, 9]);
});

test('after a sign-in in the popup, a player who stays at the table keeps the current account', async () => {
  const { profile } = await start('/games/sah/index.html', {
    'GET /api/me': ({ token }) => accountReply({}, { id: token?.startsWith('other') ? 8 : 7 }),
  });
  const leave = vi.fn(async () => false);
  scope.VeskTables = { goTo() {}, leave };
  localStorage.setItem('veskora_token', 'other-token-0123456789');
  const { origin } = location;
  dispatchEvent(new MessageEvent('message', { origin, data: { type: 'vq-auth-done' } }));
  await eventually(() => expect(localStorage.getItem('veskora_token')).toBe(profile.authToken()));
  expect(leave).toHaveBeenCalled();
  delete scope.VeskTables;
});

test('signing out also ends a session that this browser has replaced, if necessary on the next page', async () => {
  const { calls, profile } = await start('/index.html', {
    'POST /api/auth/login': () => ({ token: 'second', user: { id: 1 } }),
    'POST /api/auth/logout': () => errorReply(503),
  });
  localStorage.setItem('veskora_token', 'first'); // another tab has signed in
  await profile.auth.login('ana@example.org', 'secret-1');
  profile.auth.logout();
  const ended = {
    to: 'POST /api/auth/logout',
    body: { ended: ['first', 'second'].map(markOf) },
  };
  expect(calls.at(-1)).toMatchObject({ ...ended, token: 'second' });
  const later = await start('/index.html', { 'POST /api/auth/logout': () => ({}) });
  expect(later.calls).toContainEqual(expect.objectContaining(ended));
  const { calls: last } = await start('/index.html');
  expect(last).not.toContainEqual(expect.objectContaining(ended));
});

test("opening a guest's account ends the player's own session, because guests can't sign out", async () => {
  localStorage.setItem('veskora_token', 'mine');
  const { calls } = await start('/index.html?authcode=c1', {
    'POST /api/auth/oauth/exchange': () => ({ token: 'guest', user: { id: 8, guest: true } }),
  });
  const logout = { to: 'POST /api/auth/logout', body: { ended: [markOf('mine')] } };
  expect(calls).toContainEqual(expect.objectContaining(logout));
});

test('deleting an account succeeds if only the response was lost, but fails without a valid session', async () => {
  const gone = { 'POST /api/auth/delete': () => errorReply(401) };
  const { profile } = await start('/index.html', gone);
  await profile.auth.deleteAccount('STERGE');
  expect(localStorage.getItem('veskora_token')).toBeNull();

  const other = await start('/index.html', gone);
  fakeServer({ ...REPLIES, ...gone, 'GET /api/me': () => errorReply(401) });
  await expect(other.profile.auth.deleteAccount('STERGE')).rejects.toMatchObject({ status: 401 });
});

test('refuses a provider address that is not http or https', async () => {
  const { profile } = await start('/index.html', {
    'POST /api/auth/oauth/google': () => ({ url: 'javascript:alert(1)' }),
  });
  await expect(profile.auth.oauth('google')).rejects.toMatchObject({
    message: 'Autentificare eșuată.',
  });
});

test('reports once per account how the player found the portal', async () => {
  referrer = 'https://revista.test/articol';
  const { calls } = await start('/index.html?utm_source=ziar');
  const sent = () => calls.filter(call => call.to === 'POST /api/me/src');
  await eventually(() => expect(localStorage.getItem('vq_src_sent')).toBe('7'));
  expect(sent().map(call => call.body)).toEqual([
    { r: 'https://revista.test/articol', us: 'ziar', um: '', uc: '', l: '/index.html', p: 'web' },
  ]);
  const again = await start('/index.html?utm_source=altul');
  expect(again.calls.some(call => call.to === 'POST /api/me/src')).toBe(false);
});

const HOST_PAGE = `${SITE}/sah?x=1`;
test.each([
  ['/games/sah/index.html', {}, '/games/sah/index.html?ref=7'],
  ['/games/sah/index.html?table=sh1', { noRef: true }, '/games/sah/index.html?table=sh1'],
  ['/index.html', { game: 'remi', table: 'm1' }, '/games/remi/index.html?table=m1&ref=7'],
  ['/index.html', {}, '/?ref=7'],
  [`/games/sah/index.html?page=${HOST_PAGE}`, { table: 'a' }, `${HOST_PAGE}&table=a&ref=7`],
  [`/games/sah/index.html?page=${HOST_PAGE}`, { game: 'sah' }, '/games/sah/index.html?ref=7'],
  ['/games/sah/index.html?page=https://evil.test/', {}, '/games/sah/index.html?ref=7'],
])('the invitation link from %s with %o is %s', async (address, options, link) => {
  scope.VESK_CONFIG = { localFallback: true, appServer: 'https://joc.test/' };
  const { profile } = await start(address);
  expect(profile.inviteLink(options)).toBe(new URL(link, 'https://joc.test').href);
});

test.each([
  ['   ', 'Jucător'],
  [' Alexandrina-Maria-Elena ', 'Alexandrina-Mari'],
])('the name "%s" becomes "%s"', async (wish, name) => {
  const { calls, profile } = await start('/index.html', { 'POST /api/me/name': () => ({}) });
  await profile.setName(wish);
  expect(calls.at(-1)?.body).toEqual({ name });
});

test.each([
  [{ google: true, facebook: false, apple: true }, 'Continuă cu GoogleContinuă cu Applesau'],
  [{ google: false, facebook: false, apple: false }, ''],
])('offers only the providers that the server has: %o', async (auth, text) => {
  const { profile } = await start('/index.html', {
    'GET /api/me': () => ({ ...accountReply(), auth }),
  });
  const box = document.createElement('div');
  profile.socialButtons(box);
  expect(box.textContent).toBe(text);
});
