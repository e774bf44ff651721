import type { SlotTheme } from '../theme.ts';
import { daciiLook, gold } from './look.ts';
import { common } from './symbols.ts';

export const templul: SlotTheme = {
  ...daciiLook,
  id: 'templul',
  name: 'Templul Pierdut',
  colors: {
    metal: gold,
    plate: ['#0e1c10', '#1a321c'],
    drum: ['#142a1a', '#6a8a5c', '#0c1a10'],
    glow: '#ffd84a',
    ink: '#08120a',
  },
  maxLines: 9,
  maxHold: 1,
  freeSpins: { 3: 10, 4: 10, 5: 10 },
  fsMultiplier: 2,
  symbols: common({
    exploratoare: 'Exploratoarea (wild)',
    calendar: 'Calendarul solar (scatter)',
    masca: 'Masca de aur',
    jaguar: 'Jaguarul',
    smarald: 'Smaraldul',
    papagal: 'Papagalul',
    a: 'Asul A',
    k: 'Regele K',
  }),
};
