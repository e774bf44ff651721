import { GameError } from '../base/error.ts';
import type { LogicContext } from '../base/records.ts';
import { cascadeGame } from './cascade.ts';
import { BLACK, RED } from './gamble.ts';
import { reelGame } from './reel-game.ts';
import { newSession, type SlotContext } from './session.ts';

function make(ctx: LogicContext) {
  const slot = ctx as SlotContext;
  return slot.theme.crash ? cascadeGame(slot) : reelGame(slot);
}

export const VeskLogic = { make, newSession, GameError, RED, BLACK };
