import { el, need } from '../../base/dom.ts';
import { fmt, setText } from '../../base/text.ts';
import { toast } from '../../base/toast.ts';
import { ask, closeQuestion } from '../tables/question.ts';
import type { AnyState, MatchNet, TourneyCall } from './types.ts';

const TICK_MS = 250;
/** Time to read the result before the next table. */
const READ_MS = 3000;

interface Options<S> {
  net: MatchNet<S>;
  state(): S | null;
  show(state: S): void;
}

/** A tournament's table waits for whoever is still in a match: the player chooses which one to lose. */
export function tourneyCall<S extends AnyState>({ net, state, show }: Options<S>) {
  let table: TourneyCall['id'] | undefined;
  let timer: ReturnType<typeof setInterval> | undefined;
  const left = el('p');

  function over(): void {
    table = undefined;
    clearInterval(timer);
    // Another question may have taken its place.
    if (left.isConnected && !need('modal').hidden) closeQuestion();
  }

  /** The seat here is given up once the tournament's table has said yes. */
  async function go(id: TourneyCall['id']): Promise<void> {
    over();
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
    if (tourney) over();
  });

  return {
    ask({ id, waitMs = 0 }: TourneyCall): void {
      table = id;
      const until = Date.now() + waitMs;
      const tick = (): void => {
        const seconds = Math.ceil((until - Date.now()) / 1000);
        if (seconds <= 0) return over();
        const clock = `0:${String(seconds).padStart(2, '0')}`;
        setText(left, `Masa ta de turneu te mai așteaptă ${clock}.`);
      };
      const stake = `Dacă mergi acum, pierzi miza de ${fmt(state()?.stake)} pusă la această partidă.`;
      const fee = 'Dacă nu ajungi la timp, pierzi locul în turneu și taxa plătită.';
      ask('A ÎNCEPUT TURNEUL!', el('div', {}, left, el('p', {}, stake), el('p', {}, fee)), [
        ['RĂMÂN', 'gold'],
        ['MERG LA TURNEU', 'danger', () => void go(id)],
      ]);
      clearInterval(timer);
      timer = setInterval(tick, TICK_MS);
      tick();
    },
    /** Nothing is lost any more by going. */
    matchEnded(): void {
      if (table === undefined) return;
      setTimeout(go, READ_MS, table);
      over();
    },
  };
}
