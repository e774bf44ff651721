import { record } from '../../logic/base/input.ts';
import { creditChanges, isHostSite } from '../base/host.ts';
import { device } from '../base/storage.ts';

// The host site loads this page in a hidden frame, to show the player's name, level and credit. The
// page sends these and, on request, a one-time sign-in code, but only to the host site. The session
// token stays here.

const TOKEN = 'veskora_token';

const origin = (): string | undefined =>
  window.parent !== window && isHostSite(document.referrer)
    ? new URL(document.referrer).origin
    : undefined;

function serve(host: string): void {
  const sendToHost = (message: object) => {
    try {
      parent.postMessage(message, host);
    } catch {
      // Fails if the host site's page has been closed in the meantime.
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
      sendToHost({ type: 'dvo-sold', state: 'none' });
      return;
    }
    const reply = await ask('GET', '/api/me', token);
    if (reply.status === 401 || reply.status === 403)
      sendToHost({ type: 'dvo-sold', state: 'none' });
    if (!reply.ok) return;
    const { credit, guest, level, name } = record(record(await reply.json()).user);
    if (typeof credit !== 'number') return;
    sendToHost({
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
  let isOutdated = false;
  const report = async () => {
    isOutdated = true;
    if (reading) return;
    reading = true;
    while (isOutdated) {
      isOutdated = false;
      // If the request fails, nothing is sent, and the host site keeps showing the last values.
      await read().catch(() => {});
    }
    reading = false;
  };
  // Games report the new credit themselves. Only a reply that arrives afterwards may be older.
  creditChanges()?.addEventListener('message', () => {
    isOutdated = true;
  });

  /**
   * Sends a one-time code with which another page of the host site can sign in to the same account.
   */
  async function sendSignInCode(id: unknown): Promise<void> {
    let code: string | null = null;
    const token = device.read(TOKEN);
    try {
      const reply = token ? await ask('POST', '/api/auth/handoff', token) : undefined;
      if (reply?.ok) code = String(record(await reply.json()).code || '') || null;
    } catch {
      // After an error, the reply below is sent without a code, because the host site waits for a
      // reply.
    }
    sendToHost({ type: 'dvo-handoff', id, code });
  }

  addEventListener('message', ({ origin: from, data }) => {
    if (from !== host) return;
    const { type, id } = record(data);
    if (type === 'dvo-sold-refresh') void report();
    if (type === 'dvo-handoff') void sendSignInCode(id);
  });
  addEventListener('storage', ({ key }) => {
    // `key` is null if the whole storage was cleared.
    if (key === TOKEN || key === null) void report();
  });
  void report();
}

const host = origin();
if (host) serve(host);
