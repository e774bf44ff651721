import { type Rnd, randomInt } from '../base/chance.ts';
import { GameError } from '../base/error.ts';
import type { ProfileSnapshot } from '../base/records.ts';
import { hintIsOn } from '../portal/gamble-hint.ts';
import { pay, type ReelSession, type SlotContext } from './session.ts';
import { weightedDraw } from './weighted-draw.ts';

// After a win, the player may gamble it on the colour of a card or, in some games, on a falling
// ball.

export interface GambleCard {
  isRed: boolean;
  /** File name of the card's picture, without its extension. */
  card: string;
}

export const RED = ['card_red_1', 'card_red_2', 'card_red_3', 'card_red_4', 'card_red_6'];
export const BLACK = [1, 2, 3, 4, 5, 6].map(n => `card_black_${n}`);

function drawCard(rnd: Rnd): GambleCard {
  const isRed = rnd() < 0.5;
  const pool = isRed ? RED : BLACK;
  return { isRed, card: pool[Math.min(randomInt(pool.length, rnd), pool.length - 1)] };
}

const waiting = (s: ReelSession): boolean => s.win > 0 && !s.inFS;

/** Pays out the pending win and returns the amount. */
export function payWin(s: ReelSession, p: ProfileSnapshot): number {
  const amount = s.win;
  pay(p, amount);
  s.win = 0;
  s.gStep = 0;
  return amount;
}

export function createGamble(ctx: SlotContext) {
  const { theme, settings, rnd = Math.random } = ctx;
  const steps = Number(settings.maxGambleSteps ?? 5);
  const { mults, weights } = theme.plinkoGamble ?? {};
  const ball = Array.isArray(mults) ? weightedDraw(weights ?? [], rnd) : null;
  const hinting = !ball && hintIsOn(ctx);

  const colour = (s: ReelSession): 'red' | 'black' | null => {
    if (!hinting || !waiting(s) || !s.gNext) return null;
    return s.gNext.isRed ? 'red' : 'black';
  };

  /**
   * If hints are enabled and a win is pending, draws the next card in advance and returns its
   * colour.
   */
  function hint(s: ReelSession) {
    if (hinting && waiting(s)) s.gNext ??= drawCard(rnd);
    return colour(s);
  }

  function settle(s: ReelSession, p: ProfileSnapshot, win: number) {
    const stake = s.win;
    s.win = win;
    s.gStep = win > 0 ? s.gStep + 1 : 0;
    const top = s.gStep >= steps;
    const credited = top ? payWin(s, p) : 0;
    const { gStep } = s;
    return { ok: win > 0, stake, win: credited || s.win, gStep, top, credited, credit: p.credit };
  }

  function gamble(s: ReelSession, p: ProfileSnapshot, red?: unknown) {
    if (!waiting(s)) throw new GameError('no_win', 'Nu ai câștig de dublat.');
    if (s.gStep >= steps) throw new GameError('gamble_max', 'Ai ajuns în vârful piramidei.');

    if (ball && mults) {
      const bucket = ball();
      const mult = mults[bucket];
      return { bucket, mult, ...settle(s, p, Math.round(s.win * mult)), hint: null };
    }

    const { card, isRed } = s.gNext ?? drawCard(rnd);
    s.gNext = null;
    s.gHist = [card, ...(s.gHist ?? [])].slice(0, 10);
    const result = settle(s, p, isRed === (red === true) ? 2 * s.win : 0);
    return { card, isRed, ...result, gHist: s.gHist, hint: hint(s) };
  }

  /** Pays out half of the pending win. The player can go on gambling with the rest. */
  function half(s: ReelSession, p: ProfileSnapshot) {
    if (!waiting(s) || s.win < 2) throw new GameError('no_win', 'Nu ai ce încasa.');
    const credited = Math.floor(s.win / 2);
    s.win -= credited;
    pay(p, credited);
    return { credited, win: s.win, credit: p.credit, hint: hint(s) };
  }

  return { gamble, half, hint, colour };
}
