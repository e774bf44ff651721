import { el, need } from '../../base/dom.ts';
import { NOTICE_MS } from '../../base/noticed.ts';
import { fmt, setText } from '../../base/text.ts';
import { toast } from '../../base/toast.ts';
import { ask, closeQuestion } from '../tables/question.ts';
import type { AnyState, MatchNet, SeatSummons } from './types.ts';

const TICK_MS = 250;
/** Time to read the result before the page switches to the tournament table. */
const READ_MS = 3000;

interface Options<S> {
  net: MatchNet<S>;
  state(): S | null;
  show(state: S): void;
}

/**
 * Handles a tournament that begins while the player is still in another match: the player chooses
 * which of the two to give up.
 */
export function seatSummons<S extends AnyState>({ net, state, show }: Options<S>) {
  let table: SeatSummons['id'] | undefined;
  let timer: ReturnType<typeof setInterval> | undefined;
  const left = el('p');

  function dismiss(): void {
    table = undefined;
    clearInterval(timer);
    // The window may show another question by now.
    if (left.isConnected && !need('modal').hidden) closeQuestion();
  }

  /**
   * Switches to the tournament table. The current seat is given up only after that has succeeded.
   */
  async function go(id: SeatSummons['id']): Promise<void> {
    dismiss();
    const { id: here, round = 0 } = state() ?? {};
    const reply = await net.watch(id);
    if (reply.ok && reply.state.me >= 0) {
      show(reply.state);
      if (here !== undefined) void net.leave({ id: here, round });
      return;
    }
    toast((!reply.ok && reply.error) || 'Masa ta de turneu nu te-a mai așteptat.', 4000);
    if (here === undefined) return;
    const back = await net.watch(here);
    if (back.ok) show(back.state);
  }

  net.on('left', ({ tourney }) => {
    if (tourney) dismiss();
  });

  return {
    ask({ id, waitMs = 0 }: SeatSummons): void {
      table = id;
      const until = Date.now() + waitMs;
      const tick = (): void => {
        const seconds = Math.ceil((until - Date.now()) / 1000);
        if (seconds <= 0) return dismiss();
        const clock = `0:${String(seconds).padStart(2, '0')}`;
        setText(left, `Masa ta de turneu te mai așteaptă ${clock}.`);
      };
      const stake = `Dacă mergi acum, pierzi miza de ${fmt(state()?.stake)} pusă la această partidă.`;
      const fee = 'Dacă nu ajungi la timp, pierzi locul în turneu și taxa plătită.';
      ask('A ÎNCEPUT TURNEUL!', el('div', {}, left, el('p', {}, stake), el('p', {}, fee)), [
        ['RĂMÂN', 'gold'],
        ['MERG LA TURNEU', 'danger', () => void go(id)],
      ]);
      // The question appears by itself. A press right after that was meant for the board, and must
      // not give up the match.
      need('mBtns').animate({ pointerEvents: ['none', 'none'] }, NOTICE_MS);
      clearInterval(timer);
      timer = setInterval(tick, TICK_MS);
      tick();
    },
    /**
     * Switches to the tournament table without asking, because the current match has ended and
     * can't be lost any more.
     */
    matchEnded(): void {
      if (table === undefined) return;
      setTimeout(go, READ_MS, table);
      dismiss();
    },
  };
}
