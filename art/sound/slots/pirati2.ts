import { coin, reel } from '../table.ts';
import { body } from '../touch.ts';
import type { Slot } from './slot.ts';

/** A shipwreck at night: a fiddle plays over low drums and a ship's bell. */
export const pirati2: Slot = {
  key: { root: 62, scale: [0, 2, 3, 5, 7, 9, 10] },
  roll_music: {
    loops: true,
    step: 112,
    score: `
      fiddle +1:         1! 3 5 3 1 3   2! 4 6 4 2 4   3! 5 7 5 3 5   4! 3 2 0 1 2
      pizzicato -4dB:    1 . 5 1 . 5    0 . 4 0 . 4    3 . 7 3 . 7    0 . 4 1 . 5
      bass -2 -4dB:      1 - . 1 - .    0 - . 0 - .    3 - . 3 - .    0 - . 1 - .
      taiko> -6dB:       1! . 5 1 . 5   1! . 5 1 . 5   1! . 5 1 . 5   1! . 5 1 5 5`,
  },
  roll_stop_click: reel(body.board, body.clay(1200)),
  win_sound: {
    step: 85,
    score: `
      fiddle +1:         1 3 5   8! - 7 8 9 10   12! - - -  - - . .
      horns -2dB:        . . .   1+5! - - 0+4 - -  1+5+8! - - - - - . .
      bells +1 -9dB:     . . .   8! . . . . .    8! . . .   . . . .
      taiko -4dB:        1 1 1   1! . 1 1 . 1    1! . . .   . . . .`,
  },
  line: { step: 100, ring: 260, score: 'bells +1: 5! -' },
  count_sound: {
    loops: true,
    step: 80,
    score: `
      coin +2:           8! 10 8 5   8 10 12 5
      pizzicato +1 -3dB: 8! 5 8 5    8 5 10 5`,
  },
  insert_coin: coin(2349),
  redblack: {
    loops: true,
    step: 155,
    score: `
      taiko:             1! . . . 1 .   1! . . . 1 1   1! . . . 1 .   1! . 1 . 1 1
      fiddle -5dB:       1 - - - - -    2 - - - - -    3 - - - - -    2 - - - - -
      bells -10dB:       8 . . . . .    . . . . . .    8 . . . . .    . . . . . .`,
  },
};
