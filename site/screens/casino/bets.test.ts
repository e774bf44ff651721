import { expect, test, vi } from 'vitest';
import { Bets } from './bets.ts';

test('bets: undo removes one chip at a time, the last one first', () => {
  const changed = vi.fn();
  const bets = new Bets(changed);
  bets.add([['red', 5]]);
  bets.add([['n:7', 25]]);
  bets.double();
  expect([bets.map, bets.total]).toEqual([{ red: 10, 'n:7': 50 }, 60]);
  bets.undo();
  bets.undo();
  expect(bets.map).toEqual({ red: 5, 'n:7': 25 });
  bets.remove('red');
  bets.undo();
  expect([bets.map, bets.canUndo]).toEqual([{}, false]);

  bets.repeat({ odd: 100 });
  bets.replace({ odd: 40 });
  expect([bets.map, bets.canUndo]).toEqual([{ odd: 40 }, false]);
  expect(changed).toHaveBeenCalledTimes(8);
});
