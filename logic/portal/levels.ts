import type { LevelRow, LevelUp, ProfileSnapshot, Settings } from '../base/records.ts';

type Levels = Pick<Settings, 'levels'>;
type Counters = Pick<ProfileSnapshot, 'level' | 'spins' | 'played'>;

/** Returns the settings of a level. Levels outside the table get its first or last row. */
export function levelInfo({ levels }: Levels, level: number): LevelRow {
  return levels[Math.min(Math.max(level, 1), levels.length) - 1];
}

export const maxBet = (settings: Levels, level: number): number =>
  levelInfo(settings, level).maxBet;

export function progress(settings: Levels, { level, spins, played }: Counters) {
  const L = levelInfo(settings, level);
  const ratio = L.spins === 0 ? 1 : Math.min(spins / L.spins, played / L.played, 1);
  return { ratio, spins, played, L };
}

/**
 * Counts one paid round and moves the player to the next level if both the number of rounds and the
 * total stake suffice.
 */
export function recordSpin(
  settings: Levels,
  prof: Counters & Pick<ProfileSnapshot, 'credit'>,
  stake: number,
): LevelUp | null {
  prof.spins += 1;
  prof.played += stake;
  const L = levelInfo(settings, prof.level);
  const last = L.spins === 0 || prof.level >= settings.levels.length;
  if (last || prof.spins < L.spins || prof.played < L.played) return null;
  prof.level += 1;
  prof.spins = 0;
  prof.played = 0;
  prof.credit += L.bonus;
  return { level: prof.level, bonus: L.bonus };
}
