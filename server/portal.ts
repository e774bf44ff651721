import type { AddressInfo } from 'node:net';
import Fastify from 'fastify';
import { Server } from 'socket.io';
import type { Rnd } from '../logic/base/chance.ts';
import { record } from '../logic/base/input.ts';
import { openMail } from './accounts/mail.ts';
import { keepBackup } from './base/backup.ts';
import { chance } from './base/chance.ts';
import { openKeyValues } from './base/key-values.ts';
import { StartError } from './base/start-errors.ts';
import { openStore } from './base/store.ts';
import { startCleanup } from './cleanup.ts';
import { watchConfigFiles } from './config-files.ts';
import { openClock, openDoor } from './door/door.ts';
import type { ExternalServices } from './external-services.ts';
import { openLedger } from './ledger.ts';
import { openLive } from './live.ts';
import { openPlayers } from './players.ts';
import { namespaces } from './registry.ts';
import { registerRoutes } from './routes.ts';
import type { Services } from './services.ts';
import { openSettings } from './settings.ts';
import { openNotices } from './social/notices.ts';
import { openPush } from './social/push.ts';
import { type GameNamespace, openNamespace } from './tables/namespace.ts';
import { openThinking } from './tables/thinking.ts';
import { readProxies, urlOf } from './web/address.ts';
import { serveClient } from './web/client-script.ts';
import { limitConnections } from './web/connection-limit.ts';
import { HEARTBEAT } from './web/heartbeat.ts';
import { connectionOptions, countPackets } from './web/packet-limits.ts';
import { LIMITS, type Limit, openLimiter } from './web/rate-limits.ts';
import { queueRequests } from './web/request-queue.ts';
import { parser } from './web/serialized.ts';
import { builtSite, fileAddress, type Handler, serveFiles, serveWith } from './web/static-files.ts';

export interface PortalOptions {
  /** 0 means any free port. */
  port: number;
  /** The folder with all stored data. */
  data: string;
  host?: string;
  /** The portal's public URL, if it differs from the one on which the server listens. */
  address?: string;
  /** Enables the test endpoints under /door, only for requests from this machine. */
  door?: boolean;
  /** The folder of the built site. */
  site?: string;
  /** Serves pages and files instead of the built site, for example during development. */
  handler?: Handler;
  /** Addresses of trusted proxies on other machines, separated by commas. */
  proxy?: string;
  /** Rate limits that replace `LIMITS`. */
  limits?: Record<string, Limit>;
  clock?: () => number;
  rnd?: Rnd;
}

export interface Portal {
  url: string;
  close(): Promise<void>;
}

const SHUTDOWN_GRACE_MS = 500;
/**
 * Maximum size of a request body or realtime message, in bytes. Pages send little, and parsing
 * large messages would delay all other players.
 */
const LONGEST_MESSAGE = 16_000;
/** Maximum number of connections waiting to be accepted. Further clients retry after a second. */
const CONNECTION_BACKLOG = 4096;
const REQUEST_TIMEOUT_MS = 20_000;
/**
 * Closes HTTP connections without any traffic for this long, for example because the client has
 * stopped reading.
 */
const IDLE_TIMEOUT_MS = 60_000;

