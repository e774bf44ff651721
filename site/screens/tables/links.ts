import { leaveFor } from '../../base/leave.ts';
import { scope } from '../../base/scope.ts';

// A link costs nobody a match or chips unasked: like every other way it leaves the seat first.

addEventListener('click', event => {
  const link = (event.target as Element).closest?.<HTMLAnchorElement>('a[href]');
  const elsewhere = link?.target || event.ctrlKey || event.metaKey || event.shiftKey;
  const tables = scope.VeskTables;
  if (!link || elsewhere || event.defaultPrevented || !tables?.mayLeave) return;
  event.preventDefault();
  const go = async () => {
    const lost = await tables.mayLeave?.();
    if (lost === false || (await tables.leave?.(lost))) return;
    leaveFor(link.href);
  };
  void go();
});
