import { need } from '../../base/dom.ts';
import { showMore } from '../../base/scroll-fade.ts';
import { friendSet } from '../../player/friends.ts';
import type { TableId } from '../tables/connection.ts';
import { listWindow } from '../tables/list-window.ts';
import { hideResult } from './result.ts';
import { tableCard } from './table-card.ts';
import type { MatchList, MatchNet, TableLine } from './types.ts';

interface ListOptions {
  title: string;
  net: Pick<MatchNet, 'lobby' | 'on'>;
  lobbyLine?(line: TableLine): string;
  /** Whether there is a table to go back to. */
  atTable(): boolean;
  /** The player chose a table; who sits somewhere always gets back there. */
  choose(id: TableId, seatedAt: TableId | null): void;
}

/** The overlay that lists the game's tables. */
export function tableList({ title, net, lobbyLine, atTable, choose }: ListOptions) {
  showMore(need('tables'));

  const list = listWindow<TableLine, MatchList>({
    on: net.on,
    read: net.lobby,
    friends: friendSet,
    cards: list =>
      list.tables.map((line, k) =>
        tableCard(line, k, {
          list,
          extra: lobbyLine?.(line),
          go: id => choose(id, list.seatedAt),
        }),
      ),
    closed: `${title} este temporar indisponibil.`,
    note: 'Mesele se înmulțesc când sunt ocupate. Dacă o partidă e în desfășurare, privești și intri automat la următoarea; prietenii celor de la masă au prioritate. ★ = prieten.',
    demoNote: 'Mod demo: joci pe acest dispozitiv. ★ = prieten.',
    free: '.topbar',
    atTable,
    home: () => need('btnHome').click(),
  });

  return {
    hide: list.hide,
    async show(known?: Awaited<ReturnType<typeof net.lobby>>): Promise<void> {
      await list.show(known);
      hideResult();
    },
  };
}
