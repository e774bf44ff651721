import { describe, expect, test } from 'vitest';
import { seeded } from '../../tests/kit/chance.ts';
import type { AnyGame } from '../match/game.ts';
import { AvioaneEngine } from './avioane.ts';
import { NavalaEngine } from './navala.ts';

const ships = (...list: [number, number, number][]) => list.map(([r, c, d]) => ({ r, c, d }));
const FLEET = ships([0, 0, 0], [1, 0, 0], [2, 0, 0], [3, 0, 0], [4, 0, 0]);
const SQUADRON = ships([0, 0, 0], [0, 5, 0], [5, 0, 0]);
const START = {
  navala: { type: 'place', ships: FLEET },
  avioane: { type: 'place', planes: SQUADRON },
};
const games: AnyGame[] = [NavalaEngine.Game, AvioaneEngine.Game];

const begun = (game: AnyGame) => {
  const g = game.newGame([], () => 0, {});
  const place = START[game.id as 'navala'];
  for (const seat of [1, 0]) expect(game.act(g, seat, place, Math.random)).toEqual({ ok: true });
  return g;
};

test.each([
  [ships([0, 0, 0]), 'Flota are 5 nave.'],
  ['none', 'Flota are 5 nave.'],
  [[...FLEET.slice(0, 4), { r: 4, c: 0, d: 2 }], 'Navă nevalidă.'],
  [[...FLEET.slice(0, 4), { c: 0, d: 0 }], 'Navă nevalidă.'],
  [[{ r: 1.5, c: 0, d: 0 }, ...FLEET.slice(1)], 'Navă nevalidă.'],
  [[{ r: 9, c: 6, d: 0 }, ...FLEET.slice(1)], 'O navă iese din grilă.'],
  [[...FLEET.slice(0, 4), { r: 3, c: 2, d: 1 }], 'Navele nu au voie să se suprapună.'],
  [FLEET, ''],
])('the fleet %j gets this error message: "%s"', (layout, fault) => {
  expect(NavalaEngine.validLayout(layout)).toBe(fault);
});

test.each([
  [SQUADRON.slice(1), 'Trebuie să ai exact 3 avioane.'],
  [ships([0, 0, 4], [0, 5, 0], [5, 0, 0]), 'Avion nevalid.'],
  [ships([7, 0, 0], [0, 5, 0], [0, 0, 0]), 'Un avion iese din grilă.'],
  [ships([0, 0, 0], [0, 1, 0], [5, 0, 0]), 'Avioanele nu au voie să se suprapună.'],
  [SQUADRON, ''],
])('the squadron %j gets this error message: "%s"', (layout, fault) => {
  expect(AvioaneEngine.validLayout(layout)).toBe(fault);
});

test('the list of all plane positions is complete, and no plane covers a corner', () => {
  const { ALL } = AvioaneEngine;
  expect(ALL).toHaveLength(168);
  expect(ALL[0].cells).toEqual([2, 10, 11, 12, 13, 14, 22, 31, 32, 33]);
  expect([ALL[167].p, ALL[167].head]).toEqual([{ r: 5, c: 6, d: 3 }, 76]);
  expect(ALL.some(({ cells }) => [0, 9, 90, 99].some(corner => cells.includes(corner)))).toBe(
    false,
  );
});

test('the computer prefers cells that more ships or planes could cover, and those next to a hit', () => {
  const empty = Array<number>(100).fill(0);
  const sea = NavalaEngine.heat(empty, [5, 4, 3, 3, 2]);
  expect([sea[0], sea[44]]).toEqual([10, 34]);
  const air = AvioaneEngine.heat(empty, []);
  expect([air[0], air[1], air[44], Math.max(...air)]).toEqual([0, 2, 48, 48]);
  const hit = empty.with(44, 2);
  const next = Array.from({ length: 60 }, (_, i) =>
    NavalaEngine.botShot(hit, [5, 4, 3, 3, 2], seeded(i), 2),
  );
  expect(new Set(next)).toEqual(new Set([34, 43, 45, 54]));
  expect(AvioaneEngine.heat(hit, [])[45]).toBe(332);
  expect(NavalaEngine.botShot(empty.fill(1), [5], seeded(1), 2)).toBe(-1);
});

