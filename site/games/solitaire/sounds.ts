/*
 * Produces the card sounds in code, without audio files. `rustle` plays a short burst of filtered
 * noise, and the entries of `sound` use it, `tone` or both.
 */
import { openOutput, soundOn, tone } from '../../base/sound.ts';

// Sounds of the solitaire cards.

function rustle(ms: number, volume: number): void {
  // With the sound switched off or no output available, the rustle is silently skipped.
  const output = soundOn() && openOutput();
  if (!output) return;
  const length = Math.ceil((output.sampleRate * ms) / 1000);
  const buffer = output.createBuffer(1, length, output.sampleRate);
  const samples = buffer.getChannelData(0);
  // Noise between −1 and 1 that fades with the cube of the remaining time: halfway through, an
  // eighth of the strength is left.
  for (let i = 0; i < length; i++) samples[i] = (2 * Math.random() - 1) * (1 - i / length) ** 3;
  const source = output.createBufferSource();
  const filter = output.createBiquadFilter();
  const gain = output.createGain();
  source.buffer = buffer;
  filter.type = 'highpass';
  filter.frequency.value = 1800;
  gain.gain.value = volume;
  source.connect(filter).connect(gain).connect(output.destination);
  source.start();
}

const TUNE = [523, 659, 784, 1046, 1318];

export const sound = {
  place: () => rustle(70, 0.22),
  flip() {
    rustle(50, 0.18);
    tone({ hz: 900, ms: 60, shape: 'triangle', volume: 0.03 });
  },
  found() {
    tone({ hz: 880, ms: 120, volume: 0.06 });
    tone({ hz: 1320, ms: 160, volume: 0.05, after: 70 });
  },
  bad: () => tone({ hz: 160, ms: 180, shape: 'square', volume: 0.04 }),
  deal: () => rustle(40, 0.12),
  win() {
    TUNE.forEach((hz, i) => {
      // Starts are 120 apart and notes last 350, so neighbouring notes overlap.
      tone({ hz, ms: 350, shape: 'triangle', volume: 0.07, after: 120 * i });
    });
  },
};
