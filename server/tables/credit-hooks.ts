import type { Bank } from '../ledger.ts';

// Hooks through which the game engines take and pay credit. They change the credit synchronously,
// so that all payments of a round are saved to disk together: after a crash, either all players
// have been paid or none.

interface Person {
  uid: string | number;
}

type Payment = { refund: true } | { payout: true; staked: number };

/** Returns the hooks for tables where players pay a stake for each round. */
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
 * Returns the hooks for poker tables, where players keep their chips from hand to hand. Before
 * adding chips for a player, charge the player with `bank.take`.
 */
export const chipHooks = (bank: Bank) => ({
  /** Counts the finished hand for each player, and saves how many chips they have left. */
  onHandEnd(_: unknown, { players }: Hand): void {
    bank.potWon();
    for (const player of players) {
      const others = players.filter(other => other !== player).map(({ bet }) => bet);
      // The part of a bet that no opponent matched is returned. It counts neither as staked nor as
      // won.
      const unmatched = Math.max(0, player.bet - Math.max(0, ...others));
      const round = { staked: player.bet - unmatched, won: Math.max(0, player.won - unmatched) };
      if (!player.bot) bank.keep(Number(player.uid), player.chips, round);
    }
  },
  /**
   * Pays out the chips of a player who leaves. Chips already bet in the running hand stay in the
   * pot.
   */
  cashOut: ({ uid, chips }: Person & { chips: number }): void => bank.cashOut(Number(uid), chips),
});
