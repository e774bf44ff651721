import type { IncomingMessage, Server } from 'node:http';
import type { Socket } from 'node:net';
import { MOST_OPEN } from '../base/open-files.ts';
import type { Proxies } from './address.ts';
import { signedIn } from './packets.ts';

// Nobody takes away the lines that others need: where an address has too many, its oldest gives way.

/** A school behind one address, each page with its files and its realtime line. */
const MOST_LINES = Math.min(3000, MOST_OPEN / 2);

/** What comes from one address. */
interface Lines {
  /** With what is asked on them; first the one on which nothing has ended for longest. */
  all: Map<Socket, IncomingMessage | undefined>;
  /** Those of them that turned out to be the realtime lines of known players. */
  players: Set<Socket>;
}

/** A flood of strangers cuts no player's realtime line, and those leave room for newcomers. */
function cutOldest({ all, players }: Lines, most: number): void {
  for (const [line, request] of all) {
    if (!signedIn.has(request!)) break;
    all.delete(line);
    players.add(line);
  }
  const [oldest] = all.size > most / 4 ? all.keys() : players;
  all.delete(oldest);
  players.delete(oldest);
  oldest.destroy();
}

export function limitLines(
  server: Server,
  proxies: Pick<Proxies, 'origin'>,
  most = MOST_LINES,
): void {
  const addresses = new Map<string, Lines>();
  const addressOf = new WeakMap<Socket, string>();

  function leave(line: Socket): void {
    const address = addressOf.get(line)!;
    const lines = addresses.get(address);
    lines?.all.delete(line);
    lines?.players.delete(line);
    if (lines?.all.size === 0 && lines.players.size === 0) addresses.delete(address);
  }

  /** Something new begins on the line. Only a request tells whom a proxy speaks for. */
  function renew(line: Socket, request?: IncomingMessage): void {
    leave(line);
    const address = proxies.origin(request ?? ({ socket: line, headers: {} } as IncomingMessage));
    const lines = addresses.get(address) ?? { all: new Map(), players: new Set() };
    if (lines.all.size + lines.players.size >= most) cutOldest(lines, most);
    addresses.set(address, lines);
    addressOf.set(line, address);
    lines.all.set(line, request);
  }

  // Beyond that no file could be opened any more, for nobody.
  server.maxConnections = MOST_OPEN * 0.8;
  server.on('connection', (line: Socket) => {
    line.on('close', () => leave(line));
    renew(line);
  });
  server.prependListener('upgrade', (request, line: Socket) => renew(line, request));
  server.prependListener('request', (request, reply) => {
    const { socket: line } = request;
    renew(line, request);
    reply.on('close', () => {
      if (!line.destroyed) renew(line);
    });
  });
}
