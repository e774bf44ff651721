import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { type Portal, type PortalOptions, startPortal } from '../../server/portal.ts';

/** Midnight in Romania, when no bonus is due: what a test sees must not hang on its hour. */
export const NIGHT = Date.UTC(2026, 0, 14, 22);

const TOURNAMENTS = [
  'pokerTourney',
  'tourneyRemi',
  'tourneyRemiTabla',
  'tourneyTable',
  'tourneySah',
];

/** Computers that enter tournaments would draw from the chance that a test has laid out. */
const EMPTY = Object.fromEntries(TOURNAMENTS.map(name => [name, { fillBots: false }]));

interface Options extends Partial<PortalOptions> {
  /** Laid over the usual ones: mostly time enough for a slow browser. */
  settings?: object;
}

/** A portal of the test's own: fresh data, a free port. It can be stopped and started again. */
export async function openPortal({ settings, ...options }: Options = {}) {
  const data = mkdtempSync(join(tmpdir(), 'veskora-'));
  const site = process.env.SITE || undefined; // another build than dist/site
  const opened = Date.now();
  const clock = () => NIGHT + Date.now() - opened;
  const start = (port: number) => startPortal({ door: true, site, clock, ...options, data, port });
  let running: Portal | undefined = await start(0);
  const { url } = running;
  if (settings || options.rnd)
    await fetch(`${url}/door/settings`, {
      method: 'POST',
      headers: { 'content-type': 'application/json' },
      body: JSON.stringify({ ...(options.rnd && EMPTY), ...settings }),
    });
  // No setting keeps them out of the chess tournament: they enter it with the portal's first second.
  if (options.rnd) await new Promise(resolve => setTimeout(resolve, 1000));
  const stop = async () => {
    await running?.close();
    running = undefined;
  };
  return {
    url,
    /** Its data folder, to look into while it is stopped. */
    data,
    stop,
    async startAgain() {
      running = await start(Number(new URL(url).port));
    },
    async close() {
      await stop();
      rmSync(data, { recursive: true, force: true });
    },
  };
}
