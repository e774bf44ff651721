import type { Announcement, Profile, ProfilePart, User } from '../../logic/portal/account.ts';
import type { ListedGame } from '../../logic/portal/catalog.ts';
import { VeskCatalog } from '../../logic/portal/catalog.ts';
import { VeskRules } from '../../logic/portal/rules.ts';
import type { PortalSettings } from '../../logic/portal/settings.ts';
import { device } from '../base/storage.ts';
import type { Prefs } from './prefs.ts';

type Person = Profile & Pick<User, 'role'>;

/** The one record of the player that all screens of a page share and keep a reference to. */
export const prof = {} as Person & Prefs;
/** As screens have it: only the choices are theirs to change. */
export type Prof = Readonly<Person> & Prefs;

const settings = VeskRules.merge();

/** How this page is linked to an account; in demo mode it keeps the values it begins with. */
export const link = {
  mode: 'local' as 'remote' | 'local',
  /** In demo mode only because the phone has no internet. */
  offline: false,
  /** The game server's address; "" is the page's own origin. */
  base: '',
  /** Whether the game server does a POST once that comes twice under one name. */
  once: false,
  token: null as string | null,
  user: null as (User & { local?: true }) | null,
  settings: settings as PortalSettings,
  games: VeskCatalog.effective(settings) as ListedGame[],
  announcements: [] as Announcement[],
  auth: {} as Record<string, unknown>,
  /** The server's clock minus the device's. */
  clockOffset: 0,
};

/** Takes the sign-in that this device keeps. */
export function recallToken(): void {
  link.token = device.read('veskora_token');
}

export function keepToken(token: string): void {
  link.token = token;
  device.write('veskora_token', token);
}

const MEMBER = 'vq_member';

/** Keeps whether the sign-in is that of a registered player; a guest is known by the device itself. */
export const keepMember = (user: User): void => device.write(MEMBER, user.guest ? '' : '1');

export const wasMember = (): boolean => device.read(MEMBER) === '1';

export function forgetToken(): void {
  link.token = null;
  device.remove('veskora_token');
}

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

/** The fields of a profile that are present, and nothing else. */
export function profileOf(source: ProfilePart): Partial<Profile> {
  const present = FIELDS.filter(key => source[key] !== undefined && source[key] !== null);
  return Object.fromEntries(present.map(key => [key, source[key]]));
}
