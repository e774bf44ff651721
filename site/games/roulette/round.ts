import { el, need } from '../../base/dom.ts';
import { loadSounds, playSound, tableSound } from '../../base/sound.ts';
import { fmt } from '../../base/text.ts';
import { toast } from '../../base/toast.ts';
import type { RoundDisplay } from '../../screens/casino/bet-table.ts';
import type { BetConsole } from '../../screens/casino/console.ts';
import { celebrate } from '../../screens/casino/great-win.ts';
import { say } from '../../screens/casino/net.ts';
import { showWinners } from '../../screens/casino/players.ts';
import type { RouletteBoard } from './board.ts';
import type { View } from './net.ts';
import { rules } from './rules.ts';
import { COLOUR_NAMES, type Wheel, type WheelEvents } from './wheel.ts';

const sound = (name: string): string => `games/roulette/assets/snd/${name}.mp3`;

const named = (n: number): string => `${rules.label(n)} ${COLOUR_NAMES[rules.color(n)]}`;

/** Returns a number as a coloured disc, as the list of previous numbers shows it. */
export const disc = (n: number): HTMLElement =>
  el('i', { class: `disc ${rules.color(n)}` }, rules.label(n));

/** Shows a round on the screen, from the ball's start to the winning number and the winners. */
export function rouletteRound(
  bets: BetConsole,
  board: RouletteBoard,
  makeWheel: (events: WheelEvents) => Wheel,
): RoundDisplay<View> {
  let V: View | undefined;
  /** Number of the round whose ball is on the wheel; -1 if there is none. */
  let ballOf = -1;

  const wheel = makeWheel({
    landed(n) {
      // In a background tab this may be called late, when the next round's bets are already open.
      if (V?.phase === 'betting') return;
      wheel.showResult(n);
      board.win(n);
    },
  });
  loadSounds(['closed', 'nomorebets', 'iuhu', 'roll'].map(sound));

  function startBall(round: number, ran = 0): void {
    if (ballOf === round && wheel.started()) return;
    ballOf = round;
    wheel.start(ran);
  }

  function onEvent({ t }: View['ev'][number], view: View): void {
    if (t === 'spin') {
      startBall(view.round);
      if (view.you && view.betsOpen) say('Bila s-a pornit · mai poți paria câteva secunde');
    } else if (t === 'nomore') {
      playSound(sound('closed'));
      playSound(sound('nomorebets'));
      if (view.result) wheel.aim(view.result.n);
    } else if (t === 'result') settle(view);
  }

  /**
   * Shows the present state of the ball to a player who joins or reconnects in the middle of a
   * round.
   */
  function catchUp({ phase, round, timeLeft, spinMs, result, ev }: View): void {
    if (phase === 'spinning') {
      startBall(round, Math.max(0, spinMs - timeLeft));
      if (result) wheel.aim(result.n);
    } else if (phase === 'result' && result && !ev.some(({ t }) => t === 'result')) {
      // If the connection was lost during the round, its ball may still be running without a
      // target.
      if (ballOf === round && wheel.aimed()) return;
      ballOf = round;
      wheel.placeBall(result.n);
    }
  }

  function settle({ result, myWon, winners }: View): void {
    if (!result) return;
    const { n } = result;
    const { stake } = bets;
    board.sweep(n);
    const showOutcome = (): void => {
      if (myWon > 0) {
        tableSound('win');
        playSound(sound('iuhu'));
        toast(`${named(n)} · ai câștigat ${fmt(myWon)}!`, 3500);
        void celebrate(myWon, stake);
      } else if (stake > 0) toast(`${named(n)} · ai pierdut ${fmt(stake)}`, 3000);
      showWinners(winners);
    };
    setTimeout(showOutcome, wheel.landed() ? 0 : 600);
  }

  return {
    clear() {
      wheel.hideResult();
      board.win();
    },
    follow(view) {
      // Each table counts its own rounds, so the same round number at another table means another
      // round.
      if (V?.id !== view.id) ballOf = -1;
      V = view;
      wheel.setBetsOpen(view.phase === 'betting');
      need('hist').replaceChildren(...view.history.map(disc));
      for (const event of view.ev) onEvent(event, view);
      catchUp(view);
    },
    phase({ phase, result, betsOpen, you, closeLeft, lateMs }) {
      if (phase === 'result' && result)
        return { text: `A IEȘIT ${named(result.n)}`, look: 'closed' };
      if (!betsOpen) return { text: 'NU SE MAI PARIAZĂ', look: 'closed' };
      const text = you ? 'ULTIMELE PARIURI' : 'BILA SE ÎNVÂRTE';
      return { text, leftMs: closeLeft, totalMs: lateMs || 4000, look: 'late' };
    },
  };
}
