import { now } from '../base/platform.ts';

// The clock of games in which all players answer at the same time. After an intro, each round has a
// stage for answering and a stage that shows the answers. A table can only time the turn of a
// single seat, so each stage counts as the turn of one seat, and the seats alternate.

const INTRO_MS = 3500;
/** A stage may end this much before its time is up, because timers aren't exact. */
const EARLY_MS = 900;
/** Answers that arrive up to this late still count, because they may have been sent in time. */
const GRACE_MS = 300;

export interface Plan {
  /** When a computer player answers. From then on, the other players see that it has answered. */
  at: number;
}

export interface Staged {
  n: number;
  stage: 'intro' | 'q' | 'reveal' | 'end';
  caller: number;
  /** For each seat, whether it had a computer player when the match began. */
  bots: boolean[];
  /** For each seat, whether its player has been away too long to be waited for. */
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
    /** Returns the error message if this seat may not end the stage now, else undefined. */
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

/**
 * Shortens the question once all present human players have answered, but lets the computer players
 * answer first.
 */
export function endEarly(g: Staged, waitsFor: (seat: number) => boolean): void {
  if (g.bots.some((bot, seat) => !bot && !g.away?.[seat] && waitsFor(seat))) return;
  const lastBot = Math.max(0, ...g.plan.map(plan => plan?.at ?? 0));
  g.qEnd = Math.min(g.qEnd, Math.max(now() + 1200, lastBot + 300));
}

/** Returns whether the other players see that this seat has answered. */
export const hasAnswered = (g: Staged, seat: number, answer: unknown): boolean => {
  const plan = g.plan[seat];
  return Boolean(answer) || (g.stage === 'q' && Boolean(plan && plan.at <= now()));
};

export const miss = (g: Staged, away: boolean[]): void => {
  g.away = away;
};

export const tick = () => ({ type: 'tick' as const });
