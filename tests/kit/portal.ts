import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { type Portal, type PortalOptions, startPortal } from '../../server/portal.ts';

/**
 * Midnight in Romania, when no bonus is due. Portals start at this time, so that results don't
 * depend on the time of day.
 */
export const MIDNIGHT = Date.UTC(2026, 0, 14, 22);

const TOURNAMENTS = [
  'pokerTourney',
  'tourneyRemi',
  'tourneyRemiTabla',
  'tourneyTable',
  'tourneySah',
];

/**
 * Keeps computer players out of tournaments, where they would use up the random numbers that a test
 * has prepared.
 */
const EMPTY = Object.fromEntries(TOURNAMENTS.map(name => [name, { fillBots: false }]));

interface Options extends Partial<PortalOptions> {
  /** Settings that replace the defaults, for example longer time limits for slow browsers. */
  settings?: object;
}

/**
 * Starts a portal for one test, with new data and on a free port. It can be stopped and started
 * again.
 */
export async function openPortal({ settings, ...options }: Options = {}) {
  const data = mkdtempSync(join(tmpdir(), 'veskora-'));
  const site = process.env.SITE || undefined; // tests another build than dist/site
  const opened = Date.now();
  const clock = () => MIDNIGHT + Date.now() - opened;
  const start = (port: number) => startPortal({ door: true, site, clock, ...options, data, port });
  let running: Portal | undefined = await start(0);
  const { url } = running;
  if (settings || options.rnd)
    await fetch(`${url}/door/settings`, {
      method: 'POST',
      headers: { 'content-type': 'application/json' },
      body: JSON.stringify({ ...(options.rnd && EMPTY), ...settings }),
    });
  // No setting keeps computer players out of the chess tournament. They join it within the first
  // second, before the test prepares random numbers.
  if (options.rnd) await new Promise(resolve => setTimeout(resolve, 1000));
  const stop = async () => {
    await running?.close();
    running = undefined;
  };
  return {
    url,
    /** The data folder. Open it only while the portal is stopped. */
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
