import { type BaccaratBet, PAYS } from '../../../logic/casino/baccarat-coup.ts';

/** Returns a bet's payout per credit, with a decimal comma as in Romanian. */
export const payOf = (bet: BaccaratBet): string => String(PAYS[bet]).replace('.', ',');
