import { announce } from '../../base/announce.ts';
import type { AnyState } from './types.ts';

/**
 * Announces to screen readers what the other players did and whose turn it is now. Without `turns`,
 * all players act at the same time, so no turn is announced.
 */
export function announceState<S extends AnyState>(
  next: S,
  before: S | null,
  turns: boolean,
  eventText?: (event: S['ev'][number], S: S) => string | undefined,
): void {
  const { id, current, phase, seats, me, ev } = next;
  const moves = ev.flatMap(event => eventText?.(event, next) || []);
  const passed = before?.id !== id || before.current !== current || before.phase !== phase;
  const turn = passed && phase === 'playing' && turns && seats[current];
  const sentence = turn && (current === me ? 'E rândul tău.' : `La rând: ${turn.name}`);
  const sentences = sentence ? [...moves, sentence] : moves;
  if (sentences.length > 0) announce(...sentences);
}
