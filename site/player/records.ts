import type { ProfilePart, User } from '../../logic/portal/account.ts';
import { saveDemo } from './demo.ts';
import { keepMember, link, prof, profileOf } from './player.ts';

// Replies and pushes travel on different ways, so an older record may arrive after a newer one.
let newest = 0;
let mayBeOlder = false;

let accountChanged = (): void => {};

/** Runs after another account has signed in on this page. */
export function whenAccountChanges(run: () => void): void {
  accountChanged = run;
}

/**
 * While the line was down the game server may have gone back to a backup, where records are older:
 * the next one counts whatever its age.
 */
export function allowOlder(): void {
  mayBeOlder = true;
}

/** Answers whether the record tells anything that the page did not know. */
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
  keepMember(user);
  prof.name = user.name;
  prof.role = user.role;
  mergeProfile(user);
  if (another && link.mode === 'remote' && link.token) setTimeout(accountChanged);
}
