import { loadSounds, playSound, tableSoundAt } from '../../base/sound.ts';

/** Returns the path of a sound. A name without a slash is one of the table's own sounds. */
const addressOf = (file: string): string => (file.includes('/') ? file : tableSoundAt(file));

/** Loads a screen's sounds. Returns a function that plays one of them by its name. */
export function tableSounds(files: Record<string, string> = {}): (name: string) => void {
  loadSounds(Object.values(files).map(addressOf));
  return name => {
    if (files[name]) playSound(addressOf(files[name]));
  };
}
