import type { SlotTheme } from '../theme.ts';
import { defaultLook, gold } from './look.ts';
import { common } from './symbols.ts';

export const atlantis: SlotTheme = {
  ...defaultLook,
  id: 'atlantis',
  name: 'Templul Atlantidei',
  colors: {
    metal: gold,
    plate: ['#05242c', '#0a3a44'],
    drum: ['#04222e', '#3f8f98', '#031a22'],
    glow: '#35e0d0',
    ink: '#02141a',
  },
  maxLines: 9,
  maxHold: 2,
  freeSpins: { 3: 12, 4: 12, 5: 12 },
  fsMultiplier: 2,
  symbols: common({
    trident: 'Tridentul (wild)',
    perla: 'Perla (scatter)',
    poseidon: 'Poseidon',
    amfora: 'Amfora',
    calut: 'Căluțul de mare',
    cristal: 'Cristalul',
    A: 'A',
    K: 'K',
  }),
};
