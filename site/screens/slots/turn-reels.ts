import type { SpinReply } from '../../../logic/slots/reel-game.ts';
import { scope } from '../../base/scope.ts';
import { nextCreditHint } from '../../shell/credit-hint.ts';
import { autoOff } from './auto.ts';
import { config } from './config.ts';
import { showCredit } from './credit.ts';
import { nextHint, showModal } from './message.ts';
import { emit } from './published-events.ts';
import { beginReels, runReels } from './reels.ts';
import { actions } from './slot-actions.ts';
import { play, stopSnd } from './sounds.ts';
import { limitStake } from './stake.ts';
import { availableCredit, player, S, totalBet } from './state.ts';
import { showState } from './view.ts';

export interface Failure {
  code?: string;
  message?: string;
}

/**
 * Deducts the stake from the displayed credit at once; the account's credit follows with the
 * server's reply. Returns false if the credit is too low.
 */
export function deductStake(): boolean {
  const left = availableCredit() - totalBet();
  if (left >= 0) {
    showCredit(left);
    play('insert_coin', true);
    return true;
  }
  autoOff();
  showState();
  if (player.credit >= config.bets[0])
    showModal('CREDIT INSUFICIENT', 'Scade pariul sau numărul de linii.');
  else showModal('CREDIT EPUIZAT', nextCreditHint());
  return false;
}

/**
 * Starts the reels at once and stops them when the server's reply arrives, however long that takes.
 * After a failure they stop on the symbols shown before.
 */
export async function turnReels(free: boolean): Promise<SpinReply | Failure> {
  const held = !free && S.held.includes(true) ? [...S.held] : null;
  S.phase = 'spinning';
  S.holdAllowed = false;
  nextHint(S.auto && !free ? 'AUTO SPIN · atinge START ca să oprești' : '');
  showState();
  play('roll_music');
  beginReels(held);

  const { lines, bet } = S;
  const request = free ? {} : { lines, bet, ...(held && { held }) };
  const reply: SpinReply | Failure = await actions()
    .spin(request)
    .catch((error: Failure) => error);
  if ('grid' in reply) {
    scope.GambleHint?.set(reply.hint);
    S.uncredited = 0;
    showCredit(reply.credit);
    emit('balance', { credit: player.credit });
    await runReels(reply.grid, reply.heldMask);
  } else {
    autoOff();
    showCredit(player.credit);
    await runReels(S.grid, held);
  }
  stopSnd('roll_music');
  return reply;
}

/** Ends a failed spin and shows why it failed. */
export function showFailure({ code, message }: Failure, next?: () => void): void {
  S.phase = 'idle';
  S.held.fill(false);
  if (code === 'bet_cap') limitStake();
  showState();
  // For these errors, the portal already covers the page with a message.
  if (code === 'maintenance' || code === 'banned') return;
  const title = code === 'network' ? 'FĂRĂ CONEXIUNE' : 'ROTIRE ANULATĂ';
  showModal(title, message || 'Încearcă din nou.', 'OK', next);
}
