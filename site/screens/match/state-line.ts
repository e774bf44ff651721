import { barLine } from '../tables/bar-line.ts';
import { tellLost } from '../tables/lost-players.ts';
import type { AnyState } from './types.ts';

interface Options {
  /** Players move one after the other, and may have to wait. */
  turns: boolean;
  /** Asks for a place on the waiting list. */
  wait(): void;
  /** Gives it up. */
  stopWaiting(): void;
}

/** Tells in the top bar whom the table misses, and what an onlooker can do. */
export function tellState(S: AnyState, choices: Options): void {
  tellMissed(S, choices.turns);
  const looksOn = S.me < 0;
  if (looksOn && S.queuePos) {
    const text = `Privești masa. Ești pe locul ${S.queuePos} în așteptare: te așezi automat când se eliberează un loc.`;
    barLine('seat', text, ['IEȘI DIN AȘTEPTARE', choices.stopWaiting]);
  } else if (looksOn && S.stake > 0 && S.phase !== 'waiting') {
    barLine('seat', 'Privești masa.', ['AȘTEAPTĂ UN LOC', choices.wait]);
  } else barLine('seat');
}

function tellMissed({ phase, seats, current, me }: AnyState, turns: boolean): void {
  const lost = seats.filter(seat => phase === 'playing' && seat?.away && !seat.me);
  const [first] = lost;
  if (lost.length === 1 && first?.losesIn !== undefined) {
    return tellLost([first.name], '. Dacă nu revine, pierde partida.', first.losesIn);
  }
  const late = lost.every(seat => seat?.away === 'gone');
  const names = lost.map(seat => seat!.name);
  const outcome = late ? '. Partida merge mai departe.' : '. Se așteaptă puțin…';
  // Whoever has to move waits for nobody.
  tellLost(names, turns && current !== me ? outcome : '.');
}
