import { need } from '../base/dom.ts';
import { soundOn } from '../base/sound.ts';
import { VeskProfile } from './profile.ts';

/** Turns the sound of all games off or on. */
export function switchSound(keep = VeskProfile.save): void {
  VeskProfile.get().sound = !soundOn();
  keep();
}

export function showSound(button: HTMLElement): void {
  button.classList.toggle('muted', !soundOn());
  button.setAttribute('aria-pressed', String(soundOn()));
}

/** Makes a button, by default the page's sound button, turn the sound off and on. */
export function soundSwitch(button = need('btnSound'), keep?: () => void): void {
  button.addEventListener('click', () => {
    switchSound(keep);
    showSound(button);
  });
  showSound(button);
}
