import { loadSounds, playSound, tableSoundAt } from '../../base/sound.ts';

/** A table's own sound by its name alone, any other by its address below the site's top folder. */
const addressOf = (file: string): string => (file.includes('/') ? file : tableSoundAt(file));

/** Loads a screen's sounds and answers what plays one by its name. */
export function tableSounds(files: Record<string, string> = {}): (name: string) => void {
  loadSounds(Object.values(files).map(addressOf));
  return name => {
    if (files[name]) playSound(addressOf(files[name]));
  };
}
