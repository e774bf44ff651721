// Readers for what comes from outside: a client's action, a stored record, a settings section.

/** A whole number within the limits, else undefined. Texts, fractions and null are none. */
export function whole(
  value: unknown,
  min = Number.MIN_SAFE_INTEGER,
  max = Number.MAX_SAFE_INTEGER,
): number | undefined {
  return Number.isSafeInteger(value) && (value as number) >= min && (value as number) <= max
    ? (value as number)
    : undefined;
}

/** A whole number, also one written in digits, as some clients send them. */
export const numeral = (value: unknown): number | undefined =>
  whole(typeof value === 'string' && /^\d+$/.test(value) ? Number(value) : value);

/** What a number or a text says as a number, fractions included; anything else is NaN. */
export const numberOf = (value: unknown): number =>
  typeof value === 'number' || typeof value === 'string' ? Number(value) : Number.NaN;

/** The value as a record of fields; anything else counts as an empty one. */
export const record = (value: unknown): Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value)
    ? (value as Record<string, unknown>)
    : {};

/** The value as a list; anything else counts as an empty one. */
export const list = (value: unknown): unknown[] => (Array.isArray(value) ? value : []);

/** Reads a field that belongs to the record itself, never one it inherits. */
export const fieldOf = (value: unknown, key: string): unknown =>
  typeof value === 'object' && value !== null && Object.hasOwn(value, key)
    ? (value as Record<string, unknown>)[key]
    : undefined;

/** A whole number from 1 on, out of what an administrator typed; without one the usual. */
export const amount = (value: unknown, usual: number): number =>
  Math.max(1, Math.floor(numberOf(value)) || usual);
