import { expect, test, vi } from 'vitest';
import { toast, toastUntilBack } from './toast.ts';

test('a message for an absent player stays until they are back, even if another one replaces it', () => {
  vi.useFakeTimers();
  document.body.innerHTML = '<p id="toast" hidden></p>';
  const line = document.getElementById('toast')!;
  toastUntilBack('Te-ai ridicat de la masă.');
  vi.advanceTimersByTime(3_600_000);
  expect(line.hidden).toBe(false);

  toast('Masa e liberă.');
  expect(line.textContent).toBe('Masa e liberă.');
  vi.advanceTimersByTime(60_000);
  expect(line.textContent).toBe('Te-ai ridicat de la masă.');

  toast('Masa e liberă.');
  dispatchEvent(new Event('pointermove'));
  expect(line.hidden).toBe(false);
  expect(line.textContent).toBe('Te-ai ridicat de la masă.');
  vi.advanceTimersByTime(60_000);
  expect(line.hidden).toBe(true);

  // The player has read the message by now, so moving the mouse doesn't show it again.
  dispatchEvent(new Event('pointermove'));
  expect(line.hidden).toBe(true);
  vi.useRealTimers();
});
