import { record } from '../logic/base/input.ts';
import { VeskCatalog, VeskRules } from '../logic/index.ts';
import type { ListedGame } from '../logic/portal/catalog.ts';
import type { PortalSettings } from '../logic/portal/settings.ts';
import type { Facts } from './facts.ts';

export interface SavedSettings {
  /** The saved settings over the defaults. Read them anew each time: they may change any moment. */
  all(): PortalSettings;
  games(): ListedGame[];
  /** The game's name for players, or undefined for an unknown id. */
  gameName(id: string): string | undefined;
  /** Lays a part over what is saved, section by section. */
  save(part: Record<string, unknown>): void;
  onChange(run: () => void): void;
}

export function openSettings(facts: Facts): SavedSettings {
  const listeners: (() => void)[] = [];
  let saved = record(facts.read('settings'));
  let all = VeskRules.merge(saved);
  let games = VeskCatalog.effective(all);

  return {
    all: () => all,
    games: () => games,
    gameName: id => games.find(game => game.id === id)?.name,
    save(part) {
      const joined = { ...saved };
      for (const [key, value] of Object.entries(part)) {
        const section = joined[key];
        const both = isSection(section) && isSection(value);
        joined[key] = both ? { ...section, ...value } : value;
      }
      saved = joined;
      facts.write('settings', saved);
      all = VeskRules.merge(saved);
      games = VeskCatalog.effective(all);
      for (const run of listeners) run();
    },
    onChange: run => listeners.push(run),
  };
}

const isSection = (value: unknown): value is object =>
  typeof value === 'object' && value !== null && !Array.isArray(value);
