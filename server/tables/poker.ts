import { Refusal } from '../../logic/base/error.ts';
import { whole } from '../../logic/base/input.ts';
import { adjustBots } from '../../logic/poker/bot-count.ts';
import { checkBuyIn, checkRebuy } from '../../logic/poker/buy-in.ts';
import { botsPerTable, pokerTables } from '../../logic/poker/config.ts';
import { maxSeats } from '../../logic/poker/private-tables.ts';
import type { PokerSeat, TableConfig } from '../../logic/poker/records.ts';
import { isLive } from '../../logic/poker/seats.ts';
import { Table } from '../../logic/poker/table.ts';
import { LOST_SEAT } from '../../logic/portal/table-events.ts';
import { chipHooks } from './credit.ts';
import { freeIdleSeats } from './idle-seats.ts';
import { ARRIVAL_MS, agreedToLose, creditTooLow, HAS_BEGUN } from './moving.ts';
import { permanentTables } from './permanent-tables.ts';
import { openPrivateTables } from './poker-private.ts';
import type { OpenSpace, SeatedTable, Visitor } from './space.ts';

const FULL = 'Masa este plină.';
const GONE = 'Masa nu există.';

/** A regular or private poker table on the server. */
export type PokerPlace = SeatedTable & { name: string; table: Table };

