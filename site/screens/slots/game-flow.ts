import { patch } from '../../../logic/base/patch.ts';
import type { Grid } from '../../../logic/slots/engine.ts';
import type { SlotView, SpinReply } from '../../../logic/slots/reel-game.ts';
import { wait } from '../../base/motion.ts';
import { retryUntilSuccess } from '../../base/retry.ts';
import { scope } from '../../base/scope.ts';
import { fmt } from '../../base/text.ts';
import { VeskProfile } from '../../player/profile.ts';
import { autoStep } from './auto.ts';
import { celebrate } from './celebration.ts';
import type { Tier } from './celebration-window.ts';
import { collect } from './collect.ts';
import { config } from './config.ts';
import { keepHistory } from './gamble/overlay.ts';
import { showLevelUp } from './level-up.ts';
import { msg, nextHint, showModal } from './message.ts';
import { paintMeter } from './meter.ts';
import { showGrid } from './reels.ts';
import { presentResult } from './result.ts';
import { actions } from './slot-actions.ts';
import { restoreStake } from './stake.ts';
import { S } from './state.ts';
import { theme } from './theme.ts';
import { bigTier } from './tiers.ts';
import { deductStake, showFailure, turnReels } from './turn-reels.ts';
import { canHold, showState } from './view.ts';
import { showWin } from './win-roll.ts';
import { clearWins } from './wins.ts';

// Controls the order of events: a spin, its result, free spins one after another, and auto-play.

let levelUp: SpinReply['levelUp'] = null;

export async function spin(): Promise<void> {
  if (S.phase !== 'idle') return;
  clearWins();
  const free = S.inFS && S.fsLeft > 0;
  if (!free && !deductStake()) return;
  const reply = await turnReels(free);
  if (!('grid' in reply)) {
    const unsure = free || reply.code === 'network' || reply.code === 'played_on';
    return showFailure(reply, unsure ? recover : undefined);
  }

  levelUp = reply.levelUp ?? levelUp;
  const tier = await presentResult(reply);
  if (S.inFS) return afterFreeSpin(reply);
  if (reply.win > 0) await afterWin(reply.win, tier);
  else afterLoss(reply.holdAllowed);
  if (!levelUp || hasContinued()) return;
  showLevelUp(levelUp, startAuto);
  levelUp = null;
}

/**
 * Returns whether the player has already started a spin or a gamble during the celebration. If so,
 * a new level is announced only after the next result.
 */
const hasContinued = (): boolean => S.phase === 'spinning' || S.phase === 'gamble';

async function afterWin(amount: number, tier?: Tier): Promise<void> {
  S.win = amount;
  S.phase = 'showing';
  msg(`CÂȘTIG ${fmt(amount)}! Colectează sau DUBLAJ`, true);
  showState();
  if (tier) {
    await wait(700);
    if (S.phase !== 'showing') return; // the player has collected the win meanwhile
    await celebrate(tier, amount);
  }
  autoStep(config.autoWinPause, () => S.phase === 'showing' && collectAndGoOn());
}

function afterLoss(holdAllowed: boolean): void {
  S.phase = 'idle';
  S.holdAllowed = holdAllowed && !S.auto;
  if (canHold()) nextHint('Nimic de data asta. Poți bloca role (HOLD) pentru rotirea următoare.');
  showState();
  autoStep(450, spin);
}

// ---------- Free spins, played automatically ----------

async function afterFreeSpin(reply: SpinReply): Promise<void> {
  const { trig, meterHit, res } = reply;
  const times = res.mult > 1 ? ` (×${res.mult})` : '';
  S.phase = 'idle';
  if (trig > 0) msg(`+${trig} ROTIRI GRATUITE!`, true);
  else if (res.total > 0) msg(`Câștig ${fmt(res.total)}${times}`, true);
  showState();
  if (trig > 0) {
    await wait(meterHit ? 1400 : 900);
    await celebrate({ title: freeSpinTitle(reply) }, `+${trig}`);
  }
  await wait(res.total > 0 ? 1500 : 700);
  if (S.fsLeft > 0) await spin();
  else await endFreeSpins();
}

