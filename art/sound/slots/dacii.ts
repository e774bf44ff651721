import { coin, reel } from '../table.ts';
import { body } from '../touch.ts';
import type { Slot } from './slot.ts';

/** Music of a mountain village: hammered dulcimer and pan flute over a skin drum, in triplets. */
export const dacii: Slot = {
  key: { root: 62, scale: [0, 2, 3, 6, 7, 9, 10] }, // D, with the raised fourth of the old dances
  roll_music: {
    loops: true,
    step: 145,
    score: `
      panFlute +1:       5! - - 5 - 4  3 - 4 5 - -    4! - - 4 - 3   2 - 3 1 - -
      dulcimer< -3dB:    1! 5 8 10 8 5 1! 5 8 10 8 5  2! 6 9 11 9 6  1! 5 8 10 8 5
      bass -2 -5dB:      1 - . 5 - .   1 - . 5 - .    2 - . 6 - .    1 - . 5 - .
      taiko> +2 -6dB:    1! . . 5 . 5  1! . . 5 . .   1! . . 5 . 5   1! . 5 5 5 5`,
  },
  roll_stop_click: reel(body.table, body.board),
  win_sound: {
    step: 95,
    score: `
      trumpet:           1 . 1 1      5! - . 5   8! - - -    - - - .
      horns -1 -2dB:     1 . 1 1      5! - . 5   5+8! - - -  - - - .
      dulcimer< -5dB:    1+5+8 . . .  5+8 . . 5  8! 12 8 12  8 12 8 .
      taiko +1 -5dB:     1! . 1 1     1! . 1 1   1! . . .    . . . .`,
  },
  line: { step: 100, ring: 250, score: 'dulcimer +1: 1+5! -' },
  count_sound: {
    loops: true,
    step: 80,
    score: `
      coin +3:           8! 5 8 10  8 5 8 12
      dulcimer +1 -4dB:  8! 5 10 5  8 5 10 5`,
  },
  insert_coin: coin(3950),
  redblack: {
    loops: true,
    step: 150,
    score: `
      taiko +1:          1! . 1 .   . . . .  1! . 1 .   . . . .
      tremolo> -1 -4dB:  1+5 - - -  - - - -  2+6 - - -  - - - -
      dulcimer< -6dB:    8 . . 8    . . 8 .  9 . . 9    . . 9 .`,
  },
};
