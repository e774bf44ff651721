import { describe, expect, test } from 'vitest';
import { seeded } from '../../tests/kit/chance.ts';
import { drawFor, spins } from '../../tests/kit/reels.ts';
import type { Rnd } from '../base/chance.ts';
import type { ProfileSnapshot } from '../base/records.ts';
import { VeskRules } from '../portal/rules.ts';
import { reelGame } from './reel-game.ts';
import { newSession, type ReelSession } from './session.ts';
import { SLOT_THEMES } from './themes/index.ts';

const { dacii, ferma, fructe, fructe2, luckydrop, samurai } = SLOT_THEMES;

const player = (more: Partial<ProfileSnapshot> = {}): ProfileSnapshot => ({
  credit: 1000,
  level: 6,
  spins: 0,
  played: 0,
  loginClaimed: 0,
  nextBonusAt: 0,
  bestWin: 0,
  ...more,
});

const game = (theme: typeof dacii, rnd: Rnd, settings = {}, testMode = false) =>
  reelGame({ theme, settings: VeskRules.merge(settings), rnd, testMode });

const session = (more: Partial<ReelSession> = {}): ReelSession => ({ ...newSession(), ...more });

const NOTHING = 'lup draco sica draco lup\nsica tezaur cupa lup draco\ncupa bratari lup sica cupa';
const WOLVES = 'cupa sica draco sica cupa\nlup lup lup cupa draco\nsica draco sica cupa sica'; // 18 × bet
const SUNS = 'soare cupa lup sica draco\nlup soare sica cupa lup\nsica draco cupa lup soare'; // 2 × total bet

test('the view of an empty session has default values', () => {
  expect(game(dacii, seeded(1)).view({} as ReelSession)).toMatchObject({
    inFS: false,
    fsLeft: 0,
    win: 0,
    gHist: [],
    holdAllowed: false,
    grid: null,
    hint: null,
  });
});

describe('a paid spin', () => {
  test('takes the bet, and leaves the win pending until the next spin collects it', () => {
    const { spin } = game(dacii, spins(dacii, WOLVES, NOTHING));
    const [s, p] = [session(), player({ credit: 100 })];
    const first = spin(s, p, { lines: 1, bet: 20 });
    expect(first).toMatchObject({ totalBet: 20, credited: 0, win: 360, credit: 80 });
    expect(first.holdAllowed).toBe(false);

    const second = spin(s, p, { lines: 9, bet: 10 });
    expect(second).toMatchObject({ credited: 360, win: 0, credit: 80 + 360 - 90 });
    expect(p).toMatchObject({ credit: 350, spins: 2, played: 110, bestWin: 360 });
  });

  test('can be paid with a pending win', () => {
    const { spin } = game(dacii, spins(dacii, NOTHING));
    expect(spin(session({ win: 20 }), player({ credit: 5 }), { lines: 9, bet: 1 }).credit).toBe(16);
  });

  test('reports a new level and credits its bonus', () => {
    const { spin } = game(dacii, spins(dacii, NOTHING));
    const p = player({ level: 1, spins: 49, played: 441 });
    expect(spin(session(), p, { lines: 9, bet: 1 })).toMatchObject({
      levelUp: { level: 2, bonus: 200 },
      credit: 1191,
    });
  });

  const held = (...reels: number[]) => [0, 1, 2, 3, 4].map(reel => reels.includes(reel));
  test.each([
    ['a missing number of lines', { bet: 1 }, 'bad_lines'],
    ['text instead of the number of lines', { lines: 'nouă', bet: 1 }, 'bad_lines'],
    ['too many lines', { lines: 10, bet: 1 }, 'bad_lines'],
    ['a bet that is not offered', { lines: 9, bet: 6 }, 'bad_bet'],
    ['a missing bet', { lines: 9 }, 'bad_bet'],
    ['a missing request', null, 'bad_lines'],
    ["a bet above the limit of the player's level", { lines: 9, bet: 20 }, 'bet_cap'],
    ['a bet above credit and pending win together', { lines: 9, bet: 10 }, 'credit'],
    ['holding more reels than the game allows', { lines: 1, bet: 1, held: held(0, 1) }, 'bad_hold'],
  ])('refuses %s and changes nothing', (_, request, code) => {
    const { spin } = game(dacii, seeded(1));
    const s = session({ win: 30, grid: [[3], [4], [5], [6], [7]], holdAllowed: true });
    const p = player({ credit: 50 });
    const before = structuredClone([s, p]);
    expect(() => spin(s, p, request)).toThrow(expect.objectContaining({ code }));
    expect([s, p]).toEqual(before);
  });

  test('can hold reels only after a losing spin in which none were held', () => {
    const { spin } = game(dacii, spins(dacii, NOTHING, ...Array(12).fill(drawFor([6, 8], 0))));
    const [s, p] = [session(), player()];
    const hold = { lines: 1, bet: 1, held: held(2) };
    expect(() => spin(s, p, hold)).toThrow('HOLD nu este permis acum.');
    const first = spin(s, p, { lines: 1, bet: 1, held: 'abc' });
    expect(first).toMatchObject({ holdAllowed: true, heldMask: null });

    const second = spin(s, p, hold);
    expect(second.grid[2]).toEqual(first.grid[2]);
    expect(second).toMatchObject({ heldMask: hold.held, holdAllowed: false });
  });

  test("can't hold reels in games without that feature", () => {
    const { spin } = game(samurai, seeded(2));
    const [s, p] = [session(), player({ credit: 1e6 })];
    for (let i = 0; i < 50; i++) expect(spin(s, p, { lines: 9, bet: 1 }).holdAllowed).toBe(false);
  });
});

