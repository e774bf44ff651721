import { record, whole } from '../../logic/base/input.ts';
import type { Profile } from '../../logic/portal/account.ts';
import { soundNextBonus } from '../../logic/portal/bonus.ts';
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
/** The record as this page has read or written it last. */
let known: string | null = null;

function readPlayer(): DemoPlayer {
  known = device.read(KEY);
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
    nextBonusAt: soundNextBonus(link.settings, count('nextBonusAt'), Date.now()),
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
 * Takes up what another page of this device has played meanwhile: one that is open beside this one,
 * or the one that the browser's Back has left. Comes before every change, or an old record would be
 * written over a newer one.
 */
export function takeUpDemo(): void {
  const stored = device.read(KEY);
  if (!player || stored === null || stored === known) return;
  player = readPlayer();
  Object.assign(prof, profileOf(player));
}

function showNews(): void {
  const { credit } = prof;
  takeUpDemo();
  if (prof.credit !== credit) raise('profile', { credit: prof.credit });
}
addEventListener('storage', showNews);
addEventListener('pageshow', showNews);

/** Writes the shared player record, and with it all play states, to the device. */
export function saveDemo(): void {
  if (!player) return;
  Object.assign(player, profileOf(prof));
  device.writeJson(KEY, player);
  known = device.read(KEY);
}

/** Whether a stored value can stand where the game's rules begin with this one. */
function fits(value: unknown, start: unknown): boolean {
  if (typeof start === 'number') return Number.isFinite(value);
  if (Array.isArray(start)) return Array.isArray(value) && !value.includes(null);
  return start === null || start === undefined || typeof value === typeof start;
}

/**
 * A game's play state: what is stored over a fresh one, so that new fields get their start, and
 * damaged ones, too.
 */
export function demoSession<S extends object>(game: string, fresh: S): S {
  if (!player) throw new Error('The demo player is not loaded');
  takeUpDemo();
  const start = fresh as Record<string, unknown>;
  const stored = Object.entries(record(player.sessions[game]));
  const sound = stored.filter(([key, value]) => fits(value, start[key]));
  const session = { ...fresh, ...Object.fromEntries(sound) };
  player.sessions[game] = session;
  return session;
}

/** Gives up a play state that the game's rules can't read: the next round begins afresh. */
export function forgetSession(game: string): void {
  delete player?.sessions[game];
  saveDemo();
}

export const pinballBest = (): number => player?.pinballBest ?? 0;

export function keepPinballBest(score: number): number {
  takeUpDemo();
  const best = Math.max(pinballBest(), Math.floor(Number.isFinite(score) ? score : 0));
  if (player) player.pinballBest = best;
  saveDemo();
  return best;
}

/** Takes or pays the stakes of demo tables. */
export function localCredit(delta: number): void {
  if (link.mode !== 'local') return;
  takeUpDemo();
  prof.credit = Math.max(0, prof.credit + delta);
  saveDemo();
  raise('profile', { credit: prof.credit });
}

export function reset(): void {
  if (link.mode === 'local') device.remove(KEY);
}
