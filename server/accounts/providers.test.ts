import { once } from 'node:events';
import { readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { createServer, get } from 'node:http';
import type { AddressInfo } from 'node:net';
import { join } from 'node:path';
import { text } from 'node:stream/consumers';
import { generateKeyPair, SignJWT } from 'jose';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { type Client, newClient } from '../../tests/kit/client.ts';
import { EC_KEY } from '../../tests/kit/keys.ts';
import { openPortal } from '../../tests/kit/portal.ts';

// An OpenID provider whose codes contain what it says about the user.

const signing = await generateKeyPair('RS256');
/** The provider waits for this before it replies to the portal. */
let held: Promise<unknown> | undefined;
const provider = createServer(async (request, reply) => {
  const answer = (body: object) =>
    reply.setHeader('content-type', 'application/json').end(JSON.stringify(body));
  if (request.method === 'GET')
    return answer({
      issuer,
      authorization_endpoint: `${issuer}/authorize`,
      token_endpoint: `${issuer}/token`,
    });
  const form = new URLSearchParams(await text(request));
  await held;
  const claims = JSON.parse(Buffer.from(form.get('code')!, 'base64url').toString());
  const id_token = await new SignJWT(claims)
    .setProtectedHeader({ alg: 'RS256' })
    .setIssuer(issuer)
    .setAudience(form.get('client_id')!)
    .setIssuedAt()
    .setExpirationTime('1 minute')
    .sign(signing.privateKey);
  answer({ access_token: 'x', token_type: 'bearer', id_token });
});
let issuer: string;
let portal: Awaited<ReturnType<typeof openPortal>>;
const told = vi.spyOn(console, 'error').mockReturnValue();

beforeAll(async () => {
  await once(provider.listen(0, 'localhost'), 'listening');
  issuer = `http://localhost:${(provider.address() as AddressInfo).port}`;
  portal = await openPortal();
  await portal.stop();
  const access = {
    google: { client: 'c', secret: 's', issuer },
    apple: { client: 'c', team: 't', key: 'k', privateKey: EC_KEY, issuer },
  };
  writeFileSync(join(portal.data, 'services.json'), JSON.stringify(access));
  await portal.startAgain();
});
afterAll(async () => {
  await portal.close();
  provider.close();
});

/** Goes to the provider's page. Returns the browser's cookie and the page's answer for this user. */
async function askProvider(
  client: Client,
  claims: object,
  name = 'google',
  known = '',
  returnTo: object = { ret: '/' },
  isLed = false,
) {
  const { url } = await client.post(`/api/auth/oauth/${name}`, returnTo);
  // A page of the portal stores this cookie, other sites can't.
  const started = isLed ? '' : `vq_sign_in=${new URL(url).searchParams.get('cod')}`;
  const headers = { cookie: `${known}; ${started}` };
  const reply = await fetch(url, { headers, redirect: 'manual' });
  const { searchParams } = new URL(reply.headers.get('location')!);
  const user = { ...claims, nonce: searchParams.get('nonce') };
  const answer = new URLSearchParams({
    state: searchParams.get('state')!,
    code: Buffer.from(JSON.stringify(user)).toString('base64url'),
  });
  const cookie = reply.headers.get('set-cookie')!.split(';')[0];
  return { cookie, answer, returnTo: searchParams.get('redirect_uri')! };
}

/** Sends the answer to the portal. Returns the parameters of the page that opens next. */
async function finish(cookie: string, address: string): Promise<URLSearchParams> {
  const reply = await fetch(address, { headers: { cookie }, redirect: 'manual' });
  return new URL(reply.headers.get('location') ?? '/', portal.url).searchParams;
}

/** Returns the code with which the client can finish the sign-in. */
async function codeFor(client: Client, ...user: [claims: object, name?: string, known?: string]) {
  const { cookie, answer, returnTo } = await askProvider(client, ...user);
  client.cookie = cookie;
  return (await finish(cookie, `${returnTo}?${answer}`)).get('authcode');
}

async function signIn(claims: object, client?: Client) {
  const caller = client ?? (await newClient(portal.url));
  const code = await codeFor(caller, claims);
  const { token, user } = await caller.post('/api/auth/oauth/exchange', { code });
  caller.token = token;
  return user;
}

test('a user of the provider has the same account on each device, with the verified address', async () => {
  const ana = { sub: '1', given_name: 'Ana-Maria-Magdalena', email: 'Ana@example.org' };
  const user = await signIn({ ...ana, email_verified: true });
  expect(user).toMatchObject({ name: 'Ana-Maria-Magdal', google: true, email: 'ana@example.org' });
  expect(user).toMatchObject({ emailVerified: true, regBonusPending: false });
  expect((await signIn({ sub: '1' })).id).toBe(user.id);
  expect((await signIn({ sub: '2' })).id).not.toBe(user.id);
});

test.each([
  ['an address that the provider has not verified', { email: 'dan@example.org' }],
  ['no address, although it would be verified', { email_verified: true }],
])('a user with %s gets an account without address', async (title, claims) => {
  expect(await signIn({ sub: title, ...claims })).toMatchObject({ google: true, email: null });
});

test('a first sign-in never opens an account that somebody else may have made with the address', async () => {
  const email = 'owner@example.org';
  const attacker = await newClient(portal.url);
  await attacker.post('/api/auth/register', { email, password: 'secret-1' });
  await attacker.post('/door/confirm', { player: attacker.id });
  const user = await signIn({ sub: 'owner', email, email_verified: true });
  expect(user).toMatchObject({ google: true, email: null });
  expect((await attacker.get('/api/me')).user).toMatchObject({ id: attacker.id, google: false });
});

test('choosing a new password removes sign-ins that may belong to somebody else', async () => {
  async function reset(email: string) {
    await (await newClient(portal.url)).post('/api/auth/forgot', { email });
    const folder = join(portal.data, 'mail');
    const mails = readdirSync(folder).map(name => readFileSync(join(folder, name), 'utf8'));
    const mail = mails.find(each => each.startsWith(`To: ${email}\n`) && each.includes('parola?'))!;
    const link = /http\S+/.exec(mail)![0];
    const body = new URLSearchParams({ password: 'secret-2' });
    const question = await (await fetch(link)).text();
    const reply = await fetch(link, { method: 'POST', body });
    expect(await reply.text()).toContain('Parola a fost schimbată');
    return question;
  }
  const attacker = await newClient(portal.url);
  const { id } = await signIn({ sub: 'attacker' }, attacker);
  await attacker.post('/api/account/email', { email: 'victim@example.org' });
  await attacker.post('/door/confirm', { player: id });
  const device = { kind: 'fcm', token: 'phone-of-the-attacker' };
  await attacker.post('/api/push/sub', device);
  // The attacker's own password waits behind other players' passwords while the owner chooses one.
  const waiting = Array.from({ length: 40 }, (_, i) =>
    attacker.ask('POST', '/api/auth/login', { email: `${i}@example.org`, password: 'secret-1' }),
  );
  waiting.push(attacker.ask('POST', '/api/auth/password', { newPassword: 'secret-3' }));
  expect(await reset('victim@example.org')).toContain(
    '„Continuă cu Google” va deschide un cont nou',
  );
  await Promise.all(waiting);
  const login = { email: 'victim@example.org', password: 'secret-2' };
  attacker.token = (await attacker.post('/api/auth/login', login)).token;
  expect(await attacker.get('/api/push/me')).toEqual({ devices: 0 });
  expect((await signIn({ sub: 'attacker' })).id).not.toBe(id);

  // Only an address of Google's own has certainly always had the same owner.
  for (const [email, keeps] of [
    ['ela@gmail.com', true],
    ['ela@example.org', false],
  ] as const) {
    const user = { sub: email, email, email_verified: true };
    const { id } = await signIn(user);
    expect((await reset(email)).includes('Continuă cu')).toBe(!keeps);
    expect((await signIn(user)).id === id).toBe(keeps);
  }
});

test('a copied session of an account without password can neither set one nor change the address', async () => {
  const owner = await newClient(portal.url);
  const { id } = await signIn({ sub: 'robbed' }, owner);
  await owner.post('/door/clock', { by: 16 * 60_000 });
  const thief = await newClient(portal.url);
  const { code } = await owner.post('/api/auth/handoff');
  thief.token = (await thief.post('/api/auth/oauth/exchange', { code })).token;
  for (const client of [owner, thief]) {
    const email = { email: 'thief@example.org' };
    expect(await client.refused('/api/account/email', email)).toMatch('intră din nou');
    const password = { newPassword: 'secret-1' };
    expect(await client.refused('/api/auth/password', password)).toMatch('intră din nou');
  }
  // Another site can lead the owner's browser to the provider, which then answers without the owner.
  const password = { newPassword: 'secret-1' };
  await signIn({ sub: 'robbed' }, owner);
  expect(await owner.refused('/api/auth/password', password)).toMatch('intră din nou');
  const guest = await newClient(portal.url);
  const theirs = await codeFor(thief, { sub: 'robbed' });
  guest.cookie = thief.cookie;
  guest.token = (await guest.post('/api/auth/oauth/exchange', { code: theirs })).token;
  expect(await guest.refused('/api/auth/password', password)).toMatch('intră din nou');

  const laptop = await newClient(portal.url);
  await signIn({ sub: 'robbed' }, laptop);
  const { user } = await laptop.post('/api/account/email', { email: 'robbed@example.org' });
  expect(user).toMatchObject({ id, email: 'robbed@example.org' });
});

test('only the browser that signed in can use the code, not the player who started the sign-in', async () => {
  const [starter, other] = [await newClient(portal.url), await newClient(portal.url)];
  const earlier = 'veskora_visitor=earlier-cookie-of-the-browser';
  const code = await codeFor(starter, { sub: 'eve' }, 'google', earlier);
  const { cookie } = starter;
  for (const client of [starter, other]) {
    for (client.cookie of ['', earlier])
      expect(await client.refused('/api/auth/oauth/exchange', { code })).toMatch('expirat');
  }
  // A game in a frame may have another player than the window that it opens.
  other.cookie = cookie;
  expect((await other.post('/api/auth/oauth/exchange', { code })).user.name).toBe('Jucător');
});

test('a sign-in that an earlier user of the browser has started ends when the guest registers', async () => {
  const guest = await newClient(portal.url);
  const { cookie, answer, returnTo } = await askProvider(guest, { sub: 'earlier user' });
  await guest.post('/api/auth/register', { email: 'next@example.org', password: 'secret-1' });
  expect((await finish(cookie, `${returnTo}?${answer}`)).get('authcode')).toBeNull();
});

test('a player who registers while a copy of the session signs in is asked before the account changes', async () => {
  const guest = await newClient(portal.url);
  const { cookie, answer, returnTo } = await askProvider(guest, { sub: 'slow' });
  held = once(provider, 'request').then(async () => {
    const account = { email: 'quick@example.org', password: 'secret-1' };
    guest.token = (await guest.post('/api/auth/register', account)).token;
  });
  const code = (await finish(cookie, `${returnTo}?${answer}`)).get('authcode');
  expect(await guest.post('/api/auth/handoff/owner', { code })).toHaveProperty('offered');
});

test('a sign-in that an earlier user of the browser has started opens no account without a question', async () => {
  const [earlier, next] = [await newClient(portal.url), await newClient(portal.url)];
  await next.post('/api/me/name', { name: 'Ana' });
  const current = { name: 'Ana', credit: 2000 };
  const offer = async (claims: object) => {
    const code = await codeFor(earlier, claims);
    return next.post('/api/auth/handoff/owner', { code });
  };
  const eve = { sub: 'left', given_name: 'Eve' };
  expect(await offer(eve)).toEqual({
    offered: { name: 'Eve', credit: 2000 },
    current,
  });
  const { credit } = await signIn(eve);
  expect(await offer(eve)).toEqual({ offered: { name: 'Eve', credit }, current });
});

const QUESTION = {
  offered: { name: 'Ana', credit: 2000 },
  current: { name: 'Jucător', credit: 2000 },
};

test.each([
  ['without a question if its own tab began the sign-in', false, true, {}],
  ['with a question if another site led there', true, true, QUESTION],
  ['with a question if an earlier user began the sign-in', false, false, QUESTION],
])(
  "a sign-in with the guest's session opens an account %s",
  async (how, isLed, begunHere, asks) => {
    const guest = await newClient(portal.url);
    const user = { sub: how, given_name: 'Ana' };
    const asked = await askProvider(guest, user, 'google', '', { ret: '/' }, isLed);
    const code = (await finish(asked.cookie, `${asked.returnTo}?${asked.answer}`)).get('authcode');
    expect(await guest.post('/api/auth/handoff/owner', { code, begunHere })).toEqual(asks);
  },
);

/** Returns whether other sites lose control over a window in which this page opens. */
async function isSeparated(path: string, site: string, cookie = ''): Promise<boolean> {
  const headers = { cookie, 'sec-fetch-site': site, 'sec-fetch-mode': 'navigate' };
  const [reply] = await once(get(portal.url + path, { headers }), 'response');
  reply.resume();
  return reply.headers['cross-origin-opener-policy'] !== 'unsafe-none';
}

test.each([
  ['stays connected to its page', { popup: true }, false, false],
  ['is separated from another site that has led there', { popup: true }, true, true],
  ['is separated if the phone app has started it', { popup: true, app: true }, true, true],
  ['is separated if it is a whole page', {}, false, true],
])('even if the player cancels, the window of a sign-in %s', async (_, how, isLed, separated) => {
  const guest = await newClient(portal.url);
  const asked = await askProvider(guest, {}, 'google', '', { ret: '/', ...how }, isLed);
  const { cookie } = asked;
  await finish(cookie, `${asked.returnTo}?error=access_denied&state=${asked.answer.get('state')}`);
  expect(await isSeparated('/', 'cross-site', cookie)).toBe(separated);
});

// A reloaded page must be like the one before: otherwise, the browser loads it again on Back, instead of
// letting it ask whether the player gives up the match.
test.each(['cross-site', 'same-site', 'none', 'same-origin'])(
  'games are separated from other windows, also if the request is %s',
  async site => expect(await isSeparated('/games/sah/index.html', site)).toBe(true),
);

test('pages are separated from other windows in browsers that send no `Sec-Fetch` headers', async () => {
  const headers = { accept: 'text/html,*/*' };
  const [reply] = await once(get(portal.url, { headers }), 'response');
  reply.resume();
  expect(reply.headers['cross-origin-opener-policy']).toBe('same-origin-allow-popups');
});

test("whose account a link opens: only known for accounts other than the caller's", async () => {
  const [ana, dan] = [await newClient(portal.url), await newClient(portal.url)];
  await ana.post('/api/me/name', { name: 'Ana' });
  const { code } = await ana.post('/api/auth/handoff');
  const owner = (client: Client, link: unknown) =>
    client.post('/api/auth/handoff/owner', { code: link });
  const offered = { name: 'Ana', credit: 2000 };
  for (const link of [code, ana.token]) {
    expect(await owner(dan, link)).toEqual({
      offered,
      handedOver: true,
      current: { name: 'Jucător', credit: 2000 },
    });
    expect(await owner(ana, link)).toEqual({});
  }
  expect(await owner(dan, 'unknown-unknown-unknown')).toEqual({});
  dan.token = '';
  expect(await owner(dan, code)).toEqual({ offered, handedOver: true });
  expect((await dan.post('/api/auth/oauth/exchange', { code })).user.id).toBe(ana.id);
});

test("the provider's answer works once, and only in the browser that asked for it", async () => {
  const client = await newClient(portal.url);
  const isSignedIn = async (cookie: string, address: string) =>
    (await finish(cookie, address)).has('authcode');
  const { cookie, answer, returnTo } = await askProvider(client, { sub: '3' });
  expect(await isSignedIn(cookie, `${returnTo}?${answer}`)).toBe(true);
  expect(await isSignedIn(cookie, `${returnTo}?${answer}`)).toBe(false);
  const other = await askProvider(client, { sub: '3' });
  expect(await isSignedIn(cookie, `${returnTo}?${other.answer}`)).toBe(false);
  // A code for another sign-in contains another nonce.
  const [mine, theirs] = [await askProvider(client, {}), await askProvider(client, { sub: '4' })];
  mine.answer.set('code', theirs.answer.get('code')!);
  expect(await isSignedIn(mine.cookie, `${returnTo}?${mine.answer}`)).toBe(false);
  expect(told.mock.lastCall?.[0]).toMatch('The sign-in with Google failed');
});

test.each([
  ['access_denied', 'Autentificarea a fost anulată.'],
  ['user_cancelled_authorize', 'Autentificarea a fost anulată.'],
  ['server_error', 'Autentificare eșuată.'],
])('if the provider answers %s, the player reads "%s"', async (error, message) => {
  const { cookie, answer, returnTo } = await askProvider(await newClient(portal.url), {});
  answer.delete('code');
  answer.set('error', error);
  expect((await finish(cookie, `${returnTo}?${answer}`)).get('autherr')).toBe(message);
});

test('another app on the phone gets no account unless the player presses a link', async () => {
  const app = await newClient(portal.url);
  const user = { sub: 'owner of the phone' };
  const asked = await askProvider(app, user, 'google', '', { app: true });
  const { cookie, answer, returnTo } = asked;
  const page = await fetch(`${returnTo}?${answer}`, { headers: { cookie }, redirect: 'manual' });
  expect(page.headers.get('location')).toBeNull();
  const link = /href="(\/autentificare\/[^"]+)"/.exec(await page.text())![1];
  const opened = async (cookie: string) => {
    const reply = await fetch(portal.url + link, { headers: { cookie }, redirect: 'manual' });
    return reply.headers.get('location');
  };
  // Another site can learn the link, but not the code for the app.
  expect(await opened('')).toBeNull();
  const code = new URL((await opened(cookie))!).searchParams.get('code');
  expect(await opened(cookie)).toBeNull();
  // A link can't bring this code to the pages in a browser.
  expect(await app.refused('/api/auth/oauth/exchange', { code, app: false })).toMatch('expirat');
  expect((await app.post('/api/auth/oauth/exchange', { code })).user.google).toBe(true);
});

