import { coin, reel } from '../table.ts';
import { body } from '../touch.ts';
import type { Slot } from './slot.ts';

/** A vampire's castle: organ, plucked strings and a striking clock. */
export const vampir: Slot = {
  key: { root: 61, scale: [0, 2, 3, 5, 7, 8, 11] },
  roll_music: {
    loops: true,
    step: 118,
    score: `
      organ:             8! 7 8 9 8 7 6 5   6! 5 6 7 6 5 4 3   4! 3 4 5 6 - 5 4    5 - 7 - 9 - 7 -
      organ -1 -5dB:     1+5 - - - - - - -  1+4+6 - - - - - - -  2+4+6 - - - - - - -  2+5+7 - - - - - - -
      pizzicato< -4dB:   1 . 5 . 3 . 5 .    4 . 8 . 6 . 8 .    2 . 6 . 4 . 6 .     5 . 7 . 9 . 7 .
      taiko> -8dB:       1! . . . 1 . . .   1! . . . 1 . . .   1! . . . 1 . . .    1! . 1 . 1 . 1 .`,
  },
  roll_stop_click: reel(body.table, body.coin(1100, 60)),
  win_sound: {
    step: 85,
    score: `
      organ:             1 3 5 8   10! - 9 8   7 - 8! -  - - - - . .
      brass -3dB:        . . . .   1+3+5! - - - 2+5 - 1+5+8! - - - - - . .
      timpani -1 -4dB:   1 . . .   1! . 1 1    5 5 1! 1  1 1 . . . .
      bells -9dB:        . . . .   8 . . .     . . 8! .  . . . . . .`,
  },
  line: { step: 100, ring: 280, score: 'celesta +1: 3+8! -' },
  count_sound: {
    loops: true,
    step: 80,
    score: `
      coin +2:           8! 10 12 10  8 10 12 9
      celesta +1 -4dB:   8! 5 10 5    8 5 9 5`,
  },
  insert_coin: coin(3322),
  redblack: {
    loops: true,
    step: 155,
    score: `
      tremolo:           1+3 - - - - - - -   1+4 - - - - - - -   0+4 - - - - - - -
      woodblock> -6dB:   1 . . . 1 . . .     1 . . . 1 . . .     1 . . . 1 . . .
      organ -1 -5dB:     1 - - - - - - -     1 - - - - - - -     0 - - - - - - -`,
  },
};
