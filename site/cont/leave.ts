import { HOST_SITE, urlOf } from '../base/host.ts';
import { tab } from '../base/storage.ts';

export const inFrame = (): boolean => {
  try {
    return window.top !== window.self;
  } catch {
    return true;
  }
};

/**
 * Returns the home page of the host site from which the player came, or "/" if there is no host
 * site.
 */
function hostHomePage(): string {
  if (!import.meta.env.HOST_SITE && !tab.read('vq_site_page')) return '/';
  const page = tab.read('vq_site_page') ?? '';
  return `${urlOf(page)?.origin ?? HOST_SITE}/`;
}

export const gamesAddress = (): string => tab.read('dvo_games_url') || hostHomePage();

/**
 * Closes the page: the host site removes its frame, a pop-up window closes, and a normal tab goes
 * to the home page. Returns true only for a normal tab, because another page is then loading.
 */
export function leave(): boolean {
  if (inFrame()) {
    // The message contains no data, so any site may receive it.
    parent.postMessage({ type: 'dvo-cont-close' }, '*');
    return false;
  }
  try {
    if (window.opener) {
      window.close();
      return false;
    }
  } catch {
    // If the opener isn't accessible, this page is treated as a normal tab.
  }
  location.href = hostHomePage();
  return true;
}
