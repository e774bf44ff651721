import { coin, reel } from '../table.ts';
import { body } from '../touch.ts';
import type { Slot } from './slot.ts';

/** A sea shanty in six-eight time: accordion, and drums like boots on the planks. */
export const pirati: Slot = {
  key: { root: 69, scale: [0, 2, 3, 5, 7, 9, 10] },
  roll_music: {
    loops: true,
    step: 125,
    score: `
      accordion:         1! - 1 2 - 3   5! - 4 3 - 2   3! - 2 1 - 0   1! - - 1 2 3
      dulcimer< -1 -5dB: 1 5 8 5 8 5    1 5 8 5 8 5    0 4 7 4 7 4    1 5 8 5 8 5
      bass -2 -4dB:      1 - . 5 - .    1 - . 5 - .    0 - . 4 - .    1 - . 5 - .
      drums> -8dB:       k . . s . .    k . . s . .    k . . s . .    k . . s . s`,
  },
  roll_stop_click: reel(body.board, body.table),
  win_sound: {
    step: 95,
    score: `
      brass -1:          5 . 5   8! - 7 8 - 10   12! - - -  - - .
      accordion -2dB:    1+3 . 1+3  1+5! - 0+4 1+5 - 3+7  1+5+8! - - - - - .
      bells +1 -10dB:    . . .   8 . . . . .     8! . . .   . . .
      taiko -5dB:        1 . 1   1! . 1 1 . 1    1! . . .   . . .`,
  },
  line: { step: 100, ring: 250, score: 'bells +1: 1! -' },
  count_sound: {
    loops: true,
    step: 80,
    score: `
      coin +2:           8! 5 8 10  8 5 8 12
      dulcimer -4dB:     8! 5 10 5  8 5 10 5`,
  },
  insert_coin: coin(3520),
  redblack: {
    loops: true,
    step: 150,
    score: `
      taiko +1:          1! . . 1 . .   1! . . 1 . 1   1! . . 1 . .   1! . 1 1 1 1
      accordion -1 -4dB: 1+5 - - - - -  0+4 - - - - -  1+5 - - - - -  2+4 - - - - -
      bells -11dB:       8 . . . . .    . . . . . .    8 . . . . .    . . . . . .`,
  },
};
