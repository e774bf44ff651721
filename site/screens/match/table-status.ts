import { showBarMessage } from '../tables/bar-message.ts';
import { showDisconnectedPlayers } from '../tables/disconnected-players.ts';
import type { AnyState } from './types.ts';

interface Options {
  /** Whether players take turns, so that they may have to wait for a disconnected player. */
  turns: boolean;
  /** Puts the player on the waiting list. */
  wait(): void;
  /** Takes the player off the waiting list. */
  stopWaiting(): void;
}

/** Shows in the top bar which players are disconnected, and what a spectator can do. */
export function showTableStatus(S: AnyState, choices: Options): void {
  showDisconnected(S, choices.turns);
  const looksOn = S.me < 0;
  if (looksOn && S.queuePos) {
    const text = `Privești masa. Ești pe locul ${S.queuePos} în așteptare: te așezi automat când se eliberează un loc.`;
    showBarMessage('seat', text, ['IEȘI DIN AȘTEPTARE', choices.stopWaiting, 'left']);
  } else if (looksOn && S.stake > 0 && S.phase !== 'waiting') {
    showBarMessage('seat', 'Privești masa.', ['AȘTEAPTĂ UN LOC', choices.wait]);
  } else showBarMessage('seat');
}

function showDisconnected({ phase, seats, current, me }: AnyState, turns: boolean): void {
  const lost = seats.filter(seat => phase === 'playing' && seat?.away && !seat.me);
  const [first] = lost;
  if (lost.length === 1 && first?.losesIn !== undefined) {
    return showDisconnectedPlayers(
      [first.name],
      '. Dacă nu revine, pierde partida.',
      first.losesIn,
    );
  }
  const late = lost.every(seat => seat?.away === 'gone');
  const names = lost.map(seat => seat!.name);
  const outcome = late ? '. Partida merge mai departe.' : '. Se așteaptă puțin…';
  // During the player's own turn, the match isn't waiting for the disconnected players, so the
  // message contains only their names.
  showDisconnectedPlayers(names, turns && current !== me ? outcome : '.');
}
