/*
 * Plays back cascades whose results are already decided; nothing here changes the outcome. Each
 * step is awaited in turn, because its cells are looked up by position and the grid must already
 * show the state left by the step before.
 */
import type { CascadeStep } from '../../../logic/slots/cascade.ts';
import { play } from '../../screens/slots/sounds.ts';
import { rollWin } from '../../screens/slots/win-roll.ts';
import { burst, floatAmount, lightMultiplier, lightPays, showCascade } from './effects.ts';
import { allCells, cellAt, fall } from './grid.ts';
import { inTempo, pause } from './state.ts';

/**
 * Shows a spin's cascades one after the other: the winning cells, their removal and the new cells.
 */
export async function replaySteps(steps: CascadeStep[]): Promise<void> {
  let won = 0;
  for (const [k, step] of steps.entries()) {
    won += step.total;
    await showWins(step, k, won);
    await removeWins(step);
  }
  lightMultiplier(-1);
}

async function showWins({ wins, mult }: CascadeStep, k: number, won: number): Promise<void> {
  // The index stops at 3, so the fifth cascade (k = 4) still lights the fourth plate.
  lightMultiplier(Math.min(k, 3));
  if (k > 0) showCascade(mult);
  // A cell that belongs to several wins appears once in the set.
  const hit = new Set(wins.flatMap(win => win.cells).map(cellAt));
  for (const cell of allCells()) cell.classList.add(hit.has(cell) ? 'hit' : 'dim');
  lightPays(wins.map(win => win.symbol));
  play('win_sound', true);
  wins.forEach(({ cells, amount }, i) => {
    // The amounts start 160 ms apart, so the third one appears after 320 ms.
    setTimeout(floatAmount, 160 * i, cells, amount);
  });
  rollWin(won, inTempo(700));
  await pause(900);
}

async function removeWins(step: CascadeStep): Promise<void> {
  play('line', true);
  for (const cell of step.removed) {
    cellAt(cell).classList.add('pop');
    burst(cell);
  }
  // The pop animation needs this time, because fall takes the cells out of the document.
  await pause(340);
  fall(step);
  await pause(460);
  lightPays([]);
  play('roll_stop_click', true);
  await pause(120);
}
