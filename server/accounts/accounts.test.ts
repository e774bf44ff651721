import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { type Client, newClient } from '../../tests/kit/client.ts';
import { eventually } from '../../tests/kit/eventually.ts';
import { openPortal } from '../../tests/kit/portal.ts';
import { hash } from '../players.ts';

let portal: Awaited<ReturnType<typeof openPortal>>;
let url: string;
beforeAll(async () => {
  portal = await openPortal();
  url = portal.url;
});
afterAll(() => portal.close());

const door = async (name: string, body: object) => {
  const reply = await fetch(`${url}/door/${name}`, {
    method: 'POST',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify(body),
  });
  return reply.json();
};
const mailTo = (address: string): string[] =>
  readdirSync(join(portal.data, 'mail'))
    .map(file => readFileSync(join(portal.data, 'mail', file), 'utf8'))
    .filter(text => text.startsWith(`To: ${address}\n`));
const linkIn = (mail: string): string => /http\S+/.exec(mail)![0];

const account = (email: string) => ({ email, password: 'secret-1', name: 'Ana' });

test("registering keeps the guest's player id and credit, but not the session, which others may know", async () => {
  const device = 'phone-of-ana';
  const ana = await newClient(url, device);
  await door('player', { player: ana.id, credit: 4321 });
  const old = ana.token;

  const register = () =>
    ana.ask('POST', '/api/auth/register', account('ana@example.org'), 'sent twice');
  const { data } = await register();
  expect(data.user).toMatchObject({ id: ana.id, name: 'Ana', guest: false, credit: 4321 });
  expect((await ana.get('/api/me')).user.id).toBe(ana.id);
  ana.token = old;
  expect((await ana.ask('GET', '/api/me')).status).toBe(401);
  // If the response was lost, the page sends the request again.
  expect((await register()).data).toEqual(data);
  expect((await ana.get('/api/me')).user.id).toBe(ana.id);
  expect(await ana.refused('/api/auth/register', account('again@example.org'))).toBe(
    'Ai deja un cont.',
  );

  // The device id no longer opens the registered account, but a new guest account.
  const next = await newClient(url, device);
  expect(next.id).not.toBe(ana.id);
  expect(await next.refused('/api/auth/register', account('ANA@example.org'))).toMatch('Există');

  const signedIn = await next.post('/api/auth/login', account('Ana@Example.org'));
  expect(signedIn.user.id).toBe(ana.id);
});

test("signing out also ends the browser's earlier sessions, except those of guests", async () => {
  const [ana, guest] = [await newClient(url), await newClient(url)];
  await ana.post('/api/auth/register', account('two-tabs@example.org'));
  const earlier = ana.token;
  await ana.post('/api/auth/login', account('two-tabs@example.org'));
  expect(ana.token).not.toBe(earlier);
  await ana.post('/api/auth/logout', { ended: [earlier, guest.token].map(hash).concat('5') });
  ana.token = earlier;
  expect((await ana.ask('GET', '/api/me')).status).toBe(401);
  expect((await guest.ask('GET', '/api/me')).status).toBe(200);
});

test.each([
  ['registers', (guest: Client) => guest.post('/api/auth/register', account('own@example.com'))],
  [
    'signs in with a provider',
    async (guest: Client) => {
      const { url: start } = await guest.post('/api/auth/oauth/apple', { ret: '/' });
      guest.cookie = 'veskora_visitor=apple-of-the-guest';
      const headers = { cookie: guest.cookie };
      const body = new URLSearchParams({ name: 'Ana' });
      const reply = await fetch(start, { method: 'POST', headers, body, redirect: 'manual' });
      const { searchParams } = new URL(reply.headers.get('location')!, url);
      const code = searchParams.get('authcode');
      return guest.post('/api/auth/oauth/exchange', { code });
    },
  ],
])('others with access to a guest account lose it when the guest %s', async (_, makeAccount) => {
  const [guest, stranger] = [await newClient(url), await newClient(url)];
  const handOver = async () => (await guest.post('/api/auth/handoff')).code;
  const open = (code: string) => stranger.ask('POST', '/api/auth/oauth/exchange', { code });
  stranger.token = (await open(await handOver())).data.token;
  expect((await stranger.get('/api/me')).user.id).toBe(guest.id);
  const kept = await handOver();
  const copied = guest.token;
  await makeAccount(guest);
  for (const token of [stranger.token, copied]) {
    stranger.token = token;
    expect((await stranger.ask('GET', '/api/me')).status).toBe(401);
  }
  expect((await open(kept)).status).toBe(400);
  expect((await guest.get('/api/me')).user).toMatchObject({ id: guest.id, guest: false });
  // The registered player can still create codes for signing in on the host site.
  expect((await open(await handOver())).data.user.id).toBe(guest.id);
});

