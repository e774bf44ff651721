import { coin, reel } from '../table.ts';
import { body } from '../touch.ts';
import type { Slot } from './slot.ts';

/** Koto, shamisen and big drums, in a five-note scale. */
export const samurai: Slot = {
  key: { root: 64, scale: [0, 1, 5, 7, 8] },
  roll_music: {
    loops: true,
    step: 120,
    score: `
      koto:              6! . 7 6 5 . 4 .  3 . 4 5 4 . . .   6! . 7 6 8 . 7 .  6 . 5 4 5 . 6 .
      taiko +1 -3dB:     1! . 6 6 1! . 6 . 1! 6 . 6 1! . 6 6 1! . 6 6 1! . 6 . 1! 6 6 . 6 6 1! 1!
      shamisen> -1 -6dB: 1 . . . 4 . . .   3 . . . 4 . . .   1 . . . 4 . . .   3 . . . 4 . 4 .
      woodblock< -9dB:   . . . . 1 . . .   . . . . 1 . . .   . . . . 1 . . .   . . . . 1 . 1 .`,
  },
  roll_stop_click: reel(body.board, body.key),
  win_sound: {
    step: 45,
    score: `
      koto:              1 2 3 4 5 6 7 8   9+11! - - - - - - -  - - 9 - 11 - - -  - - - - - -
      shakuhachi -1dB:   . . . . . . . 7   6! - - - - - - -     - - - - - - - -   - - - . . .
      taiko +1 -3dB:     1! . . . 6 . 6 .  1! . . . . . . .     . . 6 . 1! . . .  . . . . . .`,
  },
  line: { step: 100, ring: 250, score: 'koto +1: 4+6! -' },
  count_sound: {
    loops: true,
    step: 80,
    score: `
      coin +2:           6! 4 6 8  6 4 6 9
      koto +1 -4dB:      6! 4 5 4  6 4 5 4`,
  },
  insert_coin: coin(2640),
  redblack: {
    loops: true,
    step: 160,
    score: `
      taiko +1:          1! . 1 . . . . .  1! . 1 . . . . .  1! . 1 . . . . .
      shakuhachi -4dB:   4 - - - - - 5 -   4 - - - - - - -   2 - - - 1 - - -
      woodblock< -8dB:   . . . . 1 . . .   . . . . 1 . . .   . . . . 1 . . .`,
  },
};
