import { need } from '../base/dom.ts';
import { whenIdle } from '../base/idle.ts';
import { fmt, initial, setText } from '../base/text.ts';
import { VeskProfile } from '../player/profile.ts';
import { showSound } from '../player/sound-switch.ts';
import { bonusTick } from './bonus-button.ts';
import { allGames, isUnlocked } from './state.ts';

/**
 * `counting` is true while the credit is being counted up after a payment. Other updates don't
 * change the shown credit during that time.
 */
export const creditAnimation = { counting: false };

/**
 * Shows the credit. Long amounts get a smaller font, because they would cover the portal's name.
 */
export function showCredit(credit: number): void {
  const shown = fmt(credit);
  need('credit').style.setProperty('--length', String(shown.length));
  setText(need('credit'), shown);
}

/** Describes what the next level brings: a new game or, if all games are unlocked, a bonus. */
function nextLevel(): string {
  const { level } = VeskProfile.get();
  const ahead = allGames().filter(game => !isUnlocked(game));
  const next = ahead.sort((a, b) => a.level - b.level)[0];
  if (next) return `La nivelul ${next.level} se deblochează ${next.name}`;
  return `Nivelul ${level + 1} aduce bonus +${fmt(VeskProfile.progress().L.bonus)}`;
}

function showLevel(): void {
  const { level } = VeskProfile.get();
  const { ratio, spins, played, L: row } = VeskProfile.progress();
  for (const id of ['lvlNum', 'lvlNum2']) setText(need(id), level);
  for (const id of ['lvlFill', 'lvlFill2']) need(id).style.width = `${ratio * 100}%`;
  setText(need('lvlTitle'), `NIVELUL ${level}`);
  const last = !row.spins;
  const done = `${Math.min(spins, row.spins)}/${row.spins} rotiri`;
  const points = `${fmt(Math.min(played, row.played))}/${fmt(row.played)} puncte`;
  setText(need('lvlBar'), last ? 'NIVEL MAXIM' : `${done} · ${points}`);
  setText(need('nextLvl'), last ? 'Ai deblocat toate jocurile' : nextLevel());
}

/** Updates the player's name, credit, level and sound button. */
export function showPlayer(): void {
  const { credit, name } = VeskProfile.get();
  if (!creditAnimation.counting) showCredit(credit);
  const shown = (name || 'Jucător').replace(/[<>]/g, '');
  setText(need('userName'), shown.toLocaleUpperCase('ro'));
  setText(need('avatar'), shown ? initial(shown) : 'J');
  showLevel();
  showSound(need('btnSound'));
  whenIdle(bonusTick); // the first use of a time zone is slow
}
