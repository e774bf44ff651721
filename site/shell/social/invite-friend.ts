import type { Friend } from '../../../logic/portal/account.ts';
import { gameId } from '../../base/addresses.ts';
import { scope } from '../../base/scope.ts';
import { VeskProfile } from '../../player/profile.ts';
import type { SocialWindow } from './social-window.ts';

/** Whether the friend sits at the table that is open on this page. */
export const isHere = ({ where }: Pick<Friend, 'where'>): boolean =>
  Boolean(where?.tableId) && where?.game === gameId() && where.tableId === scope.VeskCurrentTable;

/**
 * Whether the player can invite this friend now. Invitations lead to the inviter's game, so they
 * aren't possible in the lobby.
 */
export const canInvite = (friend: Pick<Friend, 'pending' | 'where'> = {}): boolean =>
  gameId() !== '' && !friend.pending && !isHere(friend) && !scope.VeskTables?.waits?.();

/**
 * Invites a friend to the player's current game. The button stays disabled once the invitation has
 * been sent.
 */
export async function inviteFriend(
  id: number,
  button: HTMLButtonElement,
  social: SocialWindow,
): Promise<void> {
  const label = [...button.childNodes];
  button.disabled = true;
  button.replaceChildren('…');
  try {
    const { push, offline } = await VeskProfile.invite(id);
    button.classList.add('alt', 'done');
    button.replaceChildren(push ? '✓ NOTIFICAT' : '✓ TRIMIS');
    if (offline && !push)
      social.note(
        'Prietenul nu are notificările pe telefon pornite (în aplicație: 👥 → ADAUGĂ → Notificări pe telefon). Vede invitația când intră în joc.',
      );
  } catch (error) {
    button.replaceChildren(...label);
    button.disabled = false;
    social.note((error as Error).message || 'Nu s-a putut trimite.', true);
  }
}
