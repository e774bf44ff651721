/** The host site's domain; players come from its pages and go back to them. */
const domain = process.env.HOST_SITE || 'dremova.example';

export const HOST_SITE = `https://${domain}`;

/** A page of the host site or one of its subdomains, else undefined. */
export function hostPage(address: unknown): string | undefined {
  try {
    const { protocol, hostname, href } = new URL(String(address));
    const ours = hostname === domain || hostname.endsWith(`.${domain}`);
    return protocol === 'https:' && ours ? href : undefined;
  } catch {
    return undefined;
  }
}

/** A path with its query on our own origin, else undefined. */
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
