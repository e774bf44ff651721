import { beforeEach, expect, test, vi } from 'vitest';
import { eventually } from '../../../tests/kit/eventually.ts';
import { tableChat } from './chat.ts';

vi.mock('../../player/profile.ts', () => ({
  VeskProfile: { mode: 'remote', get: () => ({}), now: () => 1000, user: () => ({ id: 7 }) },
}));
vi.mock('./card.ts', () => ({}));
vi.mock('./social-window.ts', () => ({}));
vi.mock('../unread.ts', () => ({}));

beforeEach(() => document.body.replaceChildren());

test.each([
  ['stays in the input if the table has not received it', [], 'Salut'],
  [
    'is removed from the input if the table has received it',
    [{ pid: 7, name: 'Ana', text: 'Salut', ts: 1001 }],
    '',
  ],
  [
    'stays in the input if the same text is older or from another player',
    [
      { pid: 7, name: 'Ana', text: 'Salut', ts: 999 },
      { pid: 8, name: 'Dan', text: 'Salut', ts: 1001 },
    ],
    'Salut',
  ],
])('chat message without a reply: %s', async (_, lines, waits) => {
  const chat = tableChat({ host: document.body, send: async () => ({ ok: false }) });
  const input = document.querySelector('input')!;
  input.value = 'Salut ';
  document.querySelector('form')!.dispatchEvent(new Event('submit'));
  expect(input.value).toBe('');
  await eventually(() => expect(input.value).toBe('Salut'));
  chat.history(lines);
  expect(input.value).toBe(waits);
});
