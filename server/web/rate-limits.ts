import type { IncomingMessage } from 'node:http';
import { Refusal } from '../../logic/base/error.ts';
import type { Proxies } from './address.ts';

/** A rate limit: so many at once, and as many again over the seconds that follow. */
export interface Limit {
  seconds: number;
  /** For one player, on all pages and devices. */
  player?: number;
  /** For all who come from one address: a whole school may stand behind it. */
  address?: number;
  /** For the portal's own machine, where somebody tries it out. */
  here?: number;
  /** For one realtime line, whoever is at its end. */
  line?: number;
  /** For what is asked about one e-mail address, by whoever it is. */
  email?: number;
  /** The same from one place alone. */
  emailHere?: number;
}

type By = Exclude<keyof Limit, 'seconds' | 'here'>;

/**
 * How often what may be asked: calls by their method and path, requests of realtime connections by
 * their name. What has no line of its own counts only toward `anything`.
 */
export const LIMITS: Record<string, Limit> = {
  anything: { seconds: 5, player: 300, address: 5000 },
  // Of those who share an address that has had enough, only whoever asks more than a game needs is cut.
  often: { seconds: 5, player: 25 },
  connect: { seconds: 60, player: 60 },
  line: { seconds: 60, address: 3000 },
  packet: { seconds: 5, line: 300 },
  // Pings, and all that strangers say.
  smallTalk: { seconds: 5, line: 30 },

  'POST /api/auth/guest': { seconds: 600, address: 1000, here: 10_000 },
  'POST /api/auth/register': { seconds: 600, player: 20, address: 1000 },
  'POST /api/auth/login': { seconds: 300, address: 600 },
  'POST /api/auth/forgot': { seconds: 600, address: 100 },
  'POST /api/auth/oauth/:provider': { seconds: 600, address: 1000 },
  'POST /api/auth/oauth/exchange': { seconds: 600, address: 1000 },
  'POST /parola': { seconds: 60, address: 60 },
  mail: { seconds: 900, email: 5 },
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
};

export interface Limiter {
  addressOf(request: IncomingMessage): string;
  /** Counts one more; throws the sentence for whoever has had enough. */
  count(kind: string, by: Partial<Record<By, string | number>>): void;
  /** The same for what is dropped without a word. */
  allows(kind: string, by: Partial<Record<By, string | number>>): boolean;
  /** What was counted there was no misuse. */
  forget(kind: string, by: By, who: string | number): void;
}

const SHORT_MS = 20_000;
const HERE = /^(127\.|::1$)/;

/** Its clock must not be one that is set: back by a moment, it would refuse everybody. */
export function openLimiter(
  limits: Record<string, Limit>,
  proxies: Proxies,
  now = () => performance.now(),
): Limiter {
  /** When nothing will be left of what each has asked; whoever asked last stands at the end. */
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
