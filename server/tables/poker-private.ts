import { Refusal } from '../../logic/base/error.ts';
import { list, whole } from '../../logic/base/input.ts';
import { tableRules } from '../../logic/poker/config.ts';
import {
  FEWEST_SEATS,
  LONGEST_NAME,
  mostInvited,
  mostSeats,
  PRIVATE_LEVELS,
} from '../../logic/poker/private.ts';
import type { TableConfig } from '../../logic/poker/records.ts';
import type { Table } from '../../logic/poker/table.ts';
import { DAY } from '../base/week.ts';
import { type Player, secret } from '../players.ts';
import { endCallsTo, rings } from '../social/calls.ts';
import { invite, RINGING } from '../social/invites.ts';
import type { PokerPlace } from './poker.ts';
import type { Room, SeatedTable, Space } from './space.ts';

/**
 * An unused private table closes after a day, so that invited friends can still come the next
 * evening.
 */
const UNUSED_MS = DAY;

/** A private poker table, which only its owner and the invited friends can join. */
class Club implements SeatedTable {
  readonly owner: number;
  readonly invited = new Set<number>();
  readonly table: Table;
  readonly ownerName: () => string;
  /**
   * Players whom the owner has removed. They leave after the current hand, because otherwise the
   * owner could win a pot by removing the opponents.
   */
  readonly removed = new Set<number>();
  /** The owner has closed the table; it ends after the current hand. */
  ending = false;
  unused: NodeJS.Timeout | undefined;

  constructor(owner: number, ownerName: () => string, table: Table) {
    this.owner = owner;
    this.ownerName = ownerName;
    this.table = table;
  }

  get id(): string {
    return this.table.id;
  }

  get name(): string {
    return this.table.name;
  }

