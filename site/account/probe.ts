/** Whether the portal's game server answers there; captive portals and strangers don't count. */
export async function probe(base: string): Promise<boolean> {
  const limit = new AbortController();
  const timer = setTimeout(() => limit.abort(), 4000);
  try {
    const reply = await fetch(`${base}/api/health`, { cache: 'no-store', signal: limit.signal });
    return (await reply.json())?.app === 'veskora';
  } catch {
    return false;
  } finally {
    clearTimeout(timer);
  }
}
