import { patch } from '../../../logic/base/patch.ts';
import type { SpinReply } from '../../../logic/slots/reel-game.ts';
import { wait } from '../../base/motion.ts';
import { scope } from '../../base/scope.ts';
import { fmt } from '../../base/text.ts';
import type { Tier } from './celebration-window.ts';
import { loadBacks } from './gamble/overlay.ts';
import { msg } from './message.ts';
import { showMeter } from './meter.ts';
import { FX } from './particles.ts';
import { emit } from './published-events.ts';
import { centreOf, reels } from './reels.ts';
import { play, stopSnd } from './sounds.ts';
import { S, totalBet } from './state.ts';
import { bigTier } from './tiers.ts';
import { rollWin } from './win-roll.ts';
import { clearWins, markCells, presentWins } from './wins.ts';

/**
 * Shows the result of a spin. Returns how to celebrate a big win, or undefined for an ordinary one.
 */
export async function presentResult(reply: SpinReply): Promise<Tier | undefined> {
  const { res, expanded } = reply;
  const { total, wins, scatter, jackpot } = res;
  if (res.plinko) await playPlinko(res);
  showMeter(reply);
  applyReply(reply);
  presentWins(res);
  showExpanded(expanded, total);
  if (jackpot)
    document.querySelector(`#jpBoard .${jackpot.name.toLowerCase()}`)?.classList.add('hitjp');
  if (total === 0) return undefined;

  loadBacks();
  const tier = jackpot ? { title: `JACKPOT ${jackpot.name}!`, look: 'mega' } : bigTier(total);
  if (S.inFS || !tier)
    rollWin(S.inFS ? S.fsWin : total, Math.min(1800, 400 + (total / totalBet()) * 60));
  emit('win', { amount: total, lines: wins.length, scatter: scatter?.count ?? 0 });
  return tier;
}

function applyReply(reply: SpinReply): void {
  const { grid, fsLeft, fsTotal, fsWin, fsCount, lines, bet } = reply;
  S.held.fill(false);
  // While the win of the last free spin is shown, the game still counts as being in its free spins.
  S.inFS = reply.inFS || reply.fsEnded;
  patch(S, { grid, fsLeft, fsWin, fsCount, fsTotal: fsTotal || S.fsTotal });
  if (S.inFS) patch(S, { fsLines: lines, fsBet: bet });
}

async function playPlinko({ plinko, scatter }: SpinReply['res']): Promise<void> {
  if (!plinko || !scope.VeskPlinko) return;
  clearWins();
  markCells(scatter?.cells ?? [], 18);
  play('win_sound');
  msg('BONUS PLINKO!', true);
  await wait(1300);
  await scope.VeskPlinko.play(plinko, { fmt, play, auto: S.auto });
  stopSnd('count_sound');
  clearWins();
}

function showExpanded(expanded: number[], total: number): void {
  for (const reel of expanded) {
    reels[reel].box.classList.add('expanded');
    FX.sparkle(...centreOf([reel, 1]), 24);
  }
  if (expanded.length === 0 || total > 0) return;
  const [one, many] = ['VACA SE ÎNTINDE PE TOATĂ ROLA!', 'VACILE SE ÎNTIND PE ROLE!'];
  msg(expanded.length > 1 ? many : one, true);
}
