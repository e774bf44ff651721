import { record, whole } from '../../logic/base/input.ts';
import type { Profile } from '../../logic/portal/account.ts';
import { validNextBonus } from '../../logic/portal/bonus.ts';
import { device } from '../base/storage.ts';
import { link, prof, profileOf } from './player.ts';
import { raise } from './player-events.ts';

// The player of the demo mode. Credit and unfinished games are stored on this device only.

const KEY = 'veskora_profile_v1';

interface DemoPlayer extends Profile {
  /** The saved state of each game, by the game's id. */
  sessions: Record<string, unknown>;
  pinballBest?: number;
}

let player: DemoPlayer | undefined;
/**
 * The stored record as this page last read or wrote it; shows whether another tab has changed it.
 */
let lastRecord: string | null = null;

function readPlayer(): DemoPlayer {
  lastRecord = device.read(KEY);
  const stored = record(device.readJson(KEY));
  const count = (key: string, otherwise = 0) => {
    const value = stored[key];
    // Rounds fractions down, so that a credit with decimals isn't rejected as damaged.
    return whole(typeof value === 'number' && Math.floor(value), 0) ?? otherwise;
  };
  return {
    credit: count('credit', link.settings.startCredit),
    level: Math.max(count('level'), 1),
    spins: count('spins'),
    played: count('played'),
    loginClaimed: count('loginClaimed', count('claimed')), // `claimed` in early versions
    nextBonusAt: validNextBonus(link.settings, count('nextBonusAt'), Date.now()),
    bestWin: count('bestWin'),
    name: typeof stored.name === 'string' && stored.name ? stored.name : 'Jucător',
    sessions: record(stored.sessions),
    pinballBest: whole(stored.pinballBest, 0),
  };
}

export function startDemo(): void {
  link.mode = 'local';
  player = readPlayer();
  link.user = { id: 0, name: player.name, guest: true, role: 'player', local: true };
  Object.assign(prof, profileOf(player));
  saveDemo();
}

/**
 * Reads the player again if another tab has changed the stored record. Has to run before every
 * change; otherwise this page would overwrite the newer record with its older one.
 */
export function reloadDemo(): void {
  const stored = device.read(KEY);
  if (!player || stored === null || stored === lastRecord) return;
  player = readPlayer();
  Object.assign(prof, profileOf(player));
}

function showChanges(): void {
  const { credit } = prof;
  reloadDemo();
  if (prof.credit !== credit) raise('profile', { credit: prof.credit });
}
addEventListener('storage', showChanges);
addEventListener('pageshow', showChanges);

/** Stores the player's credit and the states of all games on the device. */
export function saveDemo(): void {
  if (!player) return;
  Object.assign(player, profileOf(prof));
  device.writeJson(KEY, player);
  lastRecord = device.read(KEY);
}

/** Returns whether a stored value has the same type as the field's start value. */
function hasTypeOf(value: unknown, start: unknown): boolean {
  if (typeof start === 'number') return Number.isFinite(value);
  if (Array.isArray(start)) return Array.isArray(value) && !value.includes(null);
  return start === null || start === undefined || typeof value === typeof start;
}

/** Returns a game's saved state. Missing and damaged fields get the values of a fresh state. */
export function demoSession<S extends object>(game: string, fresh: S): S {
  if (!player) throw new Error('The demo player is not loaded');
  reloadDemo();
  const start = fresh as Record<string, unknown>;
  const stored = Object.entries(record(player.sessions[game]));
  const sound = stored.filter(([key, value]) => hasTypeOf(value, start[key]));
  const session = { ...fresh, ...Object.fromEntries(sound) };
  player.sessions[game] = session;
  return session;
}

/** Deletes a game's saved state that its rules can't read, so that the next round starts afresh. */
export function deleteSession(game: string): void {
  delete player?.sessions[game];
  saveDemo();
}

export const pinballBest = (): number => player?.pinballBest ?? 0;

export function keepPinballBest(score: number): number {
  reloadDemo();
  const best = Math.max(pinballBest(), Math.floor(Number.isFinite(score) ? score : 0));
  if (player) player.pinballBest = best;
  saveDemo();
  return best;
}

/** Changes the credit when a demo table takes a stake or pays out. */
export function localCredit(delta: number): void {
  if (link.mode !== 'local') return;
  reloadDemo();
  prof.credit = Math.max(0, prof.credit + delta);
  saveDemo();
  raise('profile', { credit: prof.credit });
}

export function reset(): void {
  if (link.mode === 'local') device.remove(KEY);
}
