import { scope } from '../../base/scope.ts';
import { tab } from '../../base/storage.ts';

// If the connection fails while a page loads, browsers don't request the missing files again. This
// module does.

const PAUSE_MS = 2000;
const TIMEOUT_MS = 5000;
const TRIES = 3;
/**
 * Storage key that counts consecutive reloads, so that a permanently blocked file doesn't cause an
 * endless loop.
 */
const RELOADS_KEY = 'vq_again';

/**
 * Reloads the page as soon as the server responds. Without its modules or styles, the page would
 * stay covered by the curtain.
 */
function reloadPage(): void {
  const later = () => setTimeout(reloadPage, PAUSE_MS);
  // The request needs a timeout: browsers may wait for minutes on a broken connection, even after
  // the network is back.
  fetch(location.href, { method: 'HEAD', signal: AbortSignal.timeout(TIMEOUT_MS) }).then(
    ({ ok }) => (ok ? location.reload() : later()),
    later,
  );
}

/**
 * Whether a file comes from our own server. Pages work without files of other sites, which many
 * browsers block.
 */
const isOurs = (address: string): boolean =>
  new URL(address, location.href).origin === location.origin;

function retryPicture(picture: HTMLImageElement): void {
  const tries = Number(picture.dataset.tries ?? 0) + 1;
  if (tries > TRIES) return;
  picture.dataset.tries = String(tries);
  setTimeout(
    () => {
      // Requests the picture again only if it is still missing; the element may show another one by
      // now.
      if (picture.complete && !picture.naturalWidth) picture.setAttribute('src', picture.src);
    },
    PAUSE_MS * tries ** 2,
  );
}

export function watchFiles(): void {
  let hasFailed = false;
  const handleError = ({ target }: Event) => {
    if (target instanceof HTMLImageElement) retryPicture(target);
    const ofPage =
      (target instanceof HTMLScriptElement && target.type === 'module' && isOurs(target.src)) ||
      (target instanceof HTMLLinkElement && target.rel === 'stylesheet' && isOurs(target.href));
    // `VESK_TEXTS` is set when the page's own scripts start. A file that fails after that isn't
    // essential, so the page isn't reloaded.
    if (!ofPage || hasFailed || scope.VESK_TEXTS) return;
    hasFailed = true;
    const times = Number(tab.read(RELOADS_KEY) ?? 0) + 1;
    if (times > TRIES) return;
    tab.write(RELOADS_KEY, String(times));
    // Reloads only if the browser has stored the count; otherwise the reloads might never end.
    if (tab.read(RELOADS_KEY)) setTimeout(reloadPage, PAUSE_MS);
  };
  addEventListener('error', handleError, true);
  addEventListener('load', () => hasFailed || tab.remove(RELOADS_KEY));
}
