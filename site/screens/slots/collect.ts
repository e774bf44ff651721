import { need } from '../../base/dom.ts';
import { middle } from '../../base/stage.ts';
import { fmt } from '../../base/text.ts';
import { countCredit, showCredit, syncCredit } from './credit.ts';
import { msg } from './message.ts';
import { FX } from './particles.ts';
import { emit } from './published-events.ts';
import { actions } from './slot-actions.ts';
import { availableCredit, player, S, totalBet } from './state.ts';
import { showState } from './view.ts';
import { clearWins } from './wins.ts';

function coinsFly(count: number): void {
  const [from, to] = ['winVal', 'credit'].map(id => middle(need(id)));
  FX.coinsTo(from.x, from.y, to.x, to.y, count);
}

const collected = (amount: number): string =>
  amount === 1 ? 'Ai colectat 1 credit.' : `Ai colectat ${fmt(amount)} credite.`;

/**
 * Moves the shown win to the credit. `paid` means that the server has already credited the win,
 * because a gamble has ended.
 */
export function collect({ paid = false } = {}): void {
  const amount = S.win;
  S.phase = 'idle';
  S.win = 0;
  if (amount === 0) {
    showState();
    return;
  }
  coinsFly(Math.min(40, 8 + Math.round((2 * amount) / totalBet())));
  const expected = availableCredit() + (paid ? 0 : amount);
  if (!paid) void request(amount);
  countCredit(expected, Math.min(1200, 300 + 4 * amount));
  msg(collected(amount));
  clearWins();
  emit('balance', { credit: player.credit });
  showState();
}

async function request(amount: number): Promise<void> {
  S.uncredited += amount;
  try {
    const { credited } = await actions().collect();
    S.uncredited = 0;
    if (S.phase !== 'idle') return;
    syncCredit();
    // If an earlier reply was lost, the server may have kept a smaller win than the one shown.
    if (credited !== amount) msg(collected(credited));
  } catch {
    // The win isn't lost: it is stored in the game, and the next spin collects it.
    if (S.phase !== 'idle') return;
    showCredit(player.credit);
    msg(`Câștigul de ${fmt(amount)} nu s-a încasat încă: îl primești la rotirea următoare.`);
  }
  showState();
}
