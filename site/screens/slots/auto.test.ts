import { expect, test, vi } from 'vitest';
import { autoOff } from './auto.ts';
import { msg } from './message.ts';

vi.mock('./state.ts', () => ({ S: { auto: true } }));

test('auto-play: when it ends, the message that it is running disappears', () => {
  vi.useFakeTimers();
  document.body.innerHTML = '<p id="msg"></p>';
  msg('Auto-play is on');
  autoOff();
  vi.runAllTimers();
  expect(document.querySelector('p')!.textContent).toBe('');
  vi.useRealTimers();
});
