import { beforeEach, expect, test, vi } from 'vitest';
import { hashPassword } from './passwords.ts';

// The mock takes one turn of the event loop per password, which makes the order predictable.
vi.mock('node:crypto', async original => ({
  ...(await original<typeof import('node:crypto')>()),
  scrypt: (password: string, _salt: Buffer, bytes: number, done: (...told: unknown[]) => void) =>
    setImmediate(done, password === 'fails' ? new Error('No memory') : null, Buffer.alloc(bytes)),
}));

let served: string[];
let refused: string[];
beforeEach(() => {
  served = [];
  refused = [];
});

const ask = (from: string, count: number) =>
  Array.from({ length: count }, () =>
    hashPassword('secret-1', from).then(
      () => served.push(from),
      () => refused.push(from),
    ),
  );

test.each([
  ['one address', 1, 1000],
  ['many addresses', 50, 20],
])(
  'a flood of passwords from %s neither blocks nor delays players at another address',
  async (_, addresses, each) => {
    const flood = Array.from({ length: addresses }, (_, i) => ask(`flood ${i}`, each)).flat();
    await Promise.all(ask('school', 5));
    expect(refused).not.toContain('school');
    // The queue takes one password from each address in turn, so the five passwords from `school`
    // are hashed within five rounds. Two passwords of the flood were already being hashed before.
    expect(served.length).toBeLessThanOrEqual(5 * (addresses + 1) + 2);
    await Promise.all(flood);
    expect(served.length).toBeGreaterThanOrEqual(300);
    expect(served.length + refused.length).toBe(1005);
  },
);

test('when the queue is full and every address has one password waiting, the latest is refused', async () => {
  await Promise.all(Array.from({ length: 400 }, (_, i) => ask(`${i}`, 1)).flat());
  expect(refused[0]).toBe('302');
  expect(served).toEqual(Array.from({ length: 302 }, (_, i) => `${i}`));
});

test("a password that can't be hashed doesn't block the next ones", async () => {
  const failing = Array.from({ length: 5 }, () => hashPassword('fails', 'home'));
  expect((await Promise.allSettled(failing)).map(({ status }) => status)).not.toContain(
    'fulfilled',
  );
  await Promise.all(ask('home', 5));
  expect(served.length).toBe(5);
});
