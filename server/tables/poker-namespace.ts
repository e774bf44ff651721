import { Refusal } from '../../logic/base/error.ts';
import { whole } from '../../logic/base/input.ts';
import { adjustBots } from '../../logic/poker/bot-count.ts';
import { checkBuyIn, checkRebuy } from '../../logic/poker/buy-in.ts';
import { botsPerTable, pokerTables } from '../../logic/poker/config.ts';
import { maxSeats } from '../../logic/poker/private-tables.ts';
import type { PokerSeat, TableConfig } from '../../logic/poker/records.ts';
import { Table } from '../../logic/poker/table.ts';
import { LOST_SEAT } from '../../logic/portal/table-events.ts';
import { chipHooks } from './credit-hooks.ts';
import { freeIdleSeats } from './idle-seats.ts';
import { ARRIVAL_MS, agreedToLose, creditTooLow, HAS_BEGUN } from './moving.ts';
import type { Client, OpenNamespace, SeatedTable } from './namespace.ts';
import { permanentTables } from './permanent-tables.ts';
import { openPrivateTables } from './poker-private.ts';

const FULL = 'Masa este plină.';
const GONE = 'Masa nu există.';

/** A regular or private poker table on the server. */
export type HostedPokerTable = SeatedTable & { name: string; table: Table };

