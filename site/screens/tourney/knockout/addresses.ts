import type { Info } from '../../../../logic/portal/tourneys/knockout.ts';
import { isGameId } from '../../../base/addresses.ts';
import { scope } from '../../../base/scope.ts';

declare module '../../../base/scope.ts' {
  interface PageScope {
    /** The game whose tournament this page shows, and the picture of its tables. */
    KT?: { game: string; art?: string };
  }
}

export const KT = scope.KT ?? { game: 'remi' };

/**
 * Returns the address of the page on which a tournament table is played. Without `table`, that page
 * opens the player's own table.
 */
export function tablePage(info: Info | undefined, table?: string): string {
  const { page } = info ?? {};
  const known = isGameId(page) && scope.VeskCatalog?.GAMES.some(({ id }) => id === page);
  const query = table ? `?table=${encodeURIComponent(table)}` : '';
  return `../${known ? page : KT.game}/index.html${query}`;
}

export const goTo = (address: string): void => {
  location.href = address;
};
