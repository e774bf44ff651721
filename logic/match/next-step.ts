import { randomInt } from '../base/chance.ts';
import { isHuman } from './seats.ts';
import type { MatchTable } from './table.ts';

const FULL_WAIT_MS = 2500;
const RESULT_MS = 7000;
const UNWATCHED_MS = 100;

/** The next step that a table takes by itself. */
export interface NextStep {
  step: 'look' | 'start' | 'think' | 'timeout' | 'lose' | 'clear';
  at: number;
  /** The end of the countdown that clients show. */
  shown: number;
  /**
   * When this step would come if no player had disconnected. The time stays the same when players
   * return, so that repeated disconnecting can't delay the others for ever.
   */
  usual: number;
  /**
   * Seat of the player whose turn it is, or, for the step `lose`, of the player who loses the match.
   * −1 for steps outside a match.
   */
  seat: number;
}

/**
 * Returns the table's next automatic step; changes nothing. Pass the current step as `was` to let
 * its countdown continue, or omit it to start a new countdown, turn or pause.
 */
export function nextStep(table: MatchTable, was?: NextStep): NextStep | undefined {
  if (table.phase === 'waiting') return stepBeforeMatch(table, was);
  if (table.phase === 'playing') return stepInMatch(table, was);
  const showMs = table.resultProlonged ? 0 : (table.rules.showMs?.(table.match) ?? 0);
  return was ?? createStep('clear', table.h.now() + RESULT_MS + showMs);
}

const createStep = (step: NextStep['step'], at: number, usual = at): NextStep => ({
  step,
  at,
  shown: at,
  usual,
  seat: -1,
});

function stepBeforeMatch(table: MatchTable, was?: NextStep): NextStep | undefined {
  const { cfg, presence, h, seats } = table;
  const people = table.humans();
  if (people.length === 0 && !table.hasOnlyBots()) return undefined;
  const now = h.now();
  const full = seats.every(seat => seat);
  const held = full ? 0 : h.reservedUntil();
  const until = Math.max(held, ...people.map(presence.until));
  if (until > now) return createStep('look', until, held > now ? 0 : (was?.usual ?? 0));

  if (was?.step === 'start') return was;
  if (!full && !cfg.bots) return undefined;
  const wait = full ? FULL_WAIT_MS : cfg.botWaitMs;
  return createStep(
    'start',
    Math.max(was?.usual || now + wait, now + Math.min(wait, FULL_WAIT_MS)),
  );
}

function stepInMatch(table: MatchTable, was?: NextStep): NextStep | undefined {
  const { rules, match, cfg, presence, h, seats } = table;
  const seat = rules.current(match);
  if (seat < 0) return undefined;
  const player = seats[seat];
  const now = h.now();
  if (!isHuman(player) && was) return was;
  const ends = was?.usual ?? now + (rules.turnMs?.(match, cfg) ?? cfg.turnMs);
  const turn = { seat, shown: ends, usual: ends };
  if (!isHuman(player)) return { ...turn, step: 'think', at: now + thinkingMs(table) };

  // With more than two players, the table soon plays for an absent player, so that the others
  // needn't wait. In a two-player match it waits for the whole turn: the opponent shouldn't win
  // just against automatic moves. Turns that are only countdowns to the next question or bingo ball
  // (`quietTimeout`) aren't shortened either.
  const goesOn = seats.length > 2 || presence.isDeserted();
  const at =
    player.absence && goesOn && !rules.quietTimeout && !rules.ownClocks
      ? Math.min(ends, Math.max(presence.until(player), now + thinkingMs(table)))
      : ends;
  const lost = seats.map(presence.forfeitAt);
  const first = Math.min(...lost);
  return first < at
    ? { ...turn, step: 'lose', seat: lost.indexOf(first), at: first, shown: at }
    : { ...turn, step: 'timeout', at, shown: at };
}

/**
 * Returns the thinking time of a computer player; much shorter when all human players have been
 * absent for too long and nobody is waiting for a seat.
 */
function thinkingMs(table: MatchTable): number {
  const usual = table.rules.botDelay?.(table.match) ?? 900 + randomInt(700, table.h.rnd);
  const deserted = table.presence.isDeserted() && !table.hasOnlyBots();
  return deserted ? Math.min(usual, UNWATCHED_MS) : usual;
}
