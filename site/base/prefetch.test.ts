import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { answer, loadProfile, me, SERVER } from '../../tests/kit/account.ts';
import { askAhead } from './prefetch.ts';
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
  const calls = answer(SERVER);
  const profile = await loadProfile();
  askAhead();
  expect(await profile.ready()).toMatchObject({ credit: 500 });
  expect(reads(calls)).toEqual(['GET /api/health', 'GET /api/me']);
});

test('a response for another player is not used', async () => {
  localStorage.setItem('veskora_token', 'before');
  answer({ ...SERVER, 'GET /api/me': ({ token }) => me({}, { name: token }) });
  const profile = await loadProfile();
  askAhead();
  // Meanwhile, the host site has signed in another player.
  localStorage.setItem('veskora_token', 'handed');
  expect((await profile.ready()).name).toBe('handed');
});
