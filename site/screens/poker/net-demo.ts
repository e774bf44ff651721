import { fieldOf, record } from '../../../logic/base/input.ts';
import { adjustBots } from '../../../logic/poker/bot-count.ts';
import { checkBuyIn, checkRebuy } from '../../../logic/poker/buy-in.ts';
import { botsPerTable, pokerTables } from '../../../logic/poker/config.ts';
import type { Hooks, TableEvent } from '../../../logic/poker/records.ts';
import { POKER_ROOMS, type PokerSection } from '../../../logic/poker/rooms.ts';
import { Table } from '../../../logic/poker/table.ts';
import type { PokerView } from '../../../logic/poker/view.ts';
import { VeskProfile } from '../../player/profile.ts';
import { attempt, demoCredit, demoName, demoWatcher, ME, noChat } from '../tables/demo.ts';
import { demoStake } from '../tables/demo-stake.ts';
import { emitter } from '../tables/emitter.ts';
import type { PokerEvents, PokerNet } from './net.ts';

/**
 * Runs the poker tables of the demo mode in the page: against computer players, with credit that is
 * stored on the device.
 */
export function demoNet(section: PokerSection): PokerNet {
  const events = emitter<PokerEvents>();
  const settings = record(fieldOf(VeskProfile.settings(), section));
  const pay = (amount: number) => VeskProfile.localCredit(amount);
  const stake = demoStake(section, 'chips');
  stake.giveBack();

  const floor = demoWatcher<PokerView, TableEvent, Table>(
    () => tables,
    state => events.emit('state', state),
  );
  const updateBots = (table: Table) => adjustBots(table, botsPerTable(settings));
  const keepStake = (table: Table): void => {
    const me = table.seats[table.seatOf(ME)];
    // Until the hand is decided, the stake includes the player's bets in the pot. After that, the
    // pot has been paid out.
    if (me) stake.keep(me.chips + (table.hand?.result ? 0 : me.total));
  };
  const hooks: Partial<Hooks<Table>> = {
    onChange(table) {
      keepStake(table);
      floor.changed(table);
    },
    onLeave({ uid, chips }, table) {
      if (uid !== ME) return;
      pay(chips);
      stake.keep(0);
      setTimeout(() => {
        updateBots(table);
        events.emit('left', { chips, credit: demoCredit() });
      });
    },
  };
  const mostSeats = POKER_ROOMS[section].hasTenSeats ? 10 : 6;
  const tables = pokerTables(section, settings, mostSeats).map(cfg => new Table(cfg, hooks));

  setTimeout(() => events.emit('online', true));
  return {
    ...events,
    async lobby() {
      return {
        ok: true,
        tables: tables.map(table => table.summary()),
        seatedAt: tables.find(table => table.seatOf(ME) >= 0)?.id ?? null,
        credit: demoCredit(),
        enabled: settings.enabled !== false,
      };
    },
    watch: floor.watch,
    sit: (id, seat, buyIn) =>
      attempt(() => {
        const table = floor.find(id);
        if (!table) throw new Error('Masa nu există.');
        const chips = checkBuyIn(table, buyIn, demoCredit());
        floor.follow(id);
        table.sit({ uid: ME, name: demoName(), chips }, seat);
        pay(-chips);
        updateBots(table);
        return { credit: demoCredit(), state: floor.stateOf(table) };
      }),
    async leave(lost) {
      const table = floor.followed();
      if (lost && lost.round < (table?.stakedHand(ME) ?? 0)) return { ok: true, begun: true };
      table?.stand(ME);
      return { ok: true, left: !table || table.seatOf(ME) < 0 };
    },
    async rebuy(amount) {
      const table = floor.followed();
      if (!table) return { ok: false };
      return attempt(() => {
        const chips = checkRebuy(table, ME, amount, demoCredit());
        table.addChips(ME, chips);
        pay(-chips);
        return { credit: demoCredit() };
      });
    },
    act: (...deed) => void floor.followed()?.act(ME, ...deed),
    sitout: () => floor.followed()?.sitOut(ME),
    sitback: () => floor.followed()?.sitBack(ME),
    chat: noChat,
  };
}
