import {
  type GameLocation,
  INVITE_MS,
  type InviteReply,
  type ShownMatch,
} from '../../logic/portal/account.ts';
import { gameHref, gameId, isGameId } from '../base/addresses.ts';
import { stakesKnown } from '../base/pending-stakes.ts';
import { scope } from '../base/scope.ts';
import { tab } from '../base/storage.ts';
import { esc } from '../base/text.ts';
import { friendNoticeKey, type NoticeButton, showNotice } from './notices.ts';
import type { ApiError } from './rest.ts';
import { newRequestId } from './send-request.ts';
import { inviteReply } from './social-requests.ts';

// Accepts and declines friends' invitations to a table.

/** Returns the address of a game's page, or "" if there is no game with this id. */
export const pageOf = (game?: string | null, table?: string | null): string =>
  isGameId(game) ? gameHref(game, table) : '';

const INVITED_TABLE = 'vq_called';
/**
 * How long a tournament invitation can be accepted. The tournament waits longer for its players,
 * but slow phones also need time to load the page.
 */
const TOURNEY_INVITE_MS = 30_000;

type Invitation = Pick<GameLocation, 'game' | 'tableId'> & {
  from?: number;
  name: string;
  msgId?: number;
  /** When the invitation arrived, in milliseconds since 1970. */
  at?: number;
  /**
   * Id of an earlier request whose response was lost. Sent again with the same id, it returns the
   * same response and isn't executed twice.
   */
  requestId?: string;
};

export const decline = async ({ msgId }: Pick<Invitation, 'msgId'>): Promise<void> => {
  if (msgId !== undefined) await inviteReply(msgId, false).catch(() => {});
};

/** Opens the table or game where the inviter is now. Returns false if that isn't possible. */
export async function accept(invitation: Invitation): Promise<boolean> {
  const { name, msgId, at = Date.now(), requestId = newRequestId(), ...target } = invitation;
  await stakesKnown();
  const tables = scope.VeskTables;
  const together = target.game === gameId() && target.tableId === scope.VeskCurrentTable;
  // An invitation without a table offers no seat, so the player isn't asked to give up a match for
  // it.
  if (msgId !== undefined && !target.tableId && tables?.plays?.()) {
    showRefusal(invitation, 'Termină întâi ce joci aici. Invitația rămâne la mesaje.');
    return false;
  }
  let reply: InviteReply = {};
  let lost: ShownMatch | undefined;
  try {
    // Asks for confirmation if leaving would lose a match. The seat here is given up only after the
    // server has confirmed the new one.
    const answer = together ? undefined : await tables?.mayLeave?.();
    if (answer === false) return true;
    lost = answer;
    // If the player took too long to confirm, the tournament table is gone, and the match here goes
    // on.
    const late = target.tableId?.startsWith('turneu-') && Date.now() > at + TOURNEY_INVITE_MS;
    if (lost && late) {
      showRefusal(invitation, 'Masa ta de turneu nu te-a mai așteptat.');
      return false;
    }
    const agreed = lost && { game: gameId(), ...lost };
    if (msgId !== undefined) reply = await inviteReply(msgId, true, agreed, requestId);
  } catch (error) {
    const { status, code, message } = error as ApiError;
    const silent = code === 'network';
    // After a network error, nobody knows whether the player got the new seat. Games with tables
    // and pinball therefore stay open and offer another try. All other pages open the inviter's
    // table anyway.
    if (!silent || tables) {
      const next = { ...invitation, requestId: silent ? requestId : undefined };
      const again = { text: 'VIN!', gold: true, onClick: () => void accept(next) };
      showRefusal(invitation, esc(message), status === 410 ? [] : [again]);
      return false;
    }
  }
  if (reply.gone) {
    showRefusal(invitation, `<b data-noi18n>${esc(name)}</b> a ieșit din joc între timp`);
    return false;
  }
  const { game, tableId } = reply.game ? reply : target;
  const here = game === gameId();
  if (here && !tableId) return true;
  // The page already shows this game, so it can change tables without reloading.
  if (here && tableId && tables) {
    scope.SocialUI?.close();
    tables.goTo(tableId, lost);
  } else if (pageOf(game)) {
    // Some games have two pages that show the same tables, such as `blackjack` and `bjlive`;
    // changing between them keeps the seat. `seated` is needed because tables of different games
    // may have the same id.
    const sameTable = reply.seated && tableId === scope.VeskCurrentTable;
    // `lost` is the match that the player has agreed to lose. If another match has begun since
    // then, `leave` asks again.
    if (!sameTable && (await tables?.leave?.(lost)) === false) return true;
    if (tableId) tab.write(INVITED_TABLE, tableId);
    location.href = pageOf(game, tableId);
  } else return false;
  return true;
}

/** Shows a notice that says why the invitation can't be accepted. */
function showRefusal(invitation: Invitation, html: string, buttons: NoticeButton[] = []): void {
  const { name } = invitation;
  const label = '✉ INVITAȚIE LA JOC';
  const ms = buttons.length > 0 ? INVITE_MS : undefined;
  showNotice({
    label,
    name,
    about: friendNoticeKey(invitation),
    color: '#ff9a9a',
    html,
    buttons,
    ms,
  });
}

/** Returns whether an accepted invitation led to this table. Only the first call returns true. */
export function wasInvitedTo(table: string): boolean {
  const isInvited = tab.read(INVITED_TABLE) === table;
  tab.remove(INVITED_TABLE);
  return isInvited;
}
