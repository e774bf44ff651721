/** Domain of the site that embeds the games. */
const domain = (process.env.HOST_SITE || 'dremova.example').toLowerCase();

export const HOST_SITE = `https://${domain}`;

/**
 * Returns the URL if it is an HTTPS page of the host site or one of its subdomains, otherwise
 * undefined. Query and fragment are removed, because they could sign the player in to the account of
 * somebody else who has chosen the page.
 */
export function hostPage(address: unknown): string | undefined {
  try {
    const { protocol, hostname, origin, pathname } = new URL(String(address));
    const ours = hostname === domain || hostname.endsWith(`.${domain}`);
    return protocol === 'https:' && ours ? origin + pathname : undefined;
  } catch {
    return undefined;
  }
}

/** Returns the path and query if the URL stays on the portal's own origin, otherwise undefined. */
export function ownPath(address: unknown): string | undefined {
  const here = 'http://portal.invalid';
  if (typeof address !== 'string' || !address.startsWith('/')) return undefined;
  try {
    const { origin, pathname, search } = new URL(address, here);
    return origin === here && !pathname.startsWith('//') ? pathname + search : undefined;
  } catch {
    return undefined;
  }
}
