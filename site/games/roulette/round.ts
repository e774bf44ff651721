import { need } from '../../base/dom.ts';
import { playSound, tableSound } from '../../base/sound.ts';
import { fmt } from '../../base/text.ts';
import { toast } from '../../base/toast.ts';
import { showWinners } from '../../casino/people.ts';
import type { Phase } from '../../casino/phase.ts';
import type { betting } from './betting.ts';
import { rules } from './rules.ts';
import type { View } from './tables.ts';
import { COLOUR_NAMES, rouletteWheel } from './wheel.ts';

const sound = (name: string): string => `games/roulette/assets/snd/${name}.mp3`;
export const SOUNDS = ['closed', 'nomorebets', 'iuhu', 'roll'].map(sound);

const named = (n: number): string => `${rules.label(n)} ${COLOUR_NAMES[rules.color(n)]}`;

/** The way of a round on the screen, from the open bets to the number and the winners. */
export function roundOf(bets: ReturnType<typeof betting>) {
  let V: View | undefined;
  /** On the page's own clock. */
  let phaseEnds = 0;
  let betsClose = 0;
  /** The round whose ball the wheel shows. */
  let ballOf = -1;

  const wheel = rouletteWheel({
    rules,
    betting: () => V?.phase === 'betting',
    landed(n) {
      // A page in the background sees the ball land when it is looked at again.
      if (V?.phase === 'betting') return;
      wheel.showResult(n);
      bets.win(n);
    },
  });

  function startBall(round: number, ran = 0): void {
    if (ballOf === round && wheel.started()) return;
    ballOf = round;
    wheel.start(ran);
  }

  function onEvent({ t }: View['ev'][number], view: View): void {
    if (t === 'spin') {
      startBall(view.round);
      if (view.you && view.betsOpen) toast('Bila s-a pornit · mai poți paria câteva secunde', 2200);
    } else if (t === 'nomore') {
      playSound(sound('closed'));
      playSound(sound('nomorebets'));
      if (view.result) wheel.aim(view.result.n);
    } else if (t === 'result') settle(view);
    else if (t === 'betting' && view.you) tableSound('turn');
  }

  /** The player came in the middle of a round. */
  function catchUp({ phase, round, timeLeft, spinMs, result, ev }: View): void {
    if (phase === 'spinning') {
      startBall(round, Math.max(0, spinMs - timeLeft));
      if (result) wheel.aim(result.n);
    } else if (phase === 'result' && result && !ev.some(({ t }) => t === 'result')) {
      // After a lost connection the round's ball may never have been aimed.
      if (ballOf === round && wheel.aimed()) return;
      ballOf = round;
      wheel.lay(result.n);
    }
  }

  function settle({ result, myWon, winners }: View): void {
    if (!result) return;
    const { n } = result;
    const { stake } = bets;
    bets.sweep(n);
    const tell = (): void => {
      if (myWon > 0) {
        tableSound('win');
        playSound(sound('iuhu'));
        toast(`${named(n)} · ai câștigat ${fmt(myWon)}!`, 3500);
      } else if (stake > 0) toast(`${named(n)} · ai pierdut ${fmt(stake)}`, 3000);
      showWinners(winners);
    };
    setTimeout(tell, wheel.landed() ? 0 : 600);
  }

  return {
    follow(view: View): void {
      const before = V;
      V = view;
      const moved = before?.id !== view.id;
      // Tables count their rounds apart.
      if (moved) ballOf = -1;
      phaseEnds = performance.now() + view.timeLeft;
      betsClose = performance.now() + view.closeLeft;
      if (moved || (view.phase === 'betting' && before?.phase !== 'betting')) {
        bets.open();
        wheel.hideResult();
        need('winners').hidden = true;
      }
      bets.follow(view);
      for (const event of view.ev) onEvent(event, view);
      catchUp(view);
    },
    phase(): Phase {
      if (!V || V.phase === 'idle') return { text: 'MASA AȘTEAPTĂ JUCĂTORI' };
      const now = performance.now();
      if (V.phase === 'betting') {
        const text = V.you ? 'PARIAZĂ' : 'RUNDA ÎNCEPE · INTRĂ LA MASĂ';
        return { text, left: Math.max(0, phaseEnds - now), of: V.betMs };
      }
      if (V.phase === 'result' && V.result)
        return { text: `A IEȘIT ${named(V.result.n)}`, look: 'closed' };
      if (!V.betsOpen) return { text: 'NU SE MAI PARIAZĂ', look: 'closed' };
      const text = V.you ? 'ULTIMELE PARIURI' : 'BILA SE ÎNVÂRTE';
      return { text, left: Math.max(0, betsClose - now), of: V.lateMs || 4000, look: 'late' };
    },
  };
}
