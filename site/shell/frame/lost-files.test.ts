import { afterEach, expect, test, vi } from 'vitest';
import { scope } from '../../base/scope.ts';
import { watchFiles } from './lost-files.ts';

afterEach(() => {
  vi.unstubAllGlobals();
  vi.useRealTimers();
  scope.VESK_TEXTS = undefined;
});

const full = () => {
  throw new Error('Out of reach');
};

test.each<[string, number, () => void, href?: string]>([
  ['lost once it stands stays open', 0, () => Object.assign(scope, { VESK_TEXTS: () => {} })],
  [
    'lost where nothing can be counted stays open',
    0,
    () => vi.stubGlobal('sessionStorage', { getItem: full, setItem: full }),
  ],
  ['lost while it loads is opened again', 1, () => {}],
  ["another site's stays open", 0, () => {}, 'https://fonts.example/letters.css'],
])('a page whose style sheet is %s', (_, asked, prepare, href = '/page.css') => {
  vi.useFakeTimers();
  const fetched = vi.fn(() => new Promise(() => {}));
  vi.stubGlobal('fetch', fetched);
  prepare();
  watchFiles();
  const sheet = document.createElement('link');
  sheet.rel = 'stylesheet';
  Object.defineProperty(sheet, 'href', { value: href });
  document.head.append(sheet);
  sheet.dispatchEvent(new Event('error'));
  vi.advanceTimersByTime(10_000);
  expect(fetched).toHaveBeenCalledTimes(asked);
});
