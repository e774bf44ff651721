import { unitsOf } from '../../../logic/casino/roulette-bets.ts';
import { byId } from '../../base/dom.ts';
import { fmt } from '../../base/text.ts';
import type { BetConsole } from '../../screens/casino/console.ts';
import { say } from '../../screens/casino/net.ts';
import type { RouletteBoard } from './board.ts';
import { rules } from './rules.ts';

/**
 * Sets up the buttons for announced bets such as "voisins du zéro": each places several chips that
 * cover a section of the wheel. The American wheel has none.
 */
export function announcedBets(bets: BetConsole, board: RouletteBoard) {
  const announced = Object.entries(rules.CALLS).flatMap(([id, bet]) => {
    const button = byId(id);
    if (!button) return [];
    const units = unitsOf(bet);
    const keys = bet.chips.map(([key]) => key);

    const place = (): void => {
      const refusal = bets.refusal();
      if (refusal) return say(refusal);
      const chip = bets.chip();
      const cost = units * chip;
      const price = `${units} × ${fmt(chip)}`;
      if (cost > bets.limitLeft())
        return say(`${bet.name} costă ${fmt(cost)} (${price}): depășește maximul mesei`);
      if (!bets.canAfford(cost)) return say('Credit insuficient');
      bets.placeChips(bet.chips.map(([key, chips]) => [key, chips * chip]));
      say(`${bet.name}: ${price} = ${fmt(cost)}`);
    };
    button.addEventListener('click', place);
    button.addEventListener('pointerenter', event => {
      if (event.pointerType === 'mouse') board.light(keys, true);
    });
    button.addEventListener('pointerleave', () => board.light(keys, false));
    return [{ button, units }];
  });

  return {
    /**
     * Marks the bets that can't be placed now. Their buttons can still be pressed and then say why.
     */
    refresh(): void {
      for (const { button, units } of announced) {
        const fits = units * bets.chip() <= bets.limitLeft();
        button.setAttribute('aria-disabled', String(Boolean(bets.refusal()) || !fits));
      }
    },
  };
}
