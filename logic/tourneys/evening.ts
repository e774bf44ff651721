import { mostSeats } from '../poker/private.ts';
import type { PortalSettings } from '../portal/settings.ts';
import { nextAt, nextTurn } from './schedule.ts';

export type Rules = PortalSettings['pokerTourney'];

/** The settings as a tournament can be played by them, whatever an administrator typed. */
export function rulesOf({ pokerTourney }: PortalSettings): Rules {
  const { fee, stack, levelMin, seats, maxPlayers } = pokerTourney;
  return {
    ...pokerTourney,
    fee: Math.floor(fee),
    stack: Math.max(100, Math.floor(stack)),
    levelMin: Math.max(0.5, levelMin),
    seats: Math.min(mostSeats('pokerro'), Math.max(2, Math.floor(seats))),
    maxPlayers: Math.max(2, Math.floor(maxPlayers)),
  };
}

/** How many tables it begins with at least, and at most. */
export function tablesOf({ seats, minEntrants, maxPlayers }: Rules) {
  const most = Math.max(1, Math.floor(maxPlayers / seats));
  return { least: Math.min(most, Math.max(1, Math.ceil(minEntrants / seats))), most };
}

/** Every day at the same time, or again and again. */
export const nextStart = (
  { daily, dailyAt, intervalMin, offsetMin }: Rules,
  now: number,
): number => (daily ? nextAt(dailyAt, now) : nextTurn(intervalMin, offsetMin, now));

const STEPS = [1, 1.5, 2.5, 4, 6];

/** The first big blind is about a 75th of the stack; every fifth level it has grown tenfold. */
export function blindsOf(level: number, stack: number): [sb: number, bb: number] {
  const step = level - 1;
  const share = STEPS[step % STEPS.length] * 10 ** Math.floor(step / STEPS.length);
  // Players reckon in round numbers.
  const first = Math.max(1, Number((stack / 150).toPrecision(1)));
  const sb = Math.round(first * share);
  return [sb, 2 * sb];
}

const PLAYED_HANDS = 5;

/** In so many hands a prize wants its player to have put in chips; of a few, in every fourth one. */
export const handsForPrize = (dealt: number): number =>
  Math.min(PLAYED_HANDS, Math.ceil(dealt / 4));

/** People must have played enough hands for a prize; computer players always get theirs. */
export const isEntitled = (player: { bot: boolean; dealt: number; played: number }): boolean =>
  player.bot || player.played >= handsForPrize(player.dealt);
