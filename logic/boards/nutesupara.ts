import {
  abs,
  BASE,
  COLOR_NAME,
  COLORS,
  cell,
  colorsFor,
  HOME,
  LAST,
  moves,
  PATH,
  START,
  stuck,
  TRACK,
} from './nutesupara/board.ts';
import { fromView, game } from './nutesupara/match.ts';
import { botPick } from './nutesupara/think.ts';

/** Ludo: the rules, the match and the computer player. */
export const NuTeSuparaEngine = {
  Game: game,
  PATH,
  HOME,
  BASE,
  START,
  COLORS,
  COLOR_NAME,
  TRACK,
  LAST,
  colorsFor,
  abs,
  cell,
  moves,
  botPick,
  stuck,
  fromView,
};
