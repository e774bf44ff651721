// The host site embeds our pages and sends its players to them. Both addresses are settings of
// the build.

const domain = (
  (import.meta.env.HOST_SITE as string | undefined) || 'dremova.example'
).toLowerCase();

/** The host site's address, without a slash at the end. */
export const HOST_SITE = `https://${domain}`;

/** The game server that the phone app uses; "": the app always plays in demo mode. */
export const APP_SERVER = (import.meta.env.APP_SERVER as string | undefined) ?? '';

/** iPhones have `URL.canParse` and `URL.parse` only since iOS 17 and 18. */
export const urlOf = (address: unknown, base?: string): URL | null => {
  try {
    return new URL(String(address), base);
  } catch {
    return null;
  }
};

/** The host site itself: https, bare or with "www.", no port. */
export function isHostSite(address: unknown): boolean {
  const url = urlOf(address);
  return (
    url?.protocol === 'https:' &&
    !url.port &&
    !url.username &&
    !url.password &&
    (url.hostname === domain || url.hostname === `www.${domain}`)
  );
}

/** The domain or any of its subdomains, the game server's own among them. */
export const isHostName = (hostname: string): boolean =>
  hostname === domain || hostname.endsWith(`.${domain}`);

/** Any https address on the host site's domain or one of its subdomains. */
export function isHostFamily(address: unknown): boolean {
  const url = urlOf(address);
  return url?.protocol === 'https:' && isHostName(url.hostname);
}
