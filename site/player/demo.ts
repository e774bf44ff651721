import { record, whole } from '../../logic/base/input.ts';
import type { Profile } from '../../logic/portal/account.ts';
import { device } from '../base/storage.ts';
import { raise } from './events.ts';
import { link, prof, profileOf } from './player.ts';

// The player of the demo mode: credit and unfinished games that live on this device only.

const KEY = 'veskora_profile_v1';

interface DemoPlayer extends Profile {
  /** The play state of each game, by its id. */
  sessions: Record<string, unknown>;
  pinballBest?: number;
}

let player: DemoPlayer | undefined;

function readPlayer(): DemoPlayer {
  const stored = record(device.readJson(KEY));
  const count = (key: string, otherwise = 0) => {
    const value = stored[key];
    // A fraction of a credit is lost, never the credit.
    return whole(typeof value === 'number' && Math.floor(value), 0) ?? otherwise;
  };
  return {
    credit: count('credit', link.settings.startCredit),
    level: Math.max(count('level'), 1),
    spins: count('spins'),
    played: count('played'),
    loginClaimed: count('loginClaimed', count('claimed')), // its name in early versions
    nextBonusAt: count('nextBonusAt'),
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

/** Writes the shared player record, and with it all play states, to the device. */
export function saveDemo(): void {
  if (!player) return;
  Object.assign(player, profileOf(prof));
  device.writeJson(KEY, player);
}

/** A game's play state: what is stored over a fresh one, so that new fields get their start. */
export function demoSession<S extends object>(game: string, fresh: S): S {
  if (!player) throw new Error('The demo player is not loaded');
  const session = { ...fresh, ...record(player.sessions[game]) };
  player.sessions[game] = session;
  return session;
}

export const pinballBest = (): number => player?.pinballBest ?? 0;

export function keepPinballBest(score: number): number {
  const best = Math.max(pinballBest(), Math.floor(Number.isFinite(score) ? score : 0));
  if (player) player.pinballBest = best;
  saveDemo();
  return best;
}

/** Takes or pays the stakes of demo tables. */
export function localCredit(delta: number): void {
  if (link.mode !== 'local') return;
  prof.credit = Math.max(0, prof.credit + delta);
  saveDemo();
  raise('profile', { credit: prof.credit });
}

export function reset(): void {
  if (link.mode === 'local') device.remove(KEY);
}
