import { beforeEach, expect, test, vi } from 'vitest';
import { newGame } from '../../../logic/pinball/rules.ts';
import { need } from '../../base/dom.ts';
import { listenToControls } from './input.ts';
import { page } from './page.ts';
import { table } from './state.ts';

beforeEach(() => {
  vi.useFakeTimers();
  return () => vi.useRealTimers();
});

test('pinball: a double or triple click on JOACĂ launches no ball, a quick press elsewhere does', () => {
  document.body.innerHTML = `<main id="stage">${page.body}</main>`;
  listenToControls();
  const press = (id: string, clientX: number) => {
    for (const type of ['pointerdown', 'pointerup'])
      need(id).dispatchEvent(new PointerEvent(type, { bubbles: true, clientX }));
    return table.S?.phase;
  };
  press('btnPlay', 900);
  vi.advanceTimersByTime(150);
  newGame(table, 50, 'a');
  for (const ms of [150, 300]) {
    vi.advanceTimersByTime(ms);
    expect(press('machine', 905)).toBe('plunger');
  }
  expect(press('machine', 700)).toBe('play');
});
