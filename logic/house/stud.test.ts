import { expect, test } from 'vitest';
import { seeded } from '../../tests/kit/chance.ts';
import { cardIndex } from '../base/cards.ts';
import type { Operation } from '../base/records.ts';
import { VeskRules } from '../portal/rules.ts';
import { StudPoker, type StudSession } from './stud.ts';

const settings = VeskRules.merge({});
const hand = (cards: string): number[] => cards.split(' ').map(cardIndex);
const player = (credit = 1000) => ({
  credit,
  level: 20,
  spins: 0,
  played: 0,
  loginClaimed: 0,
  nextBonusAt: 0,
  bestWin: 0,
});

/** Returns a game with an ante of 10 that awaits the player's decision. */
const opened = (mine: string, his: string): StudSession => ({
  ...StudPoker.newSession(),
  phase: 'decide',
  ante: 10,
  paid: 10,
  player: hand(mine),
  dealer: hand(his),
  deck: hand('2c 3c 4c 5c 6c'),
});

const PAIR = '9s 9c 2d 4h 6s';
const FLUSH = '2h 5h 9h Jh Kh';
const FULL = 'Ks Kh Kd Qs Qh';
const ACE_KING = 'Ac Kc 8d 4s 2h';

test.each([
  ['caribbean', FLUSH, PAIR, 'win', 140],
  ['caribbean', FULL, PAIR, 'win', 180],
  ['oasis', FULL, PAIR, 'win', 160],
  ['caribbean', 'Ts Js Qs Ks As', PAIR, 'win', 2040],
  ['caribbean', 'Ts Js Qs Ks As', 'Ac Qc 8d 4s 2h', 'noqual', 40],
  ['caribbean', 'Ad Kd Qh 4s 2h', 'Ac Kc Jd 4c 2c', 'win', 60],
  ['caribbean', 'Ad Kd 8h 4h 2d', ACE_KING, 'push', 30],
  ['caribbean', 'As 2h 3d 4c 5s', '2s 3h 4d 5c 6s', 'lose', 0],
])('%s: %s against %s is "%s" and returns %i', (game, mine, his, outcome, win) => {
  const { raise } = StudPoker.make({ settings, game });
  const prof = player();
  const s = opened(mine, his);
  expect(raise(s, prof)).toMatchObject({ outcome, win, paid: 30, totalBet: 20 });
  expect(prof.credit).toBe(1000 - 20 + win);
  expect(s).toMatchObject({ phase: 'idle', deck: null });
});

test('payouts are rounded down to whole credits', () => {
  const pays = Array(10).fill(1.28);
  const { raise } = StudPoker.make({ settings: VeskRules.merge({ caribbean: { pays } }) });
  expect(raise(opened(FLUSH, PAIR), player())).toMatchObject({ outcome: 'win', win: 65 });
});

test('exchanging cards costs one ante per card and is possible only once', () => {
  const { swap, fold } = StudPoker.make({ settings, game: 'oasis' });
  const prof = player();
  const s = opened(PAIR, ACE_KING);
  const reply = swap(s, prof, { idx: [4, '2', 4, 7, 1.5, null] });
  expect(reply).toMatchObject({ swappedIdx: [4, 2], cost: 20, credit: 980 });
  expect(reply.player).toEqual(hand('9s 9c 3c 4h 2c'));
  expect(() => swap(s, prof, { idx: [0] })).toThrow('Ai schimbat deja cărțile la această mână.');
  expect(fold(s, prof)).toMatchObject({ outcome: 'fold', win: 0, paid: 30, credit: 980 });
});

const deal = { game: 'oasis', run: 'deal', s: StudPoker.newSession() } as const;
const decide = { game: 'oasis', s: opened(PAIR, ACE_KING) } as const;

test.each([
  ['dealt', { ...decide, run: 'deal' }, { ante: 10 }, 1000],
  ['bad_bet', deal, { ante: 3 }, 1000],
  ['bad_bet', deal, { ante: [10] }, 1000],
  ['bad_bet', deal, { ante: { toString: 1 } }, 1000],
  ['bad_bet', deal, null, 1000],
  ['credit', deal, { ante: 10 }, 29],
  ['no_swap', { ...deal, game: 'caribbean', run: 'swap' }, { idx: [0] }, 1000],
  ['not_dealt', { ...deal, run: 'swap' }, { idx: [0] }, 1000],
  ['none', { ...decide, run: 'swap' }, { idx: [null, 5, -1, 0.5] }, 1000],
  ['none', { ...decide, run: 'swap' }, { idx: 'all' }, 1000],
  ['credit', { ...decide, run: 'swap' }, { idx: [1] }, 29],
  ['not_dealt', { ...deal, run: 'fold' }, {}, 1000],
  ['not_dealt', { ...deal, run: 'raise' }, {}, 1000],
  ['credit', { ...decide, run: 'raise' }, {}, 19],
] as const)(
  'error "%s": rejects the action and changes nothing',
  (code, { game, run, s }, request, credit) => {
    const rules = StudPoker.make({ settings, game, rnd: seeded(1) });
    const [session, prof] = [structuredClone(s) as StudSession, player(credit)];
    const act: Operation = rules[run];
    expect(() => act(session, prof, request)).toThrow(expect.objectContaining({ code }));
    expect([session, prof]).toEqual([s, player(credit)]);
  },
);

test("the player's level limits the ante, but not the raise", () => {
  const { deal } = StudPoker.make({ settings, game: 'caribbean' });
  const beginner = { ...player(), level: 1 };
  const most = VeskRules.maxBet(settings, 1);
  expect(() => deal(StudPoker.newSession(), beginner, { ante: 100 })).toThrow('maximul nivelului');
  const ante = StudPoker.cfgOf(settings).bets.findLast(bet => bet <= most);
  expect(deal(StudPoker.newSession(), beginner, { ante })).toMatchObject({ ante });
});

test('before the decision, the client gets only one card of the dealer and none of the deck', () => {
  const { deal, view } = StudPoker.make({ settings, game: 'oasis', rnd: seeded(4) });
  const s = StudPoker.newSession();
  const reply = deal(s, player(30), { ante: '10' });
  const hidden = [...(s.dealer ?? []).slice(1), ...(s.deck ?? [])];
  expect(hidden).toHaveLength(46);
  for (const shown of [reply, view(s)]) {
    const cards = [shown.player, shown.dealerUp].flat();
    expect(cards.filter(card => hidden.includes(card as number))).toEqual([]);
    expect(Object.keys(shown)).not.toContain('dealer');
  }
});
