/*
 * Turns the events of the pinball table into large messages, floating texts, sounds and
 * vibrations. `showEvent` picks the handler by the event's `t` and runs it at once. The event
 * `over` has no handler here, and the types keep callers from passing it.
 */
import type { Sling } from '../../../logic/pinball/field.ts';
import { MODES } from '../../../logic/pinball/rules.ts';
import type { PinballEvent } from '../../../logic/pinball/table.ts';
import { fmt } from '../../base/text.ts';
import { addFloatingText, say } from './big-message.ts';
import { HAP, SND } from './effects.ts';

// Shows the events of the pinball table as messages, sounds and vibrations.

type EventHandlers = {
  /**
   * Gives every kind of event a handler with its own payload type, so a new kind doesn't compile
   * until `HANDLERS` covers it.
   */
  [T in PinballEvent['t']]: (event: Extract<PinballEvent, { t: T }>) => void;
};

/** Remaining seconds for which each slingshot stays lit. */
export const slingFlash: Record<Sling, number> = { slingL: 0, slingR: 0 };

/** Returns an event handler that plays the sound and the vibration of the same name. */
const soundAndVibration = (key: 'bump' | 'target' | 'roll' | 'ramp' | 'drain') => () => {
  SND[key]();
  HAP[key]();
};

/**
 * Without `ms`, the default duration of `say` applies. `SND.big` also vibrates.
 */
function fanfare(big: string, small: string, ms?: number): void {
  say(big, small, ms);
  SND.big();
}

const HANDLERS: Omit<EventHandlers, 'over'> = {
  ball: ({ ball }) => say(`BILA ${ball}`, ball === 1 ? 'Ține apăsat ca să tragi lansatorul' : ''),
  extraBall: () => say('BILĂ EXTRA', 'Aceeași bilă din nou', 1500),
  saved: () => say('BILĂ SALVATĂ', 'Mai încearcă!', 1500),
  pull: HAP.pull,
  launch({ power }) {
    SND.launch();
    HAP.launch(power);
  },
  serve: SND.launch,
  scored: ({ label, points }) => addFloatingText(label, points),
  sling({ id }) {
    // Set, not added, so that quick hits don't pile up.
    slingFlash[id] = 0.18;
    SND.sling();
    HAP.sling();
  },
  bumper: soundAndVibration('bump'),
  target: soundAndVibration('target'),
  letter: soundAndVibration('roll'),
  route: ({ points }) => fanfare('ROUTE 66!', `+${fmt(points)}`),
  bonusWord: ({ mult }) => fanfare(`BONUS ×${mult}`, 'Multiplicatorul de bonus a crescut'),
  extraWord: ({ ball }) =>
    ball ? fanfare('BILĂ EXTRA!', 'Mai ai o bilă la final') : fanfare('EXTRA', `+${fmt(100_000)}`),
  ramp: soundAndVibration('ramp'),
  jackpot: ({ ramp, points }) =>
    fanfare(ramp === 'L' ? 'JACKPOT!' : 'SUPER JACKPOT!', `+${fmt(points)}`, 2200),
  cruise: () => say('CRUISE MODE', '20 de secunde cu punctaj dublu', 2200),
  cruiseOver: () => addFloatingText('CRUISE MODE s-a terminat'),
  saucer({ lit }) {
    SND.ramp();
    // Only the first two steps are announced: `lit` 2 shows "2/3" with 1 to go, while 3 plays just
    // the sound.
    if (lit < 3) say(`MULTIBALL ${lit}/3`, `Încă ${3 - lit} pentru multiball`, 1500);
  },
  multiball: () => fanfare('MULTIBALL!', 'Rampele dau JACKPOT', 2400),
  multiballOver: () => say('MULTIBALL S-A TERMINAT', '', 1400),
  mission({ id }) {
    // Relies on `id` being in `MODES`; an unknown one would throw here.
    const { name, points } = MODES.find(each => each.id === id)!;
    // Delayed because `say` replaces the previous message; one shown at the same moment stays
    // visible for 300 ms first.
    setTimeout(() => say(name, `Misiune îndeplinită +${fmt(points)}`), 300);
  },
  drain: soundAndVibration('drain'),
  // A base of 12,000 with multiplier 3 shows 36,000 as the result.
  bonus: ({ base, mult }) => say(`BONUS ${fmt(base)} × ${mult}`, `= ${fmt(base * mult)}`, 2400),
};

/**
 * The cast is needed because TypeScript can't tell that the handler found under `event.t` accepts
 * this very event.
 */
export const showEvent = <E extends Exclude<PinballEvent, { t: 'over' }>>(event: E): void =>
  (HANDLERS[event.t] as (event: E) => void)(event);
