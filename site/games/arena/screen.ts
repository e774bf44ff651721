/*
 * Connects the question, the desks and the answers to the match screen. Each `render` stores the
 * state and the handle, plays the events' sounds and then redraws the three parts. A chosen answer
 * goes the other way, from the buttons to the server, using what the last `render` stored.
 */
import { need } from '../../base/dom.ts';
import { fmt, setText } from '../../base/text.ts';
import { answerPlates } from './options.ts';
import { contestants } from './players.ts';
import { questionBox } from './question.ts';
import type { ArenaState, ArenaUi } from './types.ts';

export function arenaScreen() {
  let S: ArenaState | undefined;
  let ui: ArenaUi | undefined;
  const question = questionBox();
  const players = contestants();
  const options = answerPlates(choice => void answer(choice));

  async function answer(choice: number): Promise<void> {
    // Nothing is sent before the first render, while another action is under way, by watchers,
    // outside a question or after an answer.
    if (!S || !ui || ui.sending() || S.me < 0 || S.game?.stage !== 'q' || S.game.mine >= 0) return;
    ui.play('answer');
    options.markChoice(choice);
    const reply = await ui.act({ type: 'answer', choice });
    // The choice was marked before the reply, so a refusal has to draw the buttons again from the
    // latest state.
    if (!reply.ok) options.show(S, ui.sending());
  }

  return {
    render(state: ArenaState, ev: ArenaState['ev'], handle: ArenaUi): void {
      S = state;
      ui = handle;
      for (const event of ev) {
        if (event.t === 'arena_start') setText(need('introSub'), `${event.total} întrebări`);
        if (event.t === 'question') ui.play('q');
        if (event.t === 'reveal' && S.me >= 0) {
          ui.play(event.gained[S.me] > 0 ? 'right' : 'wrong');
          players.showGains(event.gained, S);
        }
      }
      const { stake, seatsN, game } = S;
      const length = game ? ` · ${game.total} întrebări` : '';
      // The pot counts every seat: a stake of 50 with 4 seats gives 200.
      setText(need('tLimits'), `Miză ${fmt(stake)} · Pot ${fmt(stake * seatsN)}${length}`);
      question.show(S, ui.timeLeft());
      options.show(S, ui.sending());
      players.show(S);
    },
    tick: (state: ArenaState, handle: ArenaUi): void => question.tick(state, handle.timeLeft()),
  };
}
