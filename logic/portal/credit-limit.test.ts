import { expect, test } from 'vitest';
import type { ProfileSnapshot } from '../base/records.ts';
import { PENDING_WIN, runOperation } from './operations.ts';

interface Session {
  rounds: number;
  win: number;
  last?: string;
}

const operation =
  (totalBet: number | undefined, play: (prof: ProfileSnapshot, session: Session) => void) =>
  (session: Session, prof: ProfileSnapshot) => {
    session.rounds += 1;
    session.last = 'win';
    play(prof, session);
    return { totalBet };
  };

/** Stakes five credits and wins ten, without comparing the stake with the player's credit. */
const play = (prof: ProfileSnapshot) => {
  prof.credit -= 5;
  prof.credit += 10;
};
const rules = {
  deal: operation(5, play),
  raise: operation(undefined, play),
  sum: operation(5, prof => {
    prof.credit += 10 - 5;
  }),
  spin: operation(5, (prof, session) => {
    prof.credit += session.win;
    session.win = 0;
    play(prof);
  }),
  freeSpin: operation(0, prof => {
    prof.credit += 10;
  }),
};
const operations = Object.fromEntries(Object.keys(rules).map(name => [name, {}]));
const houseGame = { rules: 'Test', operations };
const slot = { rules: 'Test', operations: { ...operations, ...PENDING_WIN } };

test.each([
  ['refuses a stake above the credit', houseGame, 'deal', 4, 'refused'],
  [
    'refuses it even if stake and win change the credit in one step',
    houseGame,
    'sum',
    4,
    'refused',
  ],
  ['refuses a raise above the credit, also without `totalBet`', houseGame, 'raise', 4, 'refused'],
  ['refuses a stake above credit and pending win', slot, 'spin', 2, 'refused'],
  ['accepts the whole credit as a stake', houseGame, 'deal', 5, 10],
  ['accepts it if stake and win change the credit in one step', houseGame, 'sum', 5, 10],
  ['accepts credit and pending win as a stake', slot, 'spin', 3, 10],
  ['accepts a free spin without credit', slot, 'freeSpin', 0, 10],
])('rules without a credit check: the portal %s', (_, played, name, credit, expected) => {
  const session = { rounds: 7, win: 2 };
  const prof = { credit, level: 1 } as ProfileSnapshot;
  const run = () => runOperation({ played, rules }, name, session, prof, {});
  if (expected === 'refused') {
    const refusal = { code: 'credit', message: 'Credit insuficient.' };
    expect(run).toThrow(expect.objectContaining(refusal));
    expect([session, prof]).toEqual([
      { rounds: 7, win: 2 },
      { credit, level: 1 },
    ]);
  } else {
    run();
    expect(session).toMatchObject({ rounds: 8, last: 'win' });
    expect(prof).toEqual({ credit: expected, level: 1 });
  }
});
