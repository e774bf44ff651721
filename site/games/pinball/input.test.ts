import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { newGame } from '../../../logic/pinball/rules.ts';
import { need } from '../../base/dom.ts';
import { listenToControls } from './input.ts';
import { page } from './page.ts';
import { table } from './state.ts';

beforeAll(() => {
  document.body.innerHTML = `<main id="stage">${page.body}</main>`;
  listenToControls();
});
beforeEach(() => {
  vi.useFakeTimers();
  return () => vi.useRealTimers();
});

test('pinball: a double or triple click on JOACĂ launches no ball, a quick press elsewhere does', () => {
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

test('pinball: lifting a finger releases only the control that it holds', () => {
  const touch = (type: string, pointerId: number) => {
    const event = new PointerEvent(type, { bubbles: true, pointerId, clientX: 700 });
    need('machine').dispatchEvent(event);
    return { phase: table.S?.phase, ...table.keys };
  };
  newGame(table, 50, 'b');
  touch('pointerdown', 2);
  touch('pointerdown', 3);
  expect(touch('pointerup', 3)).toMatchObject({ phase: 'plunger', P: true });
  expect(touch('pointerup', 2)).toMatchObject({ phase: 'play', P: false });

  // The finger still holds the flipper when the next ball is launched by keyboard.
  expect(touch('pointerdown', 2)).toMatchObject({ R: true });
  table.S!.phase = 'plunger';
  dispatchEvent(new KeyboardEvent('keydown', { code: 'Space' }));
  expect(touch('pointerup', 2)).toMatchObject({ phase: 'plunger', R: false, P: true });
});
