/*
 * Calls the round counters directly and then looks in the page for the window or tip they should
 * have opened. The replaced profile reads the shared `player` object, so a test sets credit or
 * user there before it counts rounds. `beforeEach` resets that object, the storage, the page and
 * the clock, but the modules are imported once and keep their own variables from test to test.
 * Offers appear through timers, so each check has to advance the clock first.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { device } from '../base/storage.ts';

// Tests the counters of played rounds that trigger offers, with a fake clock.

const player = vi.hoisted(() => ({
  mode: 'remote',
  user: { id: 7, guest: true, email: '', newsletter: false },
  prof: { credit: 500, name: 'Ana' },
}));

// Vitest moves this call above the imports, which is why `player` comes from `vi.hoisted`: an
// ordinary constant wouldn't exist yet.
vi.mock('../player/profile.ts', () => ({
  VeskProfile: {
    // A getter, so that a test can change the mode after the modules have been loaded.
    get mode() {
      return player.mode;
    },
    // Reads `player.user` at each call, because tests replace the whole object and a stored
    // reference would go stale.
    user: () => player.user,
    get: () => player.prof,
    settings: () => ({ promo: {} }),
    on() {},
    socialButtons() {},
    authConfig: () => ({}),
  },
}));

const { setInRound: inRound } = await import('../base/round.ts');
/**
 * Two modules export a `countPlay`, so this one gets another name here.
 */
const { countPlay: countForSave } = await import('./bar/offer-account.ts');
const { countSpin } = await import('./bar/whatsapp-invite.ts');
const { countPlay, watchCredit } = await import('./account/promo.ts');
const { addWindow, close } = await import('./account/window.ts');

/**
 * No fake time passes between the calls, so timers can't fire before the last one.
 */
const times = (n: number, run: () => void) => {
  for (let i = 0; i < n; i++) run();
};
/**
 * Returns undefined if the window is missing or hidden, so it also tells whether an offer is open.
 */
const title = (window: string) =>
  document.querySelector(`${window}:not([hidden]) .title`)?.textContent;

beforeEach(() => {
  // Also fakes `Date`, which the limits per day depend on. Months count from 0, so 4 is May.
  vi.useFakeTimers({ now: new Date(2026, 4, 5, 12) });
  localStorage.clear();
  document.body.innerHTML = '<main id="stage"><button id="btnWa"></button></main>';
  player.mode = 'remote';
  player.user = { id: 7, guest: true, email: '', newsletter: false };
  player.prof.credit = 500;
  // The test environment has no layout, so every element that isn't hidden counts as visible.
  Element.prototype.getClientRects = function (this: Element) {
    const shown = this.isConnected && !this.closest('[hidden]');
    return (shown ? [{}] : []) as unknown as DOMRectList;
  };
  Object.defineProperty(HTMLElement.prototype, 'offsetWidth', { configurable: true, value: 76 });
  // Replacing the body has removed the window of the previous test, so it's added again and starts
  // closed.
  addWindow();
  close();
});

test('guest: is asked to save the progress after 25 rounds, then after 100 more on another day', () => {
  const asked = () => {
    vi.advanceTimersByTime(2000);
    return title('.vqDlg') === 'Salvează-ți creditele';
  };
  // 24 rounds are one too few. The 25th is counted during a round, so the offer is due but has to
  // wait for `inRound(false)`.
  times(24, countForSave);
  expect(asked()).toBe(false);
  inRound(true);
  countForSave();
  expect(asked()).toBe(false); // the round is still running
  inRound(false);
  expect(asked()).toBe(true);
  document.querySelector('.vqDlg')?.remove();

  // 110 is more than the 100 rounds needed, so here only the day holds the offer back. Rounds
  // counted meanwhile aren't lost: on the next day a single one is enough.
  times(110, countForSave);
  expect(asked()).toBe(false); // only one offer per day
  vi.setSystemTime(new Date(2026, 4, 6, 9));
  countForSave();
  expect(asked()).toBe(true);
});

test('guest: gets only one account offer per day', () => {
  const play = () => {
    countPlay();
    countForSave();
    // Longer than the eight seconds after which the registration offer comes at the latest.
    vi.advanceTimersByTime(9000);
    const shown = title('#vq-account-shade') ?? title('.vqDlg');
    close();
    document.querySelector('.vqDlg')?.remove();
    return shown ?? '';
  };
  // Joins the titles from all rounds. A second offer would add its title to the text, so comparing
  // with one title also proves that there was just one offer.
  const plays = (n: number) => Array.from({ length: n }, play).join('');
  // Both counters reach their 25 in the same round, and only the registration offer may appear.
  // The other one follows on the next day.
  expect(plays(30)).toBe('ÎNREGISTREAZĂ-TE');
  vi.setSystemTime(new Date(2026, 4, 6, 9));
  expect(plays(20)).toBe('Salvează-ți creditele');
  vi.setSystemTime(new Date(2026, 4, 7, 9));
  expect(plays(1)).toBe('ÎNREGISTREAZĂ-TE');
});

