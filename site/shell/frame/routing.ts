import { gameHref, isGameId } from '../../base/addresses.ts';
import { inPhoneApp } from '../../base/bridge.ts';
import { HOST_SITE, isHostName, isHostSite } from '../../base/host.ts';
import { noteInviter } from '../../base/inviter.ts';
import { scope } from '../../base/scope.ts';
import { device, tab } from '../../base/storage.ts';

// On the web, the host site shows each game in a frame on one of its pages; in an app, the portal
// runs by itself. This module detects which of the two applies, and where the Home button leads.

const inFrame = (): boolean => {
  try {
    return window.top !== window.self;
  } catch {
    return true;
  }
};

const installed = (): boolean => {
  try {
    const modes = ['standalone', 'minimal-ui', 'fullscreen'];
    const homeScreen = (navigator as { standalone?: boolean }).standalone === true;
    return homeScreen || modes.some(mode => matchMedia(`(display-mode: ${mode})`).matches);
  } catch {
    return false;
  }
};

const inApp = (): boolean =>
  inPhoneApp() || device.read('vq_pc') === '1' || installed() || !isHostName(location.hostname);

const siteBack = (): string => tab.read('vq_site_back') || `${HOST_SITE}/`;

function rememberOrigin(): void {
  const query = new URLSearchParams(location.search);
  if (query.get('pc') === '1') device.write('vq_pc', '1');
  const back = query.get('back');
  if (back !== null) {
    if (isHostSite(back)) tab.write('vq_site_back', back);
  } else if (!tab.read('vq_site_back') && isHostSite(document.referrer)) {
    tab.write('vq_site_back', document.referrer);
  }
}

const routing = (frame: boolean) => {
  const isStandalone = () => inApp() || frame;
  return {
    SITE: HOST_SITE,
    inApp,
    frame,
    siteBack,
    /** Leaves the game: opens `address` (the lobby) in an app or a frame, else the host site. */
    home(address = '../../index.html'): void {
      location.href = isStandalone() ? address : siteBack();
    },
    /** Returns the address of a game. Pages outside the folder games/ set `fromGames` to false. */
    gameUrl(id: string, fromGames?: boolean): string {
      if (!isStandalone()) return `${HOST_SITE}/?dvo_joc=${encodeURIComponent(id)}`;
      return `${fromGames === false ? 'games/' : '../'}${id}/index.html`;
    },
  };
};

export type Routing = ReturnType<typeof routing>;

declare module '../../base/scope.ts' {
  interface PageScope {
    VQWeb?: Routing;
    /**
     * Set by the lobby: if the lobby is opened in an ordinary browser tab, the player is redirected
     * to the host site.
     */
    VQ_GUARD_MENU?: number;
  }
}

export function publishRouting(): void {
  rememberOrigin();
  const frame = inFrame();
  scope.VQWeb = routing(frame);
  if (!scope.VQ_GUARD_MENU || frame || inApp()) return;
  // The next page doesn't get this page's address.
  noteInviter();
  if (!isHostSite(`https://${location.host}`)) {
    location.replace(siteBack());
    return;
  }
  // The portal itself runs on the host site's domain, so it has to answer the links of `gameUrl`.
  const query = new URLSearchParams(location.search);
  const game = query.get('dvo_joc');
  if (isGameId(game)) location.replace(gameHref(game, query.get('table')));
}
