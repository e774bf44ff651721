import { scope } from '../../base/scope.ts';

// In a plain browser tab the other games of the same kind have their pages on the host site.

for (const link of document.querySelectorAll<HTMLAnchorElement>('.related a'))
  link.href = scope.VQWeb?.gameUrl(link.dataset.game!) ?? link.href;
