import type { Key, Tune } from '../music.ts';
import type { Make } from '../wave.ts';

/** Each game has its key and its instruments, so that whatever sounds together agrees. */
export interface Slot {
  key: Key;
  roll_music: Tune;
  roll_stop_click: Make;
  win_sound: Tune;
  line: Tune;
  count_sound: Tune;
  insert_coin: Make;
  redblack: Tune;
}
