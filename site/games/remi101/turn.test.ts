import { expect, test } from 'vitest';
import { tiles } from '../../../tests/kit/rummy.ts';
import { newTurn } from '../../screens/match/rummy/turn.ts';
import { composedLine, weigh } from './turn.ts';
import type { R1State } from './types.ts';

const RUN = tiles('r10 r11 r12 r13');
const SET = tiles('n12 g12 r12+');
const ALL = [...RUN, ...SET, ...tiles('a1 a2 a3')];
const view = (hand: number[], opened: 'sets' | null = null) =>
  ({ okey: { c: 1, n: 9 }, hand, opened: [opened] }) as unknown as NonNullable<R1State['game']>;

test.each([
  ['82 points are too few', ALL, [RUN, SET], false, '82 / 101 puncte pentru deschidere'],
  [
    'unless one tile is left',
    [...RUN, ...SET, 14],
    [RUN, SET],
    true,
    '82 / 101 puncte pentru deschidere',
  ],
  ['nothing is no opening', ALL, [], false, ''],
])('%s', (_, hand, melds, sound, line) => {
  const turn = { ...newTurn(), melds };
  const worth = weigh(turn, view(hand), 0);
  expect(worth.sound).toBe(sound);
  expect(composedLine(turn, worth)).toBe(line);
});

test('whoever has opened reads plain numbers', () => {
  const turn = { ...newTurn(), melds: [RUN], adds: new Map([[4, [1]]]) };
  const worth = weigh(turn, view(ALL, 'sets'), 0);
  expect(composedLine(turn, worth)).toBe('46 puncte · 1 piatră lipită');
});
