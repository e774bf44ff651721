import { need } from '../../base/dom.ts';
import { restartAnimation } from '../../base/motion.ts';
import { middle } from '../../base/stage.ts';
import { fmt, setText } from '../../base/text.ts';
import { type ChipTable, chipPile, DICE_CHIPS } from './chips.ts';
import { fly } from './flight.ts';

/** Controls a circle on the felt that shows one of the player's bets, as chips and as a number. */
export function stakeSpot(id: string, chips: ChipTable = DICE_CHIPS) {
  const spot = need(id);
  const part = (name: string) => spot.querySelector(name) as HTMLElement;
  const pile = part('.stake');
  const value = part('b');
  let amount = 0;
  /**
   * Increases whenever the chips change, so that an animation can tell whether its bet is still on
   * the spot.
   */
  let bet = 0;

  function drawPile(on: boolean): void {
    bet += 1;
    pile.replaceChildren(...(on ? [chipPile(chips, amount)] : []));
  }

  /** Returns a copy of the pile, in the same size, that can fly across the stage. */
  function flyingPile(): HTMLElement {
    const moving = chipPile(chips, amount);
    moving.style.setProperty('--chip', getComputedStyle(pile).getPropertyValue('--chip'));
    return moving;
  }

  return {
    show(next: number, text = fmt(next)): void {
      setText(value, text);
      spot.classList.toggle('lit', next > 0);
      if (next === amount) return;
      amount = next;
      drawPile(false);
    },
    /** Shows the player's chips arriving on the spot. */
    arrive(): void {
      drawPile(true);
      restartAnimation(pile, 'arrives');
    },
    /** Animates a lost bet: the dealer takes the chips, but the amount stays readable. */
    lose(dealer: Element): void {
      if (amount === 0) return;
      const from = middle(pile);
      drawPile(false);
      void fly(flyingPile(), { from, to: middle(dealer), ms: 500, fade: true });
    },
    /** Animates a won bet: the dealer puts an equal pile next to the player's chips. */
    async win(dealer: Element): Promise<void> {
      if (amount === 0) return;
      const { x, y } = middle(pile);
      const won = bet;
      await fly(flyingPile(), { from: middle(dealer), to: { x: x + 48, y }, ms: 500 });
      if (bet === won) pile.append(chipPile(chips, amount));
    },
  };
}
