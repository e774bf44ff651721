import {
  CALL_MS,
  type InviteReply,
  type Shown,
  type Whereabouts,
} from '../../logic/portal/account.ts';
import { gameHref, gameId, isGameId } from '../base/addresses.ts';
import { scope } from '../base/scope.ts';
import { tab } from '../base/storage.ts';
import { esc } from '../base/text.ts';
import { nameCall } from './exchange.ts';
import { doings, type NoticeButton, showNotice } from './notices.ts';
import type { ApiError } from './rest.ts';
import { inviteReply } from './social.ts';

// Answers to friends who call the player to their table.

/** Address of a game's page, "" when the id names none. */
export const pageOf = (game?: string | null, table?: string | null): string =>
  isGameId(game) ? gameHref(game, table) : '';

const CALLED = 'vq_called';
/** A tournament's table waits longer, but the page has to load as well, perhaps on a slow phone. */
const TOURNEY_MS = 30_000;

type Call = Pick<Whereabouts, 'game' | 'tableId'> & {
  from?: number;
  name: string;
  msgId?: number;
  /** When it came. */
  at?: number;
  /** The name of an answer without a reply: asked again under it, the game server gives that one. */
  unsure?: string;
};

export const decline = async ({ msgId }: Pick<Call, 'msgId'>): Promise<void> => {
  if (msgId !== undefined) await inviteReply(msgId, false).catch(() => {});
};

/** Goes to the caller, wherever that is by now; false where there is no way. */
export async function accept(call: Call): Promise<boolean> {
  const { name, msgId, at = Date.now(), unsure = nameCall(), ...called } = call;
  const tables = scope.VeskTables;
  const together = called.game === gameId() && called.tableId === scope.VeskCurrentTable;
  // Nobody is asked to give up anything where no seat waits.
  if (msgId !== undefined && !called.tableId && tables?.plays?.()) {
    tell(call, 'Termină întâi ce joci aici. Invitația rămâne la mesaje.');
    return false;
  }
  let reply: InviteReply = {};
  let lost: Shown | undefined;
  try {
    // Whoever plays for a stake is asked first, and gives up nothing before a seat is sure.
    const answer = together ? undefined : await tables?.mayLeave?.();
    if (answer === false) return true;
    lost = answer;
    // A tournament's table has waited until now, and the match here need not be lost for it.
    const late = called.tableId?.startsWith('turneu-') && Date.now() > at + TOURNEY_MS;
    if (lost && late) {
      tell(call, 'Masa ta de turneu nu te-a mai așteptat.');
      return false;
    }
    if (msgId !== undefined) reply = await inviteReply(msgId, true, lost, unsure);
  } catch (error) {
    const { status, code, message } = error as ApiError;
    const silent = code === 'network';
    // Without a line the way to the table may still be found, but no seat is left on the off chance.
    if (!silent || tables) {
      const next = { ...call, unsure: silent ? unsure : undefined };
      const again = { text: 'VIN!', gold: true, onClick: () => void accept(next) };
      tell(call, esc(message), status === 410 ? [] : [again]);
      return false;
    }
  }
  if (reply.gone) {
    tell(call, `<b data-noi18n>${esc(name)}</b> a ieșit din joc între timp`);
    return false;
  }
  const { game, tableId } = reply.game ? reply : called;
  const here = game === gameId();
  if (here && !tableId) return true;
  // The open page can change tables without being loaded anew.
  if (here && tableId && tables) {
    scope.SocialUI?.close();
    tables.goTo(tableId, lost);
  } else if (pageOf(game)) {
    // Another page may show the same table. The id alone does not tell: games have tables alike.
    const sameTable = reply.seated && tableId === scope.VeskCurrentTable;
    // Nothing was said of a match that has begun meanwhile.
    if (!sameTable && (await tables?.leave?.(lost)) === false) return true;
    if (tableId) tab.write(CALLED, tableId);
    location.href = pageOf(game, tableId);
  } else return false;
  return true;
}

/** Why the player does not come. */
function tell(call: Call, html: string, buttons: NoticeButton[] = []): void {
  const { name } = call;
  const label = '✉ INVITAȚIE LA JOC';
  const ms = buttons.length > 0 ? CALL_MS : undefined;
  showNotice({ label, name, about: doings(call), color: '#ff9a9a', html, buttons, ms });
}

/** Whether the page was opened by a call to this table; true only once. */
export function wasCalledTo(table: string): boolean {
  const called = tab.read(CALLED) === table;
  tab.remove(CALLED);
  return called;
}
