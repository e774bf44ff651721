import { setTimeout as wait } from 'node:timers/promises';
import { io } from 'socket.io-client';
import type { ProfilePart } from '../../logic/portal/account.ts';
import { openStore } from '../../server/base/store.ts';

/**
 * The requests that each device sends over and over. Some are rejected, because both devices of a
 * player play the same video poker hand.
 */
const ROUND: [path: string, body: object][] = [
  ['slot/fructe/spin', { lines: 5, bet: 1 }],
  ['slot/fructe/collect', {}],
  ['vpoker/deal', { bet: 1 }],
  ['vpoker/draw', { held: [true, true, false, false, false] }],
  ['bonus/welcome', {}],
];

interface Crowd {
  players: number;
  seconds: number;
  /** How long a player thinks before each action, in milliseconds. */
  think?: number;
}

/** Lets many players play at once, each with the account open on two devices. */
export async function simulateCrowd(url: string, { players, seconds, think = 0 }: Crowd) {
  const until = Date.now() + seconds * 1000;
  const tally = {
    replies: 0,
    slowestMs: 0,
    /**
     * Number of replies with an older revision of the account than the reply before, or with
     * another credit for the same revision.
     */
    stale: 0,
  };

  async function playOne(number: number): Promise<void> {
    let token = '';
    const home = { 'x-forwarded-for': `10.0.${number >> 8}.${number % 256}` };
    const credits = new Map<number, number>();
    const check = ({ rev = 0, credit = 0 }: ProfilePart): number => {
      if ((credits.get(rev) ?? credit) !== credit) tally.stale++;
      credits.set(rev, credit);
      return rev;
    };

    async function post(path: string, body: object) {
      const sent = Date.now();
      const reply = await fetch(`${url}/api/${path}`, {
        method: 'POST',
        headers: { ...home, 'content-type': 'application/json', authorization: `Bearer ${token}` },
        body: JSON.stringify(body),
      });
      const data = await reply.json();
      tally.replies++;
      tally.slowestMs = Math.max(tally.slowestMs, Date.now() - sent);
      return data;
    }

    async function useDevice(): Promise<void> {
      let last = 0;
      while (Date.now() < until) {
        for (const [path, body] of ROUND) {
          await wait(think * (0.5 + Math.random()));
          const { profile } = await post(path, body);
          if (!profile) continue;
          const rev = check(profile);
          if (rev < last) tally.stale++;
          last = rev;
        }
      }
    }

    await wait(think * Math.random());
    token = (await post('auth/guest', { deviceId: `crowd-${number}-${until}` })).token;
    const socket = io(url, {
      auth: { token },
      extraHeaders: home,
      transports: ['websocket'],
    });
    socket.on('profile', check);
    await Promise.all([useDevice(), useDevice()]);
    socket.disconnect();
  }

  await Promise.all(Array.from({ length: players }, (_, number) => playOne(number)));
  return tally;
}

/** Compares the credit of all accounts with the ledger. The portal has to be stopped. */
export function audit(data: string) {
  const store = openStore(data);
  const count = (sql: string) => store.get<{ n: number }>(`SELECT ${sql}`)!.n;
  const totals = {
    credit: count('SUM(credit) AS n FROM players'),
    ledger: count('SUM(amount) + (SELECT COALESCE(SUM(net), 0) FROM tallies) AS n FROM ledger'),
    wrong: count(`COUNT(*) AS n FROM players WHERE credit <>
      (SELECT COALESCE(SUM(amount), 0) FROM ledger WHERE player = players.id) +
      (SELECT COALESCE(SUM(net), 0) FROM tallies WHERE player = players.id)`),
    welcomedTwice: count(`COUNT(*) AS n FROM (SELECT player FROM ledger
      WHERE kind = 'bonus_welcome' GROUP BY player, amount HAVING COUNT(*) > 1)`),
  };
  store.close();
  return totals;
}
