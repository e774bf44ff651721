import { expect, test } from 'vitest';
import { actionsOf } from './game-backend.ts';

interface Game {
  state(): { hand: string };
  deal(): { hand: string };
  draw(): { hand: string };
}

test('a state that arrives after a newer action is read again, and the next action is sent with the current move', async () => {
  const sent: unknown[] = [];
  const states = [
    { hand: 'old', move: 7 },
    { hand: 'new', move: 8 },
  ];
  const game = actionsOf<Game>(
    {
      async state() {
        const answer = states.shift();
        if (states.length > 0) await game.deal();
        return answer;
      },
      async act(_, asked) {
        sent.push(asked);
        return { hand: 'new', move: 8 };
      },
    },
    { deal: {}, draw: {} },
  );
  expect(await game.state()).toEqual({ hand: 'new' });
  await game.draw();
  expect(sent).toEqual([{ move: undefined }, { move: 8 }]);
});
