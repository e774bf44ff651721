import { fieldOf } from '../../../logic/base/input.ts';
import { demoTables } from '../../../logic/match/config.ts';
import type { AnyGame, Engine, EventOf, ViewOf } from '../../../logic/match/game.ts';
import { type Human, isIdle } from '../../../logic/match/seats.ts';
import { MatchTable, type TableEvent, type TableView } from '../../../logic/match/table.ts';
import { LOST_SEAT } from '../../../logic/portal/table-events.ts';
import { fmt } from '../../base/text.ts';
import { VeskProfile } from '../../player/profile.ts';
import {
  attempt,
  demoCredit,
  demoName,
  demoPayments,
  demoWatcher,
  ME,
  noChat,
} from '../tables/demo.ts';
import { emitter } from '../tables/emitter.ts';
import type { CalculateAction, MatchEvents, MatchNet, TableState } from './types.ts';

/** Runs the match tables in the page itself (demo mode), with computer players as opponents. */
export function demoNet<G extends AnyGame>(
  game: string,
  { Game }: Engine<G>,
  think?: CalculateAction,
): MatchNet<TableState<ViewOf<G>, EventOf<G>>> {
  type View = TableView<ViewOf<G>>;
  type Event = TableEvent | EventOf<G>;
  const events = emitter<MatchEvents<TableState<ViewOf<G>, EventOf<G>>>>();
  const section = fieldOf(VeskProfile.settings(), game);
  const floor = demoWatcher<View, Event, MatchTable<G>>(
    () => tables,
    state => events.emit('state', state),
  );
  const hooks = {
    ...demoPayments(game),
    onChange: floor.changed,
    onLeave: (seat: Human) =>
      queueMicrotask(() => {
        events.emit('left', {});
        if (isIdle(seat) && !seat.left) events.emit('queueMsg', { text: LOST_SEAT });
      }),
    think: think && ((_: AnyGame, g: unknown, seat: number) => think(g, seat)),
  };
  const tables: MatchTable<G>[] = demoTables(game, section).map(
    cfg => new MatchTable(cfg, hooks, Game),
  );

  setTimeout(() => events.emit('online', true));
  return {
    ...events,
    async lobby() {
      return {
        ok: true,
        tables: tables.map(table => table.summary()),
        seatedAt: tables.find(table => table.seatOf(ME) >= 0)?.id ?? null,
        credit: demoCredit(),
        enabled: fieldOf(section, 'enabled') !== false,
      };
    },
    watch: floor.watch,
    async sit(id, seat) {
      const table = floor.find(id);
      if (!table) return { ok: false };
      const { stake } = table.cfg;
      if (demoCredit() < stake) {
        const error = `Ai nevoie de cel puțin ${fmt(stake)} credite la această masă.`;
        return { ok: false, error };
      }
      floor.follow(id);
      return attempt(() => {
        table.sit({ uid: ME, pid: ME, name: demoName() }, seat);
        return { state: floor.stateOf(table) };
      });
    },
    async act(action, turn) {
      const table = floor.followed();
      if (!table) return { ok: false };
      const reply = await attempt(() => table.act(ME, action, turn));
      return reply.ok ? reply : { ok: false, error: reply.error ?? 'Mutare nepermisă.' };
    },
    async leave() {
      await floor.followed()?.stand(ME);
      return { ok: true };
    },
    unqueue: async () => ({ ok: true }),
    keepBotsAway() {},
    chat: noChat,
  };
}
