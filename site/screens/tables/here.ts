import { scope } from '../../base/scope.ts';
import type { TableId } from './connection.ts';

/**
 * The page shows this table now: invitations lead to it. An address that names a table would go on
 * naming the first one.
 */
export function nowAt(table: TableId): void {
  scope.VeskCurrentTable = String(table);
  const address = new URL(location.href);
  const named = address.searchParams.get('table');
  if (named === null || named === String(table)) return;
  address.searchParams.set('table', String(table));
  history.replaceState(history.state, '', address);
}
