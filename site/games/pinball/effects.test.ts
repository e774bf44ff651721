/*
 * Checks, with a fake clock and a fake phone bridge, which vibrations pass the minimum gaps and
 * which haptic calls they become.
 */
import { expect, test, vi } from 'vitest';
import { scope } from '../../base/scope.ts';
import { HAP, SND, switchVibration, vibrates } from './effects.ts';

test('pinball: skips vibrations that follow too soon, and uses the haptics of the phone app', () => {
  const felt: string[] = [];
  const note = (kind: string) => async (style: string) => void felt.push(`${kind} ${style}`);
  scope.PhoneBridge = {
    native: () => true,
    platform: () => 'android',
    plugins: { haptics: { impact: note('impact'), notice: note('notice') } },
  };
  vi.useFakeTimers();
  const after = (ms: number, feel: () => void) => {
    vi.advanceTimersByTime(ms);
    feel();
  };
  HAP.flip();
  // A skipped vibration doesn't restart the gap: the flip at 24 ms is dropped, yet the one at 25
  // ms passes, as it is measured from 0.
  after(24, HAP.flip); // too soon
  after(1, HAP.flip);
  after(69, HAP.bump); // too soon after the last vibration for a bump
  after(40, () => HAP.launch(0.7));
  after(40, HAP.drain);
  after(40, SND.big); // vibrates even with the sound off
  expect(felt).toEqual([
    'impact light',
    'impact light',
    'impact heavy',
    'notice warning',
    'notice success',
  ]);
  // Switching off gives no vibration itself, so the count stays at 5.
  after(100, switchVibration);
  after(100, HAP.drain);
  expect(felt).toHaveLength(5);
  expect([vibrates(), localStorage.vq_pinball_hap]).toEqual([false, '0']);
  vi.useRealTimers();
});
