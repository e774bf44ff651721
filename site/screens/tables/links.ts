import { afterLeavingSeat, openPage } from '../../base/navigation.ts';

// Before any link on the page is followed, the player's seat is given up. If a match or chips would
// be lost, the player has to confirm.

addEventListener('click', event => {
  const link = (event.target as Element).closest?.<HTMLAnchorElement>('a[href]');
  const elsewhere = link?.target || event.ctrlKey || event.metaKey || event.shiftKey;
  if (!link || elsewhere || event.defaultPrevented) return;
  event.preventDefault();
  void afterLeavingSeat(() => openPage(link.href));
});
