import { expect, test, vi } from 'vitest';
import { REACTION_MS } from '../../../base/noticed.ts';
import { prof } from '../../../player/player.ts';
import type { Answer } from '../../tables/connection.ts';
import { betBar } from './betting.ts';
import type { View } from './net.ts';

const PAGE = `<div id="stage"><div id="betBar"><div id="rack"></div></div>
  <b id="myBet"></b><button id="bClear"></button><button id="bRepeat"></button>
  <button id="bDouble"></button><button id="bDeal"></button></div><p id="toast"></p>`;

test.each([
  [10, 200, '10 25 50 100'],
  [250, 450, '25 50 100'],
  [20_000, 100_000, '500 1000 5000'],
])('blackjack: a table with bets from %i to %i offers the chips %s', (minBet, maxBet, chips) => {
  document.body.innerHTML = PAGE;
  const net = { bet: vi.fn(), ready: vi.fn() };
  betBar({ net, changed() {}, throwChip() {} }).follow({
    ...{ id: 'b1', phase: 'betting', minBet, maxBet, you: 0, turnNo: 1 },
    seats: [{ bet: 0, lastBet: 0, ready: false }],
  } as unknown as View);
  const offered = [...document.querySelectorAll('#rack button')];
  expect(offered.map(chip => chip.getAttribute('aria-label')?.replace('Pune ', '')).join(' ')).toBe(
    chips,
  );
});

const chip = '[aria-label="Pune 50"]';
const press = (name: string) => document.querySelector<HTMLElement>(name)?.click();

/** Creates a betting bar whose requests stay open until the test answers them. */
function startBetting() {
  vi.useFakeTimers();
  document.body.innerHTML = PAGE;
  prof.credit = 1000;
  const answers: ((reply: Answer<{ bet: number }>) => void)[] = [];
  const net = {
    bet: vi.fn(() => new Promise<Answer<{ bet: number }>>(answer => answers.push(answer))),
    ready: vi.fn(),
  };
  const bar = betBar({ net, changed() {}, throwChip() {} });
  const see = (turnNo: number) =>
    bar.follow({
      ...{ id: 'b1', phase: 'betting', minBet: 10, maxBet: 200, you: 0, turnNo },
      seats: [{ bet: 0, lastBet: 0, ready: false }],
    } as unknown as View);
  return { bar, net, answers, see };
}

test("blackjack: a bet, its reply and a confirmation for a finished round don't affect the next one", async () => {
  const { bar, net, answers, see } = startBetting();
  see(1);
  press(chip);
  // The connection stalled; the first state afterwards already belongs to the next round.
  see(2);
  await vi.advanceTimersByTimeAsync(1000);
  expect([bar.chosenBet(), net.bet.mock.calls]).toEqual([undefined, [[50, 1]]]);
  answers[0]({ ok: false, error: 'Pariurile s-au închis.' });
  await vi.advanceTimersByTimeAsync(0);
  expect(document.getElementById('toast')?.textContent).toBe('Pariurile s-au închis.');

  press(chip);
  press('#bDeal');
  see(3);
  press(chip);
  press(chip);
  answers[1]({ ok: true, bet: 50 });
  await vi.advanceTimersByTimeAsync(1000);
  expect(net.bet.mock.calls).toEqual([
    [50, 1],
    [50, 2],
    [100, 3],
  ]);
  expect(net.ready).not.toHaveBeenCalled();
});

test('blackjack: a late reply to an earlier bet neither drops newer chips nor confirms the bet', async () => {
  const { bar, net, answers, see } = startBetting();
  see(1);
  press(chip);
  press('#bDeal');
  press('#bClear');
  await vi.advanceTimersByTimeAsync(350);
  press(chip);
  answers[0]({ ok: true, bet: 50 });
  answers[1]({ ok: false, error: 'Credit insuficient.' });
  await vi.advanceTimersByTimeAsync(350);
  expect(bar.chosenBet()).toBe(50);
  expect(net.bet.mock.calls).toEqual([
    [50, 1],
    [0, 1],
    [50, 1],
  ]);
  expect(net.ready).not.toHaveBeenCalled();
});

test.each([
  ['the bets open', 'betBar'],
  ['a new round begins while the bets are open', 'bRepeat'],
])('blackjack: when %s, REPETĂ bets only after the player can have noticed it', (_, hidden) => {
  document.body.innerHTML = PAGE;
  prof.credit = 1000;
  document.getElementById(hidden)!.hidden = true;
  const bar = betBar({ net: { bet: vi.fn(), ready: vi.fn() }, changed() {}, throwChip() {} });
  bar.follow({
    ...{ id: 'b1', phase: 'betting', minBet: 10, maxBet: 200, you: 0, turnNo: 2 },
    seats: [{ bet: 0, lastBet: 50, ready: false }],
  } as unknown as View);
  const press = (afterMs: number) => {
    const event = new MouseEvent('click');
    Object.defineProperty(event, 'timeStamp', { value: performance.now() + afterMs });
    document.getElementById('bRepeat')!.dispatchEvent(event);
  };

  press(0);
  expect(bar.chosenBet()).toBeUndefined();
  press(REACTION_MS);
  expect(bar.chosenBet()).toBe(50);
});
