import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { accountReply, fakeServer, loadProfile, REPLIES } from '../../tests/kit/account.ts';
import { sendEarlyRequests } from './prefetch.ts';
import { scope } from './scope.ts';

beforeEach(() => {
  localStorage.clear();
  scope.VESK_CONFIG = { server: 'auto', localFallback: true };
  scope.io = vi.fn(() => ({ on() {}, emit() {} })) as never;
});
afterEach(() => {
  scope.VESK_ASKED = undefined;
  scope.io = undefined;
  vi.restoreAllMocks();
});

const reads = (calls: { to: string }[]) =>
  calls.map(call => call.to).filter(to => /health|me$/.test(to));

test('the account module takes over the requests that the page sent early', async () => {
  localStorage.setItem('veskora_token', 'known');
  const calls = fakeServer(REPLIES);
  const profile = await loadProfile();
  sendEarlyRequests();
  expect(await profile.ready()).toMatchObject({ credit: 500 });
  expect(reads(calls)).toEqual(['GET /api/health', 'GET /api/me']);
});

test('a response for another player is not used', async () => {
  localStorage.setItem('veskora_token', 'before');
  fakeServer({ ...REPLIES, 'GET /api/me': ({ token }) => accountReply({}, { name: token }) });
  const profile = await loadProfile();
  sendEarlyRequests();
  // Meanwhile, the host site has signed in another player.
  localStorage.setItem('veskora_token', 'handed');
  expect((await profile.ready()).name).toBe('handed');
});
