import { beforeEach, expect, test, vi } from 'vitest';
import { fakeRealtime, fakeServer, loadProfile, REPLIES } from '../../tests/kit/account.ts';
import { eventually } from '../../tests/kit/eventually.ts';
import { REACTION_MS } from '../base/noticed.ts';
import { scope } from '../base/scope.ts';

beforeEach(() => localStorage.clear());

async function start(answers: Parameters<typeof fakeServer>[0] = {}, address?: string) {
  const realtime = fakeRealtime();
  const calls = fakeServer({ ...REPLIES, ...answers });
  const profile = await loadProfile(address);
  await profile.ready();
  await eventually(() => expect(profile.io).toBeDefined());
  return { ...realtime, calls, profile };
}

const notices = () => [...document.querySelectorAll<HTMLElement>('#vqFriendToasts > *')];
const texts = () => notices().map(notice => notice.querySelector('div')!.textContent);
const button = (text: string) =>
  notices()
    .flatMap(notice => [...notice.querySelectorAll<HTMLElement>('.button')])
    .find(each => each.textContent === text);

/** Clicks a button of a notice at a time when the player can have noticed the notice. */
function press(text: string): void {
  const click = new MouseEvent('click', { bubbles: true });
  Object.defineProperty(click, 'timeStamp', { value: performance.now() + REACTION_MS });
  button(text)!.dispatchEvent(click);
}

test('reports the open game and reads the unread count after each connection', async () => {
  const { sent, push, connect, profile } = await start({
    'GET /api/inbox/unread': () => ({ unread: 3 }),
  });
  const unread = vi.fn();
  profile.on('unread', unread);
  push('connect');
  expect(sent).toEqual([['here', { game: 'sah' }]]);
  const [address, { auth }] = connect.mock.calls[0];
  expect(address).toBe('http://localhost:3000');
  const send = vi.fn();
  auth(send);
  expect(send).toHaveBeenCalledWith({ token: 'guest-token-0123456789' });
  await eventually(() => expect(unread).toHaveBeenCalledWith({ n: 3 }));
});

test('after signing out on another page, this one receives no more messages', async () => {
  const { disconnect } = await start();
  const key = 'veskora_token';
  const oldValue = localStorage.getItem(key);
  dispatchEvent(new StorageEvent('storage', { key, oldValue, newValue: null }));
  await eventually(() => expect(disconnect).toHaveBeenCalled());
});

test('a played round raises a profile event only on other pages', async () => {
  const round = { credit: 480, rev: 5 };
  let reply: ((data: object) => void) | undefined;
  const { push, profile } = await start({
    'POST /api/slot/fructe/spin': () =>
      new Promise(resolve => {
        reply = resolve;
      }),
  });
  const news = vi.fn();
  profile.on('profile', news);
  const spin = profile.game('fructe').spin({ lines: 5, bet: 4 });
  await eventually(() => expect(reply).toBeDefined());
  push('profile', round);
  expect(profile.get().credit).toBe(500);
  reply!({ profile: round });
  await spin;
  push('profile', { credit: 900, rev: 6 });
  await eventually(() => expect(news.mock.calls).toEqual([[{ credit: 900, rev: 6 }]]));
});

test('an older record is accepted only after reconnecting, because the server may have restored a backup', async () => {
  const { push, profile } = await start();
  push('profile', { credit: 900, rev: 9 });
  await eventually(() => expect(profile.get().credit).toBe(900));
  push('profile', { credit: 100, rev: 3 });
  expect(profile.get().credit).toBe(900);
  push('connect');
  push('profile', { credit: 700, rev: 4 });
  push('profile', { credit: 100, rev: 3 });
  expect(profile.get().credit).toBe(700);
});

test.each([
  ['friendOnline', { name: 'Ion' }, '★ PRIETEN ONLINEIon a intrat online'],
  [
    'friendOnline',
    { name: '<i>Ion', game: 'remi', gameName: 'Remi' },
    '★ PRIETEN ONLINE<i>Ion joacă acum Remi',
  ],
  ['invite', { name: 'Ion' }, '✉ INVITAȚIE LA JOCIon te cheamă să jucați împreună'],
  [
    'invite',
    { name: 'Ion', game: 'remi', gameName: 'Remi' },
    '✉ INVITAȚIE LA JOCIon te cheamă la Remi',
  ],
  [
    'inviteReply',
    { accept: true, name: 'Ion', gameName: 'Remi' },
    '✓ INVITAȚIE ACCEPTATĂIon a acceptat invitația ta și vine la Remi',
  ],
  ['inviteReply', { accept: false, name: 'Ion' }, '✉ RĂSPUNS LA INVITAȚIEIon nu poate juca acum'],
  ['emailVerified', {}, '✓ EMAIL CONFIRMATAdresa de email a fost confirmată.'],
  [
    'emailVerified',
    { bonus: 7777, credit: 8277 },
    '✓ EMAIL CONFIRMATAi primit bonusul de înregistrare: +7.777 credite',
  ],
  [
    'refBonus',
    { name: 'Ion', amount: 7777, credit: 8277 },
    '★ PRIETEN INVITATIon și-a făcut cont prin invitația ta. Ai primit +7.777 de puncte!',
  ],
  [
    'inbox',
    { unread: 1, msg: { kind: 'chat', from: 3, fromName: 'Ion', text: 'Hai & <b>joacă' } },
    '✉ MESAJ NOUIon: Hai & <b>joacă',
  ],
])('the event %s %o shows a notice', async (event, data, text) => {
  const { push, profile } = await start();
  const profiles = vi.fn();
  profile.on('profile', profiles);
  push(event, data);
  expect(texts()).toEqual([text]);
  if ('credit' in data) {
    expect(profile.get().credit).toBe(8277);
    expect(profiles.mock.calls).toEqual([[{ credit: 8277 }]]);
  }
});

