import { expect, test } from 'vitest';
import { pieceLayer } from './pieces.ts';

test('moves and removes the top piece of a stack, then corrects all pieces to the game state', () => {
  const host = document.createElement('div');
  const at = (spot: number, nth: number, count: number) => ({ x: spot, y: nth, z: count });
  const layer = pieceLayer({ host, draw: () => {}, at, stacks: true });
  const shown = () =>
    [...host.children]
      .filter(each => !each.classList.contains('gone'))
      .map(each => {
        const { dataset, style } = each as HTMLElement;
        return `${dataset.kind} ${style.translate} ${style.zIndex}`;
      })
      .sort();

  layer.syncTo([['w', 'w'], 'b', '']);
  layer.move(0, 1);
  expect(shown()).toEqual(['b 1px 0px 2', 'w 0px 0px 1', 'w 1px 1px 2']);
  layer.take(1, 'b');
  expect(shown()).toEqual(['w 0px 0px 1', 'w 1px 0px 1']);
  layer.syncTo(['', ['w'], ['b', 'b']]);
  expect(shown()).toEqual(['b 2px 0px 2', 'b 2px 1px 2', 'w 1px 0px 1']);
});
