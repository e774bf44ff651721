// Functions that read external input: client actions, stored records and settings.

/**
 * Returns the value if it is a whole number within the limits, otherwise undefined. Numbers written
 * as text are not accepted.
 */
export function whole(
  value: unknown,
  min = Number.MIN_SAFE_INTEGER,
  max = Number.MAX_SAFE_INTEGER,
): number | undefined {
  return Number.isSafeInteger(value) && (value as number) >= min && (value as number) <= max
    ? (value as number)
    : undefined;
}

/** Like `whole`, but also accepts a string of digits, because some clients send numbers as text. */
export const wholeFromText = (value: unknown): number | undefined =>
  whole(typeof value === 'string' && /^\d+$/.test(value) ? Number(value) : value);

/**
 * Converts a number or a string with Number(). Returns NaN for all other types, even for null,
 * which Number() would turn into 0.
 */
export const numberOf = (value: unknown): number =>
  typeof value === 'number' || typeof value === 'string' ? Number(value) : Number.NaN;

/** Returns the value if it is an object; anything else, arrays included, gives an empty object. */
export const record = (value: unknown): Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value)
    ? (value as Record<string, unknown>)
    : {};

/** Returns the value if it is an array, otherwise an empty array. */
export const list = (value: unknown): unknown[] => (Array.isArray(value) ? value : []);

/** Returns a field of the object itself, never an inherited one such as `constructor`. */
export const fieldOf = (value: unknown, key: string): unknown =>
  typeof value === 'object' && value !== null && Object.hasOwn(value, key)
    ? (value as Record<string, unknown>)[key]
    : undefined;

/**
 * Reads a whole number from a setting. Returns `usual` for 0 or a missing number, and 1 for a
 * negative one.
 */
export const positiveWhole = (value: unknown, usual: number): number =>
  Math.max(1, Math.floor(numberOf(value)) || usual);
