import { need } from '../../base/dom.ts';
import { fadeScrollEdges } from '../../base/scroll-fade.ts';
import { friendSet, isFriend } from '../../player/known-friends.ts';
import type { TableId } from '../tables/connection.ts';
import { listWindow } from '../tables/list-window.ts';
import { hideResult } from './result.ts';
import { tableCard } from './table-card.ts';
import type { MatchList, MatchNet, TableRow } from './types.ts';

interface ListOptions {
  title: string;
  net: Pick<MatchNet, 'lobby' | 'on'>;
  lobbyLine?(row: TableRow): string;
  /** Whether the page already shows a table, to which the player can return. */
  atTable(): boolean;
  /**
   * Called when the player chooses a table. Players who already have a seat (`seatedAt`) return to
   * their own table instead.
   */
  choose(id: TableId, seatedAt: TableId | null): void;
  toSeat(list: MatchList): unknown;
}

/** Creates the window that lists the game's tables. */
export function tableList({ title, net, lobbyLine, atTable, choose, toSeat }: ListOptions) {
  fadeScrollEdges(need('tables'));
  let drawn = new Map<string, HTMLElement>();

  /**
   * Redraws only the cards that changed: with hundreds of tables, redrawing all of them would
   * freeze the page.
   */
  const cards = (list: MatchList): HTMLElement[] => {
    const before = drawn;
    drawn = new Map();
    list.tables.forEach((row, k) => {
      const friends = [row.people, row.waiting].map(people => people?.map(isFriend));
      const key = JSON.stringify([row, row.seq ?? k, friends, list.seatedAt, list.queuedAt]);
      const old = before.get(key);
      const go = (id: TableId) => choose(id, list.seatedAt);
      const card = () => tableCard(row, k, { list, extra: lobbyLine?.(row), go });
      // Cards that were removed from the page aren't reused: their translated texts would be
      // translated again.
      drawn.set(key, old?.isConnected ? old : card());
    });
    return [...drawn.values()];
  };

  const list = listWindow<TableRow, MatchList>({
    on: net.on,
    read: net.lobby,
    friends: friendSet,
    cards,
    closed: `${title} este temporar indisponibil.`,
    note: 'Mesele se înmulțesc când sunt ocupate. Dacă o partidă e în desfășurare, privești și intri automat la următoarea; prietenii celor de la masă au prioritate. ★ = prieten.',
    demoNote: 'Mod demo: joci pe acest dispozitiv. ★ = prieten.',
    free: '.topbar',
    atTable,
    toSeat,
  });

  return {
    hide: list.hide,
    async show(known?: Awaited<ReturnType<typeof net.lobby>>): Promise<void> {
      await list.show(known);
      hideResult();
    },
  };
}
