import type { AnyBetTable, BetMap, Hooks } from '../../logic/casino/table.ts';
import type { ChatLine } from '../shell/social/chat.ts';
import { type Answer, openLine } from '../tables/connection.ts';
import { attempt, demoCredit, demoFloor, demoName, demoPurse, ME, noChat } from '../tables/demo.ts';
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

/** Demo tables: the same rules in the page, the player alone at them. */
export function localNet<View extends object, Line extends object>(
  game: string,
  section: { enabled?: boolean },
  open: (hooks: Partial<Hooks<AnyBetTable>>) => AnyBetTable<View, Line>[],
): CasinoNet<View, Line> {
  const news = hub<CasinoNews<View, Line>>();
  const floor = demoFloor<View, { t: string }, AnyBetTable<View, Line>>(
    () => tables,
    state => news.emit('state', state),
  );
  const tables = open({
    ...demoPurse(game),
    onChange: floor.changed,
    onLeave: () => void setTimeout(() => news.emit('left', {})),
  });
  setTimeout(() => news.emit('online', true));

  return {
    on: news.on,
    async lobby() {
      return {
        ok: true,
        tables: tables.map(table => table.summary()),
        seatedAt: tables.find(table => table.players.has(ME))?.id ?? null,
        credit: demoCredit(),
        enabled: section.enabled !== false,
      };
    },
    async watch(id) {
      const answer = await floor.watch(id);
      return answer.ok ? answer : { ok: false };
    },
    async sit(id) {
      const table = floor.find(id);
      if (!table) return { ok: false };
      floor.follow(id);
      return attempt(() => {
        table.join({ uid: ME, name: demoName() });
        return { state: floor.stateOf(table) };
      });
    },
    async bets(bets) {
      const table = floor.followed();
      if (!table) return { ok: false };
      return attempt(async () => ({ total: await table.setBets(ME, bets) }));
    },
    async spin() {
      const table = floor.followed();
      return table ? attempt(() => table.requestSpin(ME)) : { ok: false };
    },
    async leave() {
      const table = floor.followed();
      await table?.leave(ME);
      return table ? { ok: true, left: !table.players.has(ME) } : { ok: true };
    },
    chat: noChat,
  };
}
