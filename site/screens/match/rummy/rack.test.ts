import { expect, test, vi } from 'vitest';
import { positionAt, rack } from './rack.ts';

const shelves = { columns: 15, left: 0, step: 103, tops: [6, 150], wide: 94, high: 130 } as const;

test.each([
  ['on the upper shelf', 150, 142, 1],
  ['on the lower shelf', 150, 144, 16],
  ['a little above the rack', 10, -80, 0],
  ['too far above the rack', 10, -81, -1],
  ['a little beside the rack', 1580, 200, 29],
  ['too far beside the rack', 1586, 200, -1],
  ['left of the first place', -50, 10, 0],
  ['too far below the rack', 10, 361, -1],
])('a tile dropped %s, at (%i, %i), gets position %i', (_, x, y, position) => {
  expect(positionAt({ x, y }, shelves)).toBe(position);
});

test.each(['rests on a tile', 'taps a tile', 'sorts the tiles'])(
  'rummy: a dragged tile stays under the finger while another finger %s',
  other => {
    const host = document.createElement('div');
    const tap = vi.fn();
    const tiles = rack({ host, shelves, looks: () => ({ name: '' }), tap, moved() {} });
    tiles.show({ hand: [1, 2, 3], away: [], chosen: [], mustUse: null, takenNow: [] });
    const [one, two] = host.querySelectorAll('button');
    one.setPointerCapture = two.setPointerCapture = () => {};
    const touch = (tile: Element, type: string, pointerId: number, clientX = 0, clientY = 0) =>
      tile.dispatchEvent(
        new PointerEvent(type, { pointerId, pointerType: 'touch', clientX, clientY }),
      );

    if (other === 'rests on a tile') touch(two, 'pointerdown', 8);
    touch(one, 'pointerdown', 9);
    touch(one, 'pointermove', 9, 200, 150);
    if (other === 'taps a tile') touch(two, 'pointerdown', 8);
    if (other === 'sorts the tiles') tiles.sort([[3], [2], [1]]);
    touch(one, 'pointermove', 9, 206, 144);
    expect(one.style.translate).toBe('206px 150px');
    touch(one, 'pointerup', 9);
    expect(one.style.translate).toBe('206px 150px');
    touch(two, 'pointerup', 8);
    two.click();
    expect(tap).toHaveBeenCalledWith(2);
  },
);
