import { expect, test, vi } from 'vitest';
import { isResultNoticed, resultTexts, showResult } from './result.ts';
import type { AnyState } from './types.ts';

const state = (me: number, result: object, stake = 100): AnyState =>
  ({
    me,
    stake,
    result: { winner: 0, name: 'Ana', prize: 200, reason: '', ...result },
  }) as never;

test.each<[string, number, object, object]>([
  ['a win', 0, { share: 190, prize: 190 }, { title: 'AI CÂȘTIGAT!', amount: '+190' }],
  [
    'a loss at double stakes',
    1,
    { mult: 2, reason: 'marte' },
    {
      title: 'ANA A CÂȘTIGAT',
      amount: '−200',
      reason: 'MARTE! N-ai scos nicio piesă: se plătește dublu.',
    },
  ],
  [
    'a reason that mentions the opponent, for a spectator',
    -1,
    { reason: 'adversarul a rămas cu 2 piese' },
    { reason: 'Adversarul a rămas cu 2 piese.' },
  ],
  [
    'a draw',
    1,
    { draw: true, winners: [0, 1], reason: 'remiză: pat' },
    { title: 'EGALITATE', amount: '±0', reason: 'Remiză: pat.' },
  ],
  [
    'a second place that advances in a tournament',
    1,
    { through: [0, 1], reason: 'închis' },
    {
      title: 'TE-AI CALIFICAT!',
      happy: true,
      reason: 'Ana a câștigat masa, dar treci și tu mai departe.',
    },
  ],
  [
    'a team’s win',
    2,
    { winners: [0, 2], name: 'Ana & Dan', prize: 400, share: 200 },
    {
      title: 'AȚI CÂȘTIGAT!',
      amount: '+200',
      note: 'credite câștigate (potul de 400 împărțit în echipă)',
    },
  ],
  [
    'a match watched by a spectator',
    -1,
    { winners: [0, 2], name: 'Ana & Dan', prize: 4000, reason: 'forfeit' },
    {
      title: 'ANA & DAN AU CÂȘTIGAT',
      amount: '4.000',
      reason: 'Adversarul a părăsit masa.',
      note: 'potul de 4.000 credite a mers la Ana & Dan',
    },
  ],
])('result window: has the right title, amount and reason for %s', (_, me, result, told) => {
  expect(resultTexts(state(me, result))).toMatchObject(told);
});

test.each([
  [0, 'MARTE! Adversarul n-a scos nicio piesă.'],
  [1, 'MARTE! N-ai scos nicio piesă.'],
])(
  'result window: promises no double payment for a gammon in a tournament, to seat %s',
  (me, reason) => {
    expect(resultTexts(state(me, { reason: 'marte', mult: 2 }, 0))).toMatchObject({ reason });
  },
);

test('match result: its buttons react from 0.2 s after the window is visible, even if it opens with a delay', () => {
  vi.useFakeTimers({ toFake: ['performance'] });
  document.body.innerHTML =
    '<div id="result"><i id="rTitle"></i><i id="rText"></i><i id="rPrize"></i><i id="rSub"></i></div>';
  const counts = (sudden: boolean, afterMs: number) => {
    showResult(state(0, {}), sudden);
    vi.advanceTimersByTime(afterMs);
    return isResultNoticed();
  };
  expect([counts(false, 100), counts(false, 200)]).toEqual([false, true]);
  expect([counts(true, 1300), counts(true, 1400)]).toEqual([false, true]);
  vi.useRealTimers();
});
