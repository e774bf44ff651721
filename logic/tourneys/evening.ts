import { maxSeats } from '../poker/private-tables.ts';
import type { PortalSettings } from '../portal/settings.ts';
import { nextDailyStart, nextRepeatedStart } from './schedule.ts';

export type Rules = PortalSettings['pokerTourney'];

/** Returns the settings of the poker tournament, with unplayable values corrected. */
export function rulesOf({ pokerTourney }: PortalSettings): Rules {
  const { fee, stack, levelMin, seats, maxPlayers } = pokerTourney;
  return {
    ...pokerTourney,
    fee: Math.floor(fee),
    stack: Math.max(100, Math.floor(stack)),
    levelMin: Math.max(0.5, levelMin),
    seats: Math.min(maxSeats('pokerro'), Math.max(2, Math.floor(seats))),
    maxPlayers: Math.max(2, Math.floor(maxPlayers)),
  };
}

/** Returns the smallest and the largest number of tables with which the tournament can start. */
export function tablesOf({ seats, minEntrants, maxPlayers }: Rules) {
  const most = Math.max(1, Math.floor(maxPlayers / seats));
  return { least: Math.min(most, Math.max(1, Math.ceil(minEntrants / seats))), most };
}

/** Returns the next start of the tournament: daily at a fixed time, or at regular intervals. */
export const nextStart = (
  { daily, dailyAt, intervalMin, offsetMin }: Rules,
  now: number,
): number =>
  daily ? nextDailyStart(dailyAt, now) : nextRepeatedStart(intervalMin, offsetMin, now);

const STEPS = [1, 1.5, 2.5, 4, 6];

/**
 * Returns the blinds of a level. The first big blind is about 1/75 of the stack; every five levels
 * the blinds grow tenfold.
 */
export function blindsOf(level: number, stack: number): [sb: number, bb: number] {
  const step = level - 1;
  const share = STEPS[step % STEPS.length] * 10 ** Math.floor(step / STEPS.length);
  // Round to one significant digit, because round numbers are easier for players to calculate with.
  const first = Math.max(1, Number((stack / 150).toPrecision(1)));
  const sb = Math.round(first * share);
  return [sb, 2 * sb];
}

const PLAYED_HANDS = 5;

/**
 * Returns the number of hands in which a player must have bet by choice, not only posted a blind,
 * to get a prize: a quarter of the dealt hands, but at most `PLAYED_HANDS`.
 */
export const handsForPrize = (dealt: number): number =>
  Math.min(PLAYED_HANDS, Math.ceil(dealt / 4));

/**
 * Returns whether a player can get a prize. Human players must have played enough hands; computer
 * players always can.
 */
export const isEntitled = (player: { bot: boolean; dealt: number; played: number }): boolean =>
  player.bot || player.played >= handsForPrize(player.dealt);
