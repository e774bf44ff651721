import type { Bank } from '../ledger.ts';

// What engines ask of a host's credit. Everything here answers within the moment, so that what a
// table pays one player after the other is on disk as a whole or not at all.

interface Person {
  uid: string | number;
}

type Payment = { refund: true } | { payout: true; staked: number };

/** For tables that take a stake for each round and pay it out at its end. */
export const creditHooks = (bank: Bank) => ({
  debit: async ({ uid }: Person, amount: number): Promise<boolean> =>
    bank.take(Number(uid), amount),
  credit: async ({ uid }: Person, amount: number, payment: Payment): Promise<void> =>
    'payout' in payment ? bank.pay(Number(uid), amount) : bank.refund(Number(uid), amount),
});

interface Hand {
  players: { uid: string | number; bot: boolean; bet: number; won: number; chips: number }[];
}

/**
 * For tables to which players bring chips that they keep from hand to hand. Take a buy-in or more
 * chips with `bank.take`, before the table gets them.
 */
export const chipHooks = (bank: Bank) => ({
  /** At the end of each hand: what everybody now has on the table. */
  onHandEnd(_: unknown, { players }: Hand): void {
    bank.potWon();
    for (const player of players) {
      const others = players.filter(other => other !== player).map(({ bet }) => bet);
      // What nobody answered came back: it was never at stake, and nobody won it.
      const back = Math.max(0, player.bet - Math.max(0, ...others));
      const round = { staked: player.bet - back, won: Math.max(0, player.won - back) };
      if (!player.bot) bank.keep(Number(player.uid), player.chips, round);
    }
  },
  /** Whoever leaves takes along the chips in front of them; what lies in the pot stays there. */
  cashOut: ({ uid, chips }: Person & { chips: number }): void => bank.cashOut(Number(uid), chips),
});