test("Apple's answer comes from its own site, without the cookie, and contains the name", async () => {
  const client = await newClient(portal.url);
  const { cookie, answer, returnTo } = await askProvider(client, { sub: '5' }, 'apple');
  answer.set('user', '{ "name": { "firstName": "Ion", "lastName": "Pop" } }');
  const posted = await fetch(returnTo, { method: 'POST', body: answer, redirect: 'manual' });
  const next = new URL(posted.headers.get('location')!, portal.url);
  const code = (await finish(cookie, next.href)).get('authcode');
  client.cookie = cookie;
  const { user } = await client.post('/api/auth/oauth/exchange', { code });
  expect(user).toMatchObject({ id: client.id, name: 'Ion', apple: true });
});

test('other machines are offered only the providers in services.json', async () => {
  const { token } = await newClient(portal.url);
  const headers = { authorization: `Bearer ${token}`, 'x-forwarded-for': '203.0.113.5' };
  const { auth } = await (await fetch(`${portal.url}/api/me`, { headers })).json();
  expect(auth).toEqual({ google: true, facebook: false, apple: true });
  const start = (name: string) =>
    fetch(`${portal.url}/api/auth/oauth/${name}`, {
      method: 'POST',
      headers: { ...headers, 'content-type': 'application/json' },
      body: '{ "ret": "/" }',
    });
  expect((await start('google')).status).toBe(200);
  expect((await start('facebook')).status).toBe(404);
});
