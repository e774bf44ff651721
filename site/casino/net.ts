import type { AnyBetTable, BetMap, Hooks, Payment } from '../../logic/casino/table.ts';
import { VeskProfile } from '../account/profile.ts';
import type { ChatLine } from '../shell/social/chat.ts';
import { type Answer, openLine } from '../tables/connection.ts';
import { demoStake } from '../tables/demo-stake.ts';
import { type Hub, hub } from '../tables/hub.ts';

// Tables at which all bet on the same round: on the game server, or alone in the page. The screen
// does not know which.

/** The table as this player sees it, with what happened since the last time. */
export type Shown<View> = View & { ev: { t: string }[] };

export interface TableList<Line> {
  tables: Line[];
  /** Where the player sits. */
  seatedAt: string | null;
  credit: number;
  enabled: boolean;
}

export interface CasinoNews<View, Line> {
  online: boolean;
  state: Shown<View>;
  lobby: { tables: Line[] };
  left: object;
  seated: { id: string };
  chat: ChatLine;
  chatHistory: ChatLine[];
}

export interface CasinoNet<View, Line> {
  on: Hub<CasinoNews<View, Line>>['on'];
  lobby(): Promise<Answer<TableList<Line>>>;
  watch(id: string): Promise<Answer<{ state: Shown<View> }>>;
  sit(id: string): Promise<Answer<{ state?: Shown<View> }>>;
  /** Replaces all bets of the round. */
  bets(bets: BetMap): Promise<Answer<{ total: number }>>;
  /** Starts the round without waiting for the clock. */
  spin(): Promise<Answer<{ waiting: number }>>;
  leave(): Promise<Answer<{ left?: boolean }>>;
  chat(text: string): Promise<Answer>;
}

export function remoteNet<View, Line>(namespace: string): CasinoNet<View, Line> {
  const line = openLine<CasinoNews<View, Line>>(namespace, {
    pushes: ['state', 'lobby', 'left', 'seated', 'chat', 'chatHistory'],
  });
  return {
    on: line.on,
    lobby: () => line.ask('lobby'),
    watch: id => line.ask('watch', { id }),
    sit: id => line.ask('sit', { id }),
    bets: bets => line.ask('bets', { bets }),
    spin: () => line.ask('spin'),
    leave: () => line.ask('leave'),
    chat: text => line.ask('chat', { text }),
  };
}

/** The player's credit on demo tables; what a closed page left there comes back first. */
function purse(game: string) {
  const stake = demoStake(game, 'amount');
  let open = 0;
  const move = (credit: number, left: number): void => {
    VeskProfile.localCredit(credit);
    open = Math.max(0, left);
    stake.keep(open);
  };
  stake.giveBack();
  return {
    async debit(_: unknown, amount: number): Promise<boolean> {
      if (VeskProfile.get().credit < amount) return false;
      move(-amount, open + amount);
      return true;
    },
    // A settled round leaves nothing at stake.
    credit: async (_: unknown, amount: number, payment: Payment): Promise<void> =>
      move(amount, 'payout' in payment ? 0 : open - amount),
  };
}

const ME = 'me';

/** Demo tables: the same rules in the page, the player alone at them. */
export function localNet<View extends object, Line extends object>(
  game: string,
  section: { enabled?: boolean },
  open: (hooks: Partial<Hooks<AnyBetTable>>) => AnyBetTable<View, Line>[],
): CasinoNet<View, Line> {
  const news = hub<CasinoNews<View, Line>>();
  let shown: string | null = null;

  const state = (table: { view(uid: string): View }, ev: { t: string }[]): Shown<View> => ({
    ...table.view(ME),
    ev,
  });
  const tables = new Map(
    open({
      ...purse(game),
      onChange(table) {
        if (table.id !== shown) return;
        // The engine reports from within its work; the view waits until that is done.
        queueMicrotask(() => {
          const held = tables.get(table.id);
          if (held) news.emit('state', state(held, held.drainEvents()));
        });
      },
      onLeave: () => void setTimeout(() => news.emit('left', {})),
    }).map(table => [table.id, table]),
  );
  setTimeout(() => news.emit('online', true));

  const table = () => (shown === null ? undefined : tables.get(shown));
  const attempt = async <T extends object>(work: () => T | Promise<T>): Promise<Answer<T>> => {
    try {
      return { ok: true, ...(await work()) };
    } catch (error) {
      return { ok: false, error: (error as Error).message };
    }
  };

  return {
    on: news.on,
    async lobby() {
      const seatedAt = [...tables.values()].find(each => each.players.has(ME))?.id ?? null;
      return {
        ok: true,
        tables: [...tables.values()].map(each => each.summary()),
        seatedAt,
        credit: VeskProfile.get().credit,
        enabled: section.enabled !== false,
      };
    },
    async watch(id) {
      shown = id;
      const found = tables.get(id);
      return found ? { ok: true, state: state(found, []) } : { ok: false };
    },
    async sit(id) {
      const found = tables.get(id);
      if (!found) return { ok: false };
      shown = id;
      return attempt(() => {
        found.join({ uid: ME, name: VeskProfile.get().name || 'Jucător' });
        return { state: state(found, found.drainEvents()) };
      });
    },
    async bets(bets) {
      const at = table();
      return at ? attempt(async () => ({ total: await at.setBets(ME, bets) })) : { ok: false };
    },
    async spin() {
      const at = table();
      return at ? attempt(() => at.requestSpin(ME)) : { ok: false };
    },
    async leave() {
      const at = table();
      await at?.leave(ME);
      return at ? { ok: true, left: !at.players.has(ME) } : { ok: true };
    },
    chat: async () => ({
      ok: false,
      error: 'Chatul merge doar cu serverul (acum ești în modul demo).',
    }),
  };
}
