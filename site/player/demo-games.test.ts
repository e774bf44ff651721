import { beforeEach, expect, test, vi } from 'vitest';
import { GameError } from '../../logic/base/error.ts';
import { VPoker } from '../../logic/house/vpoker.ts';
import { fakeServer, loadProfile } from '../../tests/kit/account.ts';
import { scope } from '../base/scope.ts';

// A game with a single operation: the stake is added to the credit, so every round wins.
const coin = {
  newSession: () => ({ rounds: 0, streak: 0 }),
  make: () => ({
    C: { least: 1 },
    view: ({ rounds }: { rounds: number }) => ({ rounds }),
    play(session: { rounds: number; streak: number }, prof: { credit: number }, { bet = 0 }) {
      if (bet > prof.credit) throw new GameError('credit', 'Credit insuficient.');
      prof.credit += bet;
      session.rounds += 1;
      session.streak += 1;
      return { credit: prof.credit };
    },
  }),
};

const stored = () => JSON.parse(localStorage.getItem('veskora_profile_v1')!);

async function start() {
  fakeServer({});
  const profile = await loadProfile();
  await profile.ready();
  return profile;
}

beforeEach(() => {
  localStorage.clear();
  Object.assign(scope, { VPoker, Barbut: coin, VESK_THEME: undefined, Craps: undefined });
});

test('demo mode stores game state and credit on the device; a refused bet changes neither', async () => {
  localStorage.setItem(
    'veskora_profile_v1',
    JSON.stringify({ credit: 50, sessions: { barbut: { rounds: 4 } } }),
  );
  const profile = await start();
  const raised = vi.fn();
  for (const event of ['played', 'nocredit', 'profile'] as const) profile.on(event, raised);
  const barbut = profile.barbut();
  expect(await barbut.state()).toEqual({ session: { rounds: 4 }, cfg: { least: 1 } });

  expect(await barbut.play(50)).toMatchObject({ credit: 100, profile: { credit: 100 } });
  expect(profile.get().credit).toBe(100);
  // `streak` is missing in the stored game, so it starts at its initial value.
  expect(stored()).toMatchObject({ credit: 100, sessions: { barbut: { rounds: 5, streak: 1 } } });

  const refusal = { code: 'credit', message: 'Credit insuficient.', status: undefined };
  await expect(barbut.play(101)).rejects.toMatchObject(refusal);
  expect(stored()).toMatchObject({ credit: 100, sessions: { barbut: { rounds: 5 } } });
  expect(raised).not.toHaveBeenCalled();
});

test('the demo jackpot grows by fractions and is kept after a reload', async () => {
  const poker = (await start()).vpoker();
  expect(await poker.state()).toMatchObject({ jackpot: 5000, last: null });
  expect(await poker.deal(5)).toMatchObject({ profile: { credit: 1995 }, jackpotNow: 5000 });
  expect(Number(localStorage.getItem('veskora_vpoker_jackpot'))).toBeCloseTo(5000.05);

  localStorage.setItem('veskora_vpoker_jackpot', '6000.9');
  expect((await (await start()).vpoker().state()).jackpot).toBe(6000);
  localStorage.setItem('veskora_vpoker_jackpot', '?');
  expect((await (await start()).vpoker().state()).jackpot).toBe(5000);
});

test('a page without the rules of its game throws an error at once', async () => {
  const profile = await start();
  expect(() => profile.game('fructe')).toThrow('Tema jocului lipsește.');
  expect(() => profile.craps()).toThrow('Lipsește logica jocului craps');
  expect(() => profile.stud('oasis')).toThrow('Lipsește StudPoker');
});

test('pinball in demo mode: the stake counts as a round, and the score wins no credit', async () => {
  const profile = await start();
  const pinball = profile.pinball();
  const refusal = { code: 'credit', message: 'Nu ai destul credit pentru miză.' };
  for (const stake of [0, 2001, Number.NaN])
    await expect(pinball.start(stake)).rejects.toMatchObject(refusal);
  expect(profile.get().credit).toBe(2000);

  const { gid, profile: after } = await pinball.start(500);
  expect(after).toMatchObject({ credit: 1500, spins: 1, played: 500 });
  expect(await pinball.end(gid, 1234.7)).toEqual({ best: 1234, top: [], me: null });
  expect((await pinball.end(gid, Number.NaN)).best).toBe(1234);
  expect(await pinball.state()).toMatchObject({ best: 1234, stakes: [10, 50, 100, 500, 1000] });
  expect(stored()).toMatchObject({ credit: 1500, pinballBest: 1234 });
});

