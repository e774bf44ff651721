import type { AddressInfo } from 'node:net';
import Fastify from 'fastify';
import { Server } from 'socket.io';
import type { Rnd } from '../logic/base/chance.ts';
import { startCalls } from './accounts/start.ts';
import { openApi } from './api.ts';
import { openFacts } from './facts.ts';
import type { House } from './house.ts';
import { openLedger } from './ledger.ts';
import { openLive } from './live.ts';
import { openPlayers } from './players.ts';
import { spaces } from './registry.ts';
import { openSettings } from './settings.ts';
import { builtSite, fileAddress, type Handler, serveBy, serveFiles } from './site.ts';
import { openStore, StartError } from './store.ts';
import { openSpace } from './tables/space.ts';

export interface PortalOptions {
  /** 0 takes any free port. */
  port: number;
  /** The folder that keeps all data. */
  data: string;
  host?: string;
  /** Opens the switches for tests under /door, to callers on this machine only. */
  door?: boolean;
  /** The folder of the built site. */
  site?: string;
  /** Answers everything but /api and /socket.io in place of the built site. */
  handler?: Handler;
  clock?: () => number;
  rnd?: Rnd;
}

export interface Portal {
  url: string;
  close(): Promise<void>;
}

export async function startPortal(options: PortalOptions): Promise<Portal> {
  const { host = '127.0.0.1', clock = Date.now, rnd = Math.random } = options;
  const store = openStore(options.data);
  const app = Fastify({
    rewriteUrl: request => fileAddress(request.url ?? '/'),
    forceCloseConnections: true,
    onProtoPoisoning: 'remove',
  });
  const io = new Server(app.server, { cors: { origin: '*' }, destroyUpgrade: !options.handler });

  const now = clock;
  const facts = openFacts(store);
  const settings = openSettings(facts);
  const players = openPlayers(store, now);
  const live = openLive(io, players);
  const ledger = openLedger({
    store,
    players,
    now,
    settings: settings.all,
    changed: (player, by) => live.send(player, 'profile', players.profile(player), by),
  });
  const house: House = { store, facts, settings, players, ledger, live, now, rnd };

  ledger.refundOpen();
  const api = openApi(app, house);
  startCalls(api, house);
  const tables = Object.entries(spaces).map(([name, open]) => openSpace(io, house, name, open));
  if (options.handler) serveBy(app, options.handler);
  else serveFiles(app, options.site ?? builtSite);

  try {
    await app.listen({ port: options.port, host });
  } catch (error) {
    await close();
    const { code } = error as NodeJS.ErrnoException;
    if (code === 'EADDRINUSE') throw new StartError('port', `Port ${options.port} is taken.`);
    if (code === 'EACCES') throw new StartError('port', `Port ${options.port} may not be used.`);
    throw error;
  }
  const { port } = app.server.address() as AddressInfo;
  return { url: `http://${host}:${port}`, close };

  async function close(): Promise<void> {
    await Promise.all(tables.map(space => space.close?.()));
    await io.close();
    await app.close();
    store.close();
  }
}
