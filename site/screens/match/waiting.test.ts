import { expect, test, vi } from 'vitest';
import { VeskProfile } from '../../player/profile.ts';
import type { AnyState } from './types.ts';
import { showWaiting } from './waiting.ts';

test.each([
  [
    'shows the countdown if the player can pay the stake',
    100,
    'Se așteaptă jucători. Partida începe în',
    false,
  ],
  ['shows a warning if the player cannot pay', 99, 'Nu ai destul credit pentru miză.', true],
])('waiting box: %s', (_, credit, text, timeless) => {
  document.body.innerHTML =
    '<div id="waitBox"><i id="waitSeats"></i><p id="waitTxt"></p><b id="waitNum"></b><button id="waitSit"></button></div>';
  vi.spyOn(VeskProfile, 'get').mockReturnValue({ ...VeskProfile.get(), credit });
  const seats = [{ name: 'Ana' }, null];
  showWaiting({ phase: 'waiting', me: 0, stake: 100, timeLeft: 8000, seats } as AnyState);
  expect(document.getElementById('waitTxt')?.textContent).toBe(text);
  expect(document.getElementById('waitNum')?.hidden).toBe(timeless);
});