export async function startPortal(options: PortalOptions): Promise<Portal> {
  const { host = '127.0.0.1', rnd = chance } = options;
  const clock = openClock(options.clock ?? Date.now);
  const { now } = clock;
  const proxies = readProxies(options.proxy);
  const limits = openLimiter(options.limits ?? LIMITS, proxies);
  const store = openStore(options.data);
  const app = Fastify({
    trustProxy: proxies.isTrusted,
    rewriteUrl: request => fileAddress(request.url ?? '/'),
    forceCloseConnections: true,
    bodyLimit: LONGEST_MESSAGE,
    http: { headersTimeout: REQUEST_TIMEOUT_MS, connectionsCheckingInterval: 5000 },
    requestTimeout: REQUEST_TIMEOUT_MS,
    connectionTimeout: IDLE_TIMEOUT_MS,
  });
  const io = new Server(app.server, {
    cors: { origin: '*' },
    destroyUpgrade: !options.handler,
    maxHttpBufferSize: LONGEST_MESSAGE,
    parser,
    serveClient: false,
    ...connectionOptions(limits),
    ...HEARTBEAT,
  });
  serveClient(io);
  countPackets(io, limits);
  queueRequests(app.server, proxies);
  limitConnections(app.server, proxies);
  // Prevents MIME sniffing: browsers then run a file as a script, or show it as a page, only if its
  // content type says so.
  app.addHook('onRequest', async (_, reply) => {
    reply.header('x-content-type-options', 'nosniff');
  });
  // Delays each response until the changes made by its request are saved on disk.
  app.addHook('onSend', (_, __, body, done) => store.whenSafe(() => done(null, body)));
  const opened = new Map<string, GameNamespace>();
  const url = (): string => urlOf(host, (app.server.address() as AddressInfo).port);

  const keyValues = openKeyValues(store);
  const settings = openSettings(keyValues);
  const external = () => record(keyValues.read('services.json')) as ExternalServices;
  const players = openPlayers(store, now, settings.all);
  const thinking = openThinking();
  const live = openLive(io, players, limits, store);
  const services: Services = {
    store,
    keyValues,
    settings,
    players,
    live,
    limits,
    thinking,
    now,
    rnd,
    notices: openNotices(store, players, live, now),
    push: openPush(options.data, store, keyValues, live, external),
    mail: openMail(options.data, now, external),
    external,
    address: seen => options.address || seen || url(),
    tables: {
      seatOf(player, game) {
        for (const [name, { games = [name], seatedAt }] of opened) {
          const seat = seatedAt?.(player);
          if (seat && (seat.games ?? games).includes(game)) return seat;
        }
      },
      all: () => opened.values(),
      namespaceOf: game =>
        [...opened].find(([name, { games = [name] }]) => games.includes(game ?? ''))?.[1],
      tourney: game => opened.get(game)?.tourney,
    },
    ledger: openLedger({
      store,
      players,
      now,
      settings: settings.all,
      changed: player => live.send(player, 'profile', players.profile(player)),
    }),
  };
  settings.onChange(live.settingsChanged);
  services.ledger.refundOpen();
  const owner = watchConfigFiles(options.data, services, options.address);
  const backup = keepBackup(options.data, store);
  const tidy = startCleanup(services);

  if (options.door) openDoor(app, services, clock);
  registerRoutes(app, services);
  for (const [name, open] of Object.entries(namespaces)) {
    opened.set(name, openNamespace(io, services, name, open));
  }
  if (options.handler) serveWith(app, options.handler);
  else serveFiles(app, options.site ?? builtSite);

  try {
    await app.listen({ port: options.port, host, backlog: CONNECTION_BACKLOG });
  } catch (error) {
    await close();
    const { code } = error as NodeJS.ErrnoException;
    if (code === 'EADDRINUSE')
      throw new StartError(
        'port',
        `Port ${options.port} is already in use. Stop the other program, or set PORT to another port.`,
      );
    if (code === 'EACCES')
      throw new StartError(
        'port',
        `No permission to use port ${options.port}. Set PORT to 1024 or higher.`,
      );
    if (code === 'ENOTFOUND' || code === 'EADDRNOTAVAIL') {
      throw new StartError('host', `HOST must be an address of this machine, not "${host}".`);
    }
    throw error;
  }
  store.saveUrl(url());
  return { url: url(), close };

  async function close(): Promise<void> {
    owner.close();
    tidy.close();
    await Promise.all([
      backup.close(),
      services.mail.close(),
      ...[...opened.values()].map(namespace => namespace.close?.()),
    ]);
    await thinking.close();
    // Browsers keep idle connections open, which would delay the shutdown. Pending responses get a
    // short time to finish, then all connections are closed.
    const cut = setTimeout(() => app.server.closeAllConnections(), SHUTDOWN_GRACE_MS);
    await io.close();
    clearTimeout(cut);
    await app.close();
    store.close();
  }
}
