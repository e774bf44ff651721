import { vi } from 'vitest';

// Runs the screen of a match game without a browser or a table. The test provides the game's
// states.

/** What the shared match screen passes to a game's screen, for a player whose turn it isn't. */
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

/**
 * Builds the page and returns a function that shows a state of the game on it. `ui` replaces parts
 * of `idle`. Needs fake timers.
 */
export function mountScreen<State extends { ev: unknown[] }, Ui>(body: string, ui: object = {}) {
  document.body.innerHTML = `<main id="stage">${body}</main>`;
  Element.prototype.animate ??= vi.fn();
  return (
    screen: { render(S: State, ev: State['ev'], ui: Ui): void },
    current: number,
    game: unknown,
    ev: State['ev'] = [],
  ): void =>
    screen.render({ ...TABLE, current, game, ev } as unknown as State, ev, {
      ...idle,
      ...ui,
    } as Ui);
}
