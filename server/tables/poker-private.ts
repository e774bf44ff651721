import { Refusal } from '../../logic/base/error.ts';
import { list, whole } from '../../logic/base/input.ts';
import { tableRules } from '../../logic/poker/config.ts';
import {
  MAX_NAME_LENGTH,
  MIN_SEATS,
  maxInvited,
  maxSeats,
  PRIVATE_LEVELS,
} from '../../logic/poker/private-tables.ts';
import type { TableConfig } from '../../logic/poker/records.ts';
import type { Table } from '../../logic/poker/table.ts';
import { DAY } from '../base/week.ts';
import { type Player, secret } from '../players.ts';
import { ALREADY_INVITED, sendInvite } from '../social/invites.ts';
import { endInvitesTo, isInviteShown } from '../social/open-invites.ts';
import type { GameNamespace, Hub, SeatedTable } from './namespace.ts';
import type { HostedPokerTable } from './poker-namespace.ts';

/**
 * An unused private table closes after a day, so that invited friends can still come the next
 * evening.
 */
const UNUSED_MS = DAY;

/** A private poker table, which only its owner and the invited friends can join. */
class PrivateTable implements SeatedTable {
  readonly owner: number;
  readonly invited = new Set<number>();
  readonly table: Table;
  readonly ownerName: () => string;
  private readonly isFriend: (player: number) => boolean;
  /**
   * Players whom the owner has removed. They leave after the current hand, because otherwise the
   * owner could win a pot by removing the opponents.
   */
  readonly removed = new Set<number>();
  /** The owner has closed the table; it ends after the current hand. */
  isClosing = false;
  unused: NodeJS.Timeout | undefined;

  constructor(
    owner: number,
    ownerName: () => string,
    isFriend: (player: number) => boolean,
    table: Table,
  ) {
    this.owner = owner;
    this.ownerName = ownerName;
    this.isFriend = isFriend;
    this.table = table;
  }

  get id(): string {
    return this.table.id;
  }

  get name(): string {
    return this.table.name;
  }

  /** Returns whether the player has been invited and is still a friend of the owner. */
  isGuest(player: number): boolean {
    return this.invited.has(player) && this.isFriend(player);
  }

  admits(player: number): boolean {
    return player === this.owner || this.isGuest(player) || this.table.seatOf(player) >= 0;
  }

  view(player: number): object {
    const priv = { mine: player === this.owner, ownerName: this.ownerName() };
    return { ...this.table.view(player), priv };
  }

  drainEvents(): unknown[] {
    return this.table.drainEvents();
  }
}

type OpenTable = (cfg: TableConfig, changed: () => void, settled: () => void) => Table;

