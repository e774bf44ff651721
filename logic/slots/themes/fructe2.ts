import type { SlotTheme } from '../theme.ts';
import { daciiLook, gold, softLabels } from './look.ts';
import { symbol } from './symbols.ts';

export const fructe2: SlotTheme = {
  ...daciiLook,
  id: 'fructe2',
  name: 'Zarodi zo Ver 2',
  colors: {
    metal: gold,
    plate: ['#220806', '#42100a'],
    drum: ['#1c0806', '#a85a34', '#140504'],
    glow: '#ff8a1c',
    ink: '#120302',
  },
  maxLines: 20,
  maxHold: 0,
  freeSpins: { 3: 10, 4: 12, 5: 15 },
  fsMultiplier: 2,
  wildReels: [1, 2, 3],
  meter: { sym: 'pasare', pts: 20, max: 1000, freeSpins: 10, title: 'CUFĂRUL DE FOC!' },
  symbols: [
    symbol('pasare', 'Pasărea de foc (wild)', 2, [0, 0, 0, 0], { wild: true }),
    symbol('coroana', 'Coroana de foc (bonus)', 1.3, [0, 2, 10, 50], { scatter: true }),
    symbol('rodie', 'Rodia de rubin', 4, [0, 36, 145, 580]),
    symbol('fruct', 'Fructul de aur', 5, [0, 30, 110, 440]),
    symbol('floare', 'Floarea de foc', 6, [0, 22, 75, 300]),
    symbol('mar', 'Mărul de lavă', 8, [0, 15, 45, 180]),
    symbol('pruna', 'Pruna de jar', 9, [0, 12, 36, 150]),
    symbol('zmeura', 'Zmeura de foc', 11, [0, 8, 22, 110]),
    symbol('portocala', 'Portocala de foc', 12, [2, 7, 22, 88]),
  ],
  snd: '../fructe/assets/snd/',
  curve: 0.66,
  geom: { RX: 256.9, RW: 282, RG: 0, RY: 258.7, CH: 191 },
  labels: softLabels,
};
