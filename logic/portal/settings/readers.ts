import { fieldOf, numberOf } from '../../base/input.ts';

// Functions that describe which values a setting accepts.

/**
 * Reads one setting. Returns the value as the portal uses it, or undefined if the default applies
 * instead. Adds an error message to `faults` for each value that would not apply exactly as it is
 * written.
 */
export type Reader = (value: unknown, path: string, faults: string[]) => unknown;

const LONGEST_QUOTE = 60;

function quote(value: unknown): string {
  const text = typeof value === 'number' ? String(value) : JSON.stringify(value);
  return text.length > LONGEST_QUOTE ? `${text.slice(0, LONGEST_QUOTE)}…` : text;
}

const refusal = (path: string, value: unknown, accepts: string): string =>
  `"${path}" can't be ${quote(value)}: it takes ${accepts}.`;

const single =
  (accepts: string, read: (value: unknown) => unknown): Reader =>
  (value, path, faults) => {
    const used = read(value);
    if (used === undefined || String(used) !== String(value)) {
      faults.push(refusal(path, value, accepts));
    }
    return used;
  };

const within = (value: number, min: number, max: number): number | undefined =>
  value >= min && value <= max ? value : undefined;

/** Numbers may also be written as text: "30". */
const numeric = (value: unknown): number =>
  typeof value === 'string' && !value.trim() ? Number.NaN : numberOf(value);

export const number = (min: number, max: number): Reader =>
  single(`a number from ${min} to ${max}`, value => within(numeric(value), min, max));

export const whole = (min: number, max: number): Reader =>
  single(`a whole number from ${min} to ${max}`, value =>
    within(Math.floor(numeric(value)), min, max),
  );

export const flag = single('true or false', value =>
  typeof value === 'boolean' ? value : undefined,
);

export const oneOf = (...choices: (string | number | boolean)[]): Reader =>
  single(`one of ${choices.map(quote).join(', ')}`, value =>
    choices.find(choice => choice === value || choice === numeric(value)),
  );

export const text = (accepts = 'a text', fits: (value: string) => boolean = () => true): Reader =>
  single(accepts, value => {
    const written = typeof value === 'number' ? String(value) : value;
    return typeof written === 'string' && fits(written) ? written : undefined;
  });

/** Accepts a list. If one entry is invalid, the whole list is ignored. */
export const list =
  (each: Reader, least = 1, most = Number.POSITIVE_INFINITY): Reader =>
  (value, path, faults) => {
    if (!Array.isArray(value) || value.length < least || value.length > most) {
      const count = least === most ? ` of ${least} values` : least > 0 ? ' that is not empty' : '';
      return void faults.push(refusal(path, value, `a list [ ]${count}`));
    }
    const entries = value.map((entry, i) => each(entry, `${path}[${i}]`, faults));
    return entries.includes(undefined) ? undefined : entries;
  };

/**
 * Accepts a section of named settings. The section is ignored if a setting listed in `needed` is
 * missing or invalid.
 */
export const section =
  (settings: Record<string, Reader>, needed: string[] = []): Reader =>
  (value, path, faults) => {
    const names = Object.keys(settings).join(', ');
    if (typeof value !== 'object' || value === null || Array.isArray(value)) {
      return void faults.push(refusal(path, value, `a section { } of ${names}`));
    }
    const used: Record<string, unknown> = {};
    for (const [name, entry] of Object.entries(value)) {
      const place = path ? `${path}.${name}` : name;
      const read = fieldOf(settings, name) as Reader | undefined;
      const where = path ? `"${path}"` : 'The file';
      if (!read) faults.push(`"${place}" is no setting. ${where} takes ${names}.`);
      const field = read?.(entry, place, faults);
      if (field !== undefined) used[name] = field;
    }
    for (const name of needed) {
      if (!Object.hasOwn(value, name)) faults.push(`"${path}.${name}" is missing.`);
    }
    return needed.some(name => used[name] === undefined) ? undefined : used;
  };
