import { HOST_SITE, urlOf } from '../base/host.ts';
import { tab } from '../base/storage.ts';

export const inFrame = (): boolean => {
  try {
    return window.top !== window.self;
  } catch {
    return true;
  }
};

/** The host site's first page, as the player came from it; without such a site our own. */
function hostHome(): string {
  if (!import.meta.env.HOST_SITE && !tab.read('vq_site_page')) return '/';
  const page = tab.read('vq_site_page') ?? '';
  return `${urlOf(page)?.origin ?? HOST_SITE}/`;
}

export const gamesList = (): string => tab.read('dvo_games_url') || hostHome();

/**
 * Closes the page: the host site takes its frame away, a window goes, a tab leads home. Answers
 * true for the last, when another page is on its way.
 */
export function leave(): boolean {
  if (inFrame()) {
    // Says nothing but that it is done, so it may go to whoever holds the frame.
    parent.postMessage({ type: 'dvo-cont-close' }, '*');
    return false;
  }
  try {
    if (window.opener) {
      window.close();
      return false;
    }
  } catch {
    // An opener out of reach: this tab stands alone.
  }
  location.href = hostHome();
  return true;
}
