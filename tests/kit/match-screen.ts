import { vi } from 'vitest';

// A match screen on its page, without a browser or a table: the test says what it is told.

/** What a screen gets from the shared one, for a player whose turn it is not. */
const idle = {
  play() {},
  toast() {},
  myTurn: () => false,
  mayAct: () => false,
  timeLeft: () => 9000,
};

const TABLE = {
  id: 't',
  phase: 'playing',
  round: 1,
  me: 0,
  stake: 10,
  seatsN: 2,
  seats: [{ name: 'Ana' }, { name: 'Ion' }],
  timeLeft: 9000,
};

/** Opens the page; call it with fake timers. Answers how the screen is told of the game. */
export function layOut<State extends { ev: unknown[] }, Ui>(body: string) {
  document.body.innerHTML = `<main id="stage">${body}</main>`;
  Element.prototype.animate ??= vi.fn();
  return (
    screen: { render(S: State, ev: State['ev'], ui: Ui): void },
    current: number,
    game: unknown,
    ev: State['ev'] = [],
  ): void => screen.render({ ...TABLE, current, game, ev } as unknown as State, ev, idle as Ui);
}
