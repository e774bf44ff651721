import { need } from '../base/dom.ts';
import { soundOn } from '../base/sound.ts';
import { VeskProfile } from './profile.ts';

/** Turns the player's sound off or on, for all games. */
export function switchSound(keep = VeskProfile.save): void {
  VeskProfile.get().sound = !soundOn();
  keep();
}

export function showSound(button: HTMLElement): void {
  button.classList.toggle('muted', !soundOn());
  button.setAttribute('aria-pressed', String(soundOn()));
}

/** Makes a button, the page's own by default, the switch of the player's sound. */
export function soundSwitch(button = need('btnSound'), keep?: () => void): void {
  button.addEventListener('click', () => {
    switchSound(keep);
    showSound(button);
  });
  showSound(button);
}