describe('free spins', () => {
  test('use the bet of the spin that won them, double the wins, and pay them together at the end', () => {
    const rest = Array(7).fill(NOTHING);
    const { spin, collect, gamble, half } = game(
      dacii,
      spins(dacii, SUNS, WOLVES, SUNS, ...rest, ...Array(10).fill(NOTHING), WOLVES),
    );
    const [s, p] = [session(), player()];
    const start = spin(s, p, { lines: 9, bet: 2 });
    expect(start).toMatchObject({ trig: 10, inFS: true, fsLeft: 10, fsTotal: 10, mult: 1 });
    expect(start).toMatchObject({ fsWin: 36, win: 0, wasFS: false, credit: 982 });

    expect(collect(s, p).credited).toBe(0);
    expect(() => gamble(s, p, true)).toThrow('Nu ai câștig de dublat.');
    expect(() => half(s, p)).toThrow('Nu ai ce încasa.');

    p.credit = 0; // free spins need no credit
    const wolves = spin(s, p, {});
    expect(wolves).toMatchObject({ free: true, totalBet: 0, lines: 9, bet: 2, mult: 2, fsLeft: 9 });
    expect(wolves.fsWin).toBe(36 + 18 * 2 * 2);

    const again = spin(s, p, { lines: 1, bet: 20 });
    expect(again).toMatchObject({ trig: 10, fsLeft: 18, fsTotal: 20, fsWin: 108 + 72 });
    for (let i = 0; i < 17; i++) expect(spin(s, p, {}).fsEnded).toBe(false);
    const last = spin(s, p, {});
    expect(last).toMatchObject({ fsEnded: true, inFS: false, fsLeft: 0, win: 180 + 72 });
    expect(last.holdAllowed).toBe(false);
    expect(p).toMatchObject({ credit: 0, spins: 1 });
    expect(collect(s, p)).toEqual({ credited: 252, credit: 252 });
  });

  test('raise a progressive multiplier from 1 to at most 5', () => {
    const { spin } = game(ferma, seeded(11));
    const s = session({ inFS: true, fsLeft: 7, fsTotal: 7, fsLines: 25, fsBet: 1 });
    const mults = Array.from({ length: 7 }, () => spin(s, player(), {}).mult);
    expect(mults).toEqual([1, 2, 3, 4, 5, 5, 5]);
  });

  test("don't follow scatters in games without free spins", () => {
    const picture =
      'scatter lemon plum seven plum\ncherry scatter grapes melon lemon\nlemon plum scatter plum seven';
    const { spin } = game(fructe, spins(fructe, picture));
    expect(spin(session(), player(), { lines: 5, bet: 2 })).toMatchObject({
      trig: 0,
      inFS: false,
      win: 20,
    });
  });
});

describe('the bonus meter', () => {
  const BIRD =
    'mar pruna floare zmeura mar\npruna pasare mar pruna zmeura\nzmeura rodie zmeura mar pruna';
  const CROWNS = BIRD.replace('mar pruna floare zmeura mar', 'coroana coroana floare coroana mar');

  test('gets fewer points if fewer lines are played', () => {
    const { spin } = game(fructe2, spins(fructe2, BIRD, BIRD));
    const [s, p] = [session(), player()];
    expect(spin(s, p, { lines: 20, bet: 2 })).toMatchObject({ meterAdd: 20, meter: 20 });
    expect(spin(s, p, { lines: 5, bet: 2 })).toMatchObject({ meterAdd: 5, meter: 25 });
  });

  const nearlyFull = { meter: 990, meterStake: 990 * 3 };

  test('brings free spins on all lines at the average bet when it is full', () => {
    const { spin } = game(fructe2, spins(fructe2, BIRD));
    const s = session(nearlyFull);
    const reply = spin(s, player(), { lines: 20, bet: 5 });
    expect(reply).toMatchObject({ meterHit: 10, meter: 10, meterMax: 1000, trig: 10, fsLeft: 10 });
    expect(s).toMatchObject({ fsLines: 20, fsBet: 3 });
    expect(s.meterStake).toBeCloseTo((10 * (990 * 3 + 20 * 5)) / 1010);
  });

  test('adds its free spins to those of scatters, which keep the bet of the spin', () => {
    const { spin } = game(fructe2, spins(fructe2, CROWNS));
    const s = session({ meter: 999, meterStake: 999 * 3 });
    expect(spin(s, player(), { lines: 10, bet: 5 })).toMatchObject({ meterHit: 10, trig: 20 });
    expect(s).toMatchObject({ fsLines: 10, fsBet: 5 });
  });
});

