import { io } from 'socket.io-client';
import type { ProfilePart } from '../../logic/portal/account.ts';
import { openStore } from '../../server/store.ts';

// Many players at once, each in a hurry: a page sends one action after the other, but a player may
// have the same account open on two devices.

interface Tally {
  rounds: number;
  /** Replies that told something older than an earlier one, or another credit for the same state. */
  stale: number;
  refused: number;
}

export async function playTogether(url: string, players: number, seconds: number): Promise<Tally> {
  const until = Date.now() + seconds * 1000;
  const tally: Tally = { rounds: 0, stale: 0, refused: 0 };
  await Promise.all(Array.from({ length: players }, (_, i) => playAlone(url, i, until, tally)));
  return tally;
}

async function playAlone(url: string, number: number, until: number, tally: Tally): Promise<void> {
  let token = '';
  const known = new Map<number, number>();
  const check = ({ rev = 0, credit = 0 }: ProfilePart): number => {
    if ((known.get(rev) ?? credit) !== credit) tally.stale++;
    known.set(rev, credit);
    return rev;
  };

  async function post(path: string, body: object) {
    const reply = await fetch(`${url}/api/${path}`, {
      method: 'POST',
      headers: { 'content-type': 'application/json', authorization: `Bearer ${token}` },
      body: JSON.stringify(body),
    });
    return { ok: reply.ok, data: await reply.json() };
  }

  const deviceId = `crowd-${number}-${until}`;
  token = (await post('auth/guest', { deviceId })).data.token;
  const socket = io(url, { auth: { token }, transports: ['websocket'] });
  socket.on('profile', check);

  async function onDevice(): Promise<void> {
    let last = 0;
    while (Date.now() < until) {
      for (const [path, body] of ROUND) {
        const { ok, data } = await post(path, body);
        if (!ok) {
          tally.refused++;
          continue;
        }
        const rev = check(data.profile);
        if (rev < last) tally.stale++;
        last = rev;
      }
      tally.rounds++;
    }
  }
  await Promise.all([onDevice(), onDevice()]);
  socket.disconnect();
}

const ROUND: [path: string, body: object][] = [
  ['slot/fructe/spin', { lines: 5, bet: 1 }],
  ['slot/fructe/collect', {}],
  ['vpoker/deal', { bet: 1 }],
  ['vpoker/draw', { held: [true, true, false, false, false] }],
  ['bonus/welcome', {}],
];

/** Compares each account of a stopped portal with what its ledger says. */
export function audit(data: string) {
  const store = openStore(data);
  const count = (sql: string) => store.get<{ n: number }>(`SELECT ${sql}`)!.n;
  const books = {
    credit: count('SUM(credit) AS n FROM players'),
    ledger: count('SUM(amount) AS n FROM ledger'),
    wrong: count(`COUNT(*) AS n FROM players WHERE credit <>
      (SELECT COALESCE(SUM(amount), 0) FROM ledger WHERE player = players.id)`),
    welcomedTwice: count(`COUNT(*) AS n FROM (SELECT player FROM ledger
      WHERE kind = 'bonus_welcome' GROUP BY player, amount HAVING COUNT(*) > 1)`),
  };
  store.close();
  return books;
}
