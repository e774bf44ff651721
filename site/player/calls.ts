import type { InviteReply, Whereabouts } from '../../logic/portal/account.ts';
import { gameHref, gameId, isGameId } from '../base/addresses.ts';
import { scope } from '../base/scope.ts';
import { tab } from '../base/storage.ts';
import { esc } from '../base/text.ts';
import { showNotice } from './notices.ts';
import { inviteReply } from './social.ts';

// Answers to friends who call the player to their table.

/** Address of a game's page, "" when the id names none. */
export const pageOf = (game?: string | null, table?: string | null): string =>
  isGameId(game) ? gameHref(game, table) : '';

const CALLED = 'vq_called';

type Call = Pick<Whereabouts, 'game' | 'tableId'> & { name: string; msgId?: number };

const answer = async (msgId: number | undefined, yes: boolean): Promise<InviteReply> =>
  (msgId !== undefined && msgId !== null && (await inviteReply(msgId, yes).catch(() => {}))) || {};

export const decline = ({ msgId }: Pick<Call, 'msgId'>): Promise<unknown> => answer(msgId, false);

/** Goes to the caller, wherever that is by now; false where there is no way. */
export async function accept({ name, msgId, ...called }: Call): Promise<boolean> {
  // Whoever plays for a stake is asked first.
  if ((await scope.VeskTables?.mayLeave?.()) === false) return true;
  const reply = await answer(msgId, true);
  if (reply.gone) {
    const html = `<b data-noi18n>${esc(name)}</b> a ieșit din joc între timp`;
    showNotice({ label: '✉ INVITAȚIE LA JOC', name, color: '#ff9a9a', html });
    return false;
  }
  const { game, tableId } = reply.game ? reply : called;
  const here = game === gameId();
  if (here && !tableId) return true;
  // The open page can change tables without being loaded anew.
  if (here && tableId && scope.VeskTables) scope.VeskTables.goTo(tableId);
  else if (pageOf(game)) {
    if (tableId) tab.write(CALLED, tableId);
    location.href = pageOf(game, tableId);
  } else return false;
  return true;
}

/** Whether the page was opened by a call to this table; true only once. */
export function wasCalledTo(table: string): boolean {
  const called = tab.read(CALLED) === table;
  tab.remove(CALLED);
  return called;
}
