// The host site embeds our pages and sends players to them. Its domain, those of partner sites and the
// address of the app's game server are set at build time.

const domain = (
  (import.meta.env.HOST_SITE as string | undefined) || 'dremova.example'
).toLowerCase();

/** Domains of partner sites, which also open games in frames with the accounts of their players. */
const partners =
  (import.meta.env.PARTNER_SITES as string | undefined)?.toLowerCase().split(',') ?? [];

/** The host site's address, without a slash at the end. */
export const HOST_SITE = `https://${domain}`;

/** The game server for the phone app; if empty, the app always runs in demo mode. */
export const APP_SERVER = (import.meta.env.APP_SERVER as string | undefined) ?? '';

/**
 * Returns the channel on which games tell the balance frame that the player's credit has changed. Browsers
 * that block the page's storage have none.
 */
export function creditChanges(): BroadcastChannel | undefined {
  try {
    return new BroadcastChannel('vq_credit_changes');
  } catch {
    return undefined;
  }
}

/**
 * Parses an address; returns null if it is invalid. Replaces `URL.parse`, which iPhones have only
 * since iOS 18.
 */
export const urlOf = (address: unknown, base?: string): URL | null => {
  try {
    return new URL(String(address), base);
  } catch {
    return null;
  }
};

/** Returns whether an address is on one of these domains: https, with or without "www.", no port. */
function isOn(address: unknown, domains: string[]): boolean {
  const url = urlOf(address);
  return (
    url?.protocol === 'https:' &&
    !url.port &&
    !url.username &&
    !url.password &&
    domains.some(each => url.hostname === each || url.hostname === `www.${each}`)
  );
}

/** Returns whether an address is on the host site itself. */
export const isHostSite = (address: unknown): boolean => isOn(address, [domain]);

/** Returns the addresses of all pages around this frame, or else of the page that led here. */
function pagesBefore(): (URL | null)[] {
  const around = [...(location.ancestorOrigins ?? [])];
  return (around.length > 0 ? around : [document.referrer]).map(address => urlOf(address));
}

/** Returns whether all these pages are on the given domains. */
const isFrom = (domains: string[]): boolean => pagesBefore().every(page => isOn(page, domains));

/**
 * Returns whether the host site has opened this page. The portal's own pages don't count, also if they run
 * on the host site's domain: any site can choose the address to which their buttons lead, for example with
 * `back`.
 */
export const isFromHostSite = (): boolean => isFrom([domain]) && !isHostSite(location.href);

/**
 * Returns whether a page of the host site or of a partner site has opened this one. If a window is reloaded or
 * returns to an earlier address, browsers report the same referrer as before, although another site may have
 * redirected them here.
 */
export function isFromTrustedSite(): boolean {
  const [opening] = performance.getEntriesByType('navigation') as PerformanceNavigationTiming[];
  const isRepeated = opening?.type === 'back_forward' || opening?.type === 'reload';
  if (isRepeated && window.top === window.self) return false;
  return isFrom([domain]) || isFrom(partners);
}

/** Returns whether this page is in a frame of the host site or of a partner site. */
export const isInTrustedFrame = (): boolean => window.top !== window.self && isFromTrustedSite();

/**
 * Returns whether a host name is the host site's domain or one of its subdomains, such as the game
 * server's.
 */
export const isHostName = (hostname: string): boolean =>
  hostname === domain || hostname.endsWith(`.${domain}`);

/** Returns whether an address uses https and the host site's domain or one of its subdomains. */
export function isHostFamily(address: unknown): boolean {
  const url = urlOf(address);
  return url?.protocol === 'https:' && isHostName(url.hostname);
}
