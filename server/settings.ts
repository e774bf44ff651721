import { fieldOf, record } from '../logic/base/input.ts';
import { VeskCatalog } from '../logic/index.ts';
import type { ListedGame } from '../logic/portal/catalog.ts';
import { readSettings } from '../logic/portal/settings/accepted.ts';
import type { PortalSettings } from '../logic/portal/settings.ts';
import type { KeyValues } from './base/key-values.ts';

export interface SavedSettings {
  /**
   * Returns the saved settings merged with the defaults. They may change at any time, so call this
   * for each use.
   */
  all(): PortalSettings;
  games(): ListedGame[];
  /** Returns the game's name as shown to players, or undefined if the id is unknown. */
  gameName(id: string): string | undefined;
  /** Returns whether new rounds of the game may start. Running rounds can always be finished. */
  isOpen(game: string, section?: string): boolean;
  /** Merges these settings into the saved ones, section by section. */
  save(part: Record<string, unknown>): void;
  /**
   * Replaces the settings that come from the operator's file, and throws if any of them is invalid.
   * Only values that an earlier version of the portal accepted are tolerated: the closest valid
   * values replace them, and the returned messages say so.
   */
  replaceOperatorSettings(part: Record<string, unknown>): string[];
  onChange(run: () => void): void;
}

export function openSettings(keyValues: KeyValues): SavedSettings {
  const listeners: (() => void)[] = [];
  let saved = record(keyValues.read('settings'));
  let operatorSettings = record(keyValues.read('settings.json'));
  const read = (): PortalSettings => readSettings(overlay(saved, operatorSettings)).settings;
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
      keyValues.write('settings', saved);
      renew();
    },
    replaceOperatorSettings(part) {
      const { faults } = readSettings(part);
      const known = [...readSettings(operatorSettings).faults.values()].map(withoutIndexes);
      const added = [...faults.values()].filter(fault => !known.includes(withoutIndexes(fault)));
      if (added.length > 0) throw new Error(added.join('\n'));
      operatorSettings = part;
      renew();
      return faults.size === 0
        ? []
        : [
            ...faults.values(),
            'Until you correct this, these values apply:',
            ...valuesInUse(all, faults.keys()),
          ];
    },
    onChange: run => listeners.push(run),
  };
}

/**
 * Removes list indexes from an error message, so that the message stays the same when the operator
 * adds or removes entries before the faulty one.
 */
const withoutIndexes = (fault: string): string => fault.replace(/\[\d+\]/g, '');

/**
 * Returns the current values of the settings with these paths, as text. If a path leads into a
 * list, returns the whole list.
 */
function valuesInUse(settings: PortalSettings, paths: Iterable<string>): string[] {
  const names = new Set([...paths].map(path => path.split('[')[0]));
  return [...names].map(name => {
    const value = name.split('.').reduce<unknown>(fieldOf, settings);
    return `"${name}": ${value === undefined ? 'no effect' : JSON.stringify(value)}`;
  });
}

function overlay(settings: Record<string, unknown>, part: Record<string, unknown>) {
  const joined = { ...settings };
  for (const [key, value] of Object.entries(part)) {
    const section = joined[key];
    const both = isSection(section) && isSection(value);
    joined[key] = both ? { ...section, ...value } : value;
  }
  return joined;
}

const isSection = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);
