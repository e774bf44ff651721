import type { BetOptions } from '../../../logic/poker/records.ts';

// Calculates the actions and amounts that the buttons of a turn offer. The table itself checks
// whether an action is allowed.

type Limits = Pick<BetOptions, 'minTo' | 'maxTo'>;

/** Rounds a bet to whole small blinds, within the allowed limits. */
export const roundBet = (to: number, sb: number, { minTo, maxTo }: Limits): number =>
  Math.min(maxTo, Math.max(minTo, Math.round(to / sb) * sb));

export type Preset = 'min' | 'half' | 'pot' | 'allin';

export function preset(name: Preset, opts: BetOptions, { sb, bb }: Record<'sb' | 'bb', number>) {
  const { toCall, currentBet, minTo, maxTo } = opts;
  // The size of the pot after the player has called.
  const pot = opts.pot + toCall;
  if (name === 'allin') return maxTo;
  const to = { min: minTo, half: currentBet + Math.max(bb, pot / 2), pot: currentBet + pot }[name];
  return roundBet(to, sb, opts);
}

/** An action chosen before the player's turn: fold, call the shown amount, or call any amount. */
export type AdvanceChoice = 'fold' | 'call' | 'any';

/**
 * Returns the action for a choice made in advance. Returns undefined if the player chose to call,
 * but the price has changed since.
 */
export function advanceAction(
  choice: AdvanceChoice,
  /** What a call cost when the player made the choice. */
  price: number,
  { canCheck, toCall }: Pick<BetOptions, 'canCheck' | 'toCall'>,
): 'fold' | 'check' | 'call' | undefined {
  if (choice === 'fold') return canCheck ? 'check' : 'fold';
  if (choice === 'any') return canCheck ? 'check' : 'call';
  if (canCheck) return price === 0 ? 'check' : undefined;
  return price === toCall ? 'call' : undefined;
}

interface Stakes {
  minBuy: number;
  maxBuy: number;
}

/**
 * Returns how many chips the player may buy. `held` is the number of chips already at the table.
 */
export function buyRange({ minBuy, maxBuy }: Stakes, credit: number, held?: number) {
  return held === undefined
    ? { min: minBuy, max: Math.min(maxBuy, credit) }
    : { min: Math.max(1, minBuy - held), max: Math.min(maxBuy - held, credit) };
}

/** Returns the amount that is preselected when the player takes a seat. */
export const firstBuy = (
  { min, max }: { min: number; max: number },
  usual: unknown,
  credit: number,
): number => Math.min(max, Math.max(min, 1, Math.min(Number(usual) || 500, credit)));

/**
 * Sets a slider's range. Its maximum is rounded up to a whole step, because a slider could not
 * reach `max` otherwise.
 */
export function setRange(range: HTMLInputElement, min: number, max: number, step: number): void {
  range.min = String(min);
  range.max = String(min + Math.ceil((max - min) / step) * step);
  range.step = String(step);
}

export const showShare = (range: HTMLElement, at: number, min: number, max: number): void =>
  range.style.setProperty('--at', `${(100 * (at - min)) / Math.max(1, max - min)}%`);
