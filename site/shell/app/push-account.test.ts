import { expect, test, vi } from 'vitest';
import { followAccount } from './push-account.ts';

test('push subscription: sent once for each account, and again after an error', async () => {
  const pushSub = vi.fn(async () => ({}));
  let id = 1;
  vi.stubGlobal('VeskProfile', { mode: 'remote', user: () => ({ id }), pushSub });
  const pushManager = { getSubscription: async () => ({ endpoint: 'https://push.example/1' }) };
  vi.stubGlobal('navigator', {
    serviceWorker: { getRegistration: async () => ({ pushManager }) },
  });

  pushSub.mockRejectedValueOnce(new Error('Eroare 429'));
  await expect(followAccount()).rejects.toThrow();
  const requests = async (player: number) => {
    id = player;
    pushSub.mockClear();
    expect(await followAccount()).toBe(true);
    return pushSub.mock.calls.length;
  };
  expect(await requests(1)).toBe(1);
  expect(await requests(1)).toBe(0);
  expect(await requests(2)).toBe(1);
  expect(await requests(1)).toBe(1);
});
