import { beforeEach, expect, test, vi } from 'vitest';
import { audio, tone } from './sound.ts';

class Output {
  static last: Output;
  /** Browsers keep audio suspended until the player touches the page. */
  state = 'suspended';
  currentTime = 0;
  sounds = 0;
  constructor() {
    Output.last = this;
  }
  async resume() {
    this.state = 'running';
  }
  async suspend() {
    this.state = 'suspended';
  }
  createGain = () => ({ gain: value, connect: (next: unknown) => next });
  createOscillator = () => ({
    frequency: value,
    connect: (next: unknown) => next,
    start: () => {
      this.sounds++;
    },
    stop() {},
  });
}
const value = { setValueAtTime() {}, exponentialRampToValueAtTime() {} };

let hidden = false;
Object.defineProperty(document, 'hidden', { get: () => hidden });
const show = (shown: boolean) => {
  hidden = !shown;
  document.dispatchEvent(new Event('visibilitychange'));
};

beforeEach(() => {
  vi.useFakeTimers();
  vi.stubGlobal('AudioContext', Output);
});

test('a hidden page suspends its audio output, but can still play sounds', async () => {
  const minute = () => vi.advanceTimersByTimeAsync(60_000);
  const beep = () => tone({ hz: 440, ms: 100 });
  audio();
  const output = Output.last;

  // Before the player has touched the page, the browser allows no sound.
  show(false);
  await minute();
  show(true);
  beep();
  expect([output.state, output.sounds]).toEqual(['suspended', 0]);

  dispatchEvent(new Event('pointerdown'));
  show(false);
  await minute();
  expect(output.state).toBe('suspended');
  beep();
  beep();
  await vi.advanceTimersByTimeAsync(100);
  expect([output.state, output.sounds]).toEqual(['running', 2]);
  await minute();
  expect(output.state).toBe('suspended');

  show(true);
  await minute();
  expect(output.state).toBe('running');
});
