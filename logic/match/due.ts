import { below } from '../base/chance.ts';
import { isHuman } from './seats.ts';
import type { MatchTable } from './table.ts';

const FULL_WAIT_MS = 2500;
const RESULT_MS = 7000;
const HASTE_MS = 100;

/** What a table does by itself next. */
export interface Due {
  step: 'look' | 'start' | 'think' | 'timeout' | 'lose' | 'clear';
  at: number;
  /** What screens count down to. */
  shown: number;
  /**
   * When it would come but for players who lost the line: one that comes and goes must not hold up
   * the others for ever.
   */
  usual: number;
  /** Whose turn it is, or who has lost. */
  seat: number;
}

/**
 * Says what comes next, and changes nothing. `was` is what has been due so far: it is answered
 * again where it goes on, and left out where a countdown, a turn or a pause begins anew.
 */
export function comesNext(table: MatchTable, was?: Due): Due | undefined {
  if (table.phase === 'waiting') return beforeMatch(table, was);
  if (table.phase === 'playing') return inTurn(table, was);
  const showMs = table.resultHeld ? 0 : (table.G.showMs?.(table.g) ?? 0);
  return was ?? due('clear', table.h.now() + RESULT_MS + showMs);
}

const due = (step: Due['step'], at: number, usual = at): Due => ({
  step,
  at,
  shown: at,
  usual,
  seat: -1,
});

function beforeMatch(table: MatchTable, was?: Due): Due | undefined {
  const { cfg, company, h, seats } = table;
  const people = table.humans();
  if (people.length === 0 && !table.amongComputers()) return undefined;
  const now = h.now();
  const full = seats.every(seat => seat);
  const held = full ? 0 : h.heldUntil();
  const until = Math.max(held, ...people.map(company.until));
  if (until > now) return due('look', until, held > now ? 0 : (was?.usual ?? 0));

  if (was?.step === 'start') return was;
  if (!full && !cfg.bots) return undefined;
  const wait = full ? FULL_WAIT_MS : cfg.botWaitMs;
  return due('start', Math.max(was?.usual || now + wait, now + Math.min(wait, FULL_WAIT_MS)));
}

function inTurn(table: MatchTable, was?: Due): Due | undefined {
  const { G, g, cfg, company, h, seats } = table;
  const seat = G.current(g);
  if (seat < 0) return undefined;
  const player = seats[seat];
  const now = h.now();
  if (!isHuman(player) && was) return was;
  const ends = was?.usual ?? now + (G.turnMs?.(g, cfg) ?? cfg.turnMs);
  const turn = { seat, shown: ends, usual: ends };
  if (!isHuman(player)) return { ...turn, step: 'think', at: now + pace(table) };

  // Where several would wait for whoever is away, the match soon goes on; between two the other
  // would only win by moves that nobody made. Where turns are only the clock, nobody is waited for.
  const goesOn = seats.length > 2 || company.isDeserted();
  const at =
    player.awaited && goesOn && !G.quietTimeout && !G.ownClocks
      ? Math.min(ends, Math.max(company.until(player), now + pace(table)))
      : ends;
  const lost = seats.map(company.lostAt);
  const first = Math.min(...lost);
  return first < at
    ? { ...turn, step: 'lose', seat: lost.indexOf(first), at: first, shown: at }
    : { ...turn, step: 'timeout', at, shown: at };
}

/** How long computers think; hardly at all for nobody's eyes. */
function pace(table: MatchTable): number {
  const usual = table.G.botDelay?.(table.g) ?? 900 + below(700, table.h.rnd);
  const deserted = table.company.isDeserted() && !table.amongComputers();
  return deserted ? Math.min(usual, HASTE_MS) : usual;
}
