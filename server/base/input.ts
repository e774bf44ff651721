import { Refusal } from '../../logic/base/error.ts';
import { record } from '../../logic/base/input.ts';

/**
 * Prevents prototype pollution: drops keys that every object inherits, such as `toString`.
 * Converting an object with such a key to a string or number would use the value sent by the
 * client.
 */
const plain = (key: string, value: unknown): unknown =>
  key in Object.prototype ? undefined : value;

/** Parses JSON from an untrusted source; throws if it is invalid. */
export const readJson = (text: string): unknown => JSON.parse(text, plain);

/**
 * Cleans an object that the realtime connection has already parsed, in the same way as `readJson`.
 * Throws a `Refusal` with a message for the player if that fails.
 */
export function readRecord(data: unknown): Record<string, unknown> {
  if (typeof data !== 'object') return {};
  try {
    return record(readJson(JSON.stringify(data)));
  } catch {
    // The object is nested too deeply to be serialized.
    throw new Refusal('Cererea nu poate fi citită.');
  }
}
