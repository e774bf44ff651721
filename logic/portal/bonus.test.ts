import { expect, test } from 'vitest';
import { bonusText, claimTimed, launchBonus, timedBonus } from './bonus.ts';
import { merge } from './settings.ts';

const settings = merge();
const set = (timed: object) => merge({ timedBonus: timed });
const at = (text: string) => Date.parse(text);
const player = () => ({ credit: 0, nextBonusAt: 0 });

// Romanian time is +02:00 in winter and +03:00 in summer.
test.each([
  [
    'before the daily window, the bonus is due when it opens',
    '2026-03-05T09:59:00+02:00',
    60_000,
    'azi la 10:00',
  ],
  [
    'the bonus is available from the first second of the window',
    '2026-03-05T10:00:00+02:00',
    0,
    undefined,
  ],
  [
    'after the window, the bonus is due the next morning',
    '2026-03-05T20:00:00+02:00',
    14 * 3_600_000,
    'mâine la 10:00',
  ],
  [
    'the wait is an hour shorter when summer time begins',
    '2026-03-28T20:00:00+02:00',
    13 * 3_600_000,
    'mâine la 10:00',
  ],
  [
    'the wait is an hour longer when summer time ends',
    '2026-10-24T20:00:00+03:00',
    15 * 3_600_000,
    'mâine la 10:00',
  ],
])('%s', (_, now, left, nextLabel) => {
  const state = timedBonus(settings, player(), at(now));
  expect(state).toMatchObject({ ready: left === 0, left });
  expect('nextLabel' in state ? state.nextLabel : undefined).toBe(nextLabel);
});

test('the counter in the last digits of `nextBonusAt` does not delay the bonus, and the shortest wait is one second', () => {
  const due = { nextBonusAt: at('2026-03-05T14:30:15.002+02:00') };
  expect(timedBonus(settings, due, at('2026-03-05T14:30:15.000+02:00')).ready).toBe(true);
  expect(timedBonus(settings, due, at('2026-03-05T14:30:14.500+02:00')).left).toBe(1000);
});

test('a bonus that is due in several days is announced with its date', () => {
  const far = { nextBonusAt: at('2026-03-05T10:00:00+02:00') };
  expect(timedBonus(settings, far, at('2026-03-03T12:00:00+02:00'))).toMatchObject({
    nextLabel: 'pe 5.03 la 10:00',
  });
});

test('the bonus is paid twice a day, four hours apart, and again the next morning', () => {
  const p = player();
  const claim = (text: string) => claimTimed(settings, p, at(text));
  expect(claim('2026-03-05T10:30:15.500+02:00')).toBe(100);
  expect(p.nextBonusAt).toBe(at('2026-03-05T14:30:15.001+02:00'));
  expect(claim('2026-03-05T14:30:14+02:00')).toBe(0);
  expect(claim('2026-03-05T14:31:00+02:00')).toBe(100);
  expect(p).toEqual({ credit: 200, nextBonusAt: at('2026-03-06T10:00:00+02:00') });

  // After this late claim, the next bonus is due only in the morning, as the first one of that day.
  expect(claim('2026-03-06T17:00:00+02:00')).toBe(100);
  expect(claim('2026-03-07T10:00:00+02:00')).toBe(100);
  expect(p.nextBonusAt).toBe(at('2026-03-07T14:00:00.001+02:00'));
});

test('an interval with fractions of a second does not change the daily counter', () => {
  const p = player();
  const often = set({ everyMin: 0.0123 * 100, perDay: 3 }); // 73.8 seconds
  for (const time of ['10:00:00', '10:10:00', '10:20:00']) {
    expect(claimTimed(often, p, at(`2026-03-05T${time}+02:00`))).toBe(100);
  }
  expect(p.nextBonusAt).toBe(at('2026-03-06T10:00:00+02:00'));
});

test.each([
  [{ until: 0 }, '19:59', true],
  [{ until: 0 }, '20:00', false],
  [{ from: 23, until: 23 }, '22:59', false],
  [{ from: 23, until: 23 }, '23:59', true],
])('daily window %o at %s: bonus available: %s', (window, time, ready) => {
  const now = at(`2026-03-05T${time}:00+02:00`);
  expect(timedBonus(set(window), player(), now).ready).toBe(ready);
});

test('the welcome bonuses are paid one after the other', () => {
  expect([0, 1, 2].map(loginClaimed => launchBonus(settings, { loginClaimed }))).toEqual([
    100, 200, 0,
  ]);
});

test('bonusText: describes the rules of the timed bonus', () => {
  expect(bonusText(settings)).toBe(
    'la fiecare 4 ore, de cel mult 2 ori pe zi, între 10:00 și 20:00',
  );
  expect(bonusText(set({ everyMin: 90, perDay: 3 }))).toBe(
    'la fiecare 1.5 ore, de cel mult 3 ori pe zi, între 10:00 și 20:00',
  );
});
