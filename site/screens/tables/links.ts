import { leaveFor, unlessSeated } from '../../base/leave.ts';

// A link costs nobody a match or chips unasked: like every other way it leaves the seat first.

addEventListener('click', event => {
  const link = (event.target as Element).closest?.<HTMLAnchorElement>('a[href]');
  const elsewhere = link?.target || event.ctrlKey || event.metaKey || event.shiftKey;
  if (!link || elsewhere || event.defaultPrevented) return;
  event.preventDefault();
  void unlessSeated(() => leaveFor(link.href));
});