test('notices that the player has switched off are not shown, but their events are still raised', async () => {
  const { push, profile } = await start();
  const heard = vi.fn();
  profile.on('friendOnline', heard);
  profile.on('invite', heard);
  profile.on('inbox', heard);
  const prof = profile.get();
  Object.assign(prof, { notifyFriends: false, notifyInvites: false, notifyMessages: false });
  const message = { kind: 'chat', from: 3, fromName: 'Ion', text: 'Hei' };
  push('friendOnline', { name: 'Ion' });
  push('invite', { name: 'Ion' });
  push('inbox', { unread: 1, msg: message });
  expect(heard).toHaveBeenCalledTimes(3);
  prof.notifyMessages = true;
  push('inbox', { unread: 1, msg: { ...message, kind: 'friend' } });
  expect(notices()).toEqual([]);
});

test('shows only the three newest notices', async () => {
  const { push } = await start();
  for (const name of ['A', 'B', 'C', 'D']) push('friendOnline', { name });
  expect(texts().map(text => text!.replace('★ PRIETEN ONLINE', '')[0])).toEqual(['B', 'C', 'D']);
});

test('a new notice about a friend replaces the old one, but not an invitation that is still open', async () => {
  const { push } = await start();
  push('friendOnline', { from: 3, name: 'Ana' });
  push('invite', { from: 3, name: 'Ana', game: 'sah', gameName: 'Șah', stake: 250, msgId: 5 });
  push('friendOnline', { from: 3, name: 'Ana', game: 'remi', gameName: 'Remi' });
  expect(texts()).toEqual(['✉ INVITAȚIE LA JOCAna te cheamă la Șah, miza 250']);
  push('inviteOver', { msgId: 4 });
  expect(document.querySelector('.notice.leaving')).toBeNull();
  push('inviteOver', { msgId: 5 });
  expect(document.querySelector('.notice.leaving')).not.toBeNull();
});

test("during a match, an invitation without a table can't be accepted, and the match goes on", async () => {
  const { push, calls } = await start();
  const mayLeave = vi.fn(async () => undefined);
  scope.VeskTables = { mayLeave, plays: () => true } as never;
  push('invite', { name: 'Ion', game: 'dacii', gameName: 'Dacii', tableId: null, msgId: 5 });
  press('VIN!');
  await eventually(() => expect(texts().join()).toMatch('Termină întâi ce joci aici'));
  expect(mayLeave).not.toHaveBeenCalled();
  expect(calls.map(({ to }) => to)).not.toContain('POST /api/invites/5/reply');
  scope.VeskTables = undefined;
});

test("a friend's notice links to another game, but not to the open one or to an invalid id", async () => {
  const { push } = await start();
  push('friendOnline', { name: 'A', game: 'sah', gameName: 'Șah' });
  push('friendOnline', { name: 'B', game: '../../evil', gameName: 'X' });
  expect(button('JOACĂ ȘI TU')).toBeUndefined();
  push('friendOnline', { name: 'C', game: 'remi', gameName: 'Remi', tableId: 'm 1' });
  expect(button('JOACĂ ȘI TU')?.getAttribute('href')).toBe('../remi/index.html?table=m%201');
});

test('accepting an invitation to a table of the open game changes tables after the server has replied', async () => {
  const { push, calls } = await start({ 'POST /api/invites/5/reply': () => ({}) });
  const goTo = vi.fn(() => expect(calls.at(-1)).toMatchObject({ body: { accept: true } }));
  scope.VeskTables = { goTo } as never;
  push('invite', { name: 'Ion', game: 'sah', gameName: 'Șah', tableId: 'sh2', msgId: 5 });
  press('VIN!');
  await eventually(() => expect(goTo).toHaveBeenCalledWith('sh2', undefined));

  push('invite', { name: 'Ion', game: 'sah', gameName: 'Șah', tableId: 'sh2', msgId: 5 });
  press('NU ACUM');
  expect(calls.at(-1)).toMatchObject({ to: 'POST /api/invites/5/reply', body: { accept: false } });
  expect(goTo).toHaveBeenCalledTimes(1);
  scope.VeskTables = undefined;
});

