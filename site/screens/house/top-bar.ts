import { need } from '../../base/dom.ts';
import { goHome } from '../../base/leave.ts';
import { soundOn } from '../../base/sound.ts';
import { device } from '../../base/storage.ts';
import { fmt, setText } from '../../base/text.ts';
import { VeskProfile } from '../../player/profile.ts';
import { soundSwitch } from '../../player/sound-switch.ts';

export const homeButton = (): void => need('btnHome').addEventListener('click', goHome);

/** For games that keep a switch of their own, under this key; until it is used, the portal's counts. */
export function ownSoundButton(key: string): void {
  const chosen = device.read(key);
  if (chosen) VeskProfile.get().sound = chosen !== '0';
  soundSwitch(need('btnSound'), () => device.write(key, soundOn() ? '1' : '0'));
}

/** The info button and the window with rules and pays that it opens. */
export function rulesWindow(opener = 'btnInfo'): HTMLElement {
  const rules = need('info');
  const button = need(opener);
  for (const name of ['title', 'aria-label']) button.setAttribute(name, 'Reguli și plăți');
  button.addEventListener('click', () => {
    rules.hidden = false;
  });
  need('infoClose').addEventListener('click', () => {
    rules.hidden = true;
  });
  return rules;
}

/** The line under the bar's title: what the player's level allows. */
export function showLevel(most = 0): void {
  setText(need('lvlTxt'), `Nivel ${VeskProfile.get().level} · pariu maxim ${fmt(most)}`);
}
