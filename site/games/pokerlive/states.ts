import type { TableEvent } from '../../../logic/poker/records.ts';
import { unseen } from '../../base/motion.ts';
import type { PokerState } from '../../screens/poker/net.ts';
import { playFilm } from './film.ts';

/** With so many states behind it, a state is drawn without its film. */
const BEHIND = 3;

interface Waiting {
  state: PokerState;
  /** When it came. */
  since: number;
  /** What the table showed then. */
  shown: PokerState | undefined;
}

const deals = ({ t }: TableEvent): boolean => t === 'hand';

/** Holds each state of the table back until the dealer has done what it tells of. */
export function filmedStates(film = playFilm) {
  const waiting: Waiting[] = [];
  let working = false;
  let drawn: PokerState | undefined;

  async function work(
    apply: (state: PokerState) => void,
    current: () => PokerState | undefined,
  ): Promise<void> {
    working = true;
    for (let next = waiting.shift(); next; next = waiting.shift()) {
      const { state, since } = next;
      const before = current();
      if (before?.id === state.id && waiting.length < BEHIND && !unseen()) {
        if (state.ev.some(deals)) await film('deal');
        else if (state.board.length > before.board.length) await film('board');
      }
      // What the player has asked for meanwhile is newer: another table, or a seat at this one.
      const shown = current();
      if (shown !== drawn && shown !== next.shown) continue;
      const turnLeft = Math.max(0, state.turnLeft - (performance.now() - since));
      drawn = { ...state, turnLeft };
      try {
        apply(drawn);
      } catch (error) {
        // The next state shows the table as it is.
        console.error(error);
      }
    }
    // At once: the next state may come in the same breath.
    working = false;
  }

  return (
    state: PokerState,
    apply: (state: PokerState) => void,
    current: () => PokerState | undefined,
  ): void => {
    waiting.push({ state, since: performance.now(), shown: current() });
    if (!working) void work(apply, current);
  };
}