describe.each(games.map(game => [game.id, game] as const))('%s', (_, game) => {
  test('refuses invalid actions with the right message and changes nothing', () => {
    const g = game.newGame([], () => 0, {});
    const refused = (seat: number, action: object) => {
      const before = structuredClone(g);
      const reply = game.act(g, seat, action as never, Math.random);
      expect(g).toEqual(before);
      return (reply as { error: string }).error;
    };
    expect(refused(0, { type: 'shoot', cell: 4 })).toMatch(/^Întâi îți așezi/);
    const place = START[game.id as 'navala'];
    game.act(g, 1, place, Math.random);
    expect(refused(1, place)).toMatch(/^Ți-ai așezat deja/);
    game.act(g, 0, place, Math.random);
    expect(refused(1, { type: 'shoot', cell: 4 })).toBe('Nu e rândul tău.');
    expect(refused(0, place)).toBe('Alege un pătrățel din grila adversarului.');
    for (const cell of [100, -1, 3.5, 'x', null, []])
      expect(refused(0, { type: 'shoot', cell })).toBe('Pătrățel nevalid.');
    game.act(g, 0, { type: 'shoot', cell: 99 }, Math.random);
    game.act(g, 1, { type: 'shoot', cell: 99 }, Math.random);
    expect(refused(0, { type: 'shoot', cell: 99 })).toMatch(/^Ai tras deja acolo/);
  });

  test('computer players finish matches, and a player sees only destroyed ships or planes of the opponent', () => {
    for (let seed = 1; seed <= 40; seed++) {
      const rnd = seeded(seed);
      const g = game.newGame([], rnd, {});
      for (let seat = game.current(g), n = 0; seat >= 0; seat = game.current(g), n++) {
        expect(n).toBeLessThan(210);
        expect(game.act(g, seat, game.bot(g, seat, rnd), rnd)).toEqual({ ok: true });
        if (game.over(g)) break;
        const { mine, enemy, sunk, dead } = game.view(g, 0);
        const hidden = (sunk ?? dead)[1].map((down: boolean) => !down);
        const shown = (enemy.ships ?? enemy.planes).map((each: unknown) => each === null);
        expect(shown).toEqual(hidden);
        const [own] = Object.values(mine);
        expect(Object.values(game.view(g, -1).mine)[0]).toBeNull();
        expect(own === null).toBe(!g.ready[0]);
      }
      const { winner } = game.over(g)!;
      expect(g.shotsN[winner]).toBeGreaterThan(2);
      expect(Object.values(game.view(g, -1).enemy)[1]).not.toContain(null);
    }
  });
});

test('a sunk ship is shown completely, and a hit on its head shoots down a plane', () => {
  const sea = begun(NavalaEngine.Game);
  for (const [seat, cell] of [
    [0, 40],
    [1, 99],
    [0, 41],
  ])
    NavalaEngine.Game.act(sea, seat, { type: 'shoot', cell }, Math.random);
  expect(sea.last).toEqual({ seat: 0, cell: 41, res: 'sunk', ship: 4 });
  const { enemy } = NavalaEngine.Game.view(sea, 0);
  expect(enemy.ships[4]).toEqual({ k: 4, down: true, r: 4, c: 0, d: 0 });
  expect([enemy.shots[40], enemy.shots[41]]).toEqual([3, 3]);

  const air = begun(AvioaneEngine.Game);
  AvioaneEngine.Game.act(air, 0, { type: 'shoot', cell: 2 }, Math.random);
  AvioaneEngine.Game.act(air, 1, { type: 'shoot', cell: 0 }, Math.random);
  AvioaneEngine.Game.act(air, 0, { type: 'shoot', cell: 12 }, Math.random);
  expect([air.dead[1], air.last?.res, air.turn]).toEqual([[true, false, false], 'hit', 1]);
});
