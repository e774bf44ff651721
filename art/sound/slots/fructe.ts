import { coin, reel } from '../table.ts';
import { body } from '../touch.ts';
import type { Slot } from './slot.ts';

/** An old fruit machine in a bar: upright piano, xylophone and a brushed kit. */
export const fructe: Slot = {
  key: { root: 67, scale: [0, 2, 4, 5, 7, 9, 11] },
  roll_music: {
    loops: true,
    step: 115,
    score: `
      xylophone +1:      5! . 6 5 3 . 5 .   6! . 8 6 4 . 6 .   9! . 8 7 5 . 7 .   8! . 5 3 5 6 7 .
      piano< -1 -3dB:    1 5 3+5 5 1 5 3+5 5  4 8 6+8 8 4 8 6+8 8  5 9 7+9 9 5 9 7+9 9  1 5 3+5 5 1 5 6 7
      bass -2 -5dB:      1 - . 1 5 - . 5    4 - . 4 8 - . 8    5 - . 5 2 - . 2    1 - . 1 5 - 6 7
      drums> -9dB:       k h s h k k s h    k h s h k k s h    k h s h k k s h    k h s h k s s s`,
  },
  roll_stop_click: reel(body.table, body.key),
  win_sound: {
    step: 80,
    score: `
      piano:             1+3 3+5 5+8 8+10  12! - - .  12 . 13 .   15! - - -  - - . .
      xylophone +1 -2dB: 1 3 5 8           10! - - .  10 . 11 .   12! 12 12 12  15 . . .
      brass -4dB:        . . . .           3+5+8! - - .  4+6+8 . 4+6+8 .  3+5+8! - - -  - - . .
      drums -9dB:        k . k .           k+x . . .  s . s .     k+x . . .  . . . .`,
  },
  line: { step: 90, ring: 220, score: 'xylophone +1: 5+8! -' },
  count_sound: {
    loops: true,
    step: 80,
    score: `
      coin +2:           8! 10 12 10  8 10 12 15
      xylophone +1 -5dB: 8! 5 8 5     8 5 10 5`,
  },
  insert_coin: coin(3136),
  redblack: {
    loops: true,
    step: 140,
    score: `
      pizzicato:         1 . 3 . 5 . 3 .   1 . 4 . 6 . 4 .   2 . 4 . 7 . 4 .
      piano +1 -5dB:     . . . 8 . . . 8   . . . 8 . . . 8   . . . 9 . . 9 9
      drums -8dB:        k . h . h . h .   k . h . h . h .   k . h . s . s s`,
  },
};
