/*
 * Connects the betting fields to the bet console and shows on them what happens to the bets.
 * Clicks go out through the place callback, while the console reports the bets back through
 * show(), which keeps a copy for later questions and animations. At the end of a round, settle()
 * marks the fields and clear() removes the marks again.
 */
import { type Coup, isReturned, isWon } from '../../../logic/casino/baccarat-coup.ts';
import { need } from '../../base/dom.ts';
import { restartAnimation } from '../../base/motion.ts';
import { rovingFocus } from '../../base/roving-focus.ts';
import { middle } from '../../base/stage.ts';
import { CASINO_CHIPS, chipColour, chipEl } from '../../screens/cards/chips.ts';
import { fly } from '../../screens/cards/flight.ts';
import type { Board } from '../../screens/casino/console.ts';
import { placedChips } from '../../screens/casino/placed-chips.ts';

const FLIGHT_MS = 260;
/** Number of chips that fly to each winning bet. */
const PAYOUT_CHIPS = 4;

export interface Zones extends Board {
  holds(key: string | undefined): boolean;
  /** Disables the betting fields while the cards are dealt. */
  lock(on: boolean): void;
  /**
   * Highlights winning bets and removes the chips of lost ones. With `now`, the payout is animated,
   * too.
   */
  settle(coup: Coup, now: boolean): void;
  clear(): void;
}

/** Controls the five betting fields. */
export function betZones(place: (key: string) => void): Zones {
  const zones = new Map(
    [...document.querySelectorAll<HTMLButtonElement>('#zones > .zone')].map(zone => [
      zone.dataset.key ?? '',
      zone,
    ]),
  );
  // Chips are centred on their field horizontally and sit 137 pixels below its top. An unknown key
  // gives no position.
  const chips = placedChips(need('zoneChips'), key => {
    const zone = zones.get(key);
    return zone && { x: zone.offsetLeft + zone.offsetWidth / 2, y: zone.offsetTop + 137 };
  });
  const enterAt = rovingFocus(need('zones'));
  // The player field is offered as the entry point at the first focus; after that, no particular
  // field is requested.
  let entry = zones.get('player');
  let placed: Record<string, number> = {};
  for (const [key, zone] of zones) zone.addEventListener('click', () => place(key));

  // The amount decides the colour of the flying chip.
  const send = (from: Element, to: Element, amount: number, delay = 0) =>
    fly(chipEl(chipColour(CASINO_CHIPS, amount)), {
      from: middle(from),
      to: middle(to),
      ms: FLIGHT_MS,
      delay,
    });

  return {
    focus() {
      enterAt(entry);
      entry = undefined;
    },
    // Tests for undefined, so a key with the amount 0 would still count as held.
    holds: key => key !== undefined && placed[key] !== undefined,
    lock(on) {
      for (const zone of zones.values()) zone.disabled = on;
    },
    show(bets) {
      // A copy, so later changes to the caller's object don't alter the amounts used by flash()
      // and settle().
      placed = { ...bets };
      chips.show(bets);
    },
    flash(keys) {
      // The chip flies from the one selected in the rack. If none is selected, the field just
      // flashes.
      const pile = document.querySelector('#rack [aria-checked=true]');
      for (const key of keys) {
        const zone = zones.get(key);
        if (!zone) continue;
        restartAnimation(zone, 'flash');
        if (pile) void send(pile, zone, placed[key] ?? 0);
      }
    },
    settle(coup, now) {
      // Returned bets keep their chips as well, since they aren't lost.
      chips.removeLost(key => isWon(key, coup) || isReturned(key, coup));
      for (const [key, zone] of zones) {
        zone.classList.toggle('won', isWon(key, coup));
        zone.classList.toggle('returned', isReturned(key, coup));
        // The marks above show every winning field, but chips fly just to those on which this
        // player has a bet.
        if (!now || !placed[key] || !isWon(key, coup)) continue;
        // The four chips leave after 300, 380, 460 and 540 ms, so the last one lands after about
        // 800 ms.
        for (let i = 0; i < PAYOUT_CHIPS; i++)
          void send(need('shoe'), zone, placed[key], 300 + 80 * i);
      }
    },
    clear() {
      // Chips and amounts stay as they are; show() is what replaces them.
      for (const zone of zones.values()) zone.classList.remove('won', 'returned', 'flash');
    },
  };
}
