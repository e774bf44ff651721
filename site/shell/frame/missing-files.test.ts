import { afterEach, expect, test, vi } from 'vitest';
import { scope } from '../../base/scope.ts';
import { watchFiles } from './missing-files.ts';

afterEach(() => {
  vi.unstubAllGlobals();
  vi.useRealTimers();
  scope.VESK_TEXTS = undefined;
});

const full = () => {
  throw new Error('Out of reach');
};

test.each<[string, number, () => void, href?: string]>([
  [
    'keeps the page if its modules are already running',
    0,
    () => Object.assign(scope, { VESK_TEXTS: () => {} }),
  ],
  [
    'keeps the page if reloads cannot be counted',
    0,
    () => vi.stubGlobal('sessionStorage', { getItem: full, setItem: full }),
  ],
  ['reloads a page that is still loading', 1, () => {}],
  [
    'keeps the page if the file belongs to another site',
    0,
    () => {},
    'https://fonts.example/letters.css',
  ],
])('missing style sheet: %s', (_, asked, prepare, href = '/page.css') => {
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
