import type { Announcement, Profile, ProfilePart, User } from '../../logic/portal/account.ts';
import type { ListedGame } from '../../logic/portal/catalog.ts';
import { VeskCatalog } from '../../logic/portal/catalog.ts';
import { VeskRules } from '../../logic/portal/rules.ts';
import type { PortalSettings } from '../../logic/portal/settings.ts';
import { device } from '../base/storage.ts';
import type { Prefs } from './prefs.ts';

type Person = Profile & Pick<User, 'role'>;

/** The player's record. All screens keep a reference to this object, so it is updated in place. */
export const prof = {} as Person & Prefs;
/** The player's record for screens, which may change only the preferences. */
export type Prof = Readonly<Person> & Prefs;

const settings = VeskRules.merge();

/**
 * The page's account, server and settings. In demo mode, the settings keep these initial values.
 */
export const link = {
  mode: 'local' as 'remote' | 'local',
  /** True while the phone app runs in demo mode because it can't reach the game server. */
  offline: false,
  /** The game server's address; "" is the page's own origin. */
  base: '',
  /**
   * Whether the server recognises repeated POST requests by their id and executes them only once.
   */
  once: false,
  token: null as string | null,
  user: null as (User & { local?: true }) | null,
  settings: settings as PortalSettings,
  games: VeskCatalog.effective(settings) as ListedGame[],
  announcements: [] as Announcement[],
  auth: {} as Record<string, unknown>,
  /** The server's clock minus the device's clock, in milliseconds. */
  clockOffset: 0,
};

const MEMBER = 'vq_member';

/**
 * Stores whether the player is registered. If the session ends, only registered players are asked
 * to sign in again; guests are recognised by their device.
 */
export const rememberMember = (isMember: boolean): void =>
  device.write(MEMBER, isMember ? '1' : '');

export const wasMember = (): boolean => device.read(MEMBER) === '1';

const FIELDS = [
  'credit',
  'level',
  'spins',
  'played',
  'loginClaimed',
  'nextBonusAt',
  'bestWin',
  'name',
] as const;

/** Returns only the profile fields that `source` contains. */
export function profileOf(source: ProfilePart): Partial<Profile> {
  const present = FIELDS.filter(key => source[key] !== undefined && source[key] !== null);
  return Object.fromEntries(present.map(key => [key, source[key]]));
}
