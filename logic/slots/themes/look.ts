import type { SlotTheme } from '../theme.ts';

// Metal gradients for frames and signs: light edge, main colour, shadow and reflection.
export const gold = ['#ffe9a8', '#e0a83c', '#8a5716', '#ffd98a'];
export const silver = ['#ffffff', '#b8c4d2', '#5a6678', '#e6eef6'];
export const copper = ['#f3bd7c', '#b9692a', '#542209', '#d98e45'];

/** The appearance that most games share; pictures and sounds come from the game's own folder. */
export const defaultLook = {
  img: 'assets/img/',
  snd: 'assets/snd/',
  curve: 0.62,
  drum: { persp: 650, tilt: 1 },
} satisfies Partial<SlotTheme>;

/** Like `defaultLook`, but with the sounds and gamble cards of the game `dacii`. */
export const daciiLook = {
  ...defaultLook,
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
