import { game } from '../portal/entry.ts';
import { DEAL, PENDING_WIN } from '../portal/operations.ts';
import type { HouseFacts } from './facts.ts';

const operations = { deal: DEAL, draw: {}, ...PENDING_WIN } satisfies HouseFacts['operations'];

export const BETS = [1, 2, 3, 5, 10, 20, 50, 100];

// In both games with a joker, the pays are multiples of the bet for two pairs, three of a kind,
// straight, flush, full house, four of a kind, straight flush, five of a kind and royal flush.

export const vpoker = {
  entry: game('vpoker', 'Razev Odudo', {
    level: 2,
    img: 'char_vpoker4',
    badge: 'JACKPOT',
    cat: 'cards',
    order: 2,
  }),
  rules: 'VPoker',
  operations,
  settings: {
    pays: [1, 2, 4, 6, 8, 25, 60, 150, 300],
    bets: BETS,
    jackpotSeed: 5000,
    jackpotRate: 0.01,
  },
} satisfies HouseFacts;

export const starpoker = {
  entry: game('starpoker', 'Video Poker', { badge: 'NOU', cat: 'cards', order: 1 }),
  rules: 'VPoker',
  operations,
  settings: {
    pays: [1, 2, 4, 6, 8, 20, 60, 400, 250],
    bets: BETS,
    jackpotRate: 0.02,
    maxGambleSteps: 7,
  },
} satisfies HouseFacts;

export const doiari = {
  entry: game('doiari', 'Poker cu Doiari', { badge: 'NOU', cat: 'cards', order: 2.5 }),
  rules: 'DeucesWild',
  operations,
} satisfies HouseFacts;

export const vpdeluxe = {
  entry: game('vpdeluxe', 'Dodur Udura Zezode', {
    img: 'char_starpoker',
    badge: 'NOU',
    cat: 'cards',
    order: 2.6,
  }),
  rules: 'JacksOrBetter',
  operations,
} satisfies HouseFacts;
