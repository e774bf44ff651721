import { GameError } from '../base/error.ts';
import { list, record } from '../base/input.ts';
import { patch } from '../base/patch.ts';
import type { LevelUp, ProfileSnapshot } from '../base/records.ts';
import { maxBet, recordSpin } from '../portal/levels.ts';
import { createEngine, type Evaluation } from './engine.ts';
import { createGamble, payWin } from './gamble.ts';
import { createMeter } from './meter.ts';
import { createPlinko, type PlinkoBonus } from './plinko.ts';
import { lineBets, newSession, type ReelSession, type SlotContext } from './session.ts';

// A win is not credited at once. It stays pending until the player collects, halves or gambles it,
// or starts the next spin, which collects it.

export type SlotView = ReturnType<ReturnType<typeof reelGame>['view']>;
export type SpinReply = ReturnType<ReturnType<typeof reelGame>['spin']>;

export function reelGame(ctx: SlotContext) {
  const { theme, settings, rnd = Math.random } = ctx;
  const engine = createEngine(theme, rnd);
  const gambling = createGamble(ctx);
  const ML = theme.maxLines ?? 9;
  const maxHold = theme.maxHold ?? 3;
  const fsMult = theme.fsMultiplier ?? 1;
  const fsProg = Boolean(theme.fsProgressive);
  const fsMax = theme.fsMaxMult ?? 5;
  const meter = createMeter(theme, ML);
  const dropBalls = createPlinko(theme, rnd);

  /**
   * Reads lines, bet and held reels from a request. Throws if the player may not play them; a
   * pending win counts as credit.
   */
  function readStake(s: ReelSession, p: ProfileSnapshot, request: unknown) {
    const q = record(request);
    const lines = Math.floor(Number(q.lines));
    const bet = Math.floor(Number(q.bet));
    const asked = list(q.held);
    const held = [0, 1, 2, 3, 4].map(reel => Boolean(asked[reel]));
    const holds = held.filter(Boolean).length;
    const purse = p.credit + (s.inFS ? 0 : s.win);

    if (!(lines >= 1 && lines <= ML)) throw new GameError('bad_lines', 'Număr de linii invalid.');
    if (!lineBets(settings).includes(bet)) throw new GameError('bad_bet', 'Pariu invalid.');
    if (lines * bet > maxBet(settings, p.level))
      throw new GameError('bet_cap', 'Pariul depășește maximul nivelului.');
    if (lines * bet > purse) throw new GameError('credit', 'Credit insuficient.');
    if (holds > 0 && !(s.holdAllowed && s.grid && holds <= maxHold && holds < 5))
      throw new GameError('bad_hold', 'HOLD nu este permis acum.');
    return { lines, bet, held: holds > 0 ? held : null };
  }

  function multiplier(s: ReelSession): number {
    if (!s.inFS) return 1;
    return fsProg ? Math.min(s.fsCount, fsMax) : fsMult;
  }

  function spin(s: ReelSession, p: ProfileSnapshot, request?: unknown) {
    const free = s.inFS && s.fsLeft > 0;
    const wasFS = s.inFS;
    const series = { lines: s.fsLines, bet: s.fsBet, held: null };
    const { lines, bet, held } = free ? series : readStake(s, p, request);
    const totalBet = free ? 0 : lines * bet;
    const credited = collect(s, p).credited;

    let levelUp: LevelUp | null = null;
    if (free) {
      s.fsLeft -= 1;
      s.fsCount += 1;
    } else {
      p.credit -= totalBet;
      levelUp = recordSpin(settings, p, totalBet);
    }

    const grid = engine.spin(s.grid, held);
    // The meter counts the symbols before wilds expand; all wins are calculated after that.
    const filled = free ? undefined : meter?.fill(s, grid, lines, bet);
    const expanded = engine.expand(grid);
    const mult = multiplier(s);
    const res: Evaluation & { plinko?: PlinkoBonus } = engine.evaluate(grid, lines, bet, mult);
    if (dropBalls && res.scatter && !wasFS) {
      res.plinko = dropBalls(res.scatter.count, lines * bet);
      res.total += res.plinko.total;
    }
    s.grid = grid;

    const fromScatter = res.scatter?.freeSpins ?? 0;
    const meterHit = filled?.freeSpins ?? 0;
    const trig = fromScatter + meterHit;
    if (trig > 0) {
      if (!s.inFS) {
        const stake = fromScatter > 0 ? { lines, bet } : { lines: ML, bet: filled!.bet };
        startFreeSpins(s, stake.lines, stake.bet);
      }
      s.fsLeft += trig;
      s.fsTotal += trig;
    }

    const fsEnded = settle(s, res.total, !free && !held && maxHold > 0);
    const { fsCount, inFS, fsLeft, fsTotal, fsWin, win, holdAllowed } = s;
    return {
      grid,
      res,
      free,
      wasFS,
      trig,
      fsEnded,
      levelUp,
      totalBet,
      credited,
      lines,
      bet,
      expanded,
      mult,
      fsCount,
      meter: meter ? meter.shown(s) : null,
      meterMax: meter ? meter.max : null,
      meterAdd: Math.round(filled?.add ?? 0),
      meterHit,
      inFS,
      fsLeft,
      fsTotal,
      fsWin,
      win,
      holdAllowed,
      credit: p.credit,
      heldMask: held,
      hint: gambling.hint(s),
    };
  }

  function startFreeSpins(s: ReelSession, lines: number, bet: number): void {
    patch(s, { inFS: true, fsLeft: 0, fsTotal: 0, fsWin: 0, fsCount: 0 });
    s.fsLines = lines;
    s.fsBet = bet;
  }

  /**
   * Stores the win of a spin as pending, or adds it to the total of the free spins. Returns whether
   * the free spins have ended.
   */
  function settle(s: ReelSession, total: number, mayHold: boolean): boolean {
    const ended = s.inFS && s.fsLeft <= 0;
    if (s.inFS) s.fsWin += total;
    if (ended) {
      s.inFS = false;
      s.fsLeft = 0;
      s.win = s.fsWin;
      s.gStep = 0;
    } else if (!s.inFS) {
      s.win = total;
      s.gStep = 0;
    }
    s.holdAllowed = !s.inFS && !ended && total === 0 && mayHold;
    return ended;
  }

  function collect(s: ReelSession, p: ProfileSnapshot) {
    const credited = s.inFS ? 0 : payWin(s, p);
    return { credited, credit: p.credit };
  }

  function view(s: ReelSession) {
    const whole = { ...newSession(), ...s };
    const { inFS, fsLeft, fsTotal, fsWin, fsLines, fsBet, fsCount, win, gStep } = whole;
    return {
      meter: meter ? meter.shown(s) : null,
      meterMax: meter ? meter.max : null,
      inFS,
      fsLeft,
      fsTotal,
      fsWin,
      fsLines,
      fsBet,
      fsCount,
      win,
      gStep,
      gHist: whole.gHist ?? [],
      holdAllowed: whole.holdAllowed,
      grid: whole.grid,
      hint: gambling.colour(s),
    };
  }

  /**
   * Adds fields that are missing from a session stored by an older version, because calculating
   * with missing numbers would corrupt the credit.
   */
  const withDefaults =
    <Rest extends unknown[], Reply>(act: (s: ReelSession, ...rest: Rest) => Reply) =>
    (s: ReelSession, ...rest: Rest) =>
      act(Object.assign(s, { ...newSession(), ...s }), ...rest);

  return {
    spin: withDefaults(spin),
    collect: withDefaults(collect),
    gamble: withDefaults(gambling.gamble),
    half: withDefaults(gambling.half),
    view,
    ML,
    maxHold,
    fsMult,
    fsProg,
    fsMax,
  };
}