test("a deleted account can't be opened by its device, password or session", async () => {
  const dan = await newClient(url, 'phone-of-dan');
  await dan.post('/api/auth/register', account('dan@example.org'));
  expect(await dan.refused('/api/auth/delete', { confirm: 'sterge' })).toMatch('STERGE');
  await dan.post('/api/auth/delete', { confirm: ' STERGE ' });

  expect((await dan.ask('GET', '/api/me')).status).toBe(401);
  expect((await newClient(url, 'phone-of-dan')).id).not.toBe(dan.id);
  expect(await dan.refused('/api/auth/login', account('dan@example.org'))).toMatch('parola');
});

test('a confirmation e-mail has no link in the name, and its own returns to the host site without signing in', async () => {
  const eve = await newClient(url);
  const back = `https://joc.dremova.example/index.html?authcode=x#t=${eve.token}`;
  const name = 'a.ro/b a．ro O’A';
  await eve.post('/api/auth/register', { ...account('reader@example.org'), name, back });
  const [mail] = mailTo('reader@example.org');
  expect(mail).toContain('Salut, a. ro/ b a． ro O’A!');
  const reply = await fetch(linkIn(mail), { redirect: 'manual' });
  expect(reply.headers.get('location')).toBe('https://joc.dremova.example/index.html');
});

test('confirming the e-mail address pays the bonuses of the player and the inviter once', async () => {
  const host = await newClient(url);
  const page = await host.connect();
  const guest = await newClient(url);
  await guest.post('/api/auth/register', { ...account('eva@example.org'), ref: host.id });
  const { credit } = (await guest.get('/api/me')).user;

  const link = linkIn(mailTo('eva@example.org')[0]);
  expect(await (await fetch(link)).text()).toContain('Adresa a fost confirmată');
  // Opening the link again shows the same page, but pays no second bonus.
  expect(await (await fetch(link)).text()).toContain('Adresa a fost confirmată');
  await door('confirm', { player: guest.id });
  expect((await guest.get('/api/me')).user).toMatchObject({
    credit: credit + 7777,
    emailVerified: true,
    regBonusPending: false,
  });
  expect(await page.next('refBonus')).toMatchObject({ name: 'Ana', amount: 7777 });
  expect(await host.get('/api/referrals')).toEqual({
    bonus: 7777,
    joined: 1,
    paid: 1,
    earned: 7777,
  });
  page.socket.disconnect();
});

test('several accounts made on the same device bring the inviter only one bonus', async () => {
  const host = await newClient(url, 'phone-of-host');
  for (const [device, email] of [
    ['phone-of-host', 'own@example.org'],
    ['other-phone', 'first@example.org'],
    ['other-phone', 'second@example.org'],
  ]) {
    // The inviter has to register before the first friend opens the portal on the same device.
    // Otherwise, the device would open the inviter's guest account instead of creating a new one.
    if (email === 'own@example.org') {
      await host.post('/api/auth/register', account('host@example.org'));
    }
    const friend = await newClient(url, device);
    await friend.post('/api/auth/register', { ...account(email), ref: host.id });
    await door('confirm', { player: friend.id });
  }
  expect(await host.get('/api/referrals')).toMatchObject({ joined: 3, paid: 1 });
});

test("deleting an account removes its name from the inviter's bonuses, and a new account brings no second bonus", async () => {
  const host = await newClient(url);
  const visit = async (device: string, email: string) => {
    const friend = await newClient(url, device);
    await friend.post('/api/auth/register', { ...account(email), ref: host.id });
    await door('confirm', { player: friend.id });
    return friend;
  };
  const noted = async () => (await host.get('/api/account')).bonuses[0].note;
  const friend = await visit('their-phone', 'gone@example.org');
  expect(await noted()).toBe('Ana');
  expect(mailTo('gone@example.org').length).toBe(1);
  await friend.post('/api/auth/delete', { confirm: 'STERGE' });
  expect(await noted()).toBe('');
  expect(mailTo('gone@example.org')).toEqual([]);

  await visit('their-phone', 'new-address@example.org');
  await visit('new-phone', 'gone@example.org');
  expect(await host.get('/api/referrals')).toMatchObject({ joined: 2, paid: 1 });
});

