import { el } from '../../base/dom.ts';
import { reducedMotion } from '../../base/motion.ts';
import { DICE_CHIPS } from '../cards/chips.ts';
import { pileStyle } from '../casino/chips.ts';
import { shortAmount } from './credit.ts';

/** Draws chips on the buttons of a betting board, and marks the result of a throw. */
export function spotChips(
  board: HTMLElement,
  /** Returns the name of the spot on which a bet lies, if it differs from the bet's own name. */
  spotName: (key: string) => string = key => key,
) {
  const piles = new Map<string, { chip: HTMLElement; amount: number }>();
  const spotOf = (key: string) => board.querySelector<HTMLElement>(`[data-key="${spotName(key)}"]`);

  return {
    /** Draws the chips for these bets; those in `fresh` are marked as new since the last throw. */
    show(bets: Record<string, number>, fresh: Record<string, number> = {}): void {
      for (const [key, { chip }] of piles) {
        if (bets[key]) continue;
        piles.delete(key);
        if (!chip.classList.contains('lost')) chip.remove();
      }
      for (const [key, amount] of Object.entries(bets)) {
        const held = piles.get(key);
        if (held?.amount !== amount || held.chip.classList.contains('lost')) {
          held?.chip.remove();
          const chip = el(
            'b',
            { class: 'laid placed', 'data-bet': key, style: pileStyle(DICE_CHIPS, amount) },
            shortAmount(amount),
          );
          spotOf(key)?.append(chip);
          piles.set(key, { chip, amount });
        }
        piles.get(key)?.chip.classList.toggle('fresh', Boolean(fresh[key]));
      }
    },
    /** Highlights the winning spots, shows what each bet won, and animates the lost chips away. */
    settle(hit: string[], wins: Record<string, number>, lost = [...piles.keys()]): void {
      board.classList.add('settled');
      for (const key of hit) spotOf(key)?.classList.add('hit');
      for (const [key, amount] of Object.entries(wins))
        spotOf(key)?.append(
          el('span', { class: 'won', 'data-of': key }, `+${shortAmount(amount)}`),
        );
      for (const key of lost) {
        const chip = piles.get(key)?.chip;
        if (wins[key] || !chip) continue;
        chip.classList.add('lost');
        setTimeout(() => chip.remove(), reducedMotion() ? 0 : 600);
      }
    },
    /** Removes the marks of the last throw. */
    clear(): void {
      board.classList.remove('settled');
      for (const spot of board.querySelectorAll('.hit')) spot.classList.remove('hit');
      for (const tag of board.querySelectorAll('.won')) tag.remove();
    },
  };
}
