import type { IncomingMessage } from 'node:http';
import type { Duplex } from 'node:stream';
import type { Server, ServerOptions } from 'socket.io';
import { type WebSocket, WebSocketServer } from 'ws';
import { signedIn } from './connections.ts';
import { hear } from './heartbeat.ts';
import type { Limiter } from './rate-limits.ts';

// Rate limits for the packets of realtime connections, applied before the packets are parsed.

/**
 * Maximum number of bytes waiting to be sent. Beyond that, the client has stopped reading, even if
 * it still answers pings.
 */
const MOST_UNREAD = 2_000_000;

/**
 * Prefix of the requests that pages send. The Socket.IO client sends other packets by itself, but
 * rarely.
 */
const REQUEST = '42';

const WORDS = ['message', 'ping', 'pong'];

/** Disconnects clients that haven't authenticated within this time. */
const FIRST_WORDS_MS = 10_000;

export function lineRules(limits: Limiter): Partial<ServerOptions> {
  let lines = 0;

  class LineServer extends WebSocketServer {
    constructor(options: object) {
      // Reads one message of each connection in turn, so that a flood on one doesn't block the
      // others.
      super({ ...options, allowSynchronousEvents: false, maxFragments: 100 });
    }

    override handleUpgrade(
      request: IncomingMessage,
      socket: Duplex,
      head: Buffer,
      admit: (line: WebSocket, request: IncomingMessage) => void,
    ): void {
      super.handleUpgrade(request, socket, head, line => {
        const id = ++lines;
        const watch = (isRequest: boolean): void => {
          const open = line.readyState === line.OPEN && line.bufferedAmount < MOST_UNREAD;
          const allowed =
            limits.allows('packet', { line: id }) &&
            ((isRequest && signedIn.has(request)) || limits.allows('smallTalk', { line: id }));
          if (!open || !allowed) line.terminate();
          // Messages that arrived before the connection was closed are still emitted. Without
          // listeners, they are ignored.
          if (!allowed) for (const word of WORDS) line.removeAllListeners(word);
        };
        const watchPing = () => watch(false);
        line.on('ping', watchPing).on('pong', watchPing);
        line.on('message', said => watch(String(said).startsWith(REQUEST)));
        admit(line, request);
      });
    }
  }

  return {
    connectTimeout: FIRST_WORDS_MS,
    wsEngine: LineServer,
    allowRequest(request, answer) {
      const { searchParams } = new URL(request.url!, 'http://portal.invalid');
      const isCall = searchParams.get('transport') !== 'websocket';
      answer(null, !isCall || limits.allows('line', { address: limits.addressOf(request) }));
    },
  };
}

type Call = IncomingMessage & { _query: Record<string, string> };

/**
 * Reports each packet to the heartbeat. Also limits the packets of clients that use HTTP long
 * polling, where the limits of `LineServer` don't apply.
 */
export function countPackets(io: Server, limits: Limiter): void {
  /** The first HTTP request of each open connection. */
  const first = new Map<string, IncomingMessage>();
  // With long polling, each packet arrives in a new HTTP request. It belongs to a signed-in player
  // if the connection's first request did.
  io.engine.use((call: Call, _: unknown, next: () => void) => {
    if (signedIn.has(first.get(call._query.sid)!)) signedIn.add(call);
    next();
  });
  io.engine.on('connection', line => {
    first.set(line.id, line.request);
    line.on('close', () => first.delete(line.id));
    line.on('packet', () => {
      hear(line.request);
      const kind = signedIn.has(line.request) ? 'packet' : 'smallTalk';
      const isCall = line.transport.name === 'polling';
      if (isCall && !limits.allows(kind, { line: line.id })) line.close(true);
    });
  });
}
