import { record } from '../base/input.ts';
import { GAMES } from '../games.ts';
import type { GameEntry } from './entry.ts';

/** A catalogue entry with the overrides of the settings applied. */
export type ListedGame = GameEntry & { enabled: boolean };

function effective(settings?: { games?: unknown } | null): ListedGame[] {
  const overrides = record(settings?.games);
  return GAMES.map(entry => {
    const own = record(overrides[entry.id]);
    const badge = 'badge' in own ? (own.badge as string | null) : (entry.badge ?? '');
    return {
      ...entry,
      level: unlockLevel(own.level, entry),
      enabled: own.enabled !== false,
      badge,
    };
  });
}

/**
 * Returns the level from the settings, where it may be written as text. If the level is missing,
 * empty or not a number, returns the default level.
 */
function unlockLevel(saved: unknown, entry: GameEntry): number {
  if (saved === undefined || saved === null || saved === '') return entry.level;
  const level = Number(saved);
  return Number.isNaN(level) ? entry.level : level;
}

export const VeskCatalog = { GAMES, effective };
