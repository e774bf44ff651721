import type { BetMap } from '../../../logic/casino/bet-table.ts';
import { el } from '../../base/dom.ts';
import { reducedMotion } from '../../base/motion.ts';
import { CASINO_CHIPS, type ChipTable } from '../cards/chips.ts';
import { pileStyle, shortAmount } from './chips.ts';

interface Point {
  x: number;
  y: number;
}

/**
 * Draws the player's chips on a board, one pile for each spot. `at` returns the position of a spot.
 */
export function placedChips(
  board: HTMLElement,
  at: (key: string) => Point | undefined,
  chips: ChipTable = CASINO_CHIPS,
) {
  const piles = new Map<string, { chip: HTMLElement; amount: number }>();

  return {
    /** Draws these bets; piles that haven't changed stay as they are. */
    show(bets: BetMap): void {
      for (const [key, { chip }] of piles) {
        if (bets[key]) continue;
        chip.remove();
        piles.delete(key);
      }
      for (const [key, amount] of Object.entries(bets)) {
        const held = piles.get(key);
        const point = at(key);
        if (held?.amount === amount || !point) continue;
        held?.chip.remove();
        const style = `left:${point.x}px;top:${point.y}px;${pileStyle(chips, amount)}`;
        const chip = el('b', { class: 'laid placed', style }, shortAmount(amount));
        board.append(chip);
        piles.set(key, { chip, amount });
      }
    },
    /** Animates the chips of lost bets away; `stays` tells which spots keep theirs. */
    removeLost(stays: (key: string) => boolean): void {
      for (const [key, { chip }] of piles) {
        if (stays(key)) continue;
        piles.delete(key);
        chip.classList.add('lost');
        setTimeout(() => chip.remove(), reducedMotion() ? 0 : 700);
      }
    },
  };
}
