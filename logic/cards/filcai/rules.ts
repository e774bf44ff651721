import { type PlayedCard, trickOrder } from '../tricks.ts';

/** A Hungarian card, rank then suit: "Ar" is the ace of hearts. */
export type HungarianCard = string;

/**
 * Ranks from weakest to strongest. U is the Unter, O the Ober and T the ten, which beats the king.
 */
export const RANKS = '789UOKTA';
/** Letters of the suits acorns, leaves, hearts and bells. */
export const SUITS = 'gfrd';
export const PTS: Record<string, number> = { A: 11, T: 10, K: 4, O: 3, U: 2, 9: 0, 8: 0, 7: 0 };

export const order = trickOrder(RANKS, SUITS);
export const pts = (card: HungarianCard): number => PTS[card[0]];
export const trickPoints = (trick: PlayedCard[]): number =>
  trick.reduce((all, { c }) => all + pts(c), 0);

/** Returns the team (0 or 1) of a seat. Partners sit opposite each other. */
export const team = (seat: number): number => seat % 2;

/** State of a Filcăi match. `score`, `taken` and `tricks` are indexed by team. */
export interface Filcai {
  n: 4;
  target: number;
  /** Number of rounds finished so far. */
  round: number;
  dealer: number;
  score: number[];
  hands: HungarianCard[][];
  /** The dealer's last card, shown to all players; its suit is trumps. */
  trumpCard: HungarianCard;
  trump: string;
  turn: number;
  trick: PlayedCard[];
  lastTrick: { cards: PlayedCard[]; winner: number; pts: number } | null;
  fresh: boolean;
  taken: number[];
  tricks: number[];
  hist: FilcaiRow[];
  ev: FilcaiEvent[];
  result: { team: number; winners: number[]; reason: string } | null;
}

/** The result of a finished round. */
export interface FilcaiRow {
  round: number;
  trump: HungarianCard;
  dealer: number;
  taken: number[];
  tricks: number[];
  /** The team that won the round, or −1 if both have the same points. */
  win: number;
  gp: number;
  /** Game points of both teams after this round. */
  score: number[];
}

export type FilcaiEvent =
  | { t: 'deal'; round: number; dealer: number; trump: HungarianCard }
  | { t: 'play'; seat: number; card: HungarianCard; first: boolean }
  | { t: 'trick'; seat: number; cards: PlayedCard[]; pts: number; last: boolean }
  | { t: 'roundEnd'; row: FilcaiRow };

export type FilcaiAction = { type: 'play'; card: HungarianCard };
