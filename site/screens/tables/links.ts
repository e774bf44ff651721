import { afterLeavingSeat, openPage } from '../../base/navigation.ts';

// Before a link opens another page in this tab, the player's seat is given up. If a match or chips
// would be lost, the player has to confirm.

addEventListener('click', event => {
  const link = (event.target as Element).closest?.<HTMLAnchorElement>('a[href]');
  const elsewhere = link?.target || event.ctrlKey || event.metaKey || event.shiftKey;
  if (!link || elsewhere || event.defaultPrevented) return;
  event.preventDefault();
  void afterLeavingSeat(() => openPage(link.href));
});
