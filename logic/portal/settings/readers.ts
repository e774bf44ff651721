import { fieldOf, numberOf } from '../../base/input.ts';
import { closestName } from './closest-name.ts';

// Functions that describe which values a setting accepts.

/** Error messages, by the path of the invalid value. */
export type Faults = Map<string, string>;

export interface Reader {
  /** Describes the accepted values, in error messages and in docs/settings.md. */
  accepts: string;
  /**
   * Reads one setting. Returns the accepted value that is closest to the written one, or undefined
   * if the default applies instead. Adds an error message for each value that would not apply
   * exactly as it is written.
   */
  read(value: unknown, path: string, faults: Faults): unknown;
  /** The settings in a section. */
  fields?: Fields;
  /** The settings in each section of a list. */
  rows?: Fields;
}

/**
 * Settings by name, each with its meaning for docs/settings.md. The default is only given here if
 * neither `DEFAULTS` nor the game's rules have one.
 */
export type Fields = Record<string, [Reader, meaning: string, usual?: unknown]>;

const LONGEST_QUOTE = 60;

function quote(value: unknown): string {
  const text = typeof value === 'number' ? String(value) : JSON.stringify(value);
  return text.length > LONGEST_QUOTE ? `${text.slice(0, LONGEST_QUOTE)}…` : text;
}

/** Numbers like 2.500: in Romania they mean 2500, but a computer reads 2.5. */
export const isAmbiguous = (text: string): boolean => /^-?[1-9]\d{0,2}\.\d\d0$/.test(text);

function refusal(path: string, value: unknown, accepts: string): string {
  const fault = `"${path}" can't be ${quote(value)}: it takes ${accepts}.`;
  const text = String(value).trim();
  return isAmbiguous(text) ? `${fault} Write ${text.replace('.', '')} without the dot.` : fault;
}

const single = (accepts: string, closest: (value: unknown) => unknown): Reader => ({
  accepts,
  read(value, path, faults) {
    const used = closest(value);
    if (used === undefined || String(used) !== String(value)) {
      faults.set(path, refusal(path, value, accepts));
    }
    return used;
  },
});

const within = (value: number, min: number, max: number): number | undefined =>
  Number.isNaN(value) ? undefined : Math.min(max, Math.max(min, value));

/** Numbers may also be written as text: "30". */
const numeric = (value: unknown): number =>
  typeof value === 'string' && (!value.trim() || isAmbiguous(value.trim()))
    ? Number.NaN
    : numberOf(value);

export const number = (min: number, max: number): Reader =>
  single(`a number from ${min} to ${max}`, value => within(numeric(value), min, max));

export const whole = (min: number, max: number): Reader =>
  single(`a whole number from ${min} to ${max}`, value =>
    within(Math.floor(numeric(value)), min, max),
  );

/** For settings in which 0 stands for the default, not for the smallest accepted value. */
export const notZero = (reader: Reader): Reader => ({
  ...reader,
  read(value, path, faults) {
    const used = reader.read(value, path, faults);
    return numeric(value) === 0 ? undefined : used;
  },
});

export const flag = single('true or false', value =>
  typeof value === 'boolean' ? value : undefined,
);

export const oneOf = (...choices: (string | number | boolean)[]): Reader =>
  single(`one of ${choices.map(quote).join(', ')}`, value =>
    choices.find(choice => choice === value || choice === numeric(value)),
  );

/** `closest` replaces a text that isn't accepted; without it, the default applies. */
export const text = (
  accepts = 'a text',
  fits: (value: string) => boolean = () => true,
  closest: (value: string) => string | undefined = () => undefined,
): Reader =>
  single(accepts, value => {
    const written = typeof value === 'number' ? String(value) : value;
    if (typeof written !== 'string') return undefined;
    return fits(written) ? written : closest(written);
  });

/** Accepts a list. Unusable entries are dropped; if too few are left, the default applies. */
export const list = (each: Reader, least = 1, most = Number.POSITIVE_INFINITY): Reader => {
  const count = least === most ? ` of ${least} values` : least > 0 ? ' that is not empty' : '';
  const accepts = `a list [ ]${count}, each entry ${each.accepts}`;
  const fits = ({ length }: unknown[]) => length >= least && length <= most;
  return {
    accepts,
    rows: each.fields,
    read(value, path, faults) {
      if (!Array.isArray(value) || !fits(value)) {
        faults.set(path, refusal(path, value, accepts));
        return undefined;
      }
      const entries = value
        .map((entry, i) => each.read(entry, `${path}[${i}]`, faults))
        .filter(entry => entry !== undefined);
      return fits(entries) ? entries : undefined;
    },
  };
};

/** Error messages refer to docs/settings.md instead of listing more names than this. */
const MOST_NAMES = 20;

/**
 * Returns a value within its sections, as it is written in the file: `"craps": { "maxOdds": 3 }`.
 */
const nested = (names: string[], value: unknown): string =>
  names.reduceRight((inner, name, i) => {
    const field = `"${name}": ${inner}`;
    return i > 0 ? `{ ${field} }` : field;
  }, quote(value));

/**
 * Accepts a section of named settings. `needed` lists those that must not be missing, with the
 * values that replace them. Without a replacement, the section can't be used.
 */
export const section = (fields: Fields, needed: Record<string, unknown> = {}): Reader => {
  const all = Object.keys(fields);
  const names =
    all.length > MOST_NAMES ? 'the settings listed in docs/settings.md' : all.join(', ');
  const accepts = `a section { } of ${names}`;

  /** Returns what the operator has to write instead of an unknown setting. */
  function correction(name: string, value: unknown, path: string): string {
    const [first, ...others] = name.split('.');
    if (others.length > 0 && all.includes(first)) {
      return `Write ${nested([first, ...others], value)} instead.`;
    }
    const isAccepted = (outer: string): boolean => {
      const faults: Faults = new Map();
      fields[outer][0].read({ [name]: value }, outer, faults);
      return faults.size === 0;
    };
    const outer = all.find(isAccepted);
    if (outer) return `It belongs in a section, for example ${nested([outer, name], value)}.`;
    const meant = closestName(name, all);
    if (meant) return `Did you mean "${meant}"?`;
    return `${path ? `"${path}"` : 'The file'} takes ${names}.`;
  }

  return {
    accepts,
    fields,
    read(value, path, faults) {
      if (typeof value !== 'object' || value === null || Array.isArray(value)) {
        faults.set(path, refusal(path, value, accepts));
        return undefined;
      }
      const used: Record<string, unknown> = {};
      for (const [name, entry] of Object.entries(value)) {
        const fullPath = path ? `${path}.${name}` : name;
        const [reader] = (fieldOf(fields, name) ?? []) as Partial<Fields[string]>;
        if (!reader) {
          faults.set(fullPath, `"${fullPath}" is no setting. ${correction(name, entry, path)}`);
        }
        const field = reader?.read(entry, fullPath, faults);
        if (field !== undefined) used[name] = field;
      }
      for (const [name, replacement] of Object.entries(needed)) {
        const fullPath = `${path}.${name}`;
        if (!Object.hasOwn(value, name)) faults.set(fullPath, `"${fullPath}" is missing.`);
        used[name] ??= replacement;
        if (used[name] === undefined) return undefined;
      }
      return used;
    },
  };
};
