/*
 * Brings the page's controls in line with the shared `game` state and the allowed bets. It reads
 * that state without changing it, so code that changes the phase, bet, win or a switch has to call
 * `paint` afterwards for the page to follow.
 */
import { need } from '../../base/dom.ts';
import { followAction } from '../../base/noticed.ts';
import { setInRound } from '../../base/round.ts';
import { fmt, setText } from '../../base/text.ts';
import { showSound } from '../../player/sound-switch.ts';
import { showLevel } from '../../screens/slots/level-plate.ts';
import { allowedBets } from './bet.ts';
import { game, totalBet } from './state.ts';

const button = (id: string) => need<HTMLButtonElement>(id);

function toggle(id: string, on: boolean): void {
  button(id).classList.toggle('on', on);
  button(id).setAttribute('aria-pressed', String(on));
}

/** START also ends auto-play; a second press then must not start a spin. */
export const startAction = followAction();

export function paint(): void {
  const idle = game.phase === 'idle';
  const bets = allowedBets();
  setText(need('betVal'), fmt(totalBet()));
  button('betDn').disabled = !idle || game.auto || game.bet <= bets[0];
  // An empty list of bets gives 0, which a positive bet has already reached, so the button is then
  // disabled.
  button('betUp').disabled = !idle || game.auto || game.bet >= (bets.at(-1) ?? 0);
  button('btnStart').disabled = !idle && !game.auto;
  button('btnStart').classList.toggle('auto', game.auto);
  startAction.changeTo(String(game.auto));
  toggle('btnAuto', game.auto);
  toggle('btnTurbo', game.turbo);
  for (const id of ['btnSound', 'fcGear']) showSound(button(id));
  need('winBox').classList.toggle('on', idle && game.win > 0);
  showLevel();
  // Auto-play counts as being in a round even while the phase is idle between two spins.
  setInRound(!idle || game.auto);
}
