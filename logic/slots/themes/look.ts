import type { SlotTheme } from '../theme.ts';

/** The drum that most games turn on, with pictures and sounds of their own. */
export const drum = {
  img: 'assets/img/',
  snd: 'assets/snd/',
  curve: 0.62,
  drum: { persp: 650, tilt: 1 },
} satisfies Partial<SlotTheme>;

/** The same drum with another game's sounds and the Dacians' gamble cards. */
export const borrowed = {
  ...drum,
  imgVer: 1,
  snd: '../dacii/assets/snd/',
  cardImg: '../dacii/assets/img/',
} satisfies Partial<SlotTheme>;

export const softLabels: SlotTheme['labels'] = {
  start: 'Start',
  stop: 'Stop',
  collect: 'Colectează',
  auto: 'Auto',
};
