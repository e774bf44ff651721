import type { IncomingMessage, RequestListener, Server } from 'node:http';
import type { Socket } from 'node:net';
import type { Proxies } from './address.ts';

// Fair queue of HTTP requests: clients that send too many are throttled, without delaying the
// others.

/**
 * Number of requests that one IP address may send without waiting: enough for a page with all its
 * pictures.
 */
const FREE_REQUESTS = 200;
/** Each 50 kB of a response count as one more request. */
const REQUEST_BYTES = 50_000;
const TURN_MS = 10;
/**
 * Number of requests answered per turn for an IP address that has used up `FREE_REQUESTS`. It
 * adapts to the load: `MIN_PER_TURN` while the server is overloaded, otherwise up to
 * `MAX_PER_TURN`.
 */
const MIN_PER_TURN = 8;
const MAX_PER_TURN = 50;
/** The server is overloaded if a turn starts later than planned by more than this. */
const LATE_MS = 4;

/** The requests from one IP address, which several clients may share. */
interface AddressQueue {
  /**
   * Number of recent requests; a large response counts as several. Each turn reduces this number.
   */
  recentRequests: number;
  /** Requests that are still in the queue, by visitor. */
  waiting: Map<string, (() => void)[]>;
}

const REQUEST = / HTTP\/1\.\d\r?\n/g;

/**
 * Overwrites data that contains more than one request, so that it can't be parsed. Otherwise Node
 * would parse a thousand requests sent at once before the first of them could be refused. This
 * doesn't affect browsers, because they send the next request only after the response.
 */
function spoilPipelined(sent: Buffer): void {
  const requests = sent.toString('latin1').match(REQUEST) ?? [];
  if (requests.length > 1) sent.fill(0);
}

/** Returns a key that distinguishes the players behind one IP address by their request headers. */
const visitorOf = ({ headers }: IncomingMessage): string =>
  `${headers.authorization} ${headers.cookie} ${headers['user-agent']}`;

/** Queues all requests to the server. Call this after all its request listeners have been added. */
export function queueRequests(server: Server, proxies: Pick<Proxies, 'origin'>): void {
  const answers = server.listeners('request') as RequestListener[];
  const queues = new Map<string, AddressQueue>();
  const busy = new WeakSet<Socket>();
  let turn: NodeJS.Timeout | undefined;
  let due = 0;
  let eachTurn = MIN_PER_TURN;

  /**
   * Answers one request of each visitor in turn, so that a flood doesn't delay other visitors at
   * the same IP address.
   */
  function serve(crowd: AddressQueue): void {
    for (const [visitor, asked] of crowd.waiting) {
      if (crowd.recentRequests >= FREE_REQUESTS) break;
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
    eachTurn = isLate ? Math.max(MIN_PER_TURN, eachTurn / 2) : Math.min(MAX_PER_TURN, eachTurn + 1);
    for (const [address, crowd] of queues) {
      crowd.recentRequests -= eachTurn;
      if (crowd.recentRequests > 0 || crowd.waiting.size > 0) serve(crowd);
      else queues.delete(address);
    }
  }

  server.on('connection', (connection: Socket) =>
    connection.prependListener('data', spoilPipelined),
  );
  server.prependListener('upgrade', (_, connection: Socket) =>
    connection.off('data', spoilPipelined),
  );
  server.removeAllListeners('request');
  server.on('request', (request, reply) => {
    const { socket: connection } = request;
    if (busy.has(connection)) return void connection.destroy();
    busy.add(connection);
    const address = proxies.origin(request);
    const crowd = queues.get(address) ?? { recentRequests: 0, waiting: new Map() };
    queues.set(address, crowd);
    const asked = crowd.waiting.get(visitorOf(request)) ?? [];
    crowd.waiting.set(visitorOf(request), asked);
    asked.push(() => {
      if (connection.destroyed) return;
      crowd.recentRequests++;
      for (const answer of answers) answer.call(server, request, reply);
    });
    serve(crowd);
    reply.on('close', () => {
      busy.delete(connection);
      const size = Number(reply.getHeader('content-length') ?? 0) / REQUEST_BYTES;
      crowd.recentRequests = Math.min(2 * FREE_REQUESTS, crowd.recentRequests + size);
    });
  });
}
