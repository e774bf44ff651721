import { coin, reel } from '../table.ts';
import { body } from '../touch.ts';
import type { Slot } from './slot.ts';

/** A graveyard: bassoon, a xylophone like rattling bones, slow drums. */
export const zombi: Slot = {
  key: { root: 66, scale: [0, 2, 3, 5, 7, 8, 10] },
  roll_music: {
    loops: true,
    step: 130,
    score: `
      bassoon -1:        1! . 1 3 . 3 5 .   4! . 3 2 . 0 1 .   1! . 1 3 . 3 6 .   5! . 4 2 . 3 1 .
      xylophone> -2dB:   . 8 . . 8 . . 10   . 9 . . 7 . . 8    . 8 . . 8 . . 13   12 11 10 9 . 7 8 .
      pizzicato< -1 -5dB: 1 . 5 . 1 . 5 .   0 . 4 . 0 . 4 .    1 . 5 . 1 . 5 .    2 . 5 . 1 . 5 .
      drums -7dB:        k . h . s . h h    k . h . s . h h    k . h . s . h h    k . h . s . s s`,
  },
  roll_stop_click: reel(body.felt, body.clay(900)),
  win_sound: {
    step: 90,
    score: `
      trombone -1:       1 . 3 .   5! - 4 5    8! - - -  - - . .
      horns -1 -3dB:     . . 1 .   1+3! - 0+4 1+3  1+3+5! - - - - - . .
      xylophone -3dB:    8 10 12 15  12 15 . .  15! 15 15 15 19 . . .
      timpani -1 -5dB:   1 . 1 .   1! . 1 1    1! . . .  . . . .`,
  },
  line: { step: 90, ring: 220, score: 'xylophone +1: 1+5! -' },
  count_sound: {
    loops: true,
    step: 82,
    score: `
      coin +2:           8! 10 8 12  8 10 8 11
      xylophone +1 -4dB: 8! 5 8 5    8 5 7 5`,
  },
  insert_coin: coin(2960),
  redblack: {
    loops: true,
    step: 160,
    score: `
      bassoon -1:        1 - - - 3 - 2 -     1 - - - 0 - 1 -
      tremolo> -4dB:     1+5 - - - - - - -   1+6 - - - - - - -
      woodblock -7dB:    1 . 1 . 1 . 1 .     1 . 1 . 1 . 1 1`,
  },
};