  admits(player: number): boolean {
    return player === this.owner || this.invited.has(player) || this.table.seatOf(player) >= 0;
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

export function openPrivateTables(room: Room, games: string[], open: OpenTable) {
  const { services, name: section } = room;
  const { players, live } = services;
  const clubs = new Map<string, Club>();
  const nameOf = (player: number): string => players.find(player)?.name ?? '';

  const titleFor = (owner: number, typed: unknown): string => {
    const title = typeof typed === 'string' ? typed.replace(/\s+/g, ' ').trim() : '';
    return [...title].slice(0, LONGEST_NAME).join('') || `Masa lui ${nameOf(owner)}`;
  };

  const clubOf = (player: number): Club | undefined =>
    [...clubs.values()].find(({ owner }) => owner === player);
  const find = (id: string, player: number): Club | undefined => {
    const club = clubs.get(id);
    return club?.admits(player) ? club : undefined;
  };
  const own = ({ id }: Player): Club => {
    const club = clubOf(id);
    if (!club) throw new Refusal('Nu ai o masă privată.');
    return club;
  };

  const close = (club: Club): void => {
    clubs.delete(club.id);
    clearTimeout(club.unused);
    for (const friend of club.invited) endCallsTo(services, friend, club.owner);
    club.table.close();
    room.changed(club);
  };
  const sendAway = (club: Club): void => {
    const { table, removed, name } = club;
    for (const friend of removed) {
      if (table.hand && table.seats[table.seatOf(friend)]?.inHand) continue;
      removed.delete(friend);
      const seated = table.stand(friend);
      const watching = room.unwatch(club, friend);
      if (seated || watching) room.send(friend, 'privKicked', { name });
    }
  };
  const changed = (club: Club): void => {
    room.changed(club);
    // The table calls this in the middle of an operation, so players are removed afterwards.
    queueMicrotask(() => {
      sendAway(club);
      if (club.ending && !club.table.hand && clubs.has(club.id)) close(club);
    });
  };
  /**
   * Restarts the timeout after which an unused table closes. Call this whenever the last player may
   * have left.
   */
  const closeUnused = (club: Club): void => {
    clearTimeout(club.unused);
    const look = () => club.table.players().length === 0 && close(club);
    club.unused = setTimeout(look, UNUSED_MS).unref();
  };

  /**
   * Returns those of the ids that belong to the owner's friends; throws if the table has too few
   * seats to invite them all.
   */
  const guests = (owner: number, ids: unknown, seats: number, invited: Set<number>): number[] => {
    const friends = players.mutualFriends(owner);
    const wanted = [...new Set(list(ids))].filter(id => friends.has(id as number)) as number[];
    const most = mostInvited(section, seats);
    if (new Set([...invited, ...wanted]).size > most) {
      throw new Refusal(`La ${seats} locuri poți invita cel mult ${most} prieteni.`);
    }
    return wanted;
  };
  const call = (club: Club, owner: Player, friends: number[]): void => {
    const page = live.gameOf(owner.id);
    const game = games.find(each => each === page) ?? games[0];
    // The player may have changed names since this page connected.
    const host = { ...owner, name: nameOf(owner.id) };
    for (const friend of friends) {
      club.invited.add(friend);
      club.removed.delete(friend);
      invite(services, host, friend, { game, tableId: club.id, stands: true });
    }
    room.changed(club);
  };

  const info = (club: Club, player: number) => ({
    mine: club.owner === player,
    ownerName: club.ownerName(),
    invited: [...club.invited].map(id => ({
      id,
      name: nameOf(id),
      online: live.online(id),
      seated: club.table.seatOf(id) >= 0,
    })),
  });

  const requests: Space['requests'] = {
    privCreate({ player }, { name, seats: wanted, level, invite }) {
      room.checkOpen();
      const held = clubOf(player.id);
      if (held) throw new Refusal(`Ai deja o masă privată: „${held.name}”. Închide-o întâi.`);
      const seats = whole(wanted, FEWEST_SEATS, mostSeats(section));
      const stakes = PRIVATE_LEVELS[whole(level) ?? -1];
      if (seats === undefined || !stakes) throw new Refusal('Alege locurile și blindurile.');
      const friends = guests(player.id, invite, seats, new Set());

      const { turnSec } = services.settings.all()[section as 'poker'];
      const table = { id: `x${secret()}`, name: titleFor(player.id, name), ...stakes };
      const club: Club = new Club(
        player.id,
        () => nameOf(player.id),
        open(
          { ...table, seats, ...tableRules(section, turnSec) },
          () => changed(club),
          () => closeUnused(club),
        ),
      );
      clubs.set(club.id, club);
      closeUnused(club);
      call(club, player, friends);
      return { id: club.id, invited: friends.length, table };
    },
    privInfo({ player }, { id }) {
      const club = find(String(id), player.id);
      if (!club) throw new Refusal('Masa nu mai există.');
      const { name, seats, sb, bb, minBuy, maxBuy } = club.table.cfg;
      return { name, seats, sb, bb, minBuy, maxBuy, info: info(club, player.id) };
    },
    privInvite({ player }, { ids }) {
      const club = own(player);
      const wanted = guests(player.id, ids, club.table.cfg.seats, club.invited);
      const friends = wanted.filter(friend => !rings(services, friend, player.id));
      if (friends.length < wanted.length && friends.length === 0) throw new Refusal(RINGING);
      call(club, player, friends);
      return { info: info(club, player.id), added: friends.length };
    },
    privRemove({ player }, { id }) {
      const club = own(player);
      const friend = Number(id);
      if (club.invited.delete(friend)) {
        club.removed.add(friend);
        endCallsTo(services, friend, player.id);
        changed(club);
      }
      return { info: info(club, player.id) };
    },
    privRename({ player }, { name }) {
      const club = own(player);
      club.table.cfg.name = titleFor(player.id, name);
      room.changed(club);
      return { name: club.name };
    },
    privClose({ player }) {
      const club = own(player);
      // The current hand is played to its end, so that the owner can't escape from it by closing
      // the table.
      club.table.paused = true;
      club.ending = true;
      changed(club);
    },
  };

  return {
    requests,
    /**
     * Adds a friend to the guests of a private table when its owner invites them, even if the owner
     * has no seat yet. Throws if another player of the table tries to invite somebody.
     */
    admit(player: number, friend: number, _ms: number, called = ''): void {
      const held = [...clubs.values()].find(({ table }) => table.seatOf(player) >= 0);
      const own = clubOf(player);
      const club = own?.id === called ? own : held;
      if (!club || club.admits(friend)) return;
      if (club.owner !== player) {
        throw new Refusal(`Numai ${club.ownerName()} poate chema prieteni la această masă.`);
      }
      const { table, invited, removed } = club;
      for (const guest of guests(player, [friend], table.cfg.seats, invited)) {
        invited.add(guest);
        removed.delete(guest);
      }
      room.changed(club);
    },
    all: (): PokerPlace[] => [...clubs.values()],
    clear: (): void => clubs.forEach(close),
    /** Ends the owner's invitations to a player who has sat down. */
    joined(id: string, player: number): void {
      const club = clubs.get(id);
      if (club) endCallsTo(services, player, club.owner);
    },
    find,
    /** Returns the rows of the private tables that this player may join. */
    lines: (player: number): object[] =>
      [...clubs.values()]
        .filter(club => club.admits(player))
        .map(club => ({
          ...club.table.summary(),
          priv: true,
          mine: club.owner === player,
          owner: club.ownerName(),
          invitedN: club.invited.size,
        })),
  };
}