test('invitation tip: appears after 30 spins, unless its button is hidden or it was closed today', () => {
  const tip = () => document.getElementById('vqWaTip');
  const button = document.getElementById('btnWa')!;
  button.hidden = true; // as during a gamble
  // These spins count although the button is hidden: once it's visible, one more spin brings the
  // tip.
  times(30, countSpin);
  expect(tip()).toBeNull();
  button.hidden = false;
  countSpin();
  expect(tip()).not.toBeNull();

  tip()?.querySelector<HTMLElement>('.close')?.click();
  vi.advanceTimersByTime(300);
  // Twice the usual 30 spins, but the tip was closed on this day.
  times(60, countSpin);
  expect(tip()).toBeNull();
  vi.setSystemTime(new Date(2026, 4, 6, 9));
  countSpin();
  expect(tip()).not.toBeNull();
});

test('round counter: starts again if the stored value is invalid', () => {
  // JSON null, a number, an array, an object whose `n` isn't a number, and text that isn't JSON at
  // all.
  for (const stored of ['null', '5', '[]', '{"n":"x"}', '{']) {
    device.write('vq_saveTip', stored);
    countForSave();
    expect(device.readJson('vq_saveTip')).toMatchObject({ n: 1 });
  }
});

test('registration offer: appears when play pauses, or after eight seconds at the latest', () => {
  const promo = () => title('#vq-account-shade');
  // The offer comes between 2400 and 2600 ms after the last round if no other round follows.
  times(25, countPlay);
  vi.advanceTimersByTime(2400);
  expect(promo()).toBeUndefined();
  vi.advanceTimersByTime(200);
  expect(promo()).toBe('ÎNREGISTREAZĂ-TE');
  close();

  times(25, countPlay);
  // Each round comes 1100 ms after the previous one, too soon for a pause. After 7 × 1100 = 7700
  // ms there is still no offer; 400 ms later, at 8100 ms, the limit of eight seconds has passed,
  // although the last round was just 400 ms ago.
  for (let played = 0; played < 7; played++) {
    vi.advanceTimersByTime(1100);
    countPlay();
  }
  expect(promo()).toBeUndefined();
  vi.advanceTimersByTime(400);
  expect(promo()).toBe('ÎNREGISTREAZĂ-TE');
  close();
});

test('low-credit offer: appears once, and again only after the credit has been higher', () => {
  const offered = () => {
    watchCredit();
    vi.advanceTimersByTime(3000);
    const shown = title('#vq-account-shade') === 'AI RĂMAS FĂRĂ PUNCTE?';
    close();
    return shown;
  };
  player.prof.credit = 12;
  expect(offered()).toBe(false);
  player.prof.credit = 8;
  expect([offered(), offered()]).toEqual([true, false]);
  // A credit of 10 no longer counts as low, so it makes the offer possible again without showing
  // it; 9 then triggers it.
  player.prof.credit = 10;
  expect(offered()).toBe(false);
  player.prof.credit = 9;
  expect(offered()).toBe(true);
});

test('low-credit offer: waits for the end of the round that was played with the last credit', () => {
  const offer = () => title('#vq-account-shade');
  const watch = (credit: number) => {
    player.prof.credit = credit;
    watchCredit();
    vi.advanceTimersByTime(12_000);
  };
  // The credit is 0 during the round, but 50 after it, so the waiting offer must be dropped.
  inRound(true);
  watch(0);
  expect(offer()).toBeUndefined();
  inRound(false);
  watch(50);
  expect(offer()).toBeUndefined();

  // The player collects a win. This raises the credit without a call of `watchCredit`, so the offer
  // has to check the credit itself.
  inRound(true);
  watch(0);
  inRound(false);
  player.prof.credit = 503;
  vi.advanceTimersByTime(12_000);
  expect(offer()).toBeUndefined();

  // This time the credit is still 0 after the round, so the offer appears.
  inRound(true);
  watch(0);
  inRound(false);
  watch(0);
  expect(offer()).toBe('AI RĂMAS FĂRĂ PUNCTE?');
  close();
});

test('newsletter subscriber: gets no offers, and no rounds are counted', () => {
  player.user = { id: 7, guest: false, email: 'a@example.org', newsletter: true };
  times(60, () => {
    countPlay();
    countForSave();
  });
  vi.advanceTimersByTime(20_000);
  // Nothing stored means that the rounds weren't even counted, not just that the offer was held
  // back.
  expect(device.read('vq_promo_v1')).toBeNull();
  expect(document.querySelector('.vqDlg, #vq-account-shade:not([hidden])')).toBeNull();
});
