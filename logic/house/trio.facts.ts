/*
 * Describes the trio card game and links its deal, fold and play operations to `TrioPoker`.
 */
import { game } from '../portal/entry.ts';
import { DEAL } from '../portal/operations.ts';
import type { HouseFacts } from './facts.ts';

export const trio = {
  entry: game('trio', 'Raraz Ivid', { badge: 'NOU', cat: 'cards', order: 8.5 }),
  rules: 'TrioPoker',
  operations: { deal: DEAL, fold: {}, play: {} },
} satisfies HouseFacts;
