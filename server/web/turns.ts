import type { IncomingMessage, RequestListener, Server } from 'node:http';
import type { Socket } from 'node:net';
import type { Proxies } from './address.ts';

// Whoever asks without end waits for their own requests, and nobody else does.

const TURN_MS = 10;
/** So many requests of one address begin in each turn: the more, the better the machine keeps up. */
const FEWEST = 8;
const MOST = 50;
/** A turn that comes later than that tells of others who wait. */
const LATE_MS = 4;
/** So many begin at once. The others wait for the next turn, and many a flood's line is cut by then. */
const AT_ONCE = 6;
/** A page with all its pictures waits for no turn, and is made up for by one request each turn. */
const PAGE = 200;
/** A school behind one address, each page with its files and its realtime lines. */
const MOST_LINES = 3000;
/** Lines that wait for a request, of all addresses together. */
const MOST_QUIET = 3000;

/** All who come from one address. */
interface Crowd {
  address: string;
  lines: number;
  begun: number;
  waiting: (() => void)[];
  /** When a whole page may begin again without waiting. */
  restedAt: number;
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

/** Whether one more request may begin at once. */
function isPage(crowd: Crowd): boolean {
  const now = performance.now();
  const restedAt = Math.max(crowd.restedAt, now) + TURN_MS;
  if (restedAt > now + PAGE * TURN_MS) return false;
  crowd.restedAt = restedAt;
  return true;
}

/** To be called when all that answers the server's requests is in place. */
export function serveInTurn(server: Server, proxies: Pick<Proxies, 'origin'>): void {
  const answers = server.listeners('request') as RequestListener[];
  const crowds = new Map<string, Crowd>();
  const asking = new WeakSet<Socket>();
  const quiet = new Set<Socket>();
  let turn: NodeJS.Timeout | undefined;
  let due = 0;
  let eachTurn = FEWEST;

  /** Undefined where an address has all the lines that it can have. */
  function join(request: IncomingMessage): Crowd | undefined {
    const address = proxies.origin(request);
    const crowd = crowds.get(address) ?? { address, lines: 0, begun: 0, waiting: [], restedAt: 0 };
    if (crowd.lines >= MOST_LINES) return undefined;
    crowds.set(address, crowd);
    crowd.lines++;
    return crowd;
  }

  function begin(crowd: Crowd, most: number): void {
    while (crowd.begun < most && crowd.waiting.length > 0) crowd.waiting.shift()?.();
    if (turn) return;
    turn = setTimeout(nextTurn, TURN_MS);
    due = performance.now() + TURN_MS;
  }

  function nextTurn(): void {
    turn = undefined;
    const isLate = performance.now() > due + LATE_MS;
    eachTurn = isLate ? Math.max(FEWEST, eachTurn / 2) : Math.min(MOST, eachTurn + 1);
    for (const crowd of crowds.values()) {
      crowd.begun = 0;
      const isGone = crowd.lines === 0 && crowd.restedAt < performance.now();
      if (isGone) crowds.delete(crowd.address);
      else if (crowd.waiting.length > 0) begin(crowd, eachTurn);
    }
  }

  function rest(line: Socket): void {
    quiet.add(line);
    if (quiet.size <= MOST_QUIET) return;
    const [oldest] = quiet;
    quiet.delete(oldest);
    oldest.destroy();
  }

  server.on('connection', (line: Socket) => {
    line.prependListener('data', spoilCrowded);
    rest(line);
    line.on('close', () => quiet.delete(line));
  });
  server.removeAllListeners('request');
  server.on('request', (request, reply) => {
    const { socket: line } = request;
    const crowd = asking.has(line) ? undefined : join(request);
    if (!crowd) return void line.destroy();
    asking.add(line);
    quiet.delete(line);
    reply.on('close', () => {
      crowd.lines--;
      asking.delete(line);
      if (!line.destroyed) rest(line);
    });
    const start = (): void => {
      if (line.destroyed) return;
      crowd.begun++;
      for (const answer of answers) answer.call(server, request, reply);
    };
    if (isPage(crowd)) start();
    else crowd.waiting.push(start);
    begin(crowd, AT_ONCE);
  });
  server.prependListener('upgrade', (request, line: Socket) => {
    line.off('data', spoilCrowded);
    quiet.delete(line);
    const crowd = join(request);
    if (crowd) line.on('close', () => crowd.lines--);
    else line.destroy();
  });
}