test('players who invite themselves get no bonus for it', async () => {
  const eva = await newClient(url);
  await eva.post('/api/auth/register', { ...account('self@example.org'), ref: `${eva.id}` });
  await door('confirm', { player: eva.id });
  expect(await eva.get('/api/referrals')).toMatchObject({ joined: 0, paid: 0 });
  expect((await eva.get('/api/me')).user.credit).toBe(2000 + 7777);
});

test('a confirmation link sent to a previous e-mail address no longer works', async () => {
  const ion = await newClient(url);
  await ion.post('/api/auth/register', account('ion@example.org'));
  expect(await ion.refused('/api/account/email', { email: 'x@example.org', password: 'no' })).toBe(
    'Parola nu este corectă.',
  );
  await ion.post('/api/account/email', { email: 'new@example.org', password: 'secret-1' });
  await fetch(linkIn(mailTo('ion@example.org')[0]));
  expect((await ion.get('/api/me')).user).toMatchObject({
    email: 'new@example.org',
    emailVerified: false,
  });
});

test("a forgotten password can be replaced, and the response doesn't reveal who has an account", async () => {
  const ela = await newClient(url);
  await ela.post('/api/auth/register', account('ela@example.org'));
  const known = await ela.post('/api/auth/forgot', { email: 'ela@example.org' });
  expect(await ela.post('/api/auth/forgot', { email: 'nobody@example.org' })).toEqual(known);
  expect(mailTo('nobody@example.org')).toEqual([]);

  await ela.post('/api/auth/forgot', { email: 'ela@example.org' });
  const [link, other] = mailTo('ela@example.org')
    .filter(mail => mail.includes('parola?'))
    .map(linkIn);
  const choose = (password: string, by = link) =>
    fetch(by, { method: 'POST', body: new URLSearchParams({ password }) });
  const [page, table] = [await ela.connect(), await ela.connect('', '/roulette')];
  expect(await (await choose('short')).text()).toContain('cel puțin 6');
  expect(await (await choose('secret-2')).text()).toContain('a fost schimbată');
  for (const used of [link, other])
    expect(await (await choose('secret-3', used)).text()).toContain('nu mai este valabil');
  expect((await ela.ask('GET', '/api/me')).status).toBe(401);
  for (const { socket } of [page, table])
    await eventually(() => expect(socket.connected).toBe(false));
  ela.close();

  const login = (password: string) => ({ email: 'ela@example.org', password });
  expect(await ela.refused('/api/auth/login', login('secret-1'))).toMatch('parola');
  expect((await ela.post('/api/auth/login', login('secret-2'))).user.id).toBe(ela.id);
});

test('changing the password ends all sessions and their notifications, and opens a new session', async () => {
  const ion = await newClient(url);
  await ion.post('/api/auth/register', account('two@example.org'));
  const other = await newClient(url);
  other.token = (await other.post('/api/auth/login', account('two@example.org'))).token;
  const [here, there] = [await ion.connect(), await other.connect()];
  for (const client of [ion, other])
    await client.post('/api/push/sub', { kind: 'fcm', token: `phone of ${client.token}` });
  const change = { oldPassword: 'secret-1', newPassword: 'secret-2' };
  const copied = ion.token;
  await ion.post('/api/auth/password', change);
  // Somebody else may have copied the token of the page on which the owner changes the password.
  for (const token of [copied, other.token]) {
    other.token = token;
    expect((await other.ask('GET', '/api/me')).status).toBe(401);
  }
  for (const { socket } of [here, there])
    await eventually(() => expect(socket.connected).toBe(false));
  expect((await ion.get('/api/me')).user.id).toBe(ion.id);
  expect(await ion.get('/api/push/me')).toEqual({ devices: 0 });
});

test('signing in with the old password while it is being changed gives no access', async () => {
  const ion = await newClient(url);
  await ion.post('/api/auth/register', account('late@example.org'));
  const change = { oldPassword: 'secret-1', newPassword: 'secret-2' };
  let isChanged = false;
  const changing = ion.post('/api/auth/password', change).then(() => {
    isChanged = true;
  });
  const stranger = await newClient(url);
  const signIns: ReturnType<Client['ask']>[] = [];
  while (!isChanged) {
    signIns.push(stranger.ask('POST', '/api/auth/login', account('late@example.org')));
    await new Promise(resolve => setTimeout(resolve, 20));
  }
  await changing;
  for (const { data } of await Promise.all(signIns)) {
    stranger.token = data.token ?? '';
    expect((await stranger.ask('GET', '/api/me')).status).toBe(401);
  }
});

