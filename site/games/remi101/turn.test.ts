import { expect, test } from 'vitest';
import { tiles } from '../../../tests/kit/rummy.ts';
import { newTurn } from '../../screens/match/rummy/turn.ts';
import {
  composedLine,
  evaluateTurn,
  penaltyWarning,
  whyNoLayOff,
  whyNoMeld,
  whyNoPair,
  whyNoPass,
} from './turn.ts';
import type { R1State } from './types.ts';

const RUN = tiles('r10 r11 r12 r13');
const SET = tiles('n12 g12 r12+');
const ALL = [...RUN, ...SET, ...tiles('a1 a2 a3')];
const view = (hand: number[], opened: 'sets' | null = null) =>
  ({ okey: { c: 1, n: 9 }, hand, opened: [opened] }) as unknown as NonNullable<R1State['game']>;

test.each([
  ['82 points are not enough to open', ALL, [RUN, SET], false, '82 / 101 puncte pentru deschidere'],
  [
    '82 points are enough to open with only one tile left',
    [...RUN, ...SET, 14],
    [RUN, SET],
    true,
    '82 / 101 puncte pentru deschidere',
  ],
  ["a player can't open without melds", ALL, [], false, ''],
])('remi 101: %s', (_, hand, melds, sound, line) => {
  const turn = { ...newTurn(), melds };
  const worth = evaluateTurn(turn, view(hand), 0);
  expect(worth.mayOpen).toBe(sound);
  expect(composedLine(turn, worth)).toBe(line);
});

test('remi 101: after opening, shows the points without the required minimum', () => {
  const turn = { ...newTurn(), melds: [RUN], adds: new Map([[4, [1]]]) };
  const worth = evaluateTurn(turn, view(ALL, 'sets'), 0);
  expect(composedLine(turn, worth)).toBe('46 puncte · 1 piatră lipită');
});

const PAIR = tiles('a5 a5+');

test.each([
  ['a meld beside pairs', whyNoMeld, 'r1 r2 r3', { pairs: [PAIR] }, /nu amestecat/],
  ['a gap in a run', whyNoMeld, 'r1 r2 r4', {}, /o serie sau o chintă/],
  ['a run', whyNoMeld, 'r1 r2 r3', {}, undefined],
  ['a pair beside melds', whyNoPair, 'n3 n3+', { melds: [RUN] }, /nu amestecat/],
  ['two colours', whyNoPair, 'n3 g3', {}, /două pietre identice/],
  ['a tile with the joker', whyNoPair, 'n3 a9', {}, undefined],
  ['a discard with 82 points', whyNoPass, 'a1', { melds: [RUN, SET] }, /101 de puncte \(ai 82\)/],
  ['a discard with one pair', whyNoPass, 'a1', { pairs: [PAIR] }, /5 perechi \(ai 1\)/],
  ['a discard alone', whyNoPass, 'a1', {}, undefined],
])('remi 101: returns the rule that forbids %s, if any', (_, why, chosen, composed, text) => {
  const turn = { ...newTurn(), ...composed, chosen: tiles(chosen) };
  const said = why(turn, view([...ALL, ...PAIR]), 0)?.[0];
  if (text) expect(said).toMatch(text);
  else expect(said).toBeUndefined();
});

test.each([
  ['before the opening', null, 'run', 'r9', /doar după deschidere/],
  ['to a pair', 'sets', 'pair', 'r9', /La perechi/],
  ['that does not fit', 'sets', 'run', 'r8', /nu se potrivesc/],
  ['that fits', 'sets', 'run', 'r9', undefined],
] as const)(
  'remi 101: returns the rule that forbids adding a tile %s, if any',
  (_, opened, kind, chosen, text) => {
    const target = { id: 4, owner: 1, kind, tiles: RUN };
    const turn = { ...newTurn(), chosen: tiles(chosen) };
    const said = whyNoLayOff(turn, view(ALL, opened), 0, target)?.[0];
    if (text) expect(said).toMatch(text);
    else expect(said).toBeUndefined();
  },
);

test.each([
  ['the joker', 'a9', ALL, /Arunci jokerul/],
  ['a tile that fits on the table', 'r9', ALL, /se poate lipi/],
  ['another tile', 'g5', ALL, undefined],
  ['the joker as the last tile', 'a9', tiles('a9'), undefined],
])('remi 101: warns if discarding %s costs a penalty', (_, discard, hand, text) => {
  const game = { ...view(hand), table: [{ id: 4, owner: 1, kind: 'run' as const, tiles: RUN }] };
  const said = penaltyWarning(newTurn(), game, 0, tiles(discard)[0]);
  if (text) expect(said).toMatch(text);
  else expect(said).toBeUndefined();
});
