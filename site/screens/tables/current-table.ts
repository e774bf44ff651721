import { scope } from '../../base/scope.ts';
import type { TableId } from './connection.ts';

/**
 * Stores which table the page shows, so that invitations lead there. Also updates the `table`
 * parameter in the page's address, if it has one.
 */
export function setCurrentTable(table: TableId): void {
  scope.VeskCurrentTable = String(table);
  const address = new URL(location.href);
  const named = address.searchParams.get('table');
  if (named === null || named === String(table)) return;
  address.searchParams.set('table', String(table));
  history.replaceState(history.state, '', address);
}
