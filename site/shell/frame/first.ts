import { askAhead } from '../../base/prefetch.ts';
import { scope } from '../../base/scope.ts';
import { tab } from '../../base/storage.ts';
import { growTexts } from '../../base/text-size.ts';
import { countOwnFiles } from './loading-bar.ts';
import { watchFiles } from './lost-files.ts';
import { publishRouting } from './routing.ts';

// Runs in the head of every page, before anything is painted: as one small classic script,
// because modules come only after the markup.

declare module '../../base/scope.ts' {
  interface PageScope {
    /** When the page's first script ran: the curtain is down from then on. */
    VESK_BEGAN?: number;
  }
}

scope.VESK_BEGAN = performance.now();
watchFiles();
const root = document.documentElement;

/** Scales the stage to the window, so that no page is ever seen at a wrong size. */
function fitStage(): void {
  const { stage, upright } = root.dataset;
  if (!stage) return;
  // The same question as in the style sheets.
  const size = (matchMedia('(max-aspect-ratio: 20/23)').matches && upright) || stage;
  const [width, height] = size.split(',').map(Number);
  const scale = Math.min(innerWidth / width, innerHeight / height);
  root.style.setProperty('--sw', `${width}px`);
  root.style.setProperty('--sh', `${height}px`);
  root.style.setProperty('--scale', `${scale}`);
  growTexts(scale);
}

fitStage();
addEventListener('resize', fitStage);
if (root.hasAttribute('data-routing')) publishRouting();

if (root.hasAttribute('data-account')) askAhead();

// The lobby's first opening in a tab begins with its loading screen, never with the curtain.
if (scope.VQ_GUARD_MENU && tab.read('vq_loaded') !== '1') {
  root.classList.add('vq-boot', 'fx-first');
  countOwnFiles();
}

// Browsers load no modules from local files; the phone app serves them, so it is not concerned.
if (location.protocol === 'file:')
  addEventListener('DOMContentLoaded', () => {
    document.body.textContent =
      'Pagina se deschide de pe serverul portalului. Pornește-l cu „npm start”.';
  });
