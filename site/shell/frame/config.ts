import { isLanguage } from '../../../logic/base/languages.ts';
import { APP_SERVER } from '../../base/host.ts';
import { scope } from '../../base/scope.ts';
import { device } from '../../base/storage.ts';

interface PageConfig {
  /** "auto", or the game server's address for browser and phone app alike. */
  server?: string;
  appServer?: string;
  localFallback?: boolean;
  offlineDemo?: boolean;
  appVersion?: string;
  /** Further hosts whose pages invitation links may lead back to. */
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

// Another site that opens a game with its player's account writes the sign-in into the fragment,
// which no server ever sees. It must not stay in the address bar or the history.
const fragment = location.hash.slice(1);
if (/(^|&)t=/.test(fragment)) {
  const handed = new URLSearchParams(fragment);
  const token = handed.get('t') ?? '';
  const lang = handed.get('lang') ?? '';
  if (/^[\w.-]{20,}$/.test(token)) device.write('veskora_token', token);
  if (isLanguage(lang)) device.write('veskora_lang', lang);
  try {
    history.replaceState(null, '', location.pathname + location.search);
  } catch {
    // The sign-in counts all the same.
  }
}
