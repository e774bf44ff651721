import { expect, test, vi } from 'vitest';
import { followAccount } from './push-account.ts';

test('push subscription: sent once for each session, and again after an error', async () => {
  const pushSub = vi.fn(async () => ({}));
  let token = 'first-session';
  vi.stubGlobal('VeskProfile', { mode: 'remote', authToken: () => token, pushSub });
  const pushManager = { getSubscription: async () => ({ endpoint: 'https://push.example/1' }) };
  vi.stubGlobal('navigator', {
    serviceWorker: { getRegistration: async () => ({ pushManager }) },
  });

  pushSub.mockRejectedValueOnce(new Error('Eroare 429'));
  await expect(followAccount()).rejects.toThrow();
  const requests = async (session: string) => {
    token = session;
    pushSub.mockClear();
    expect(await followAccount()).toBe(true);
    return pushSub.mock.calls.length;
  };
  expect(await requests('first-session')).toBe(1);
  expect(await requests('first-session')).toBe(0);
  expect(await requests('second-session')).toBe(1);
  expect(await requests('first-session')).toBe(1);
});
