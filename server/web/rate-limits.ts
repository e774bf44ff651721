import type { IncomingMessage } from 'node:http';
import { Refusal } from '../../logic/base/error.ts';
import type { CallName } from '../../logic/portal/calls.ts';
import type { Proxies } from './address.ts';

/**
 * A rate limit: the maximum number of requests, all at once or spread over `seconds`. The allowance
 * refills evenly.
 */
export interface Limit {
  seconds: number;
  /** Maximum per player, over all pages and devices. */
  player?: number;
  /** Maximum per IP address, which a whole school may share. */
  address?: number;
  /**
   * Maximum for requests from the server's own machine, such as local tests. Without it, `address`
   * applies.
   */
  here?: number;
  /** Maximum per realtime connection, with or without a signed-in player. */
  line?: number;
  /** Maximum number of requests about one e-mail address, from all clients together. */
  email?: number;
  /** Maximum number of requests about one e-mail address, from a single IP address. */
  emailHere?: number;
}

type By = Exclude<keyof Limit, 'seconds' | 'here'>;

/** Everything with a rate limit that isn't declared as a REST call. */
type OtherRequest =
  | ('anything' | 'strict' | 'connect' | 'line' | 'packet' | 'otherPacket')
  | ('POST /parola' | 'mail' | 'passwordMail' | 'password')
  | ('chat' | 'privCreate' | 'privInvite');

/**
 * Rate limits of REST calls, by method and path, and of realtime requests, by name. All requests
 * that require a signed-in player also count towards `anything`.
 */
export const LIMITS = {
  anything: { seconds: 5, player: 300, address: 5000 },
  // This limit applies to each player at an IP address that has exceeded `anything`. Only players
  // who send more requests than a game needs are then disconnected.
  strict: { seconds: 5, player: 25 },
  connect: { seconds: 60, player: 60 },
  line: { seconds: 60, address: 3000 },
  packet: { seconds: 5, line: 300 },
  // Packets that the client library sends by itself, such as pings, and all packets from clients
  // that aren't signed in.
  otherPacket: { seconds: 5, line: 30 },

  'POST /api/auth/guest': { seconds: 600, address: 1000, here: 10_000 },
  'POST /api/auth/register': { seconds: 600, player: 20, address: 1000 },
  'POST /api/auth/login': { seconds: 300, address: 600 },
  'POST /api/auth/forgot': { seconds: 600, address: 100 },
  'POST /api/auth/oauth/:provider': { seconds: 600, address: 1000 },
  'POST /api/auth/oauth/exchange': { seconds: 600, address: 1000 },
  'POST /parola': { seconds: 60, address: 60 },
  mail: { seconds: 900, player: 10, email: 5 },
  // Links to choose a new password have their own limit. Otherwise, a client that registers somebody
  // else's address and requests confirmations would keep its owner from getting such a link.
  passwordMail: { seconds: 900, email: 5 },
  password: { seconds: 900, player: 10, email: 100, emailHere: 10 },

  'POST /api/ads/:id/view': { seconds: 60, address: 3000 },
  'POST /api/messages/:id': { seconds: 60, player: 30 },
  'POST /api/friends/:id': { seconds: 60, player: 30 },
  'POST /api/friends/:id/invite': { seconds: 60, player: 15 },
  'GET /api/players/search': { seconds: 10, player: 20 },
  'POST /api/push/sub': { seconds: 60, player: 20 },
  chat: { seconds: 15, player: 6 },
  privCreate: { seconds: 60, player: 5 },
  privInvite: { seconds: 60, player: 15 },
} satisfies Partial<Record<CallName | OtherRequest, Limit>>;

export interface Limiter {
  addressOf(request: IncomingMessage): string;
  /**
   * Counts one request; throws a `Refusal` with a message for the player if the limit is exceeded.
   */
  count(kind: string, by: Partial<Record<By, string | number>>): void;
  /** Counts one request; returns false if the limit is exceeded. */
  allows(kind: string, by: Partial<Record<By, string | number>>): boolean;
  /** Resets a counter, for example the counter of password attempts after the right password. */
  forget(kind: string, by: By, who: string | number): void;
}

const SHORT_MS = 20_000;
const HERE = /^(127\.|::1$)/;

/**
 * `now` must not be the system clock, because all requests would be refused for a while after the
 * system clock is set back.
 */
export function openLimiter(
  limits: Record<string, Limit>,
  proxies: Proxies,
  now = () => performance.now(),
): Limiter {
  /**
   * For each kind of request and each client, the time at which the client will have its full
   * allowance again. The client with the latest request comes last.
   */
  const kinds = new Map<string, Map<string | number, number>>();

  function count(limit: Limit, kind: string, by: By, who: string | number): void {
    const here = by === 'address' && HERE.test(`${who}`);
    const most = (here && limit.here) || limit[by];
    if (!most) return;
    const whole = limit.seconds * 1000;
    const step = whole / most;
    const key = `${kind} ${by}`;
    const counted = kinds.get(key) ?? new Map<string | number, number>();
    kinds.set(key, counted);
    for (const [old, until] of counted) {
      if (until > now()) break;
      counted.delete(old);
    }
    const before = Math.max(0, (counted.get(who) ?? 0) - now());
    const wait = before + step - whole;
    if (wait > step / 2) {
      throw new Refusal(
        wait < SHORT_MS
          ? 'Prea multe cereri deodată. Așteaptă câteva secunde.'
          : 'Prea multe încercări. Mai încearcă peste câteva minute.',
        429,
      );
    }
    counted.delete(who);
    counted.set(who, now() + before + step);
  }

  function countAll(kind: string, by: Partial<Record<By, string | number>>): void {
    const limit = limits[kind];
    if (!limit) return;
    for (const [name, who] of Object.entries(by)) count(limit, kind, name as By, who);
  }

  return {
    addressOf: proxies.origin,
    count: countAll,
    allows(kind, by) {
      try {
        countAll(kind, by);
        return true;
      } catch {
        return false;
      }
    },
    forget: (kind, by, who) => void kinds.get(`${kind} ${by}`)?.delete(who),
  };
}
