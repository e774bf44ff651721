import { beforeAll, expect, test } from 'vitest';
import { need } from '../../../base/dom.ts';
import { page } from '../../../games/biliard/page.ts';
import { poolViews } from './views.ts';

type Touches = [at: number, ...x: number[]];

let views: ReturnType<typeof poolViews>;
beforeAll(() => {
  document.body.innerHTML = `<main id="stage">${page.body}</main>`;
  views = poolViews(() => {});
});

test.each<[string, boolean, Touches, Touches, Touches]>([
  ['a pinch returns to the hall', false, [0, 100], [90, 100, 500], [300, 200, 400]],
  [
    'aiming towards another finger stays at the table',
    true,
    [0, 100],
    [300, 200, 500],
    [400, 400, 500],
  ],
  [
    'aiming towards a resting palm stays at the table',
    true,
    [0, 100],
    [900, 100, 500],
    [990, 100, 200],
  ],
])('pool: %s', (_, staysAtTable, first, second, moved) => {
  need('goTable').click();
  const touch = (type: string, [at, ...x]: Touches) => {
    const touches = x.map(clientX => ({ clientX, clientY: 0, target: need('cv') }));
    const event = Object.assign(new Event(type, { bubbles: true }), { touches });
    Object.defineProperty(event, 'timeStamp', { value: at });
    need('cv').dispatchEvent(event);
  };
  touch('touchstart', first);
  touch('touchstart', second);
  touch('touchmove', moved);
  expect(views.atTable()).toBe(staysAtTable);
});
