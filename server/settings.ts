import { fieldOf, list, record } from '../logic/base/input.ts';
import { VeskCatalog, VeskRules } from '../logic/index.ts';
import type { ListedGame } from '../logic/portal/catalog.ts';
import type { PortalSettings } from '../logic/portal/settings.ts';
import type { Facts } from './base/facts.ts';

export interface SavedSettings {
  /** The saved settings over the defaults. Read them anew each time: they may change any moment. */
  all(): PortalSettings;
  games(): ListedGame[];
  /** The game's name for players, or undefined for an unknown id. */
  gameName(id: string): string | undefined;
  /** Whether rounds of the game may begin; those under way are played to their end. */
  isOpen(game: string, section?: string): boolean;
  /** Lays a part over what is saved, section by section. */
  save(part: Record<string, unknown>): void;
  /** What the owner's file says, over all that is saved; throws a sentence where it can't be. */
  lay(part: Record<string, unknown>): void;
  onChange(run: () => void): void;
}

export function openSettings(facts: Facts): SavedSettings {
  const listeners: (() => void)[] = [];
  let saved = record(facts.read('settings'));
  let owners = record(facts.read('settings.json'));
  const read = (): PortalSettings => VeskRules.merge(fitting(overlay(saved, owners), USUAL));
  let all = read();
  let games = VeskCatalog.effective(all);

  function renew(): void {
    all = read();
    games = VeskCatalog.effective(all);
    for (const run of listeners) run();
  }

  return {
    all: () => all,
    games: () => games,
    gameName: id => games.find(game => game.id === id)?.name,
    isOpen: (game, section = game) =>
      fieldOf(all[section], 'enabled') !== false &&
      games.find(({ id }) => id === game)?.enabled !== false,
    save(part) {
      saved = overlay(saved, part);
      facts.write('settings', saved);
      renew();
    },
    lay(part) {
      check(part, fitting(part, USUAL));
      owners = part;
      renew();
    },
    onChange: run => listeners.push(run),
  };
}

const USUAL = { ...VeskRules.DEFAULTS, testGambleHint: undefined };

function overlay(settings: Record<string, unknown>, part: Record<string, unknown>) {
  const joined = { ...settings };
  for (const [key, value] of Object.entries(part)) {
    const section = joined[key];
    const both = isSection(section) && isSection(value);
    joined[key] = both ? { ...section, ...value } : value;
  }
  return joined;
}

const namesIn = (value: unknown): string[] =>
  typeof value === 'object' && value !== null
    ? Object.entries(value).flatMap(([name, field]) => [name, ...namesIn(field)])
    : [];

/** Every name that settings may have, wherever it stands. */
const NAMES = new Set([
  ...namesIn(VeskRules.DEFAULTS),
  ...VeskCatalog.GAMES.map(({ id }) => id),
  'badge',
  'pc',
  'admobInterstitialIos',
]);

/** Finds the first place where settings are not what they would count as. */
function check(value: unknown, fits: unknown, place = ''): void {
  const records = typeof value === 'object' && typeof fits === 'object' && value && fits;
  const same = records
    ? !Array.isArray(value) || value.length === list(fits).length
    : String(value) === String(fits);
  if (!same) throw new Error(`"${place}" can't be ${JSON.stringify(value)}.`);
  if (!records) return;
  for (const [name, field] of Object.entries(value)) {
    const here = place ? `${place}.${name}` : name;
    if (!Array.isArray(value) && !NAMES.has(name)) throw new Error(`"${here}" is no setting.`);
    check(field, fieldOf(fits, name), here);
  }
}

/** What is paid or taken as typed. Part of a credit would be refused there, and the player with it. */
const CREDITS = /^(startCredit|amount|stake|\w*[bB]onus)$/;

const floored = (value: unknown): unknown => {
  if (Array.isArray(value)) return value.map(floored);
  return typeof value === 'number' ? Math.floor(value) : value;
};

const isSection = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/**
 * Settings are typed by people and read by every game: what is of another kind than usual counts as
 * the usual value, so that one slip of the hand closes no game.
 */
function fitting(value: unknown, usual: unknown): unknown {
  if (usual === undefined || usual === null) return value;
  if (Array.isArray(usual)) return fittingList(value, usual);
  if (isSection(usual)) {
    if (!isSection(value)) return usual;
    const fields = Object.entries(value).map(([key, field]) => {
      const fits = fitting(field, usual[key]);
      return [key, CREDITS.test(key) ? floored(fits) : fits];
    });
    return Object.fromEntries(fields);
  }
  if (typeof usual === 'number') {
    const number = typeof value === 'string' && value.trim() ? Number(value) : value;
    return Number.isFinite(number) && (number as number) >= 0 ? number : usual;
  }
  if (typeof usual === 'string' && typeof value === 'number') return String(value);
  return typeof value === typeof usual ? value : usual;
}

/** Lists of tables or words may be empty, those of stakes, pays or levels may not. */
function fittingList(value: unknown, usual: unknown[]): unknown[] {
  const [first] = usual;
  if (!Array.isArray(value)) return usual;
  if (!isSection(first)) {
    const fits = value.every(entry => typeof entry === typeof first);
    return fits && (value.length > 0 || typeof first === 'string') ? value : usual;
  }
  const named = 'id' in first;
  const rows = value.filter(row => isSection(row) && (!named || row.id));
  return rows.length > 0 || named ? rows.map(row => fitting(row, first)) : usual;
}
