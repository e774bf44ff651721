import { isLanguage } from '../../../logic/base/languages.ts';
import { APP_SERVER, isFromTrustedSite, isInTrustedFrame } from '../../base/host.ts';
import { scope } from '../../base/scope.ts';
import { device, tab } from '../../base/storage.ts';

interface PageConfig {
  /**
   * The game server's address. "auto" means the page's own server, or `appServer` in the phone app.
   */
  server?: string;
  appServer?: string;
  localFallback?: boolean;
  offlineDemo?: boolean;
  appVersion?: string;
  /** Additional domains whose pages may be used in invitation links. */
  siteHosts?: string[];
}

declare module '../../base/scope.ts' {
  interface PageScope {
    VESK_CONFIG?: PageConfig;
  }
}

scope.VESK_CONFIG = {
  server: 'auto',
  appServer: APP_SERVER,
  localFallback: true,
  offlineDemo: true,
  appVersion: '1.1.0',
};

// The host site and partner sites can open a game for a signed-in player by passing the token in the URL's
// fragment, which browsers never send to servers. The fragment is then removed from the address bar and the
// history. The page signs in with the token later, because it may have to ask the player first.
const fragment = location.hash.slice(1);
if (/(^|&)t=/.test(fragment)) {
  const handed = new URLSearchParams(fragment);
  const token = handed.get('t') ?? '';
  const lang = handed.get('lang') ?? '';
  if (/^[\w.-]{20,200}$/.test(token) && isFromTrustedSite()) {
    tab.write('vq_handed', token);
    // After a link of theirs, another site may have redirected the browser here, and may then send the tab
    // to the host site, whose frames share this storage. So the next page can't tell whether to ask.
    tab.write('vq_handed_framed', isInTrustedFrame() ? '1' : '');
  }
  // A link must not change the language of somebody who already plays here: the question about the other
  // account would be hard to read.
  const isOwnPage = window.top === window.self && device.read('veskora_token') !== null;
  if (isLanguage(lang) && !isOwnPage) device.write('veskora_lang', lang);
  try {
    history.replaceState(null, '', location.pathname + location.search);
  } catch {
    // If the token can't be removed from the address bar, the sign-in still works.
  }
}
