import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { type PortalOptions, startPortal } from '../../server/portal.ts';

/** A portal of the test's own: fresh data, a free port. It can be stopped and started again. */
export async function openPortal(options: Partial<PortalOptions> = {}) {
  const data = mkdtempSync(join(tmpdir(), 'veskora-'));
  const start = (port: number) => startPortal({ door: true, ...options, data, port });
  let running = await start(0);
  const { url } = running;
  return {
    url,
    stop: () => running.close(),
    async startAgain() {
      running = await start(Number(new URL(url).port));
    },
    async close() {
      await running.close();
      rmSync(data, { recursive: true, force: true });
    },
  };
}
