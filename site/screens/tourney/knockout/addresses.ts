import type { Info } from '../../../../logic/portal/tourneys/knockout.ts';
import { isGameId } from '../../../base/addresses.ts';
import { scope } from '../../../base/scope.ts';

declare module '../../../base/scope.ts' {
  interface PageScope {
    /** Which game's tournament this page shows, and the picture of its tables. */
    KT?: { game: string; art?: string };
  }
}

export const KT = scope.KT ?? { game: 'remi' };

/** The page on which the tables are played; without a table it finds the player's own. */
export function tablePage(info: Info | undefined, table?: string): string {
  const { page } = info ?? {};
  const known = isGameId(page) && scope.VeskCatalog?.GAMES.some(({ id }) => id === page);
  const query = table ? `?table=${encodeURIComponent(table)}` : '';
  return `../${known ? page : KT.game}/index.html${query}`;
}

export const goTo = (address: string): void => {
  location.href = address;
};
