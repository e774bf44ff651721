import { need } from '../../base/dom.ts';
import { replay } from '../../base/motion.ts';
import { middle } from '../../base/stage.ts';
import { fmt, setText } from '../../base/text.ts';
import { type ChipTable, chipPile, DICE_CHIPS } from './chips.ts';
import { fly } from './flight.ts';

/** A circle on the felt that holds one of the player's bets: chips, and the amount as a number. */
export function stakeSpot(id: string, chips: ChipTable = DICE_CHIPS) {
  const spot = need(id);
  const part = (name: string) => spot.querySelector(name) as HTMLElement;
  const pile = part('.stake');
  const value = part('b');
  let amount = 0;
  /** Changes with every bet, so that chips on their way know whether theirs still lies there. */
  let bet = 0;

  function lay(on: boolean): void {
    bet += 1;
    pile.replaceChildren(...(on ? [chipPile(chips, amount)] : []));
  }

  /** The same chips once more, as large as they lie here. */
  function chipsOnTheirWay(): HTMLElement {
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
      lay(false);
    },
    /** The chips come from the player. */
    arrive(): void {
      lay(true);
      replay(pile, 'arrives');
    },
    /** The dealer takes them; the amount stays to be read. */
    lose(dealer: Element): void {
      if (amount === 0) return;
      const from = middle(pile);
      lay(false);
      void fly(chipsOnTheirWay(), { from, to: middle(dealer), ms: 500, fade: true });
    },
    /** The dealer lays as many beside them. */
    async win(dealer: Element): Promise<void> {
      if (amount === 0) return;
      const { x, y } = middle(pile);
      const won = bet;
      await fly(chipsOnTheirWay(), { from: middle(dealer), to: { x: x + 48, y }, ms: 500 });
      if (bet === won) pile.append(chipPile(chips, amount));
    },
  };
}
