import { loadSounds, playSound } from '../../../base/sound.ts';

const SOUNDS = {
  flip: 'games/poker/assets/snd/flip.mp3',
  big: 'games/poker/assets/snd/win.mp3',
  hold: 'games/fructe/assets/snd/roll_stop_click.mp3',
  coin: 'games/fructe/assets/snd/insert_coin.mp3',
  win: 'games/fructe/assets/snd/win_sound.mp3',
  count: 'games/fructe/assets/snd/count_sound.mp3',
  rb: 'games/fructe/assets/snd/redblack.mp3',
};

type MachineSound = keyof typeof SOUNDS;

export const loadMachineSounds = (): void => loadSounds(Object.values(SOUNDS));
export const sound = (name: MachineSound): void => void playSound(SOUNDS[name]);
