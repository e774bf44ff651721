import type { IncomingMessage } from 'node:http';
import type { Duplex } from 'node:stream';
import type { Server, ServerOptions } from 'socket.io';
import { type WebSocket, WebSocketServer } from 'ws';
import { signedIn } from './connections.ts';
import { hear } from './heartbeat.ts';
import type { Limiter } from './rate-limits.ts';

// Rate limits for the packets of a realtime line, before anybody looks at what they say.

/** A page that reads nothing of what it is sent, though it goes on answering. */
const MOST_UNREAD = 2_000_000;

/** How a page's request begins. All else is said by the realtime client itself, now and then. */
const REQUEST = '42';

const WORDS = ['message', 'ping', 'pong'];

/** The page names itself with its first words. */
const FIRST_WORDS_MS = 10_000;

export function lineRules(limits: Limiter): Partial<ServerOptions> {
  let lines = 0;

  class LineServer extends WebSocketServer {
    constructor(options: object) {
      // One message of each line in turn, however many have come.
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
          // What a flood sent before the cut is still read out, word by word: nobody listens to it.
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

/** Notes what comes, and bounds it where a network lets only calls through, no realtime line. */
export function countPackets(io: Server, limits: Limiter): void {
  /** How each open line began. */
  const first = new Map<string, IncomingMessage>();
  // Each call is a request of its own, and as much the player's as the first.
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
