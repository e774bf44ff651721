import { byId, need } from '../../base/dom.ts';
import { soundOn } from '../../base/sound.ts';
import { device } from '../../base/storage.ts';
import { fmt, setText } from '../../base/text.ts';
import { VeskProfile } from '../../player/profile.ts';
import { soundSwitch } from '../../player/sound-switch.ts';

/**
 * Connects the sound button of a game that stores its own sound setting under `key`. Until the
 * player uses the button, the portal's setting applies.
 */
export function ownSoundButton(key: string): void {
  const chosen = device.read(key);
  if (chosen) VeskProfile.get().sound = chosen !== '0';
  soundSwitch(need('btnSound'), () => device.write(key, soundOn() ? '1' : '0'));
}

/** Connects the page's info button to the window with rules and payouts. */
export function rulesWindow(): void {
  const rules = need('info');
  const button = byId('btnInfo') ?? need('btnRules');
  for (const name of ['title', 'aria-label']) button.setAttribute(name, 'Reguli și plăți');
  button.addEventListener('click', () => {
    rules.hidden = false;
  });
  need('infoClose').addEventListener('click', () => {
    rules.hidden = true;
  });
}

/** Shows the player's level and maximum bet below the title of the top bar. */
export function showLevel(most = 0): void {
  setText(need('lvlTxt'), `Nivel ${VeskProfile.get().level} · pariu maxim ${fmt(most)}`);
}
