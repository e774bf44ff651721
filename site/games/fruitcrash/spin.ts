/*
 * Runs a spin from the stake check to the payout, and repeats it during auto play. The server
 * decides the result; this code first shows the stake as deducted, then replays the reply and
 * finally counts up the credit. game.phase leaves idle before the request and returns only after
 * the payout or a failure, which keeps two spins from overlapping. A failed request stops auto
 * play and, once the message is closed, the player's state is read again to find out whether the
 * spin was played after all.
 */
import type { LevelUp } from '../../../logic/base/records.ts';
import { announce } from '../../base/announce.ts';
import { wait } from '../../base/motion.ts';
import { REACTION_MS } from '../../base/noticed.ts';
import { scope } from '../../base/scope.ts';
import { fmt } from '../../base/text.ts';
import { VeskProfile } from '../../player/profile.ts';
import { showCelebration } from '../../screens/slots/celebration-window.ts';
import { countCredit, showCredit, syncCredit } from '../../screens/slots/credit.ts';
import { showModal } from '../../screens/slots/message.ts';
import { emit } from '../../screens/slots/published-events.ts';
import { play } from '../../screens/slots/sounds.ts';
import { player } from '../../screens/slots/state.ts';
import { bigTier } from '../../screens/slots/tiers.ts';
import { rollWin, showWin } from '../../screens/slots/win-roll.ts';
import { nextCreditHint } from '../../shell/credit-hint.ts';
import { allowedBets, limitBet } from './bet.ts';
import { actions } from './cascade-actions.ts';
import { lightMultiplier } from './effects.ts';
import { showLastGrid, spinTo } from './grid.ts';
import { replaySteps } from './replay.ts';
import { game, inTempo, totalBet } from './state.ts';
import { paint, startAction } from './view.ts';

type Reply = Awaited<ReturnType<ReturnType<typeof actions>['spin']>>;
type Failure = { code?: string; message?: string };

/**
 * Holds the next automatic spin. setAuto clears it, so switching off cancels that spin and
 * switching on cannot leave two waiting.
 */
let timer: ReturnType<typeof setTimeout> | undefined;

export function setAuto(on: boolean): void {
  clearTimeout(timer);
  game.auto = on;
  paint();
  // If a spin is already running, this call returns at once, and the running spin schedules the
  // next one when it ends.
  if (on) void spin();
}

export async function spin(): Promise<void> {
  if (game.phase !== 'idle') return;
  // The bet must be limited before the stake is computed from it.
  limitBet();
  const stake = totalBet();
  if (player.credit < stake) {
    setAuto(false);
    const text = 'Nu ai destul credit pentru miza aleasă. Scade miza sau ia bonusul din meniu.';
    // If the credit still covers five lines at the lowest allowed bet, lowering the bet helps;
    // with a lowest bet of 1 that takes 5 credits. Below that, the hint about the next credit is
    // shown.
    if (player.credit >= 5 * allowedBets()[0]) showModal('CREDIT INSUFICIENT', text);
    else showModal('CREDIT EPUIZAT', nextCreditHint());
    return;
  }
  game.phase = 'spin';
  game.win = 0;
  showWin(0);
  lightMultiplier(-1);
  // Both values are taken before the request, since recover compares them with the refreshed
  // profile.
  const { spins, credit } = player;
  const left = credit - stake;
  showCredit(left);
  play('insert_coin');
  paint();

  // The catch turns a rejection into an ordinary value; the presence of steps then tells a reply
  // from a failure.
  const reply: Reply | Failure = await actions()
    .spin({ lines: 5, bet: game.bet })
    .catch((error: Failure) => error);
  if (!('steps' in reply)) return failed(reply, () => recover(spins, left));

  await spinTo(reply.start);
  await replaySteps(reply.steps);
  await pay(reply, stake);
  game.win = reply.credited;
  game.phase = 'idle';
  // A press as the spin ends must not buy another one before the player has seen the result.
  startAction.pause(REACTION_MS);
  paint();
  if (reply.levelUp) showLevelUp(reply.levelUp);
  else if (game.auto) timer = setTimeout(spin, inTempo(game.win > 0 ? 900 : 350));
}

function failed({ code, message }: Failure, next: () => void): void {
  game.phase = 'idle';
  // Puts back the amount shown before the stake was taken off the display.
  showCredit(player.credit);
  setAuto(false);
  const title = code === 'network' ? 'FĂRĂ CONEXIUNE' : 'ROTIRE ANULATĂ';
  showModal(title, message || 'Încearcă din nou.', 'OK', next);
}

/**
 * Reads the player's state again after a failed request. If the server has played the spin all the
 * same, shows its final grid and the win that was paid.
 */
async function recover(spins: number, left: number): Promise<void> {
  await VeskProfile.refresh(true);
  // An unchanged spin count means the spin was not recorded. If another spin has started
  // meanwhile, its display must not be disturbed.
  if (player.spins === spins || game.phase !== 'idle') return;
  void showLastGrid();
  // With a credit of 100 and a stake of 25, left is 75; a refreshed credit of 115 therefore means
  // a win of 40.
  const won = player.credit - left;
  if (won > 0) showModal('CÂȘTIG', `Ai încasat câștigul rămas: ${fmt(won)}`);
}

async function pay({ credited, steps }: Reply, stake: number): Promise<void> {
  if (credited === 0) return syncCredit();
  announce(`Câștig ${fmt(credited)}`);
  emit('win', { amount: credited, cascades: steps.length });
  const times = credited / stake;
  const tier = bigTier(credited, stake);
  if (tier) {
    // A win of 20 times the stake gives 1400 + 600 = 2000 ms; the cap of 3600 applies from about
    // 73 times.
    const ms = Math.min(3600, 1400 + 30 * times);
    await showCelebration({ ...tier, content: credited, ms, stayMs: game.auto ? 900 : 1600 });
  }
  rollWin(credited, 300);
  const ms = Math.min(1500, 400 + 40 * times);
  countCredit(player.credit, ms);
  // Keeps the spin from ending while the credit is still counting up.
  await wait(ms);
}

function showLevelUp({ level, bonus }: LevelUp): void {
  // Must be read before setAuto(false) clears it, so that closing the message can resume auto
  // play.
  const wasAuto = game.auto;
  setAuto(false);
  emit('levelup', { level, bonus });
  scope.VeskAds?.interstitial('levelup');
  limitBet();
  paint();
  const text = `Ai ajuns la nivelul ${level}. Bonus: +${fmt(bonus)} credite. Miza maximă este acum ${VeskProfile.maxBet()}.`;
  showModal('NIVEL NOU!', text, 'CONTINUĂ', () => {
    showCredit(player.credit);
    if (wasAuto) setAuto(true);
  });
}
