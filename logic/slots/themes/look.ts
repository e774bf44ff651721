import type { SlotTheme } from '../theme.ts';

// The metal of frames and signs, from its light edge over body and shade to the reflection below.
export const gold = ['#ffe9a8', '#e0a83c', '#8a5716', '#ffd98a'];
export const silver = ['#ffffff', '#b8c4d2', '#5a6678', '#e6eef6'];
export const copper = ['#f3bd7c', '#b9692a', '#542209', '#d98e45'];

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
