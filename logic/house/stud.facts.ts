import { game } from '../portal/entry.ts';
import { DEAL } from '../portal/operations.ts';
import type { HouseFacts } from './facts.ts';

const STUD = {
  rules: 'StudPoker',
  operations: { deal: DEAL, swap: {}, fold: {}, raise: {} },
} satisfies Partial<HouseFacts>;

export const caribbean = {
  ...STUD,
  entry: game('caribbean', 'Caribbean Stud', { badge: 'NOU', cat: 'cards', order: 8 }),
} satisfies HouseFacts;

export const oasis = {
  ...STUD,
  entry: game('oasis', 'Oasis Poker', { level: 2, badge: 'NOU', cat: 'cards', order: 9 }),
} satisfies HouseFacts;
