import type { BallReply } from '../../../logic/portal/game-calls.ts';
import type { PlinkoBonus } from '../../../logic/slots/plinko.ts';
import { need } from '../../base/dom.ts';
import { restartAnimation, wait } from '../../base/motion.ts';
import { followAction, REACTION_MS } from '../../base/noticed.ts';
import { scope } from '../../base/scope.ts';
import { setText } from '../../base/text.ts';
import { dropBall } from './ball.ts';
import { board, closeBoard, labelBuckets, openBoard } from './layer.ts';

// Plays the fall of Plinko balls whose results have already been decided by the rules.

interface Options {
  fmt?: (amount: number) => string;
  /** Plays a sound of the game; with `fresh`, even if the same sound is still playing. */
  play?: (
    sound: 'insert_coin' | 'roll_stop_click' | 'win_sound' | 'count_sound',
    fresh: boolean,
  ) => void;
}

interface GambleOptions extends Options {
  stake: number;
  /** Number of wins at which the gamble ends. */
  max?: number;
  drop(): Promise<BallReply>;
  half(): Promise<{ win: number; credited: number }>;
  /**
   * After a failed request, returns the current stake as the server knows it. Returns nothing if
   * the request has certainly changed nothing, or if the server can't be reached.
   */
  staked?(code?: string): Promise<{ win: number; gStep: number } | undefined>;
}

/**
 * How the gamble ended. With `top`, the win has been paid; otherwise the caller still has to
 * collect it.
 */
interface BallOutcome {
  win: number;
  lost?: true;
  top?: true;
  /** The gamble has ended on the server, but the page doesn't know its result. */
  over?: true;
}

let busy = false;
/** A press as the ball lands must not stake the win before the player has seen it. */
const landing = followAction();

/** Runs `use` unless the board is already in use; in that case returns `otherwise`. */
async function runExclusively<T>(otherwise: T, use: () => Promise<T>): Promise<T> {
  if (busy) return otherwise;
  busy = true;
  try {
    return await use();
  } finally {
    busy = false;
  }
}

function sounds({ play }: Options) {
  return (...[name, fresh = true]: [Parameters<NonNullable<Options['play']>>[0], boolean?]) => {
    try {
      play?.(name, fresh);
    } catch {
      // A sound that fails must not stop the ball.
    }
  };
}

async function fall(bucket: number, sound: ReturnType<typeof sounds>): Promise<void> {
  await dropBall(board().ball, bucket, () => sound('roll_stop_click'));
  const { plate, flash } = board().buckets[bucket];
  restartAnimation(flash, 'on');
  restartAnimation(plate, 'pulse');
}

/**
 * Resolves with the id of the button that the player presses; after `ms`, with the first of `ids`.
 */
function waitForPress<T extends string>(ids: T[], ms?: number): Promise<T> {
  return new Promise(done => {
    const buttons = ids.map(id => need<HTMLButtonElement>(id));
    const choose = (id: T) => {
      clearTimeout(timer);
      for (const button of buttons) button.onclick = null;
      done(id);
    };
    const timer = ms === undefined ? undefined : setTimeout(choose, ms, ids[0]);
    buttons.forEach((button, i) => {
      button.onclick = ({ timeStamp }) => landing.isNoticed(timeStamp) && choose(ids[i]);
    });
  });
}

// ---------- Bonus: one ball for each scatter ----------

const play = (bonus: PlinkoBonus, options: Options & { auto?: boolean } = {}): Promise<void> =>
  runExclusively(undefined, async () => {
    const { fmt = String, auto = false } = options;
    const sound = sounds(options);
    const { ball, drop } = board();
    let won = 0;
    labelBuckets('plinko', bonus.bet, fmt);
    openBoard('bonus', 'CÂȘTIG BONUS', 'Lansează bila');
    setText(need('plWon'), fmt(won));

    for (const [i, { bucket, amount }] of bonus.balls.entries()) {
      const left = bonus.balls.length - i;
      setText(need('plCount'), `Bile rămase: ${left}`);
      drop.disabled = false;
      drop.focus();
      await waitForPress(['plDrop'], auto ? 900 : 12_000);
      drop.disabled = true;
      setText(need('plCount'), `Bile rămase: ${left - 1}`);
      sound('insert_coin');
      await fall(bucket, sound);
      sound('win_sound');
      won += amount;
      setText(need('plWon'), fmt(won));
      await wait(650);
      ball.hidden = true;
    }

    const end = need('plEnd');
    setText(need('plTotal'), fmt(won));
    end.hidden = false;
    end.focus();
    sound('count_sound');
    await waitForPress(['plEnd'], auto ? 1800 : 4000);
    await closeBoard();
  });

