import type { BetOptions } from '../../../logic/poker/records.ts';

// What the buttons of a turn stand for. The table itself decides whether it may be done.

type Limits = Pick<BetOptions, 'minTo' | 'maxTo'>;

/** The nearest bet in whole small blinds that may be made. */
export const snapped = (to: number, sb: number, { minTo, maxTo }: Limits): number =>
  Math.min(maxTo, Math.max(minTo, Math.round(to / sb) * sb));

export type Preset = 'min' | 'half' | 'pot' | 'allin';

export function preset(name: Preset, opts: BetOptions, { sb, bb }: Record<'sb' | 'bb', number>) {
  const { toCall, currentBet, minTo, maxTo } = opts;
  // What lies there once the player has called.
  const pot = opts.pot + toCall;
  if (name === 'allin') return maxTo;
  const to = { min: minTo, half: currentBet + Math.max(bb, pot / 2), pot: currentBet + pot }[name];
  return snapped(to, sb, opts);
}

/** Decided before the turn has come. */
export type Ahead = 'fold' | 'call' | 'any';

/** What was decided ahead, or nothing when the table has changed too much since. */
export function aheadAction(
  choice: Ahead,
  /** What a call would have cost then. */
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

/** From how many chips to how many a player may buy; `held` are those on the table already. */
export function buyRange({ minBuy, maxBuy }: Stakes, credit: number, held?: number) {
  return held === undefined
    ? { min: minBuy, max: Math.min(maxBuy, credit) }
    : { min: Math.max(1, minBuy - held), max: Math.min(maxBuy - held, credit) };
}

/** The amount that the window begins with for somebody who sits down. */
export const firstBuy = (
  { min, max }: { min: number; max: number },
  usual: unknown,
  credit: number,
): number => Math.min(max, Math.max(min, 1, Math.min(Number(usual) || 500, credit)));

/**
 * Lets a slider run from `min` to `max`. Its last step may go beyond: else the whole
 * amount would be out of reach.
 */
export function slide(range: HTMLInputElement, min: number, max: number, step: number): void {
  range.min = String(min);
  range.max = String(min + Math.ceil((max - min) / step) * step);
  range.step = String(step);
}

export const showShare = (range: HTMLElement, at: number, min: number, max: number): void =>
  range.style.setProperty('--at', `${(100 * (at - min)) / Math.max(1, max - min)}%`);
