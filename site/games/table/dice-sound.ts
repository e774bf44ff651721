/*
 * Plays the sound of a throw, built from filtered noise instead of a recording. `diceSound` works
 * out when each knock falls, how high and how loud it is, and `knock` schedules it on the audio
 * clock, so everything is queued at once without timers. All knocks share one noise buffer.
 */
import { openOutput, soundOn } from '../../base/sound.ts';

// Generates the sound of two dice on a wooden board. Each bounces lower and faster every time, and
// then rolls out.

const NOISE_S = 0.07;
const BOUNCES = 6;
const DAMPING = 0.62;

/**
 * Created by the first knock and reused by the later ones; only the filter and the volume make
 * them differ.
 */
let noise: AudioBuffer | undefined;
const upTo = (most: number) => Math.random() * most;

interface Knock {
  after: number;
  hz: number;
  gain: number;
  q?: number;
}

function knock(output: AudioContext, { after, hz, gain, q = 4 }: Knock): void {
  const source = output.createBufferSource();
  const filter = output.createBiquadFilter();
  const volume = output.createGain();
  source.buffer = noise ??= burst(output);
  filter.type = 'bandpass';
  filter.frequency.value = hz;
  filter.Q.value = q;
  volume.gain.value = gain;
  source.connect(filter).connect(volume).connect(output.destination);
  source.start(output.currentTime + after);
}

/** Returns a short burst of white noise that fades out. */
function burst(output: AudioContext): AudioBuffer {
  const buffer = output.createBuffer(1, Math.ceil(output.sampleRate * NOISE_S), output.sampleRate);
  const samples = buffer.getChannelData(0);
  for (let i = 0; i < samples.length; i++) {
    // The fourth power makes the noise die away quickly: halfway through, only 1/16 of the
    // amplitude is left.
    samples[i] = (2 * Math.random() - 1) * (1 - i / samples.length) ** 4;
  }
  return buffer;
}

export function diceSound(): void {
  const output = soundOn() && openOutput();
  if (!output) return;
  for (const die of [0, 1]) {
    let after = 0.02 + die * (0.035 + upTo(0.05));
    let gap = 0.13 + upTo(0.05);
    let gain = 1;
    for (let i = 0; i < BOUNCES; i++) {
      knock(output, { after, hz: 700 + upTo(300), q: 3, gain: 0.9 * gain });
      knock(output, { after, hz: 2600 + upTo(1400), q: 6, gain: 0.55 * gain });
      // With a first gap of 0.13 s, the next ones last about 0.081 s and 0.05 s.
      after += gap;
      gap *= DAMPING;
      gain *= DAMPING;
    }
    for (let r = 0; r < 5; r++) {
      const hz = 3200 + upTo(1500);
      knock(output, { after: after + 0.045 * r, hz, q: 7, gain: 0.12 * (1 - r / 5) });
    }
  }
  knock(output, { after: 0.2 + upTo(0.08), hz: 4200, q: 8, gain: 0.45 });
}
