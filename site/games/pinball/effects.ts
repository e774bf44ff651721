/*
 * Plays the pinball table's tones and vibrations. The entries of `SND` and `HAP` hold the settings
 * of the single effects and pass them to `beep` and `hap`. All vibrations share one switch, kept
 * in the device's storage, and one time stamp that limits how closely they follow each other.
 */
import { inPhoneApp, phonePlugin } from '../../base/bridge.ts';
import { vibrate } from '../../base/motion.ts';
import { tone } from '../../base/sound.ts';
import { device } from '../../base/storage.ts';

// Sounds and vibrations of the pinball table.

function beep(
  hz: number,
  seconds: number,
  shape: OscillatorType = 'square',
  volume = 0.05,
  after = 0,
): void {
  tone({ hz, ms: 1000 * seconds, shape, volume, after });
}

export const SND = {
  flip: () => beep(140, 0.05, 'sawtooth', 0.035),
  bump: () => beep(660 + 120 * Math.random(), 0.08),
  sling: () => beep(420, 0.06, 'triangle', 0.06),
  target: () => beep(880, 0.1, 'square', 0.045),
  roll: () => beep(1250, 0.05, 'sine'),
  ramp() {
    beep(520, 0.12, 'triangle');
    beep(780, 0.14, 'triangle', 0.05, 90);
  },
  big() {
    [523, 659, 784, 1046].forEach((hz, i) => {
      beep(hz, 0.18, 'square', 0.05, 110 * i);
    });
    // Includes the vibration, so callers of `SND.big` don't need `HAP.big` as well.
    HAP.big();
  },
  drain: () => beep(110, 0.4, 'sawtooth'),
  launch: () => beep(240, 0.15, 'triangle', 0.06),
};

type Style = 'LIGHT' | 'MEDIUM' | 'HEAVY' | 'OK' | 'BAD';

const KEY = 'vq_pinball_hap';
/**
 * Vibration is on unless '0' was stored, so also on a device without a stored choice.
 */
let on = device.read(KEY) !== '0';
let last = Number.NEGATIVE_INFINITY;

/** Vibrates, unless the last vibration was less than `gap` milliseconds ago. */
function hap(ms: number | number[], style: Style, gap = 40): void {
  const now = performance.now();
  // The gap is that of the new vibration, not of the last: 50 ms after any vibration a flip (25)
  // passes, but a bump (70) is dropped.
  if (!on || now - last < gap) return;
  last = now;
  const phone = inPhoneApp() ? phonePlugin('haptics') : undefined;
  if (!phone) vibrate(ms);
  else {
    const felt =
      style === 'OK' || style === 'BAD'
        ? phone.notice(style === 'OK' ? 'success' : 'warning')
        : phone.impact(style.toLowerCase() as Lowercase<typeof style>);
    felt.catch(() => {});
  }
}

export const HAP = {
  flip: () => hap(12, 'LIGHT', 25),
  bump: () => hap(18, 'MEDIUM', 70),
  sling: () => hap(16, 'MEDIUM', 60),
  target: () => hap(22, 'MEDIUM'),
  roll: () => hap(10, 'LIGHT', 60),
  ramp: () => hap(25, 'MEDIUM'),
  // A power of 0.7 gives 18 + 22.4, rounded to 40 ms, and the heavy style.
  launch: (power: number) => hap(Math.round(18 + 32 * power), power > 0.6 ? 'HEAVY' : 'MEDIUM'),
  pull: () => hap(6, 'LIGHT', 120),
  drain: () => hap([60, 50, 120], 'BAD'),
  big: () => hap([30, 40, 30, 40, 70], 'OK'),
};

export const vibrates = (): boolean => on;

export function switchVibration(): void {
  on = !on;
  device.write(KEY, on ? '1' : '0');
  if (on) hap(30, 'MEDIUM');
}
