import { record } from '../../logic/base/input.ts';
import { device } from '../base/storage.ts';

/** The player's preferences, stored on this device and never sent to the server. */
export interface Prefs {
  sound: boolean;
  /** The player has confirmed to be 18 or older. */
  ageOk: boolean;
  lastGame: string | null;
  /** Ids of the last fifty announcements that were shown. */
  seenAnn: (number | string)[];
  notifyFriends: boolean;
  notifyInvites: boolean;
  notifyBonus: boolean;
  notifyMessages: boolean;
  tableChat: boolean;
  // For each game, by its id: the lines, bet and fast play that the player chose last.
  [lines: `${string}_lines`]: number | undefined;
  [bet: `${string}_bet`]: number | undefined;
  [turbo: `${string}_turbo`]: boolean | undefined;
}

const KEY = 'veskora_prefs_v1';

const DEFAULTS: Prefs = {
  sound: true,
  ageOk: false,
  lastGame: null,
  seenAnn: [],
  notifyFriends: true,
  notifyInvites: true,
  notifyBonus: true,
  notifyMessages: true,
  tableChat: true,
};

const isPref = (key: string): boolean => key in DEFAULTS || /_(lines|bet|turbo)$/.test(key);

const stored = (): Record<string, unknown> => record(device.readJson(KEY));

export function readPrefs(): Prefs {
  const kept = Object.entries(stored()).filter(([key]) => isPref(key));
  const prefs: Prefs = { ...DEFAULTS, ...Object.fromEntries(kept) };
  return { ...prefs, seenAnn: Array.isArray(prefs.seenAnn) ? prefs.seenAnn : [] };
}

/** Stores those fields that are preferences. Other stored values, such as `lang`, are kept. */
export function keepPrefs(fields: object): void {
  const choices = Object.entries(fields).filter(([key]) => isPref(key));
  device.writeJson(KEY, { ...stored(), ...Object.fromEntries(choices) });
}
