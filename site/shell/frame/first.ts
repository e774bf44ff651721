import { sendEarlyRequests } from '../../base/prefetch.ts';
import { scope } from '../../base/scope.ts';
import { tab } from '../../base/storage.ts';
import { setTextSize } from '../../base/text-size.ts';
import { countOwnFiles } from './loading-bar.ts';
import { watchFiles } from './missing-files.ts';
import { publishRouting } from './routing.ts';

// Runs in the head of every page, before the first paint. It is built as a small classic script,
// because modules run only after the whole markup has been read.

declare module '../../base/scope.ts' {
  interface PageScope {
    /** Time when the page's first script ran. The curtain covers the page from then on. */
    VESK_BEGAN?: number;
  }
}

scope.VESK_BEGAN = performance.now();

// With a user name in the address, browsers refuse the page's requests, and with a dot after the host
// name, the page has a storage of its own. Players would believe that they have been signed out.
const address = location.href.replace(/^(https?:\/\/[^/]*?)\.(?=[:/])/, '$1');
if (/^https?:\/\/[^/]*@/.test(document.URL) || address !== location.href) {
  // Another site may have chosen the address, so the page must not seem to be opened by the portal.
  const policy = document.createElement('meta');
  Object.assign(policy, { name: 'referrer', content: 'no-referrer' });
  document.head.append(policy);
  location.replace(address);
}

watchFiles();
const root = document.documentElement;

/**
 * Scales the stage to the window. This happens before the first paint, so that the page never
 * appears in a wrong size.
 */
function fitStage(): void {
  const { stage, upright } = root.dataset;
  if (!stage) return;
  // This media query must be the same as in the style sheets.
  const size = (matchMedia('(max-aspect-ratio: 20/23)').matches && upright) || stage;
  const [width, height] = size.split(',').map(Number);
  const scale = Math.min(innerWidth / width, innerHeight / height);
  root.style.setProperty('--sw', `${width}px`);
  root.style.setProperty('--sh', `${height}px`);
  root.style.setProperty('--scale', `${scale}`);
  setTextSize(scale);
}

fitStage();
addEventListener('resize', fitStage);
if (root.hasAttribute('data-routing')) publishRouting();

// Swiping over a game must neither reload the page nor return to the previous one. In a frame, it may
// scroll the page around the game.
if (window.top === window.self) root.style.overscrollBehavior = 'none';

if (root.hasAttribute('data-account')) sendEarlyRequests();

// When a tab opens the lobby for the first time, it shows a loading screen instead of the curtain.
if (scope.VQ_GUARD_MENU && tab.read('vq_loaded') !== '1') {
  root.classList.add('vq-boot', 'fx-first');
  countOwnFiles();
}

// Browsers don't load modules from local files, so the page explains how to start the server. The
// phone app doesn't use file: addresses.
if (location.protocol === 'file:')
  addEventListener('DOMContentLoaded', () => {
    document.body.textContent =
      'Pagina se deschide de pe serverul portalului. Pornește-l cu „npm start”.';
  });
