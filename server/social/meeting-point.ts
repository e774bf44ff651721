import { Refusal } from '../../logic/base/error.ts';
import { fieldOf, whole } from '../../logic/base/input.ts';
import type { GameLocation } from '../../logic/portal/account.ts';
import type { Services } from '../services.ts';
import type { Invite } from './open-invites.ts';
import { locationOf, whereIs } from './presence.ts';

// Decides where a friend who accepts an invitation meets the inviter.

const inviterAway = () =>
  new Refusal('Prietenul tău nu e în joc acum. Invitația rămâne la mesaje.', 409);

/**
 * Returns the table's name and the stake for a seat; the name is empty if the player may not see
 * the table.
 */
export function tableAt({ tables }: Services, { game, tableId }: GameLocation, player: number) {
  const table = tables.namespaceOf(game)?.find?.(String(tableId), player)?.view(player);
  return { name: String(fieldOf(table, 'name') ?? ''), stake: whole(fieldOf(table, 'stake')) };
}

/**
 * Returns whether a player without a seat can invite friends to this table. Match tables, which
 * have a stake, are excluded: a friend who comes there wants to play against the inviter.
 */
export function canInviteWithoutSeat(
  services: Services,
  location: GameLocation,
  player: number,
): boolean {
  const { name, stake } = tableAt(services, location, player);
  return name !== '' && stake === undefined;
}

/**
 * What the inviter is doing when the friend accepts. "The game" means the game of the invitation.
 */
type Situation =
  /** Has a seat that the friend can see, in the game or in another one. */
  | { is: 'seated'; game: string; tableId: string }
  /** Has a seat in the game, at a private table that is hidden from the friend. */
  | { is: 'hidden'; game: string }
  /** Has no seat, but the invitation's table is one that friends can join anyway. */
  | { is: 'watching'; game: string }
  /** Is in the game, without a table that friends can join. */
  | { is: 'without table'; game: string }
  /** Has gone to another game, and has no seat there that the friend can see. */
  | { is: 'in another game'; game: string }
  /** Has gone to a page that isn't in the list of games. */
  | { is: 'elsewhere' };

function situationOf(services: Services, invite: Invite, friend: number): Situation {
  const { live, tables } = services;
  const { inviter, game = '' } = invite;
  // An inviter without an open game may just be reloading the page, or using another app on the
  // phone. If several pages are open, one that shows the game is enough.
  const isInGame = !live.gameOf(inviter) || live.isAt(inviter, game);
  const where = isInGame
    ? locationOf(services, game, inviter, friend)
    : whereIs(services, inviter, friend);
  if (!where) return { is: 'elsewhere' };
  if (where.tableId) return { is: 'seated', game: where.game, tableId: where.tableId };
  if (!isInGame) return { is: 'in another game', game: where.game };
  if (tables.seatOf(inviter, game)) return { is: 'hidden', game };
  return {
    is: canInviteWithoutSeat(services, invite, friend) ? 'watching' : 'without table',
    game,
  };
}

/**
 * Returns the game and the table to which the friend goes. The table is null if only the game's
 * page opens; undefined means that the invitation is over. `losesMatch` says that the friend gives
 * up a match or hand in order to come. Throws if the friend should try again later; the invitation
 * then stays open.
 */
export function meetingPoint(
  services: Services,
  invite: Invite,
  friend: number,
  losesMatch: boolean,
): { game: string; tableId: string | null } | undefined {
  if (losesMatch && !services.live.gameOf(invite.inviter)) throw inviterAway();

  const situation = situationOf(services, invite, friend);
  const invitedTo = { game: invite.game ?? '', tableId: invite.tableId ?? '' };
  if (situation.is === 'elsewhere') return undefined;
  if (situation.is === 'seated') return { game: situation.game, tableId: situation.tableId };
  if (situation.is === 'watching' || invite.stands) return invitedTo;

  // There is no table to join. The friend can still open the inviter's game, but doesn't lose a
  // match for that.
  const onlyGame = { game: situation.game, tableId: null };
  if (!invite.tableId) return onlyGame;
  switch (situation.is) {
    case 'without table':
      // The inviter may soon be back at the table, so the friend should try again later.
      throw inviterAway();
    case 'hidden':
      if (losesMatch) throw inviterAway();
      return onlyGame;
    case 'in another game':
      return losesMatch ? undefined : onlyGame;
  }
}
