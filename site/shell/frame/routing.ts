import { inPhoneApp } from '../../base/bridge.ts';
import { HOST_SITE, isHostName, isHostSite } from '../../base/host.ts';
import { scope } from '../../base/scope.ts';
import { device, tab } from '../../base/storage.ts';

// On the web the host site offers the games, each in a frame on a page of its own; in an app the
// portal stands alone. This module knows which of the two it is and leads home accordingly.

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
  const standsAlone = () => inApp() || frame;
  return {
    SITE: HOST_SITE,
    inApp,
    frame,
    siteBack,
    /** Leaves for the app's home, or on the web for the host site. */
    home(address = '../../index.html'): void {
      location.href = standsAlone() ? address : siteBack();
    },
    /** Address of a game's page, from a page inside games/ unless `fromGames` is false. */
    gameUrl(id: string, fromGames?: boolean): string {
      if (!standsAlone()) return `${HOST_SITE}/?dvo_joc=${encodeURIComponent(id)}`;
      return `${fromGames === false ? 'games/' : '../'}${id}/index.html`;
    },
  };
};

export type Routing = ReturnType<typeof routing>;

declare module '../../base/scope.ts' {
  interface PageScope {
    VQWeb?: Routing;
    /** Set by the lobby, which a plain browser tab does not show. */
    VQ_GUARD_MENU?: number;
  }
}

export function publishRouting(): void {
  rememberOrigin();
  const frame = inFrame();
  scope.VQWeb = routing(frame);
  if (scope.VQ_GUARD_MENU && !frame && !inApp()) location.replace(siteBack());
}
