import { afterEach, expect, test } from 'vitest';
import { MoaraEngine, NuTeSuparaEngine, SahEngine } from '../../logic/index.ts';
import { openThinking, type Thinking } from './thinking.ts';

let thinking: Thinking;
afterEach(() => thinking.close());

const players = ['Ana', 'Radu'].map(name => ({ name, bot: true, botLv: 0 }));

test.each([1, 3])('with %i threads, every waiting computer player gets a move', async most => {
  thinking = openThinking(most);
  const g = SahEngine.Game.newGame(players, Math.random, {});
  const seat = SahEngine.Game.current(g);
  const order: number[] = [];
  const moves = await Promise.all(
    Array.from({ length: 6 }, async (_, i) => {
      const move = await thinking.think('sah', g, seat);
      order.push(i);
      return move;
    }),
  );
  for (const move of moves)
    expect(SahEngine.Game.act(structuredClone(g), seat, move, Math.random)).toEqual({ ok: true });
  // With several threads, the order isn't predictable.
  if (most === 1) expect(order).toEqual([0, 1, 2, 3, 4, 5]);
});

test('a computer player’s plan from the worker thread is kept for its next turn', async () => {
  thinking = openThinking(1);
  const g = MoaraEngine.Game.newGame(players, Math.random, {});
  const seat = g.turn;
  // Two pieces in a row, ready for a mill, and only one opposing piece to capture.
  Object.assign(g.s, { b: g.s.b.map((_, at) => (at < 2 ? seat : at === 23 ? 1 - seat : -1)) });
  expect(await thinking.think('moara', g, seat)).toEqual({ type: 'place', to: 2 });
  expect(g.plan).toEqual({ seat, take: 23 });
});

test('a failed calculation doesn’t block the next one', async () => {
  thinking = openThinking(1);
  const g = NuTeSuparaEngine.Game.newGame(players, Math.random, {});
  const failing = thinking.think('sah', null, 0);
  const next = thinking.think('nutesupara', g, 0);
  await expect(failing).rejects.toThrow();
  expect(await next).toHaveProperty('type');
});
