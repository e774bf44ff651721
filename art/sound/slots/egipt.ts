import { coin, reel } from '../table.ts';
import { body } from '../touch.ts';
import type { Slot } from './slot.ts';

/** An Egyptian procession: oboe over harp and hand drums. */
export const egipt: Slot = {
  key: { root: 64, scale: [0, 1, 4, 5, 7, 8, 10] },
  roll_music: {
    loops: true,
    step: 125,
    score: `
      oboe:              5! - 6 5 4 3 2 -   3 - 4 3 2 - 1 -   5! - 6 7 8 - 7 6   5 4 3 2 1 - - -
      harp< -3dB:        1 5 8 5 1 5 8 5    2 6 9 6 2 6 9 6   1 5 8 5 1 5 8 5    2 6 9 6 1 5 8 5
      taiko -5dB:        1! . . 5 1 . 5 .   1! . . 5 1 . 5 5  1! . . 5 1 . 5 .   1! . 5 5 1 5 5 5
      woodblock> -11dB:  . . 1 . . . 1 .    . . 1 . . . 1 .   . . 1 . . . 1 .    . . 1 . . 1 1 .`,
  },
  roll_stop_click: reel(body.table, body.track),
  win_sound: {
    step: 90,
    score: `
      trumpet:           1 . 1 3   5! - 4 3     5! - - -    - - . .
      horns -1 -2dB:     1 . 1 1   3+5! - 2 1   1+3+5! - - - - - . .
      harp< -4dB:        1 3 5 8   10 12 . .    15! 12 10 8 15 . . .
      taiko -4dB:        1! . 1 1  1! . 1 1     1! . . .    . . . .`,
  },
  line: { step: 100, ring: 280, score: 'dulcimer +1: 5+8! -' },
  count_sound: {
    loops: true,
    step: 80,
    score: `
      coin +2:           8! 9 10 9  8 9 10 12
      harp +1 -4dB:      8! 5 9 5   8 5 10 5`,
  },
  insert_coin: coin(2637),
  redblack: {
    loops: true,
    step: 150,
    score: `
      taiko:             1! . . 5 . 5 . .   1! . . 5 . 5 5 .
      oboe -1 -5dB:      1 - - - - - 2 -    1 - - - - - - -
      tremolo> -1 -5dB:  1+5 - - - - - - -  2+6 - - - - - - -`,
  },
};
