import { type BaccaratBet, PAYS } from '../../../logic/casino/baccarat-coup.ts';

/** What a bet pays for each credit, as Romanians write it. */
export const payOf = (bet: BaccaratBet): string => String(PAYS[bet]).replace('.', ',');
