/*
 * Fills the level plate from the player's profile: the level, a progress bar and the counts still
 * needed.
 */
import { need } from '../../base/dom.ts';
import { fmt, setText } from '../../base/text.ts';
import { VeskProfile } from '../../player/profile.ts';
import { player } from './state.ts';
import { theme } from './theme.ts';

/** Shows the player's level and the progress towards the next one. */
export function showLevel(): void {
  const { ratio, spins, played, L } = VeskProfile.progress();
  setText(need('lvlNum'), player.level);
  setText(need('lvlGame'), `NIVEL ${player.level} · ${theme.name}`);
  need('lvlFill').style.width = `${ratio * 100}%`;
  // Counts stop at their goal: 120 of 100 spins reads 100/100 while points are still missing.
  const way = `${Math.min(spins, L.spins)}/${L.spins} rotiri · ${fmt(Math.min(played, L.played))}/${fmt(L.played)} puncte`;
  setText(need('lvlTxt'), L.spins ? way : 'Nivel maxim');
}
