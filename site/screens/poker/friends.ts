import type { Friend } from '../../../logic/portal/account.ts';
import { VeskProfile } from '../../player/profile.ts';
import { readFriends } from '../../player/social-requests.ts';

/** Returns the player's friends; an empty list in demo mode and after an error. */
export const loadFriends = async (): Promise<Friend[]> =>
  VeskProfile.mode === 'remote' ? readFriends().catch(() => []) : [];