/** Runs the poker tables of a namespace. `games` are the game pages that show them. */
export const pokerNamespace =
  (...games: [string, ...string[]]): OpenNamespace =>
  hub => {
    const { services } = hub;
    const settings = () => services.settings.all()[hub.name as 'poker'];
    const credit = (player: number): number => services.players.profile(player).credit;
    const bankOf = (id: string) => hub.bank(id, games[0]);

    /**
     * Opens a table where players buy chips with their credit. `settled` is called after each
     * change that happens between two hands.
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
          // This callback runs in the middle of an operation of the table, so `settled` is called
          // only after the operation.
          queueMicrotask(() => !table.hand && !table.closed && settled(table));
        },
        onLeave(seat) {
          const player = Number(seat.uid);
          // A player who has lost all chips may have deleted the account meanwhile.
          if (!seat.bot && services.players.find(player)) {
            cashOut(seat);
            hub.send(player, 'left', { id: cfg.id, chips: seat.chips, credit: credit(player) });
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

    const tables = permanentTables<TableConfig, Table>(hub, {
      rows(hostedTables) {
        const tableOf = (id: string) => hostedTables.find(hosted => hosted.id === id)?.table;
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
        return pokerTables(hub.name, settings(), maxSeats(hub.name)).flatMap(tablesOfKind);
      },
      open(row, changed) {
        const freeIdle = freeIdleSeats<PokerSeat>({
          isIdle: ({ sitOut }) => sitOut,
          isFull: () => !table.hand && table.freeSeats().length === 0,
          standUp({ uid }) {
            if (table.stand(uid)) hub.send(Number(uid), 'queueMsg', { text: LOST_SEAT });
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
    const privateTables = openPrivateTables(hub, games, open);

    const seatedAt = (player: number): HostedPokerTable | undefined =>
      [...tables.all(), ...privateTables.all()].find(({ table }) => table.seatOf(player) >= 0);
    const seatOf = ({ table }: HostedPokerTable, player: number): PokerSeat =>
      table.seats[table.seatOf(player)]!;
    const ownTable = (player: number): HostedPokerTable => {
      const hosted = seatedAt(player);
      if (!hosted) throw new Refusal('Nu stai la masă.');
      return hosted;
    };
    const chargeBuyIn = (hosted: HostedPokerTable, player: number, chips: number): void => {
      if (!bankOf(hosted.id).take(player, chips)) throw new Refusal('Credit insuficient.');
    };

    /**
     * Players who accepted a friend's invitation and are on the way to the table, where a seat is
     * kept for them.
     */
    const arriving = new Map<number, HostedPokerTable>();
    const hasSeatFor = (hosted: HostedPokerTable, player: number): boolean => {
      const others = [...arriving].filter(([who, to]) => who !== player && to === hosted);
      return hosted.table.freeSeats().length > others.length;
    };

    /**
     * Returns the wanted table. If it is full and not private, returns another one with the same
     * stakes.
     */
    const tableWithSeat = (wanted: HostedPokerTable, player: number): HostedPokerTable => {
      const stakes = ({ table: { cfg } }: HostedPokerTable) =>
        [cfg.sb, cfg.bb, cfg.minBuy, cfg.maxBuy].join();
      const alike = tables.all().filter(hosted => stakes(hosted) === stakes(wanted));
      const choice = privateTables.all().some(privateTable => privateTable === wanted)
        ? [wanted]
        : [wanted, ...alike];
      const hosted = choice.find(each => hasSeatFor(each, player));
      if (!hosted) throw new Refusal(FULL);
      return hosted;
    };

    const sit = (client: Client, wanted: HostedPokerTable, at: unknown, buyIn: unknown): object => {
      const uid = client.player.id;
      const held = seatedAt(uid);
      if (held) throw new Refusal(`Stai deja la ${held === wanted ? 'această masă' : held.name}.`);
      hub.checkOpen();
      const chips = checkBuyIn(wanted.table, buyIn, credit(uid));
      const hosted = tableWithSeat(wanted, uid);
      chargeBuyIn(hosted, uid, chips);
      arriving.delete(uid);
      const { name } = services.players.profile(uid);
      hosted.table.sit({ uid, pid: uid, name, chips }, whole(at));
      if (tables.find(hosted.id)) {
        updateBots(hosted.table);
        tables.follow();
      } else privateTables.hasJoined(hosted.id, uid);
      const moved = hosted !== wanted && { movedTo: hosted.name };
      return { credit: credit(uid), state: client.watch(hosted), ...moved };
    };

    const sittingOut = new Set<number>();
    /**
     * Finds a table that the player may watch. Additional tables (`p1-2`) close when they are
     * unused; players whose page still names one get the first table of its kind (`p1`).
     */
    const find = (id: string, player: number): HostedPokerTable | undefined =>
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
        sit(client, { id, seat, buyIn }) {
          const hosted = find(String(id), client.player.id);
          if (!hosted) throw new Refusal(GONE);
          return sit(client, hosted, seat, buyIn);
        },
        leave({ player: { id } }, shown) {
          const held = seatedAt(id);
          const hand = held?.table.stakedHand(id);
          if (hand !== undefined && !agreedToLose(shown, held!.id, hand)) return HAS_BEGUN;
          held?.table.leave(id);
          return { left: !seatedAt(id) };
        },
        rebuy({ player: { id } }, { amount }) {
          const hosted = ownTable(id);
          const chips = checkRebuy(hosted.table, id, amount, credit(id));
          chargeBuyIn(hosted, id, chips);
          hosted.table.addChips(id, chips);
          return { credit: credit(id) };
        },
        act: ({ player }, { action, amount, turn }) =>
          void ownTable(player.id).table.act(player.id, action, amount, turn),
        sitout: ({ player }) => ownTable(player.id).table.sitOut(player.id),
        sitback: ({ player }) => ownTable(player.id).table.sitBack(player.id),
      },
      inviteFriend: privateTables.inviteFriend,
      acceptInvite(player, id, lost) {
        const hosted = find(id, player);
        const held = seatedAt(player);
        if (!hosted) throw new Refusal(GONE);
        if (held === hosted) return;
        // The player has chips at another table, and has to agree before leaving it.
        if (held && !lost) throw new Refusal(`Stai deja la ${held.name}.`);
        hub.checkOpen();
        if (!hasSeatFor(hosted, player)) throw new Refusal(FULL);
        const chips = held ? seatOf(held, player).chips : 0;
        const { minBuy } = hosted.table.cfg;
        if (credit(player) + chips < minBuy) throw creditTooLow(minBuy);
        arriving.set(player, hosted);
        setTimeout(
          () => arriving.get(player) === hosted && arriving.delete(player),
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
      onUnfriended: privateTables.checkGuests,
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
