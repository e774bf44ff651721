import { byId } from '../../base/dom.ts';
import { fmt } from '../../base/text.ts';
import { toast } from '../../base/toast.ts';
import { rules } from './rules.ts';

const say = (text: string): void => toast(text, 2200);

interface Table {
  /** Says why no bet can be placed now; nothing when it can. */
  refusal(): string | undefined;
  chip(): number;
  maxBet(): number;
  total(): number;
  affords(more: number): boolean;
  place(bets: [key: string, amount: number][]): void;
  light(keys: string[], on: boolean): void;
}

/** Bets on a part of the wheel: several chips with one press. The American wheel has none. */
export function announcedBets(table: Table) {
  const calls = Object.entries(rules.CALLS).flatMap(([id, call]) => {
    const button = byId(id);
    if (!button) return [];
    const units = call.chips.reduce((sum, [, chips]) => sum + chips, 0);
    const keys = call.chips.map(([key]) => key);

    const place = (): void => {
      const refusal = table.refusal();
      if (refusal) return say(refusal);
      const chip = table.chip();
      const cost = units * chip;
      const price = `${units} × ${fmt(chip)}`;
      if (table.total() + cost > table.maxBet())
        return say(`${call.name} costă ${fmt(cost)} (${price}): depășește maximul mesei`);
      if (!table.affords(cost)) return say('Credit insuficient');
      table.place(call.chips.map(([key, chips]) => [key, chips * chip]));
      say(`${call.name}: ${price} = ${fmt(cost)}`);
    };
    button.addEventListener('click', place);
    button.addEventListener('pointerenter', event => {
      if (event.pointerType === 'mouse') table.light(keys, true);
    });
    button.addEventListener('pointerleave', () => table.light(keys, false));
    return [{ button, units }];
  });

  return {
    /** What cannot be placed looks so, but can be pressed: it then says why. */
    refresh(): void {
      for (const { button, units } of calls) {
        const fits = table.total() + units * table.chip() <= table.maxBet();
        button.setAttribute('aria-disabled', String(Boolean(table.refusal()) || !fits));
      }
    },
  };
}
