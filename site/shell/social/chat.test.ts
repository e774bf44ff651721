import { beforeEach, expect, test, vi } from 'vitest';
import { tableChat } from './chat.ts';

vi.mock('../../player/profile.ts', () => ({
  VeskProfile: { mode: 'remote', get: () => ({}), now: () => 1000, user: () => ({ id: 7 }) },
}));
vi.mock('./card.ts', () => ({}));
vi.mock('./hub.ts', () => ({}));
vi.mock('../unread.ts', () => ({}));

beforeEach(() => document.body.replaceChildren());

test.each([
  ['is still to be said', [], 'Salut'],
  ['was heard', [{ pid: 7, name: 'Ana', text: 'Salut', ts: 1001 }], ''],
  [
    'was said before, and by others',
    [
      { pid: 7, name: 'Ana', text: 'Salut', ts: 999 },
      { pid: 8, name: 'Dan', text: 'Salut', ts: 1001 },
    ],
    'Salut',
  ],
])('what no answer came to waits in the input only while it %s', async (_, lines, waits) => {
  const chat = tableChat({ host: document.body, send: async () => ({ ok: false }) });
  const input = document.querySelector('input')!;
  input.value = 'Salut ';
  document.querySelector('form')!.dispatchEvent(new Event('submit'));
  expect(input.value).toBe('');
  await vi.waitFor(() => expect(input.value).toBe('Salut'));
  chat.history(lines);
  expect(input.value).toBe(waits);
});
