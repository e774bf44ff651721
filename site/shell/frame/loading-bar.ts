import { byId } from '../../base/dom.ts';

// The progress bar of the lobby's loading screen. Its first half shows how many of the page's own
// files have loaded. The head script counts them, because modules run too late for that.

const FULL = 1492;
export const OWN_FILES = 0.5;

/** Sets the progress, from 0 to 1. The bar never moves back. */
export function fillBar(part: number): void {
  const bar = byId('lclip');
  const percent = byId('lpct');
  if (!bar || !percent || part <= Number(bar.dataset.part ?? 0)) return;
  bar.dataset.part = String(part);
  bar.style.width = `${FULL * part}px`;
  percent.textContent = `${Math.round(part * 100)}%`;
}

export function countOwnFiles(): void {
  if (typeof PerformanceObserver === 'undefined') return;
  new PerformanceObserver(() => {
    const asked = document.querySelectorAll('link, script[src], img').length;
    const arrived = performance.getEntriesByType('resource').length;
    fillBar(OWN_FILES * Math.min(1, arrived / asked));
  }).observe({ type: 'resource', buffered: true });
}
