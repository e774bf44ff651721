import type { BetOptions } from '../../../logic/poker/records.ts';
import { need } from '../../base/dom.ts';
import { followAction, NOTICE_MS, REACTION_MS } from '../../base/noticed.ts';
import { fmt, setText } from '../../base/text.ts';
import { type AdvanceChoice, advanceAction } from './betting.ts';
import type { PokerState } from './net.ts';

const BOXES: [AdvanceChoice, string][] = [
  ['fold', 'preFold'],
  ['call', 'preCall'],
  ['any', 'preAny'],
];

/** The checkboxes with which players choose their action before their turn. */
export function advanceActions() {
  const box = (id: string) => need<HTMLInputElement>(id);
  let price = 0;
  /**
   * Notices when CHECK becomes CALL because another player bets: a press right after that doesn't
   * count.
   */
  const call = followAction();
  /**
   * Notices when the checkboxes replace the raise panel: a press right after that doesn't count.
   */
  const position = followAction();
  let turn = '';

  const clear = (): void => {
    for (const [, id] of BOXES) box(id).checked = false;
  };
  for (const [, id] of BOXES) {
    // Unlike `change`, the event `click` has the time of the press.
    box(id).addEventListener('click', ({ timeStamp }) => {
      const isMeant =
        position.isNoticed(timeStamp) && (id !== 'preCall' || call.isNoticed(timeStamp));
      const on = box(id).checked && isMeant;
      clear();
      box(id).checked = on;
    });
  }

  return {
    /** Ignores presses that were meant for the raise panel, which a timeout has just closed. */
    panelClosed: (): void => position.pause(NOTICE_MS),
    /**
     * Shows the checkboxes while another player is thinking. A choice only counts for the player's
     * next turn.
     */
    show(S: PokerState): void {
      const me = S.seats[S.you];
      // At least one of these values changes with each turn of the player. So an old choice is
      // cleared even if the player missed that turn while disconnected.
      const next = [S.id, S.handNo, S.stage, me?.bet, me?.lastAction?.a].join();
      if (next !== turn) clear();
      turn = next;
      const playing = me?.inHand && !me.folded && !me.allin;
      const thinking = S.toAct >= 0 && S.toAct !== S.you && !S.result;
      const open = Boolean(playing) && thinking && !['showdown', 'draw'].includes(S.stage);
      const boxes = need('pre');
      const appears = Boolean(boxes.hidden);
      boxes.hidden = !open;
      if (!open || !me) return;
      const highest = Math.max(...S.seats.map(player => player?.bet ?? 0));
      const costs = Math.min(highest - me.bet, me.chips);
      // A call chosen in advance only counts for the amount that was shown.
      if (costs !== price) box('preCall').checked = false;
      price = costs;
      call.changeTo(String(costs), appears ? REACTION_MS : NOTICE_MS);
      setText(need('preCallTxt'), costs > 0 ? `CALL ${fmt(costs)}` : 'CHECK');
    },
    /** Returns the action that was chosen for this turn, if any, and clears the choice. */
    take(opts: BetOptions): string | undefined {
      const choice = BOXES.find(([, id]) => box(id).checked)?.[0];
      clear();
      return choice && advanceAction(choice, price, opts);
    },
  };
}