test('Plinko scatters drop balls that multiply the total bet', () => {
  const picture =
    'plinko bar stea bar2 bar\nbar plinko bar3 plinko stea\nstea bar2 plinko bar cirese';
  const { weights } = luckydrop.plinko!;
  const balls = [0, 3, 5, 1].map(bucket => drawFor(weights, bucket));
  const { spin } = game(luckydrop, spins(luckydrop, picture, ...balls));
  const { res, win, trig } = spin(session(), player(), { lines: 5, bet: 2 });
  expect(res.plinko?.balls.map(ball => ball.amount)).toEqual([20, 1000, 250, 50]);
  expect(res.plinko).toMatchObject({ total: 1320, bet: 10 });
  expect([res.total, win, trig]).toEqual([1320, 1320, 0]);
});

describe('the gamble', () => {
  const [RED, BLACK, FIRST] = [0.1, 0.9, 0];

  test('doubles the win up to the last step, after which it is paid at once', () => {
    const cards = Array(5).fill([RED, FIRST]).flat();
    const { gamble } = game(dacii, spins(dacii, ...cards));
    const [s, p] = [session({ win: 10 }), player()];
    for (const win of [20, 40, 80, 160])
      expect(gamble(s, p, true)).toMatchObject({ ok: true, isRed: true, win, credited: 0 });
    const last = gamble(s, p, true);
    expect(last).toMatchObject({ top: true, win: 320, credited: 320, gStep: 0, credit: 1320 });
    expect(last).toHaveProperty('gHist.length', 5);
    expect(() => gamble(s, p, true)).toThrow('Nu ai câștig de dublat.');
  });

  test('loses the whole win on the wrong colour', () => {
    const { gamble, collect } = game(dacii, spins(dacii, BLACK, FIRST));
    const [s, p] = [session({ win: 10, gStep: 2 }), player()];
    expect(gamble(s, p, true)).toMatchObject({
      card: 'card_black_1',
      ok: false,
      stake: 10,
      win: 0,
      gStep: 0,
    });
    expect(collect(s, p)).toEqual({ credited: 0, credit: 1000 });
  });

  test('pays out half of the win, rounded down, and keeps the step for the rest', () => {
    const { half } = game(dacii, seeded(1));
    const [s, p] = [session({ win: 5, gStep: 2 }), player()];
    expect(half(s, p)).toMatchObject({ credited: 2, win: 3, credit: 1002 });
    expect(s.gStep).toBe(2);
    expect(() => half(session({ win: 1 }), p)).toThrow('Nu ai ce încasa.');
  });

  test('shows the next colour only if hints are enabled, and then draws that colour', () => {
    const play = (testGambleHint: unknown, testMode: boolean) => {
      const { spin, view, gamble } = game(
        dacii,
        spins(dacii, WOLVES, BLACK, FIRST, RED, FIRST),
        { testGambleHint },
        testMode,
      );
      const [s, p] = [session(), player()];
      const { hint } = spin(s, p, { lines: 1, bet: 1 });
      return [hint, view(s).hint, gamble(s, p, false).ok];
    };
    expect(play('auto', true)).toEqual(['black', 'black', true]);
    expect(play('on', false)).toEqual(['black', 'black', true]);
    expect(play('auto', false)).toEqual([null, null, true]);
    expect(play('off', true)).toEqual([null, null, true]);
  });

  test('keeps, multiplies or loses the win in games with a falling ball', () => {
    const { weights } = luckydrop.plinkoGamble!;
    const buckets = [1, 3, 0].map(bucket => drawFor(weights, bucket));
    const { gamble } = game(luckydrop, spins(luckydrop, ...buckets), {}, true);
    const [s, p] = [session({ win: 30 }), player()];
    expect(gamble(s, p)).toMatchObject({ bucket: 1, mult: 1, ok: true, win: 30, gStep: 1 });
    expect(gamble(s, p)).toMatchObject({ mult: 10, win: 300, gStep: 2, hint: null });
    expect(gamble(s, p)).toMatchObject({ ok: false, stake: 300, win: 0, gStep: 0 });
    expect(s.gHist).toEqual([]);
  });
});

test.each(Object.values(SLOT_THEMES).filter(theme => !theme.crash))(
  '$id: over 2000 random rounds, the credit always adds up',
  theme => {
    const rnd = seeded(7);
    const { spin, gamble, half, collect, ML } = game(theme, rnd);
    const [s, p] = [session(), player({ level: 9, credit: 100_000 })];
    let expected = p.credit;
    for (let i = 0; i < 2000; i++) {
      const reply = spin(s, p, { lines: 1 + Math.floor(rnd() * ML), bet: 1 });
      expected += reply.credited - reply.totalBet;
      const choice = rnd();
      if (s.win > 0 && !s.inFS && choice < 0.3) expected += gamble(s, p, rnd() < 0.5).credited;
      if (s.win > 1 && !s.inFS && choice > 0.7) expected += half(s, p).credited;
      if (choice > 0.5) expected += collect(s, p).credited;
      if (p.credit !== expected) break;
    }
    expect(p.credit).toBe(expected);
    expect(s.win).toBeGreaterThanOrEqual(0);
  },
);
