import { deny } from '../base/error.ts';
import type { ProfileSnapshot } from '../base/records.ts';

const refuseStake = () => deny('credit', 'Credit insuficient.');

/**
 * Runs an operation of a game, and rejects it if the player stakes more than the credit. Most rules
 * check that themselves. Without any check, a player could stake credits that don't exist: a loss
 * would fail, but a win would be paid. `pendingWin` can be staked, too.
 */
export function runWithinCredit<Reply extends { totalBet?: unknown }>(
  session: object,
  prof: ProfileSnapshot,
  pendingWin: number,
  run: (account: ProfileSnapshot) => Reply,
): Reply {
  const before = JSON.stringify(session);
  let { credit } = prof;
  const account = {
    ...prof,
    get credit() {
      return credit;
    },
    set credit(amount) {
      if (amount < 0) refuseStake();
      credit = amount;
    },
  };
  try {
    const reply = run(account);
    // Rules that subtract the stake and add the win in one step don't reach a negative credit.
    if (Number(reply.totalBet) > prof.credit + pendingWin) refuseStake();
    Object.assign(prof, account);
    return reply;
  } catch (error) {
    for (const field of Object.keys(session)) Reflect.deleteProperty(session, field);
    Object.assign(session, JSON.parse(before));
    throw error;
  }
}
