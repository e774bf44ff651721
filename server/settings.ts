import { fieldOf, record } from '../logic/base/input.ts';
import { VeskCatalog, VeskRules } from '../logic/index.ts';
import type { ListedGame } from '../logic/portal/catalog.ts';
import { readSettings } from '../logic/portal/settings/accepted.ts';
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
  /** Replaces the settings of the operator's file; throws if any of them is not accepted. */
  lay(part: Record<string, unknown>): void;
  onChange(run: () => void): void;
}

export function openSettings(facts: Facts): SavedSettings {
  const listeners: (() => void)[] = [];
  let saved = record(facts.read('settings'));
  const stored = readSettings(record(facts.read('settings.json')));
  let owners = stored.used;
  // The file may have been applied by an earlier version, which accepted more. Its stored copy loses
  // the values that are refused now; so it differs from the file, whose faults are then logged.
  if (stored.faults.length > 0) facts.write('settings.json', owners);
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
      facts.write('settings', saved);
      renew();
    },
    lay(part) {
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
