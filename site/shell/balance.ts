import { record } from '../../logic/base/input.ts';
import { isHostSite } from '../base/host.ts';
import { device } from '../base/storage.ts';

// The host site holds this page in a hidden frame on each of its own and learns from it who
// plays here. The sign-in itself never leaves: only these few fields do, and only to that site.

const TOKEN = 'veskora_token';

const origin = (): string | undefined =>
  window.parent !== window && isHostSite(document.referrer)
    ? new URL(document.referrer).origin
    : undefined;

function serve(host: string): void {
  const tell = (message: object) => {
    try {
      parent.postMessage(message, host);
    } catch {
      // The host page has gone.
    }
  };

  const ask = (method: 'GET' | 'POST', path: string, token: string) =>
    fetch(path, {
      method,
      cache: 'no-store',
      headers: {
        authorization: `Bearer ${token}`,
        ...(method === 'POST' && { 'content-type': 'application/json' }),
      },
      body: method === 'POST' ? '{}' : undefined,
    });

  async function read(): Promise<void> {
    const token = device.read(TOKEN);
    if (!token) {
      tell({ type: 'dvo-sold', state: 'none' });
      return;
    }
    const reply = await ask('GET', '/api/me', token);
    if (reply.status === 401 || reply.status === 403) tell({ type: 'dvo-sold', state: 'none' });
    if (!reply.ok) return;
    const { credit, guest, level, name } = record(record(await reply.json()).user);
    if (typeof credit !== 'number') return;
    tell({
      type: 'dvo-sold',
      state: 'ok',
      credit,
      guest: Boolean(guest),
      level: Number(level) || 0,
      name: Array.from(String(name ?? ''))
        .slice(0, 40)
        .join(''),
    });
  }

  let reading = false;
  const report = async () => {
    if (reading) return;
    reading = true;
    // Without an answer the host page keeps what it shows.
    await read().catch(() => {});
    reading = false;
  };

  /** A code that lets another page of the host site into the same account, once. */
  async function handOver(id: unknown): Promise<void> {
    let code: string | null = null;
    const token = device.read(TOKEN);
    try {
      const reply = token ? await ask('POST', '/api/auth/handoff', token) : undefined;
      if (reply?.ok) code = String(record(await reply.json()).code || '') || null;
    } catch {
      // Answered all the same: the host page waits.
    }
    tell({ type: 'dvo-handoff', id, code });
  }

  addEventListener('message', ({ origin: from, data }) => {
    if (from !== host) return;
    const { type, id } = record(data);
    if (type === 'dvo-sold-refresh') void report();
    if (type === 'dvo-handoff') void handOver(id);
  });
  addEventListener('storage', ({ key }) => {
    // `null`: everything was cleared.
    if (key === TOKEN || key === null) void report();
  });
  void report();
}

const host = origin();
if (host) serve(host);
