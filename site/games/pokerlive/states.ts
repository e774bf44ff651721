import type { TableEvent } from '../../../logic/poker/records.ts';
import { skipsMotion } from '../../base/motion.ts';
import type { PokerState } from '../../screens/poker/net.ts';
import { playFilm } from './film.ts';

/** If this many states are waiting, the next one is drawn without its film. */
const BEHIND = 3;

interface Waiting {
  state: PokerState;
  /** When the state was received. */
  since: number;
  /** The state that the table showed when this one was received. */
  shown: PokerState | undefined;
}

const isDeal = ({ t }: TableEvent): boolean => t === 'hand';

/**
 * Delays each new state of the table until the film of the dealer dealing its cards has been
 * played.
 */
export function filmedStates(film = playFilm) {
  const waiting: Waiting[] = [];
  let processing = false;
  let drawn: PokerState | undefined;

  async function processQueue(
    apply: (state: PokerState) => void,
    current: () => PokerState | undefined,
  ): Promise<void> {
    processing = true;
    for (let next = waiting.shift(); next; next = waiting.shift()) {
      const { state, since } = next;
      const before = current();
      if (before?.id === state.id && waiting.length < BEHIND && !skipsMotion()) {
        if (state.ev.some(isDeal)) await film('deal');
        else if (state.board.length > before.board.length) await film('board');
      }
      // If the player has opened another table or taken a seat meanwhile, the screen already shows
      // a newer state than this one.
      const shown = current();
      if (shown !== drawn && shown !== next.shown) continue;
      const turnLeft = Math.max(0, state.turnLeft - (performance.now() - since));
      drawn = { ...state, turnLeft };
      try {
        apply(drawn);
      } catch (error) {
        // An error is only logged: the next state redraws the whole table.
        console.error(error);
      }
    }
    // Reset synchronously, because the next state may arrive before any promise resolves.
    processing = false;
  }

  return (
    state: PokerState,
    apply: (state: PokerState) => void,
    current: () => PokerState | undefined,
  ): void => {
    waiting.push({ state, since: performance.now(), shown: current() });
    if (!processing) void processQueue(apply, current);
  };
}
