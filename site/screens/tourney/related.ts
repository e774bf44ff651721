import { scope } from '../../base/scope.ts';

// In a normal browser tab, links to related games lead to their pages on the host site.

for (const link of document.querySelectorAll<HTMLAnchorElement>('.related a'))
  link.href = scope.VQWeb?.gameUrl(link.dataset.game!) ?? link.href;