test('a password link sent to a previous e-mail address no longer works', async () => {
  const ion = await newClient(url);
  await ion.post('/api/auth/register', account('before@example.org'));
  await ion.post('/api/auth/forgot', { email: 'before@example.org' });
  await ion.post('/api/account/email', { email: 'after@example.org', password: 'secret-1' });
  const link = linkIn(mailTo('before@example.org').find(mail => mail.includes('parola?'))!);
  const chosen = { method: 'POST', body: new URLSearchParams({ password: 'secret-2' }) };
  for (const reply of [await fetch(link), await fetch(link, chosen)]) {
    expect(await reply.text()).toContain('nu mai este valabil');
  }
  expect((await ion.get('/api/me')).user.email).toBe('after@example.org');
  await ion.post('/api/auth/login', account('after@example.org'));
});

test("a client that registers somebody else's address can't keep its owner from choosing a password", async () => {
  const squatter = await newClient(url);
  const email = 'squatted@example.org';
  await squatter.post('/api/auth/register', account(email));
  await fetch(linkIn(mailTo(email)[0])); // some mail servers open all links, to check them
  for (let i = 0; i < 6; i++) await squatter.ask('POST', '/api/auth/verify/resend', {});
  const owner = await newClient(url);
  await owner.post('/api/auth/forgot', { email });
  const change = { oldPassword: 'secret-1', newPassword: 'secret-1' };
  await squatter.post('/api/auth/password', change);
  const link = linkIn(mailTo(email).find(mail => mail.includes('parola?'))!);
  await fetch(link, { method: 'POST', body: new URLSearchParams({ password: 'secret-2' }) });
  const { user } = await owner.post('/api/auth/login', { email, password: 'secret-2' });
  expect(user.id).toBe(squatter.id);
  expect((await squatter.ask('GET', '/api/me')).status).toBe(401);
});

test('one address gets only a limited number of e-mails, and one player causes only so many', async () => {
  const ela = await newClient(url);
  const victim = 'victim@example.org';
  await ela.post('/api/auth/register', account('sender@example.org'));
  for (let i = 0; i < 7; i++) {
    await ela.ask('POST', '/api/account/email', { email: victim, password: 'secret-1' });
    await ela.ask('POST', '/api/auth/forgot', { email: victim });
  }
  expect(mailTo(victim).length).toBe(10);
  const others = Array.from({ length: 9 }, (_, i) => `victim-${i}@example.org`);
  for (const email of others)
    await ela.ask('POST', '/api/account/email', { email, password: 'secret-1' });
  expect(others.flatMap(mailTo).length).toBeLessThan(5);
});

test.each([
  'ana(@example.org',
  'x,ana@example.org',
  'ana@[example].org',
  'a\u0001na@example.org',
  'ana@ｅxample.org',
])('registration refuses the invalid or misleading address %j', async email => {
  const ana = await newClient(url);
  expect(await ana.refused('/api/auth/register', account(email))).toMatch('nu este corectă');
});

test('after too many wrong passwords, even the right one is refused, until the owner chooses a new one', async () => {
  const eva = await newClient(url);
  const email = 'target@example.org';
  await eva.post('/api/auth/register', account(email));
  const tries = Array.from({ length: 10 }, () =>
    eva.refused('/api/auth/login', { email, password: 'guess-1' }),
  );
  await Promise.all(tries);
  expect(await eva.refused('/api/auth/login', account(email))).toMatch('Prea multe încercări');
  await eva.post('/api/auth/forgot', { email });
  const link = linkIn(mailTo(email).find(mail => mail.includes('parola?'))!);
  await fetch(link, { method: 'POST', body: new URLSearchParams({ password: 'secret-2' }) });
  await eva.post('/api/auth/login', { email, password: 'secret-2' });
});

test.each([
  ['another site', 'https://evil.example/'],
  ['another host', '//evil.example/x'],
  ['a host behind a backslash', '/\\evil.example'],
  ['a script', 'javascript:alert(1)'],
])('after a sign-in, players are never redirected to %s', async (_, ret) => {
  const ana = await newClient(url);
  expect(await ana.refused('/api/auth/oauth/google', { app: false, ret })).toMatch('întoarcere');
});

