import { fieldOf, record } from '../logic/base/input.ts';
import { VeskCatalog, VeskRules } from '../logic/index.ts';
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
  /** Replaces the settings that come from the operator's file; throws if any of them is invalid. */
  replaceOperatorSettings(part: Record<string, unknown>): void;
  onChange(run: () => void): void;
}

export function openSettings(keyValues: KeyValues): SavedSettings {
  const listeners: (() => void)[] = [];
  let saved = record(keyValues.read('settings'));
  const stored = readSettings(record(keyValues.read('settings.json')));
  let owners = stored.used;
  // After an update of the portal, the stored copy of settings.json may contain values that are no
  // longer valid. They are removed here: the copy then differs from the file, so the file is
  // checked again and its errors are logged.
  if (stored.faults.length > 0) keyValues.write('settings.json', owners);
  const read = (): PortalSettings => VeskRules.merge(readSettings(overlay(saved, owners)).used);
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
      const { used, faults } = readSettings(part);
      if (faults.length > 0) throw new Error(faults.join('\n'));
      owners = used;
      renew();
    },
    onChange: run => listeners.push(run),
  };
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
