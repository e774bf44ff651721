import { type Laid, trickOrder } from '../tricks.ts';

/** A Hungarian card, rank then suit: "Ar" is the ace of hearts. */
export type HungarianCard = string;

/** Weakest first: the ten, T, beats the king. U is the Unter, O the Ober. */
export const RANKS = '789UOKTA';
/** Acorns, leaves, hearts, bells. */
export const SUITS = 'gfrd';
export const PTS: Record<string, number> = { A: 11, T: 10, K: 4, O: 3, U: 2, 9: 0, 8: 0, 7: 0 };

export const order = trickOrder(RANKS, SUITS);
export const pts = (card: HungarianCard): number => PTS[card[0]];
export const trickPoints = (trick: Laid[]): number => trick.reduce((all, { c }) => all + pts(c), 0);

/** Partners sit opposite each other. */
export const team = (seat: number): number => seat % 2;

/** Lists of two are by team. */
export interface Filcai {
  n: 4;
  target: number;
  /** Finished rounds. */
  round: number;
  dealer: number;
  score: number[];
  hands: HungarianCard[][];
  /** The dealer's last card, which all have seen. */
  trumpCard: HungarianCard;
  trump: string;
  turn: number;
  trick: Laid[];
  lastTrick: { cards: Laid[]; winner: number; pts: number } | null;
  fresh: boolean;
  taken: number[];
  tricks: number[];
  hist: FilcaiRow[];
  ev: FilcaiEvent[];
  result: { team: number; winners: number[]; reason: string } | null;
}

/** A finished round. */
export interface FilcaiRow {
  round: number;
  trump: HungarianCard;
  dealer: number;
  taken: number[];
  tricks: number[];
  /** −1 when both teams have the same. */
  win: number;
  gp: number;
  /** After the round. */
  score: number[];
}

export type FilcaiEvent =
  | { t: 'deal'; round: number; dealer: number; trump: HungarianCard }
  | { t: 'play'; seat: number; card: HungarianCard; first: boolean }
  | { t: 'trick'; seat: number; cards: Laid[]; pts: number; last: boolean }
  | { t: 'roundEnd'; row: FilcaiRow };

export type FilcaiAction = { type: 'play'; card: HungarianCard };
