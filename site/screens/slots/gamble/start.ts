import type { BallReply } from '../../../../logic/portal/game-calls.ts';
import { scope } from '../../../base/scope.ts';
import { fmt } from '../../../base/text.ts';
import { autoOff } from '../auto.ts';
import { collect } from '../collect.ts';
import { config } from '../config.ts';
import { countCredit, syncCredit } from '../credit.ts';
import { msg } from '../message.ts';
import { FX } from '../particles.ts';
import { emit } from '../published-events.ts';
import { actions } from '../slot-actions.ts';
import { play } from '../sounds.ts';
import { player, S } from '../state.ts';
import { theme } from '../theme.ts';
import { showState, winWaits } from '../view.ts';
import { clearWins } from '../wins.ts';
import { openCards } from './overlay.ts';
import { GAMBLE_OVER, readStaked } from './staked.ts';

/**
 * Starts the gamble for the shown win: with a card, or with a falling ball in games that have one.
 */
export function startGamble(): void {
  if (!winWaits()) return;
  autoOff();
  clearWins();
  if (theme.plinkoGamble && scope.VeskPlinko) void dropBall();
  else openCards();
}

async function dropBall(): Promise<void> {
  S.phase = 'gamble';
  S.gStep = 0;
  FX.clear();
  showState();
  const outcome = await scope.VeskPlinko!.gamble({
    stake: S.win,
    max: config.maxGambleSteps,
    fmt,
    play,
    drop: async () => {
      const reply = (await actions().gamble(true)) as BallReply;
      emit('gamble', {
        result: reply.ok ? 'win' : 'lose',
        amount: reply.ok ? reply.win : reply.stake,
      });
      return reply;
    },
    half: async () => {
      const reply = await actions().half();
      countCredit(player.credit, 500);
      emit('balance', { credit: player.credit });
      return reply;
    },
    staked: readStaked,
  });
  if (outcome.over) {
    S.win = 0;
    S.phase = 'idle';
    syncCredit();
    msg(GAMBLE_OVER);
    showState();
    return;
  }
  S.win = outcome.win;
  collect({ paid: outcome.top });
  if (outcome.lost) msg('Bila a căzut la ×0. Ai pierdut câștigul.');
}