/** Runs the poker tables of a namespace. `games` are the game pages that show them. */
export const pokerRooms =
  (...games: [string, ...string[]]): OpenSpace =>
  room => {
    const { services } = room;
    const settings = () => services.settings.all()[room.name as 'poker'];
    const credit = (player: number): number => services.players.profile(player).credit;
    const bankOf = (id: string) => room.bank(id, games[0]);

    /**
     * Opens a table where players buy chips with their credit. `settled` is called after each
     * change between two hands.
     */
    const open = (
      cfg: TableConfig,
      changed: () => void,
      settled: (table: Table) => void,
    ): Table => {
      const { onHandEnd, cashOut } = chipHooks(bankOf(cfg.id));
      return new Table(cfg, {
        rnd: services.rnd,
        onHandEnd,
        onChange(table) {
          changed();
          // The table calls this in the middle of an operation, so `settled` runs afterwards.
          queueMicrotask(() => !table.hand && !table.closed && settled(table));
        },
        onLeave(seat) {
          const player = Number(seat.uid);
          // A player who has lost all chips may have deleted the account meanwhile.
          if (!seat.bot && services.players.find(player)) {
            cashOut(seat);
            room.send(player, 'left', { id: cfg.id, chips: seat.chips, credit: credit(player) });
          }
        },
      });
    };

    const updateBots = (table: Table): void => {
      // The number of computer players changes only between hands. During a hand, removed ones
      // would fold, and a player could win the pot just by joining or leaving.
      if (table.hand) return;
      adjustBots(table, settings().bots === false ? 0 : botsPerTable(settings()));
    };

    const tables = permanentTables<TableConfig, Table>(room, {
      rows(places) {
        const tableOf = (id: string) => places.find(place => place.id === id)?.table;
        /**
         * Returns the table with these settings and its additional tables, which have the same
         * stakes: those in use and, if all of these are full, an empty one.
         */
        const tablesOfKind = (row: TableConfig): TableConfig[] => {
          const rows = [row];
          for (let no = 2; settings().autoTables !== false; no++) {
            const next = { ...row, id: `${row.id}-${no}`, name: `${row.name} ${no}` };
            const used = tableOf(next.id)?.players().length;
            const full = rows.every(({ id }) => tableOf(id)?.freeSeats().length === 0);
            if (!used && !full) break;
            rows.push(next);
          }
          return rows;
        };
        return pokerTables(room.name, settings(), maxSeats(room.name)).flatMap(tablesOfKind);
      },
      open(row, changed) {
        const freeIdle = freeIdleSeats<PokerSeat>({
          isIdle: ({ sitOut }) => sitOut,
          isFull: () => !table.hand && table.freeSeats().length === 0,
          standUp({ uid }) {
            if (table.stand(uid)) room.send(Number(uid), 'queueMsg', { text: LOST_SEAT });
          },
        });
        const table = open(row, changed, () => {
          updateBots(table);
          freeIdle(table.humans());
          tables.follow();
        });
        return table;
      },
      empty: table => table.players().length === 0,
      awaited: table => table.humans(),
    });
    const privateTables = openPrivateTables(room, games, open);

    const seatedAt = (player: number): PokerPlace | undefined =>
      [...tables.all(), ...privateTables.all()].find(({ table }) => table.seatOf(player) >= 0);
    const seatOf = ({ table }: PokerPlace, player: number): PokerSeat =>
      table.seats[table.seatOf(player)]!;
    const seat = (player: number): PokerPlace => {
      const place = seatedAt(player);
      if (!place) throw new Refusal('Nu stai la masă.');
      return place;
    };
    const chargeBuyIn = (place: PokerPlace, player: number, chips: number): void => {
      if (!bankOf(place.id).take(player, chips)) throw new Refusal('Credit insuficient.');
    };

    /**
     * Players who accepted a friend's invitation and are on the way to the table, where a seat is
     * kept for them.
     */
    const arriving = new Map<number, PokerPlace>();
    const hasSeatFor = (place: PokerPlace, player: number): boolean => {
      const others = [...arriving].filter(([who, to]) => who !== player && to === place);
      return place.table.freeSeats().length > others.length;
    };

    /**
     * Returns the wanted table. If it is full and not private, returns another one with the same
     * stakes.
     */
    const tableWithSeat = (wanted: PokerPlace, player: number): PokerPlace => {
      const stakes = ({ table: { cfg } }: PokerPlace) =>
        [cfg.sb, cfg.bb, cfg.minBuy, cfg.maxBuy].join();
      const alike = tables.all().filter(place => stakes(place) === stakes(wanted));
      const choice = privateTables.all().some(privateTable => privateTable === wanted)
        ? [wanted]
        : [wanted, ...alike];
      const place = choice.find(each => hasSeatFor(each, player));
      if (!place) throw new Refusal(FULL);
      return place;
    };

    const sit = (visitor: Visitor, wanted: PokerPlace, at: unknown, buyIn: unknown): object => {
      const uid = visitor.player.id;
      const held = seatedAt(uid);
      if (held) throw new Refusal(`Stai deja la ${held === wanted ? 'această masă' : held.name}.`);
      room.checkOpen();
      const chips = checkBuyIn(wanted.table, buyIn, credit(uid));
      const place = tableWithSeat(wanted, uid);
      chargeBuyIn(place, uid, chips);
      arriving.delete(uid);
      const { name } = services.players.profile(uid);
      place.table.sit({ uid, pid: uid, name, chips }, whole(at));
      if (tables.find(place.id)) {
        updateBots(place.table);
        tables.follow();
      } else privateTables.hasJoined(place.id, uid);
      const moved = place !== wanted && { movedTo: place.name };
      return { credit: credit(uid), state: visitor.watch(place), ...moved };
    };

    const sittingOut = new Set<number>();
    /**
     * Finds a table that the player may watch. Additional tables (`p1-2`) close when they are
     * unused; players whose page still names one get the first table of its kind (`p1`).
     */
    const find = (id: string, player: number): PokerPlace | undefined =>
      tables.find(id) ?? privateTables.find(id, player) ?? tables.find(id.replace(/-\d+$/, ''));

    return {
      games,
      listRows: () => tables.all().map(({ table }) => table.summary()),
      ownListRows: privateTables.listRows,
      find,
      seatedAt,
      lobby: () => ({ privOn: true }),
      requests: {
        ...privateTables.requests,
        sit(visitor, { id, seat, buyIn }) {
          const place = find(String(id), visitor.player.id);
          if (!place) throw new Refusal(GONE);
          return sit(visitor, place, seat, buyIn);
        },
        leave({ player: { id } }, shown) {
          const held = seatedAt(id);
          const hand = held?.table.hand;
          const player = held && seatOf(held, id);
          const staked = player && isLive(player) && player.total > 0;
          if (staked && hand && !hand.result && !agreedToLose(shown, held.id, hand.id))
            return HAS_BEGUN;
          held?.table.leave(id);
          return { left: !seatedAt(id) };
        },
        rebuy({ player: { id } }, { amount }) {
          const place = seat(id);
          const chips = checkRebuy(place.table, id, amount, credit(id));
          chargeBuyIn(place, id, chips);
          place.table.addChips(id, chips);
          return { credit: credit(id) };
        },
        act: ({ player }, { action, amount, turn }) =>
          void seat(player.id).table.act(player.id, action, amount, turn),
        sitout: ({ player }) => seat(player.id).table.sitOut(player.id),
        sitback: ({ player }) => seat(player.id).table.sitBack(player.id),
      },
      inviteFriend: privateTables.inviteFriend,
      acceptInvite(player, id, lost) {
        const place = find(id, player);
        const held = seatedAt(player);
        if (!place) throw new Refusal(GONE);
        if (held === place) return;
        // The player has chips at another table, and has to agree before leaving it.
        if (held && !lost) throw new Refusal(`Stai deja la ${held.name}.`);
        room.checkOpen();
        if (!hasSeatFor(place, player)) throw new Refusal(FULL);
        const chips = held ? seatOf(held, player).chips : 0;
        const { minBuy } = place.table.cfg;
        if (credit(player) + chips < minBuy) throw creditTooLow(minBuy);
        arriving.set(player, place);
        setTimeout(
          () => arriving.get(player) === place && arriving.delete(player),
          ARRIVAL_MS,
        ).unref();
      },
      // When a player has been disconnected for `RECONNECT_MS`, they sit out, so that the others
      // don't have to wait at each of their turns.
      onLate(player) {
        const held = seatedAt(player);
        if (!held || seatOf(held, player).sitOut) return;
        held.table.sitOut(player);
        sittingOut.add(player);
      },
      onConnect(player) {
        if (sittingOut.delete(player)) seatedAt(player)?.table.sitBack(player);
      },
      onReturn: player => seatedAt(player)?.table.stay(player),
      // Frees the seat of a player who stays away, and returns the chips to their credit.
      onMissing: player => seatedAt(player)?.table.goMissing(player),
      onMaintenance() {
        const all = [...tables.all(), ...privateTables.all()];
        privateTables.clear();
        tables.clear();
        for (const { id } of all) bankOf(id).potBack();
      },
      async close() {
        // When no player can act any more, the hand is already decided, so it is finished and paid
        // first.
        await tables.close(({ hand }) => hand?.toAct === -1 && !hand.result, privateTables.all());
      },
    };
  };
