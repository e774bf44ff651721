import { Refusal } from '../../logic/base/error.ts';
import { record } from '../../logic/base/input.ts';

/**
 * Against prototype pollution: fields that every record has anyway, such as `toString`, are left out.
 * Whoever turned such a record into a text or a number would call what the sender put there.
 */
const plain = (key: string, value: unknown): unknown =>
  key in Object.prototype ? undefined : value;

/** Reads JSON from outside; throws where it is none. */
export const readJson = (text: string): unknown => JSON.parse(text, plain);

/** The same for what the realtime connection has parsed already; throws the sentence for the player. */
export function readRecord(data: unknown): Record<string, unknown> {
  if (typeof data !== 'object') return {};
  try {
    return record(readJson(JSON.stringify(data)));
  } catch {
    // It is nested without end.
    throw new Refusal('Cererea nu poate fi citită.');
  }
}
