import { now } from '../base/platform.ts';

// The clock of games in which everybody answers at once: an intro, then answering and revealing in
// turn. Each stage is one turn of a seat that only keeps the time; the next seat keeps the next.

const INTRO_MS = 3500;
/** A tick this close to its stage's end counts: timers are not exact. */
const EARLY_MS = 900;
/** Answers on their way when the time ran out still count. */
const GRACE_MS = 300;

export interface Plan {
  /** From when on a computer seat counts as having answered. */
  at: number;
}

export interface Staged {
  n: number;
  stage: 'intro' | 'q' | 'reveal' | 'end';
  caller: number;
  /** Who was a computer player when the match began. */
  bots: boolean[];
  /** Seats that nobody sits behind any more. */
  away?: boolean[];
  plan: (Plan | null)[];
  introAt: number;
  qEnd: number;
  revealAt: number;
}

export function stageClock(revealMs: number) {
  const turnMs = ({ stage, introAt, qEnd, revealAt }: Staged): number => {
    if (stage === 'intro') return Math.max(300, introAt + INTRO_MS - now());
    if (stage === 'q') return Math.max(250, qEnd - now());
    return Math.max(300, revealAt + revealMs - now());
  };
  return {
    turnMs,
    /** Why this seat may not end the stage now. */
    refusal(g: Staged, seat: number): string | undefined {
      if (seat !== g.caller) return 'Nu se poate.';
      return turnMs(g) > EARLY_MS ? 'Încă nu.' : undefined;
    },
  };
}

export const pass = (g: Staged): void => {
  g.caller = (g.caller + 1) % g.n;
};

export const isLate = (g: Staged): boolean => now() > g.qEnd + GRACE_MS;

/** Once no person is left to wait for, the stage ends soon, but after the last computer's moment. */
export function hurry(g: Staged, waitsFor: (seat: number) => boolean): void {
  if (g.bots.some((bot, seat) => !bot && !g.away?.[seat] && waitsFor(seat))) return;
  const lastBot = Math.max(0, ...g.plan.map(plan => plan?.at ?? 0));
  g.qEnd = Math.min(g.qEnd, Math.max(now() + 1200, lastBot + 300));
}

/** Whether the others see that this seat has answered. */
export const hasAnswered = (g: Staged, seat: number, answer: unknown): boolean => {
  const plan = g.plan[seat];
  return Boolean(answer) || (g.stage === 'q' && Boolean(plan && plan.at <= now()));
};

export const miss = (g: Staged, away: boolean[]): void => {
  g.away = away;
};

export const tick = () => ({ type: 'tick' as const });
