import { inPhoneApp } from './bridge.ts';

/** The game server's address, "" for the page's own origin, undefined for none. */
export function serverAddress(server = 'auto', appServer = ''): string | undefined {
  const slashless = (address: string) => address.replace(/\/$/, '');
  if (server !== 'auto') return slashless(server);
  if (inPhoneApp()) return appServer ? slashless(appServer) : undefined;
  return /^https?:$/.test(location.protocol) ? '' : undefined;
}
