import type { IncomingMessage } from 'node:http';
import type { Duplex } from 'node:stream';
import type { Server, ServerOptions } from 'socket.io';
import { type WebSocket, WebSocketServer } from 'ws';
import { signedInRequests } from './connections.ts';
import { recordPacket } from './heartbeat.ts';
import type { Limiter } from './rate-limits.ts';

// Rate limits for the packets of realtime connections, applied before their content is parsed.

/**
 * Maximum number of bytes waiting to be sent to a client. A client that exceeds it has stopped
 * reading, and is disconnected even if it still answers pings.
 */
const MAX_UNSENT_BYTES = 2_000_000;

/**
 * Prefix of the packets that contain a page's request. The Socket.IO client sends the other packets
 * by itself, but rarely.
 */
const REQUEST = '42';

const PACKET_EVENTS = ['message', 'ping', 'pong'];

/** Disconnects clients that haven't authenticated within this time. */
const SIGN_IN_TIMEOUT_MS = 10_000;

export function connectionOptions(limits: Limiter): Partial<ServerOptions> {
  let connections = 0;

  class LimitedServer extends WebSocketServer {
    constructor(options: object) {
      // Reads one message of each connection in turn, so that a flood on one doesn't block the
      // others.
      super({ ...options, allowSynchronousEvents: false, maxFragments: 100 });
    }

    override handleUpgrade(
      request: IncomingMessage,
      socket: Duplex,
      head: Buffer,
      admit: (connection: WebSocket, request: IncomingMessage) => void,
    ): void {
      super.handleUpgrade(request, socket, head, connection => {
        const id = ++connections;
        const watch = (isRequest: boolean): void => {
          const open =
            connection.readyState === connection.OPEN &&
            connection.bufferedAmount < MAX_UNSENT_BYTES;
          const allowed =
            limits.allows('packet', { line: id }) &&
            ((isRequest && signedInRequests.has(request)) ||
              limits.allows('otherPacket', { line: id }));
          if (!open || !allowed) connection.terminate();
          // A closed connection still emits the messages that arrived before. Without listeners,
          // they are ignored.
          if (!allowed) for (const word of PACKET_EVENTS) connection.removeAllListeners(word);
        };
        const watchPing = () => watch(false);
        connection.on('ping', watchPing).on('pong', watchPing);
        connection.on('message', said => watch(String(said).startsWith(REQUEST)));
        admit(connection, request);
      });
    }
  }

  return {
    connectTimeout: SIGN_IN_TIMEOUT_MS,
    wsEngine: LimitedServer,
    allowRequest(request, answer) {
      const { searchParams } = new URL(request.url!, 'http://portal.invalid');
      const isCall = searchParams.get('transport') !== 'websocket';
      answer(null, !isCall || limits.allows('line', { address: limits.addressOf(request) }));
    },
  };
}

type PollingRequest = IncomingMessage & { _query: Record<string, string> };

/**
 * Reports each packet to the heartbeat. Also limits the packets of clients that use HTTP long
 * polling, where the limits of `LimitedServer` don't apply.
 */
export function countPackets(io: Server, limits: Limiter): void {
  /** The HTTP request that opened each connection, by the connection's id. */
  const first = new Map<string, IncomingMessage>();
  // With long polling, packets arrive in new HTTP requests. These belong to a signed-in player if
  // the connection's first request did.
  io.engine.use((call: PollingRequest, _: unknown, next: () => void) => {
    if (signedInRequests.has(first.get(call._query.sid)!)) signedInRequests.add(call);
    next();
  });
  io.engine.on('connection', connection => {
    first.set(connection.id, connection.request);
    connection.on('close', () => first.delete(connection.id));
    connection.on('packet', () => {
      recordPacket(connection.request);
      const kind = signedInRequests.has(connection.request) ? 'packet' : 'otherPacket';
      const isCall = connection.transport.name === 'polling';
      if (isCall && !limits.allows(kind, { line: connection.id })) connection.close(true);
    });
  });
}
