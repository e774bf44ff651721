import type { IncomingMessage } from 'node:http';
import type { Duplex } from 'node:stream';
import type { Server, ServerOptions } from 'socket.io';
import { type WebSocket, WebSocketServer } from 'ws';
import type { Limiter } from './limits.ts';

// What a realtime line may send before anybody looks at what it says.

/** A page that reads nothing of what it is sent, though it goes on answering. */
const MOST_UNREAD = 2_000_000;

/**
 * Whose lines belong to known players: these are counted line by line, so that nobody is cut for what
 * strangers send from the same address.
 */
export const signedIn = new WeakSet<IncomingMessage>();
const countedBy = (request: IncomingMessage, line: string | number, address: string) =>
  signedIn.has(request) ? { line } : { line, address };

/** How a page's request begins. All else is said by the realtime client itself, now and then. */
const REQUEST = '42';

const WORDS = ['message', 'ping', 'pong'];

/** The page names itself with its first words. */
const FIRST_WORDS_MS = 10_000;

export function lineRules(limits: Limiter): Partial<ServerOptions> {
  let lines = 0;

  class Lines extends WebSocketServer {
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
        const [id, address] = [++lines, limits.addressOf(request)];
        const watch = (isRequest: boolean): void => {
          const by = countedBy(request, id, address);
          const open = line.readyState === line.OPEN && line.bufferedAmount < MOST_UNREAD;
          const allowed =
            limits.allows('packet', by) && (isRequest || limits.allows('sign', { line: id }));
          if (!open || !allowed) line.terminate();
          // What a flood sent before the cut is still read out, word by word: nobody listens to it.
          if (!allowed) for (const word of WORDS) line.removeAllListeners(word);
        };
        const isSign = () => watch(false);
        line.on('ping', isSign).on('pong', isSign);
        line.on('message', said => watch(String(said).startsWith(REQUEST)));
        admit(line, request);
      });
    }
  }

  return {
    connectTimeout: FIRST_WORDS_MS,
    wsEngine: Lines,
    allowRequest: (request, answer) =>
      answer(null, limits.allows('line', { address: limits.addressOf(request) })),
  };
}

/** What comes by calls where a network lets no realtime line through. */
export function countPackets(io: Server, limits: Limiter): void {
  io.engine.on('connection', line => {
    const address = limits.addressOf(line.request);
    line.on('packet', () => {
      const by = countedBy(line.request, line.id, address);
      if (line.transport.name === 'polling' && !limits.allows('packet', by)) line.close(true);
    });
  });
}
