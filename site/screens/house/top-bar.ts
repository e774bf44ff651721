import { need } from '../../base/dom.ts';
import { goHome } from '../../base/leave.ts';
import { device } from '../../base/storage.ts';
import { fmt, setText } from '../../base/text.ts';
import { VeskProfile } from '../../player/profile.ts';

export const homeButton = (): void => need('btnHome').addEventListener('click', goHome);

/** The page's own sound button: switches the player's sound for all games. */
export function soundButton(): void {
  const button = need('btnSound');
  const prof = VeskProfile.get();
  const show = () => button.classList.toggle('muted', prof.sound === false);
  button.addEventListener('click', () => {
    prof.sound = prof.sound === false;
    VeskProfile.save();
    show();
  });
  show();
}

/** For games that keep a switch of their own, under this key; until it is used, the portal's counts. */
export function ownSoundButton(key: string): void {
  const button = need('btnSound');
  const player = VeskProfile.get();
  const chosen = device.read(key);
  if (chosen) player.sound = chosen !== '0';
  const show = () => {
    const on = player.sound !== false;
    button.classList.toggle('muted', !on);
    button.setAttribute('aria-pressed', String(on));
  };
  button.addEventListener('click', () => {
    player.sound = player.sound === false;
    device.write(key, player.sound ? '1' : '0');
    show();
  });
  show();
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
