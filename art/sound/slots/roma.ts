import { coin, reel } from '../table.ts';
import { body } from '../touch.ts';
import type { Slot } from './slot.ts';

/** A Roman arena before the fight: trumpets over timpani and marching drums. */
export const roma: Slot = {
  key: { root: 60, scale: [0, 2, 4, 5, 7, 9, 10] },
  roll_music: {
    loops: true,
    step: 125,
    score: `
      trumpet:           5! . 5 5 5 - 3 .   4! . 4 4 4 - 2 .   3! . 4 5 7 - 6 5   4 - 3 2 1 - . .
      horns< -1 -3dB:    1+5 - - - - - . .  0+4 - - - - - . .  1+5 - - - - - . .  0+4 - - - 1+5 - . .
      timpani -1 -4dB:   1! . 1 1 5 . 5 .   0! . 0 0 4 . 4 .   1! . 1 1 5 . 5 .   0! . 0 0 1 . 1 1
      orchestra> -9dB:   s . s s s . s .    s . s s s . s .    s . s s s . s .    s . s s s s s s`,
  },
  roll_stop_click: reel(body.table, body.clay(1650)),
  win_sound: {
    step: 90,
    score: `
      trumpet:           1 1 1 .   5! - - 5   8! - - -       - - . .
      trombone -1 -2dB:  1 1 1 .   3+5! - - 3+5  3+5+8! - - - - - . .
      timpani -1 -4dB:   1 1 1 .   5! . 5 5   1! 1 1 1       1 . . .
      orchestra -9dB:    s s s .   s . s s    x! . . .       . . . .`,
  },
  line: { step: 100, ring: 250, score: 'glockenspiel +1: 1+5! -' },
  count_sound: {
    loops: true,
    step: 80,
    score: `
      coin +3:           8! 10 12 10  8 10 12 14
      harp +1 -4dB:      8! 5 8 5     8 5 10 5`,
  },
  insert_coin: coin(3136),
  redblack: {
    loops: true,
    step: 140,
    score: `
      timpani -1:        1! . . 1 . 1 . .   1! . . 1 . 1 1 1
      tremolo< -4dB:     1+5 - - - - - - -  2+5 - - - - - - -
      orchestra> -8dB:   s s s s s s s s    s s s s s s s s`,
  },
};
