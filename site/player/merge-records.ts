import type { ProfilePart, User } from '../../logic/portal/account.ts';
import { saveDemo } from './demo.ts';
import { link, prof, profileOf, rememberMember } from './player.ts';

// Replies and events use different connections, so an older record may arrive after a newer one.
// `newest` is the highest revision received so far.
let newest = 0;
let mayBeOlder = false;

let accountChanged = (): void => {};

/** Sets the function that runs after the page has switched to another account. */
export function whenAccountChanges(run: () => void): void {
  accountChanged = run;
}

/**
 * Accepts the next record even if its revision is lower. Needed after reconnecting, because the
 * server may have been restored from a backup.
 */
export function acceptOlder(): void {
  mayBeOlder = true;
}

/** Updates the player's record, unless `part` is outdated. Returns whether `part` was new. */
export function mergeProfile(part: ProfilePart): boolean {
  const { rev } = part;
  const known = rev === newest;
  if (rev !== undefined) {
    if (rev < newest && !mayBeOlder) return false;
    mayBeOlder = false;
    newest = rev;
  }
  Object.assign(prof, profileOf(part));
  if (link.mode === 'local') saveDemo();
  return !known;
}

export function mergeUser(user: User): void {
  const another = user.id !== link.user?.id;
  if (another) newest = 0;
  link.user = user;
  rememberMember(!user.guest);
  prof.name = user.name;
  prof.role = user.role;
  mergeProfile(user);
  if (another && link.mode === 'remote' && link.token) setTimeout(accountChanged);
}