const KEY = 'veskora_profile_v1';

test('a damaged field in a stored game is reset without affecting other fields', async () => {
  const store = (session: object) =>
    localStorage.setItem(KEY, JSON.stringify({ credit: 700, sessions: { barbut: session } }));
  store({ rounds: 'many', streak: 3 });
  const barbut = (await start()).barbut();
  expect(await barbut.state()).toMatchObject({ session: { rounds: 0 } });
  await barbut.play(1);
  expect(stored()).toMatchObject({ credit: 701, sessions: { barbut: { rounds: 1, streak: 4 } } });

  // A stored state that the rules can't read ends the game, but doesn't change the credit.
  const poker = (await start()).vpoker();
  await poker.deal(5);
  const { credit, sessions } = stored();
  sessions.vpoker.hand = 7;
  localStorage.setItem(KEY, JSON.stringify({ credit, sessions }));
  const again = (await start()).vpoker();
  await expect(again.draw([])).rejects.toMatchObject({ code: 'error' });
  expect(await again.state()).toMatchObject({ session: { phase: 'idle' } });
  expect(stored().credit).toBe(credit);
});

test('changes that another tab has stored are not overwritten', async () => {
  const profile = await start();
  const told = vi.fn();
  profile.on('profile', told);
  const barbut = profile.barbut();
  await barbut.play(1);
  const elsewhere = { ...stored(), credit: 9000 };
  elsewhere.sessions.craps = { rounds: 3 };
  localStorage.setItem(KEY, JSON.stringify(elsewhere));

  // Browsers send `pageshow` when the player returns to this page with the Back button.
  dispatchEvent(new Event('pageshow'));
  expect(told).toHaveBeenCalledWith({ credit: 9000 });
  localStorage.setItem(KEY, JSON.stringify({ ...elsewhere, credit: 9500 }));
  profile.save();
  expect(stored()).toMatchObject({ credit: 9500, sessions: { craps: { rounds: 3 } } });
  localStorage.setItem(KEY, JSON.stringify({ ...elsewhere, credit: 8000 }));
  await barbut.play(5);
  profile.localCredit(100);
  expect(stored()).toMatchObject({ credit: 8105, sessions: { barbut: { rounds: 2 } } });
});

test('two tabs in demo mode change the same credit', async () => {
  const [first, second] = [await start(), await start()];
  first.localCredit(-500);
  await second.pinball().start(100);
  first.localCredit(50);
  second.localCredit(7);
  expect(stored().credit).toBe(1457);
  // Browsers send this event to the other tabs when one tab changes the storage.
  dispatchEvent(new Event('storage'));
  expect(first.get().credit).toBe(1457);
});

test('a tab with an outdated hand has to read the new one before it can play on', async () => {
  const [older, newer] = [(await start()).vpoker(), (await start()).vpoker()];
  const first = await older.deal(5);
  await newer.state();
  await newer.draw([true, true, true, true, true]);
  const { hand } = await newer.deal(5);
  expect(hand).not.toEqual(first.hand);
  await expect(older.draw([])).rejects.toMatchObject({ code: 'played_on' });
  expect((await older.state()).session.hand).toEqual(hand);
  expect((await older.draw([])).bet).toBe(5);
});

test('a bonus time far in the future, stored while the clock was wrong, is reset', async () => {
  const years = Date.now() + 4 * 365 * 86_400_000;
  localStorage.setItem(KEY, JSON.stringify({ credit: 5, nextBonusAt: years }));
  expect((await start()).get().nextBonusAt).toBe(0);
  const soon = Date.now() + 86_400_000;
  localStorage.setItem(KEY, JSON.stringify({ credit: 5, nextBonusAt: soon }));
  expect((await start()).get().nextBonusAt).toBe(soon);
});
