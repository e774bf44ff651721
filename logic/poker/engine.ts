/*
 * Gathers the table class, the rating and equity functions, card constants and bot names in one
 * object, reachable through a single import.
 */
import { cardStr, RANKS, SUITS } from '../base/cards.ts';
import { BOT_NAMES } from '../match/names.ts';
import { drawEquity, equity } from './equity.ts';
import { best, CAT, describe, eval5, fastScore, handName, planDraw } from './rating.ts';
import { Table } from './table.ts';

export const PokerEngine = {
  Table,
  planDraw,
  drawEquity,
  fastScore,
  best,
  eval5,
  handName,
  describe,
  equity,
  cardStr,
  RANKS,
  SUITS,
  CAT,
  BOT_NAMES,
};