test.each([
  ['another page of the same table keeps the seat', { seated: true }, 0],
  ['a table of another game with the same id gives up the seat', {}, 1],
])('accepting an invitation to %s', async (_, more, left) => {
  const { push } = await start({
    'POST /api/invites/5/reply': () => ({ game: 'bjlive', tableId: 'b1', ...more }),
  });
  const leave = vi.fn(async () => true);
  scope.VeskTables = { leave } as never;
  scope.VeskCurrentTable = 'b1';
  push('invite', { name: 'Ion', game: 'bjlive', gameName: 'Blackjack Live', msgId: 5 });
  press('VIN!');
  await eventually(() => expect(sessionStorage.getItem('vq_called')).toBe('b1'));
  expect(leave).toHaveBeenCalledTimes(left);
  sessionStorage.removeItem('vq_called');
  scope.VeskTables = scope.VeskCurrentTable = undefined;
});

test.each([
  ['match', { id: 'sh1', round: 3 }],
  ['seat', undefined],
])(
  'an invitation to another game: the %s is kept until the server replies, and a retry has the same request id',
  async (_, lost) => {
    const replies = [new Response('', { status: 502 }), new Response('', { status: 502 })];
    const { push, calls } = await start({
      'GET /api/health': () => ({ app: 'veskora', once: true }),
      'POST /api/invites/5/reply': () => replies.pop() ?? { game: 'moara', tableId: 'mo1' },
    });
    const leave = vi.fn(async () => false);
    scope.VeskTables = { mayLeave: async () => lost, leave } as never;
    push('invite', { name: 'Ion', game: 'moara', gameName: 'Moară', tableId: 'mo1', msgId: 5 });
    press('VIN!');
    await eventually(() => expect(texts().join()).toMatch('Nu mă pot conecta'));
    expect(leave).not.toHaveBeenCalled();

    press('VIN!');
    await eventually(() => expect(leave).toHaveBeenCalledWith(lost));
    const asked = calls.filter(({ to }) => to === 'POST /api/invites/5/reply');
    expect(new Set(asked.map(({ requestId }) => requestId)).size).toBe(1);
    scope.VeskTables = undefined;
  },
);

test.each([
  [29, true],
  [31, false],
])('a tournament invitation confirmed after %i s ends the match: %s', async (seconds, goes) => {
  vi.useFakeTimers({ toFake: ['Date'] });
  const { push } = await start();
  const goTo = vi.fn();
  const lost = { id: 'sh1', round: 2 };
  const mayLeave = async () => {
    vi.setSystemTime(Date.now() + 20_000);
    return lost;
  };
  scope.VeskTables = { goTo, mayLeave } as never;
  push('invite', { name: 'Turneu', game: 'sah', gameName: 'Optimi', tableId: 'turneu-1-1' });
  vi.setSystemTime(Date.now() + (seconds - 20) * 1000);
  press('VIN!');
  if (goes) await eventually(() => expect(goTo).toHaveBeenCalledWith('turneu-1-1', lost));
  else await eventually(() => expect(texts().join()).toMatch('nu te-a mai așteptat'));
  expect(goTo).toHaveBeenCalledTimes(Number(goes));
  scope.VeskTables = undefined;
  vi.useRealTimers();
});

test('a partial profile update changes only its own fields; a ban covers the page', async () => {
  const { push, profile } = await start();
  const before = { ...profile.get() };
  push('profile', { credit: 9, message: 'Cadou' });
  expect(profile.get()).toEqual({ ...before, credit: 9 });
  push('banned', { reason: 'insulte' });
  expect(document.querySelector('#vqBlocker p')?.textContent).toBe('Contul a fost blocat: insulte');
});

test('names the friends at a table, and reads the list of friends only once', async () => {
  const { calls, profile } = await start({
    'GET /api/friends': () => ({ friends: [{ id: 3 }, { id: 4 }] }),
  });
  const people = [1, 2, 3].map(uid => ({ uid, name: `<${uid}>` }));
  expect(profile.peopleHTML(people)).toBe('');
  await Promise.all([profile.friendSet(), profile.friendSet()]);
  expect(calls.filter(call => call.to === 'GET /api/friends')).toHaveLength(1);
  const card = document.createElement('div');
  card.innerHTML = profile.peopleHTML([...people, { uid: 9, name: 'x' }]);
  expect(card.textContent).toBe('★ <3> +3');
  expect(profile.peopleHTML(people.slice(0, 2))).toBe('');
});
