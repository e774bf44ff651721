import { scope } from '../../base/scope.ts';
import { tab } from '../../base/storage.ts';

// A line that breaks while a page loads loses some of its files, and browsers don't ask again.

const PAUSE_MS = 2000;
const PATIENCE_MS = 5000;
const TRIES = 3;
/** How often in a row this tab was opened again: what blocks a file for good must not go on so. */
const AGAIN = 'vq_again';

/** Without its modules or styles a page would never rise from behind its curtain. */
function openAgain(): void {
  const later = () => setTimeout(openAgain, PAUSE_MS);
  // A line that leads nowhere keeps browsers waiting for minutes, also when it is back.
  fetch(location.href, { method: 'HEAD', signal: AbortSignal.timeout(PATIENCE_MS) }).then(
    ({ ok }) => (ok ? location.reload() : later()),
    later,
  );
}

/** A page stands without what comes from elsewhere, which many people block. */
const isOurs = (address: string): boolean =>
  new URL(address, location.href).origin === location.origin;

function askAgain(picture: HTMLImageElement): void {
  const tries = Number(picture.dataset.tries ?? 0) + 1;
  if (tries > TRIES) return;
  picture.dataset.tries = String(tries);
  setTimeout(
    () => {
      // Meanwhile it may show another one.
      if (picture.complete && !picture.naturalWidth) picture.setAttribute('src', picture.src);
    },
    PAUSE_MS * tries ** 2,
  );
}

export function watchFiles(): void {
  let lost = false;
  const note = ({ target }: Event) => {
    if (target instanceof HTMLImageElement) askAgain(target);
    const ofPage =
      (target instanceof HTMLScriptElement && target.type === 'module' && isOurs(target.src)) ||
      (target instanceof HTMLLinkElement && target.rel === 'stylesheet' && isOurs(target.href));
    // Once the modules run, the page stands: what it fetches later it can do without.
    if (!ofPage || lost || scope.VESK_TEXTS) return;
    lost = true;
    const times = Number(tab.read(AGAIN) ?? 0) + 1;
    if (times > TRIES) return;
    tab.write(AGAIN, String(times));
    // Where nothing is kept, it could not be counted.
    if (tab.read(AGAIN)) setTimeout(openAgain, PAUSE_MS);
  };
  addEventListener('error', note, true);
  addEventListener('load', () => lost || tab.remove(AGAIN));
}
