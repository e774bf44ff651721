import { byId } from '../../base/dom.ts';

// The bar of the lobby's loading screen. Half of it stands for the page's own files: they are
// counted by the head script, because the modules are the last of them.

const FULL = 1492;
export const OWN_FILES = 0.5;

/** The bar only ever grows. */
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
