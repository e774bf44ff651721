import { loadSounds, type Playing, playSound, soundOn } from '../../base/sound.ts';
import { switchSound } from '../../player/sound-switch.ts';
import { theme } from './theme.ts';

type SlotSound =
  | 'roll_music'
  | 'roll_stop_click'
  | 'win_sound'
  | 'line'
  | 'count_sound'
  | 'insert_coin'
  | 'redblack';

const LOOPS = new Set<SlotSound>(['roll_music', 'count_sound', 'redblack']);
const playing = new Map<SlotSound, Playing>();
const PAUSED: Playing = { stop() {} };

const address = (name: SlotSound): string => `games/${theme.id}/${theme.snd}${name}.mp3`;

export const loadSlotSounds = (names: SlotSound[]): void => loadSounds(names.map(address));

/**
 * Plays a sound. With `fresh`, it may overlap with itself; otherwise it starts again. Loops never
 * overlap with themselves.
 */
export function play(name: SlotSound, fresh = false): void {
  const loop = LOOPS.has(name);
  if (fresh && !loop) {
    playSound(address(name));
    return;
  }
  stopSnd(name);
  playing.set(name, loop && document.hidden ? PAUSED : playSound(address(name), { loop }));
}

// Pauses loops in a background tab: the reels stand still there, so their music would never end.
document.addEventListener('visibilitychange', () => {
  for (const [name, sound] of playing) {
    if (!LOOPS.has(name)) continue;
    sound.stop();
    playing.set(name, document.hidden ? PAUSED : playSound(address(name), { loop: true }));
  }
});

export function stopSnd(name: SlotSound): void {
  playing.get(name)?.stop();
  playing.delete(name);
}

export function silence(): void {
  for (const name of [...playing.keys()]) stopSnd(name);
}

/**
 * Switches the player's sound off or on. Switching it off also stops the sounds that are playing.
 */
export function flipSound(): void {
  switchSound();
  if (!soundOn()) silence();
}
