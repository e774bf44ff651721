import type { Key, Tune } from '../music.ts';
import type { Make } from '../wave.ts';

/** The sounds of one slot machine. They share a key, so that they harmonise when they overlap. */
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
