import type { Sling } from '../../../logic/pinball/field.ts';
import { MODES } from '../../../logic/pinball/rules.ts';
import type { PinballEvent } from '../../../logic/pinball/table.ts';
import { fmt } from '../../base/text.ts';
import { pop, say } from './big-message.ts';
import { HAP, SND } from './effects.ts';

// Shows the events of the pinball table as messages, sounds and vibrations.

type Tell = {
  [T in PinballEvent['t']]: (event: Extract<PinballEvent, { t: T }>) => void;
};

/** Remaining seconds for which each slingshot stays lit. */
export const slingFlash: Record<Sling, number> = { slingL: 0, slingR: 0 };

/** Returns an event handler that plays the sound and the vibration of the same name. */
const both = (key: 'bump' | 'target' | 'roll' | 'ramp' | 'drain') => () => {
  SND[key]();
  HAP[key]();
};

function fanfare(big: string, small: string, ms?: number): void {
  say(big, small, ms);
  SND.big();
}

const TELL: Omit<Tell, 'over'> = {
  ball: ({ ball }) => say(`BILA ${ball}`, ball === 1 ? 'Ține apăsat ca să tragi lansatorul' : ''),
  extraBall: () => say('BILĂ EXTRA', 'Aceeași bilă din nou', 1500),
  saved: () => say('BILĂ SALVATĂ', 'Mai încearcă!', 1500),
  pull: HAP.pull,
  launch({ power }) {
    SND.launch();
    HAP.launch(power);
  },
  serve: SND.launch,
  scored: ({ label, points }) => pop(label, points),
  sling({ id }) {
    slingFlash[id] = 0.18;
    SND.sling();
    HAP.sling();
  },
  bumper: both('bump'),
  target: both('target'),
  letter: both('roll'),
  route: ({ points }) => fanfare('ROUTE 66!', `+${fmt(points)}`),
  bonusWord: ({ mult }) => fanfare(`BONUS ×${mult}`, 'Multiplicatorul de bonus a crescut'),
  extraWord: ({ ball }) =>
    ball ? fanfare('BILĂ EXTRA!', 'Mai ai o bilă la final') : fanfare('EXTRA', `+${fmt(100_000)}`),
  ramp: both('ramp'),
  jackpot: ({ ramp, points }) =>
    fanfare(ramp === 'L' ? 'JACKPOT!' : 'SUPER JACKPOT!', `+${fmt(points)}`, 2200),
  cruise: () => say('CRUISE MODE', '20 de secunde cu punctaj dublu', 2200),
  cruiseOver: () => pop('CRUISE MODE s-a terminat'),
  saucer({ lit }) {
    SND.ramp();
    if (lit < 3) say(`MULTIBALL ${lit}/3`, `Încă ${3 - lit} pentru multiball`, 1500);
  },
  multiball: () => fanfare('MULTIBALL!', 'Rampele dau JACKPOT', 2400),
  multiballOver: () => say('MULTIBALL S-A TERMINAT', '', 1400),
  mission({ id }) {
    const { name, points } = MODES.find(each => each.id === id)!;
    setTimeout(() => say(name, `Misiune îndeplinită +${fmt(points)}`), 300);
  },
  drain: both('drain'),
  bonus: ({ base, mult }) => say(`BONUS ${fmt(base)} × ${mult}`, `= ${fmt(base * mult)}`, 2400),
};

export const tell = <E extends Exclude<PinballEvent, { t: 'over' }>>(event: E): void =>
  (TELL[event.t] as (event: E) => void)(event);
