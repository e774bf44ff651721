import type { SlotTheme } from '../theme.ts';
import { defaultLook, silver } from './look.ts';
import { common } from './symbols.ts';

export const vampir: SlotTheme = {
  ...defaultLook,
  id: 'vampir',
  name: 'Castelul Vampirului',
  colors: {
    metal: silver,
    plate: ['#140810', '#2a0c18'],
    drum: ['#120818', '#5c4474', '#0c0410'],
    glow: '#ff4a3a',
    ink: '#0a040a',
  },
  maxLines: 9,
  maxHold: 2,
  freeSpins: { 3: 10, 4: 10, 5: 10 },
  fsMultiplier: 2,
  symbols: common({
    dracula: 'Dracula (wild)',
    castle: 'Castel (scatter)',
    vampiress: 'Vampira',
    bat: 'Liliac',
    book: 'Carte sfântă',
    water: 'Apă sfințită',
    garlic: 'Usturoi',
    stake: 'Țăruș',
  }),
};
