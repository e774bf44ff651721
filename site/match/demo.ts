import { own } from '../../logic/base/input.ts';
import { demoTables } from '../../logic/match/config.ts';
import type { AnyGame, Engine, EventOf, ViewOf } from '../../logic/match/game.ts';
import { type Hooks, MatchTable } from '../../logic/match/table.ts';
import { scope } from '../base/scope.ts';
import { fmt } from '../base/text.ts';
import type { TableId } from '../tables/connection.ts';
import { demoStake } from '../tables/demo-stake.ts';
import { hub } from '../tables/hub.ts';
import type { MatchEvents, MatchNet, TableState, Think } from './types.ts';

const ME = 'me';

/** Tables in the page itself, with computers for company and credit that stays on the device. */
export function demoNet<G extends AnyGame>(
  game: string,
  { Game }: Engine<G>,
  think?: Think,
): MatchNet<TableState<ViewOf<G>, EventOf<G>>> {
  type State = TableState<ViewOf<G>, EventOf<G>>;
  const news = hub<MatchEvents<State>>();
  const account = scope.VeskProfile;
  const section = own(account?.settings(), game);
  const credit = () => account?.get().credit ?? 0;

  const stake = demoStake(game, 'amount');
  stake.giveBack();
  let pending = 0;
  const take = (amount: number) => {
    account?.localCredit(-amount);
    pending += amount;
    stake.keep(pending);
    return amount;
  };

  const hooks: Partial<Hooks> = {
    debit: async (_, amount) => credit() >= amount && take(amount) === amount,
    async extra(seat, amount) {
      const taken = take(Math.max(0, Math.min(amount, credit())));
      seat.staked += taken;
      return taken;
    },
    async credit(_, amount) {
      account?.localCredit(amount);
      pending = 0;
      stake.keep(0);
    },
    onChange(table) {
      // A change is reported from within the table's work; the state waits until that is done.
      if (table === watched()) queueMicrotask(() => news.emit('state', stateOf(table as Table)));
    },
    onLeave: () => setTimeout(() => news.emit('left', {})),
    think: think && ((_, g, seat) => think(g, seat)),
  };
  type Table = MatchTable<G>;
  const tables: Table[] = demoTables(game, section).map(cfg => new MatchTable(cfg, hooks, Game));
  let followed: TableId | undefined;
  const find = (id?: TableId) => tables.find(table => table.cfg.id === id);
  const watched = () => find(followed);
  const stateOf = (table: Table): State => ({ ...table.view(ME), ev: table.drainEvents() });

  setTimeout(() => news.emit('online', true));
  return {
    ...news,
    async lobby() {
      return {
        ok: true,
        tables: tables.map(table => table.summary()),
        seatedAt: tables.find(table => table.seatOf(ME) >= 0)?.cfg.id ?? null,
        credit: credit(),
        enabled: own(section, 'enabled') !== false,
      };
    },
    async watch(id) {
      followed = id;
      const table = watched();
      if (!table) return { ok: false, error: 'Masa nu există.' };
      return { ok: true, state: { ...table.view(ME), ev: [] } };
    },
    async sit(id, seat) {
      const table = find(id);
      if (!table) return { ok: false };
      const { stake: price } = table.cfg;
      if (credit() < price) {
        const error = `Ai nevoie de cel puțin ${fmt(price)} credite la această masă.`;
        return { ok: false, error };
      }
      followed = id;
      try {
        table.sit({ uid: ME, pid: ME, name: account?.get().name || 'Jucător' }, seat);
        return { ok: true, state: stateOf(table) };
      } catch (error) {
        return { ok: false, error: (error as Error).message };
      }
    },
    async act(action) {
      try {
        const reply = await watched()?.act(ME, action);
        if (reply?.ok) return { ok: true };
        return reply ? { ok: false, error: reply.error ?? 'Mutare nepermisă.' } : { ok: false };
      } catch (error) {
        return { ok: false, error: (error as Error).message };
      }
    },
    async leave() {
      await watched()?.stand(ME);
      return { ok: true };
    },
    unqueue: async () => ({ ok: true }),
    chat: async () => ({
      ok: false,
      error: 'Chatul merge doar cu serverul (acum ești în modul demo).',
    }),
  };
}
