import type { IncomingMessage, RequestListener, Server } from 'node:http';
import type { Socket } from 'node:net';
import type { Proxies } from './address.ts';

// A fair request queue: whoever asks without end is throttled, and nobody else waits for that.

/** One address may ask for so much without waiting: a page with all its pictures. */
const PAGE = 200;
/** A large file counts like several requests. */
const REQUEST_BYTES = 50_000;
const TURN_MS = 10;
/** Each turn makes up for so many requests: the more, the better the machine keeps up. */
const FEWEST = 8;
const MOST = 50;
/** A turn that comes later than that tells of others who wait. */
const LATE_MS = 4;

/** All who come from one address. */
interface Crowd {
  /** What was asked and is not yet made up for. */
  owes: number;
  /** What waits for its answer, by visitor. */
  waiting: Map<string, (() => void)[]>;
}

const REQUEST = / HTTP\/1\.\d\r?\n/g;

/**
 * A thousand requests that come at once would all be read before the first of them could be refused,
 * so they are made unreadable. No browser sends a second one before it has its answer.
 */
function spoilCrowded(sent: Buffer): void {
  const requests = sent.toString('latin1').match(REQUEST) ?? [];
  if (requests.length > 1) sent.fill(0);
}

/** Players behind one address are told apart by what their browsers say of themselves. */
const visitorOf = ({ headers }: IncomingMessage): string =>
  `${headers.authorization} ${headers.cookie} ${headers['user-agent']}`;

/** To be called when all that answers the server's requests is in place. */
export function queueRequests(server: Server, proxies: Pick<Proxies, 'origin'>): void {
  const answers = server.listeners('request') as RequestListener[];
  const crowds = new Map<string, Crowd>();
  const asking = new WeakSet<Socket>();
  let turn: NodeJS.Timeout | undefined;
  let due = 0;
  let eachTurn = FEWEST;

  /** One request of each visitor in turn: a flood holds up nobody else behind the same address. */
  function serve(crowd: Crowd): void {
    for (const [visitor, asked] of crowd.waiting) {
      if (crowd.owes >= PAGE) break;
      crowd.waiting.delete(visitor);
      const answer = asked.shift();
      if (asked.length > 0) crowd.waiting.set(visitor, asked);
      answer?.();
    }
    if (turn) return;
    turn = setTimeout(nextTurn, TURN_MS);
    due = performance.now() + TURN_MS;
  }

  function nextTurn(): void {
    turn = undefined;
    const isLate = performance.now() > due + LATE_MS;
    eachTurn = isLate ? Math.max(FEWEST, eachTurn / 2) : Math.min(MOST, eachTurn + 1);
    for (const [address, crowd] of crowds) {
      crowd.owes -= eachTurn;
      if (crowd.owes > 0 || crowd.waiting.size > 0) serve(crowd);
      else crowds.delete(address);
    }
  }

  server.on('connection', (line: Socket) => line.prependListener('data', spoilCrowded));
  server.prependListener('upgrade', (_, line: Socket) => line.off('data', spoilCrowded));
  server.removeAllListeners('request');
  server.on('request', (request, reply) => {
    const { socket: line } = request;
    if (asking.has(line)) return void line.destroy();
    asking.add(line);
    const address = proxies.origin(request);
    const crowd = crowds.get(address) ?? { owes: 0, waiting: new Map() };
    crowds.set(address, crowd);
    const asked = crowd.waiting.get(visitorOf(request)) ?? [];
    crowd.waiting.set(visitorOf(request), asked);
    asked.push(() => {
      if (line.destroyed) return;
      crowd.owes++;
      for (const answer of answers) answer.call(server, request, reply);
    });
    serve(crowd);
    reply.on('close', () => {
      asking.delete(line);
      const size = Number(reply.getHeader('content-length') ?? 0) / REQUEST_BYTES;
      crowd.owes = Math.min(2 * PAGE, crowd.owes + size);
    });
  });
}