// ---------- Gamble: the win is multiplied by a ball's bucket ----------

const gamble = (options: GambleOptions): Promise<BallOutcome> =>
  runExclusively({ win: options.stake }, async () => {
    const { fmt = String, max = 5 } = options;
    const sound = sounds(options);
    const { ball, drop } = board();
    const [collect, half] = ['plCollect', 'plHalf'].map(id => need<HTMLButtonElement>(id));
    let { stake: win } = options;
    let step = 0;
    let hideBall: ReturnType<typeof setTimeout> | undefined;

    const say = (text: string) => setText(need('plMsg'), text);
    /**
     * Reads the stake again after a failed request, because the server may have played the ball
     * although its reply was lost. Resolves to true if the gamble goes on.
     */
    const recover = async ({ code }: Error & { code?: string }): Promise<boolean> => {
      const staked = await options.staked?.(code);
      if (staked) [win, step] = [staked.win, staked.gStep];
      return win > 0;
    };
    const paint = (waiting: boolean) => {
      labelBuckets('plinkoGamble', win, fmt);
      setText(need('plWon'), fmt(win));
      setText(need('plWin'), fmt(win));
      setText(need('plCount'), `Pas: ${step}/${max}`);
      drop.disabled = !waiting;
      collect.disabled = !waiting;
      half.disabled = !waiting || win < 2;
    };

    openBoard('gamble', 'MIZĂ', 'Dublaj cu bila');
    say('Apasă DROP: bila îți înmulțește câștigul. La ×0 îl pierzi.');

    let choice: 'plDrop' | 'plCollect' | 'plHalf' = 'plDrop';
    for (;;) {
      paint(true);
      need(choice).focus(); // it lost the focus while it was disabled
      choice = await waitForPress(['plDrop', 'plCollect', 'plHalf']);
      paint(false);
      if (choice === 'plCollect') {
        await closeBoard();
        return { win };
      }
      if (choice === 'plHalf') {
        const reply = await options.half().catch((error: Error) => error);
        if (reply instanceof Error) {
          if (await recover(reply)) continue;
          await closeBoard();
          return { win, over: true };
        }
        win = reply.win;
        say(`Ai încasat ${fmt(reply.credited)}. Joci mai departe cu ${fmt(win)}.`);
        continue;
      }

      clearTimeout(hideBall);
      sound('insert_coin');
      say('');
      const reply = await options.drop().catch((error: Error) => error);
      if (reply instanceof Error) {
        if (!(await recover(reply))) {
          await closeBoard();
          return { win, over: true };
        }
        say(reply.message || 'Eroare. Încearcă din nou.');
        continue;
      }
      await fall(reply.bucket, sound);
      if (!reply.ok) {
        sound('roll_stop_click');
        win = 0;
        paint(false);
        say(`×0 — ai pierdut ${fmt(reply.stake)}.`);
        await wait(1500);
        await closeBoard();
        return { win, lost: true };
      }
      sound('win_sound');
      step = reply.top ? max : (reply.gStep ?? step + 1);
      win = reply.top ? (reply.credited ?? reply.win) : reply.win;
      if (reply.top) {
        paint(false);
        say(`×${reply.mult}! Ai ajuns la maxim și s-a încasat ${fmt(win)}.`);
        await wait(1600);
        await closeBoard();
        return { win, top: true };
      }
      if (reply.mult === 1) say('×1 — ți-ai păstrat câștigul. Mai încerci?');
      else say(`×${reply.mult}! Câștigul e acum ${fmt(win)}.`);
      hideBall = setTimeout(() => {
        ball.hidden = true;
      }, 600);
      landing.pause(REACTION_MS);
    }
  });

const VeskPlinko = { play, gamble };

declare module '../../base/scope.ts' {
  interface PageScope {
    VeskPlinko?: typeof VeskPlinko;
  }
}
scope.VeskPlinko = VeskPlinko;
