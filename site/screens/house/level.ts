import { need } from '../../base/dom.ts';
import { fmt, setText } from '../../base/text.ts';
import { VeskProfile } from '../../player/profile.ts';

/** The line under the bar's title: what the player's level allows. */
export function showLevel(most = 0): void {
  setText(need('lvlTxt'), `Nivel ${VeskProfile.get().level} · pariu maxim ${fmt(most)}`);
}
