import { coin, reel } from '../table.ts';
import { body } from '../touch.ts';
import type { Slot } from './slot.ts';

/** An underwater mood: harp in waves, a celesta like bubbles, long soft strings. */
export const atlantis: Slot = {
  key: { root: 64, scale: [0, 2, 4, 6, 7, 9, 11] },
  roll_music: {
    loops: true,
    step: 120,
    score: `
      harp<:             1! 3 5 8 10 8 5 3   2! 4 6 9 11 9 6 4   1! 3 5 8 10 12 10 8  2! 4 6 9 11 13 11 9
      celesta> +1 -3dB:  8 - . . 7 . 5 .     6 - . . 4 . . .     8 - . . 10 . 12 .    11 - . 9 . . . .
      strings -7dB:      1+5 - - - - - - -   2+6 - - - - - - -   1+5 - - - - - - -    2+6 - - - - - - -
      bass -2 -8dB:      1 - - . 5 - . .     2 - - . 6 - . .     1 - - . 5 - . .      2 - - . 6 - 7 .`,
  },
  roll_stop_click: reel(body.felt, body.board),
  win_sound: {
    step: 65,
    score: `
      harp:              1 3 5 8 10 12 15 17   19! - - - - - - -   - - - - . . . .
      horns -1 -2dB:     . . . . . . . .       1+5! - - - 3+8 - - -  3+5+8! - - - - . . .
      celesta> +1 -5dB:  . . . . . . . .       8 . 10 . 12 . 11 .  15 . 12 . 15 . . .`,
  },
  line: { step: 100, ring: 300, score: 'celesta +1: 5+10! -' },
  count_sound: {
    loops: true,
    step: 85,
    score: `
      coin +2:           8! 9 10 12  8 9 10 11
      celesta +1 -4dB:   8! 5 10 5   8 5 11 5`,
  },
  insert_coin: coin(3729),
  redblack: {
    loops: true,
    step: 150,
    score: `
      tremolo -2dB:      1+5 - - - - - - -   2+6 - - - - - - -
      harp> -3dB:        1 . 5 . 8 . 5 .     2 . 6 . 9 . 6 .
      timpani -1 -4dB:   1! . . 1 . . . .    1! . . 1 . . 1 1`,
  },
};
