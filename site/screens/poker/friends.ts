import type { Friend } from '../../../logic/portal/account.ts';
import { readFriends } from '../../player/friends.ts';
import { VeskProfile } from '../../player/profile.ts';

/** The player's friends; none when the game server does not say. */
export const loadFriends = async (): Promise<Friend[]> =>
  VeskProfile.mode === 'remote' ? readFriends().catch(() => []) : [];