function freeSpinTitle({ wasFS, trig, meterHit }: SpinReply): string {
  if (meterHit === trig) return theme.meter?.title ?? 'BONUS!';
  return wasFS ? 'ROTIRI EXTRA!' : 'ROTIRI GRATUITE!';
}

async function endFreeSpins(): Promise<void> {
  S.inFS = false;
  S.fsLeft = 0;
  clearWins();
  const won = S.fsWin;
  if (won === 0) {
    msg('Rotirile gratuite s-au terminat.');
    restoreStake();
    showState();
    autoStep(500, spin);
    return;
  }
  S.win = won;
  S.phase = 'showing';
  showWin(0);
  const over = celebrate({ title: 'TOTAL ROTIRI GRATUITE', look: bigTier(won)?.look }, won);
  restoreStake(); // free spins from an earlier visit had their own lines and bet
  showState();
  await over;
  msg(`CÂȘTIG ${fmt(won)}! Colectează sau DUBLAJ`, true);
  showState();
  if (S.auto) collectAndGoOn();
}

// ---------- Continuing a stored game ----------

/**
 * Reads the game's state from the server: it may have played the spin although its reply was lost,
 * or the player has played in another tab.
 */
async function recover(): Promise<void> {
  await VeskProfile.refresh(true);
  await resume();
}

let asked = 0;

/** Continues the game where the player left it, or where the connection was lost. */
export async function resume(): Promise<void> {
  const current = ++asked;
  const reply = await retryUntilSuccess(actions().state, error => {
    if (S.phase !== 'idle' || current !== asked) throw error;
  }).catch(() => null);
  if (!reply || S.phase !== 'idle') return; // the player has already started a spin
  const left = reply.session;
  restore(left);
  if (S.inFS && S.fsLeft > 0) offerFreeSpins();
  else if (left.win) {
    S.win = left.win;
    collect();
    msg(`Ai încasat câștigul rămas: ${fmt(left.win)}`, true);
  } else S.holdAllowed = Boolean(left.holdAllowed);
  showState();
}

/** Returns whether a stored grid can be shown; what the device has stored may be damaged. */
const isValidGrid = (grid: Grid): boolean =>
  grid.length === S.grid.length &&
  S.grid.every((reel, at) => reel.every((_, row) => theme.symbols[grid[at]?.[row]]));

function restore(left: SlotView): void {
  scope.GambleHint?.set(left.hint);
  if (theme.meter) paintMeter(left.meter ?? 0, left.meterMax ?? undefined);
  keepHistory(left.gHist ?? []);
  if (left.grid && isValidGrid(left.grid)) {
    S.grid = left.grid;
    showGrid(left.grid);
  }
  const { inFS = false, fsLeft = 0, fsTotal = 0, fsWin = 0, fsCount = 0 } = left;
  const { fsLines = 0, fsBet = 0 } = left;
  patch(S, { inFS, fsLeft, fsTotal, fsWin, fsCount, fsLines, fsBet });
  if (inFS) patch(S, { lines: fsLines || S.lines, bet: fsBet || S.bet });
  else restoreStake();
}

function offerFreeSpins(): void {
  const spins = S.fsLeft === 1 ? 'o rotire gratuită' : `${S.fsLeft} rotiri gratuite`;
  const text = `Mai ai ${spins} de jucat. Câștig până acum: ${fmt(S.fsWin)}.`;
  showModal('ROTIRI GRATUITE', text, 'CONTINUĂ', spin);
}

// ---------- Auto-play ----------

function collectAndGoOn(): void {
  collect();
  autoStep(500, () => !S.celebrating && spin());
}

/** Starts auto-play: collects the shown win and keeps spinning until something stops it. */
export function startAuto(message?: string): void {
  S.auto = true;
  if (message) msg(message, true);
  if (S.celebrating) return showState(); // auto-play continues when the celebration ends
  if (S.phase === 'showing') collect();
  showState();
  void spin();
}
