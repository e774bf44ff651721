import { inPhoneApp } from './bridge.ts';

/**
 * Returns the game server's address: "" if it is the page's own origin, undefined if there is none.
 */
export function serverAddress(server = 'auto', appServer = ''): string | undefined {
  const slashless = (address: string) => address.replace(/\/$/, '');
  if (server !== 'auto') return slashless(server);
  if (inPhoneApp()) return appServer ? slashless(appServer) : undefined;
  return /^https?:$/.test(location.protocol) ? '' : undefined;
}