test('signing in with a provider turns a guest into an account, which later sign-ins open again', async () => {
  /** Submits the provider's consent page, as a browser with this visitor cookie would. */
  async function consent(start: string, fields: object, cookie = '') {
    const page = await fetch(start, { headers: { cookie } });
    const mark = cookie || page.headers.get('set-cookie')!.split(';')[0];
    const reply = await fetch(start, {
      method: 'POST',
      headers: { cookie: mark },
      body: new URLSearchParams({ ...fields }),
      redirect: 'manual',
    });
    return { mark, to: new URL(reply.headers.get('location')!, url) };
  }
  const ask = { app: false, ret: '/games/sah/index.html?table=s1' };
  const ana = await newClient(url);
  const start = await ana.post('/api/auth/oauth/google', ask);
  const { mark, to } = await consent(start.url, { name: 'Ana' });
  expect(to.pathname + to.search.split('&')[0]).toBe(ask.ret);

  const code = to.searchParams.get('authcode');
  ana.cookie = mark;
  const { user } = await ana.post('/api/auth/oauth/exchange', { code });
  expect(user).toMatchObject({ id: ana.id, guest: false, google: true, credit: 2000 + 7777 });
  expect(await ana.refused('/api/auth/oauth/exchange', { code })).toMatch('expirat');

  const elsewhere = await newClient(url);
  const again = await elsewhere.post('/api/auth/oauth/google', { app: true, ret: '/' });
  const back = await consent(again.url, { name: 'Whoever' }, mark);
  expect(back.to.href).toMatch(/^ro\.veskora\.app:\/\/auth\?code=/);
  const opened = await elsewhere.post('/api/auth/oauth/exchange', {
    code: back.to.searchParams.get('code'),
  });
  expect(opened.user).toMatchObject({ id: ana.id, name: 'Ana' });

  const refused = await consent((await ana.post('/api/auth/oauth/apple', ask)).url, { refuse: 1 });
  expect(refused.to.searchParams.get('autherr')).toMatch('anulată');
});

test('a bonus claimed several times at once is paid only once', async () => {
  const ana = await newClient(url);
  await ana.post('/api/auth/register', account('twice@example.org'));
  const noon = Date.parse('2030-03-05T12:00+02:00');
  await door('clock', { at: noon });
  const claim = async (path: string) => {
    const answers = await Promise.all([1, 2, 3].map(() => ana.post(path, { consent: true })));
    return answers.map(({ amount }) => amount).sort((a, b) => b - a);
  };
  expect(await claim('/api/bonus/timed')).toEqual([100, 0, 0]);
  expect(await claim('/api/newsletter')).toEqual([777, 0, 0]);
  // The welcome bonus is paid in two parts.
  expect(await claim('/api/bonus/welcome')).toEqual([200, 100, 0]);
  await ana.post('/api/newsletter/off');
  expect(await ana.post('/api/newsletter', { consent: true })).toMatchObject({
    amount: 0,
    already: true,
  });
  const page = await ana.get('/api/account');
  expect(page.user.credit).toBe(2000 + 100 + 777 + 300);
  expect(page.bonuses.map((bonus: { type: string }) => bonus.type)).toEqual([
    'bonus_welcome',
    'bonus_welcome',
    'newsletter',
    'bonus_timed',
    'start',
  ]);
  expect(page.bonus).toMatchObject({ ready: false, nextLabel: 'azi la 16:00' });
});

test("a bonus claimed while the clock was ahead doesn't delay the next one", async () => {
  const ana = await newClient(url);
  const claimAt = async (time: string) => {
    await door('clock', { at: Date.parse(time) });
    return (await ana.post('/api/bonus/timed')).amount;
  };
  expect(await claimAt('2031-03-05T12:00+02:00')).toBe(100);
  expect(await claimAt('2030-03-05T12:00+02:00')).toBe(100);
  expect(await claimAt('2030-03-05T15:59+02:00')).toBe(0);
  expect(await claimAt('2030-03-05T16:00+02:00')).toBe(100);
});

test('maintenance stops everybody except admins, and a ban stops the banned player', async () => {
  const [ana, boss] = [await newClient(url), await newClient(url)];
  await door('player', { player: boss.id, role: 'admin' });
  await door('settings', { maintenance: { on: true, message: 'Revenim.' } });
  expect(await ana.ask('POST', '/api/bonus/timed', {})).toEqual({
    status: 503,
    data: { code: 'maintenance', error: 'Revenim.' },
  });
  expect((await ana.get('/api/me')).settings.maintenance.on).toBe(true);
  // Open pages recognise the end of the maintenance by the status, even if their session has ended.
  expect((await fetch(`${url}/api/inbox/unread`)).status).toBe(503);
  await boss.post('/api/bonus/timed');
  await door('settings', { maintenance: { on: false } });
  expect((await fetch(`${url}/api/inbox/unread`)).status).toBe(401);

  const page = await ana.connect();
  await door('ban', { player: ana.id, reason: 'trișat' });
  expect(await page.next('banned')).toEqual({ reason: 'trișat' });
  expect(await ana.ask('GET', '/api/me')).toMatchObject({ status: 403, data: { code: 'banned' } });
  page.socket.disconnect();
});