export function openPrivateTables(hub: Hub, games: string[], open: OpenTable) {
  const { services, name: section } = hub;
  const { players, live } = services;
  const privateTables = new Map<string, PrivateTable>();
  const nameOf = (player: number): string => players.find(player)?.name ?? '';

  const titleFor = (owner: number, typed: unknown): string => {
    const title = typeof typed === 'string' ? typed.replace(/\s+/g, ' ').trim() : '';
    return [...title].slice(0, MAX_NAME_LENGTH).join('') || `Masa lui ${nameOf(owner)}`;
  };

  const ownedBy = (player: number): PrivateTable | undefined =>
    [...privateTables.values()].find(({ owner }) => owner === player);
  const find = (id: string, player: number): PrivateTable | undefined => {
    const privateTable = privateTables.get(id);
    return privateTable?.admits(player) ? privateTable : undefined;
  };
  const own = ({ id }: Player): PrivateTable => {
    const privateTable = ownedBy(id);
    if (!privateTable) throw new Refusal('Nu ai o masă privată.');
    return privateTable;
  };

  const close = (privateTable: PrivateTable): void => {
    privateTables.delete(privateTable.id);
    clearTimeout(privateTable.unused);
    for (const friend of privateTable.invited) endInvitesTo(services, friend, privateTable.owner);
    privateTable.table.close();
    hub.changed(privateTable);
  };
  const removeGuests = (privateTable: PrivateTable): void => {
    const { table, invited, removed, name } = privateTable;
    const strangers = [...invited].filter(player => !privateTable.isGuest(player));
    for (const friend of [...removed, ...strangers]) {
      if (table.hand && table.seats[table.seatOf(friend)]?.inHand) continue;
      removed.delete(friend);
      invited.delete(friend);
      const seated = table.stand(friend);
      const watching = hub.unwatch(privateTable, friend);
      if (seated || watching) hub.send(friend, 'privKicked', { name });
    }
  };
  const changed = (privateTable: PrivateTable): void => {
    hub.changed(privateTable);
    // This callback runs in the middle of an operation of the table, so players are removed only
    // after the operation.
    queueMicrotask(() => {
      removeGuests(privateTable);
      if (privateTable.isClosing && !privateTable.table.hand && privateTables.has(privateTable.id))
        close(privateTable);
    });
  };
  /**
   * Restarts the timeout after which an unused table closes. Call this whenever the last player may
   * have left.
   */
  const closeUnused = (privateTable: PrivateTable): void => {
    clearTimeout(privateTable.unused);
    const closeIfEmpty = () => privateTable.table.players().length === 0 && close(privateTable);
    privateTable.unused = setTimeout(closeIfEmpty, UNUSED_MS).unref();
  };

  /**
   * Returns the ids that belong to friends of the owner; throws if the table has too few seats to
   * invite them all.
   */
  const friendsToInvite = (
    owner: number,
    ids: unknown,
    seats: number,
    invited: Set<number>,
  ): number[] => {
    const friends = players.mutualFriends(owner);
    const wanted = [...new Set(list(ids))].filter(id => friends.has(id as number)) as number[];
    const most = maxInvited(section, seats);
    if (new Set([...invited, ...wanted]).size > most) {
      throw new Refusal(`La ${seats} locuri poți invita cel mult ${most} prieteni.`);
    }
    return wanted;
  };
  const inviteFriends = (privateTable: PrivateTable, owner: Player, friends: number[]): void => {
    const page = live.gameOf(owner.id);
    const game = games.find(each => each === page) ?? games[0];
    // `owner` may contain an old name, because the player may have changed it since this page
    // connected.
    const host = { ...owner, name: nameOf(owner.id) };
    for (const friend of friends) {
      privateTable.invited.add(friend);
      privateTable.removed.delete(friend);
      sendInvite(services, host, friend, { game, tableId: privateTable.id, stands: true });
    }
    hub.changed(privateTable);
  };

  const info = (privateTable: PrivateTable, player: number) => ({
    mine: privateTable.owner === player,
    ownerName: privateTable.ownerName(),
    invited: [...privateTable.invited].map(id => ({
      id,
      name: nameOf(id),
      online: live.online(id),
      seated: privateTable.table.seatOf(id) >= 0,
    })),
  });

  const requests: GameNamespace['requests'] = {
    privCreate({ player }, { name, seats: wanted, level, invite }) {
      hub.checkOpen();
      const held = ownedBy(player.id);
      if (held) throw new Refusal(`Ai deja o masă privată: „${held.name}”. Închide-o întâi.`);
      const seats = whole(wanted, MIN_SEATS, maxSeats(section));
      const stakes = PRIVATE_LEVELS[whole(level) ?? -1];
      if (seats === undefined || !stakes) throw new Refusal('Alege locurile și blindurile.');
      const friends = friendsToInvite(player.id, invite, seats, new Set());

      const { turnSec } = services.settings.all()[section as 'poker'];
      const table = { id: `x${secret()}`, name: titleFor(player.id, name), ...stakes };
      const privateTable: PrivateTable = new PrivateTable(
        player.id,
        () => nameOf(player.id),
        friend => players.trusts(player.id, friend),
        open(
          { ...table, seats, ...tableRules(section, turnSec) },
          () => changed(privateTable),
          () => closeUnused(privateTable),
        ),
      );
      privateTables.set(privateTable.id, privateTable);
      closeUnused(privateTable);
      inviteFriends(privateTable, player, friends);
      return { id: privateTable.id, invited: friends.length, table };
    },
    privInfo({ player }, { id }) {
      const privateTable = find(String(id), player.id);
      if (!privateTable) throw new Refusal('Masa nu mai există.');
      const { name, seats, sb, bb, minBuy, maxBuy } = privateTable.table.cfg;
      return { name, seats, sb, bb, minBuy, maxBuy, info: info(privateTable, player.id) };
    },
    privInvite({ player }, { ids }) {
      const privateTable = own(player);
      const wanted = friendsToInvite(
        player.id,
        ids,
        privateTable.table.cfg.seats,
        privateTable.invited,
      );
      const friends = wanted.filter(friend => !isInviteShown(services, friend, player.id));
      if (friends.length < wanted.length && friends.length === 0)
        throw new Refusal(ALREADY_INVITED);
      inviteFriends(privateTable, player, friends);
      return { info: info(privateTable, player.id), added: friends.length };
    },
    privRemove({ player }, { id }) {
      const privateTable = own(player);
      const friend = Number(id);
      if (privateTable.invited.delete(friend)) {
        privateTable.removed.add(friend);
        endInvitesTo(services, friend, player.id);
        changed(privateTable);
      }
      return { info: info(privateTable, player.id) };
    },
    privRename({ player }, { name }) {
      const privateTable = own(player);
      privateTable.table.cfg.name = titleFor(player.id, name);
      hub.changed(privateTable);
      return { name: privateTable.name };
    },
    privClose({ player }) {
      const privateTable = own(player);
      // The current hand is played to its end, so that the owner can't escape from it by closing
      // the table.
      privateTable.table.paused = true;
      privateTable.isClosing = true;
      changed(privateTable);
    },
  };

  return {
    requests,
    /**
     * Adds an invited friend to the guests of a private table. The owner may invite friends even
     * without a seat there. For other players at the table, this throws unless the friend is a
     * guest already.
     */
    inviteFriend(player: number, friend: number, _ms: number, tableId = ''): void {
      const held = [...privateTables.values()].find(({ table }) => table.seatOf(player) >= 0);
      const own = ownedBy(player);
      const privateTable = own?.id === tableId ? own : held;
      if (!privateTable || privateTable.admits(friend)) return;
      if (privateTable.owner !== player) {
        throw new Refusal(
          `Numai ${privateTable.ownerName()} poate chema prieteni la această masă.`,
        );
      }
      const { table, invited, removed } = privateTable;
      for (const guest of friendsToInvite(player, [friend], table.cfg.seats, invited)) {
        invited.add(guest);
        removed.delete(guest);
      }
      hub.changed(privateTable);
    },
    all: (): HostedPokerTable[] => [...privateTables.values()],
    clear: (): void => privateTables.forEach(close),
    /** Removes guests who are no longer friends of their table's owner. */
    checkGuests: (): void => privateTables.forEach(changed),
    /** Ends the owner's invitations to a player who has sat down. */
    hasJoined(id: string, player: number): void {
      const privateTable = privateTables.get(id);
      if (privateTable) endInvitesTo(services, player, privateTable.owner);
    },
    find,
    /** Returns the rows of the private tables that this player may join. */
    listRows: (player: number): object[] =>
      [...privateTables.values()]
        .filter(privateTable => privateTable.admits(player))
        .map(privateTable => ({
          ...privateTable.table.summary(),
          priv: true,
          mine: privateTable.owner === player,
          owner: privateTable.ownerName(),
          invitedN: privateTable.invited.size,
        })),
  };
}
