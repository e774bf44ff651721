import { openOutput, soundOn } from '../../base/sound.ts';

interface Knocks {
  /** Length of the burst of noise, and how narrow its pitch is. */
  ms: number;
  q: number;
  /** Asked before every knock. */
  wanted?(): boolean;
}

/** Dice on wood and felt, made of short bursts of noise. */
export function knocks({ ms, q, wanted = soundOn }: Knocks) {
  let noise: AudioBuffer | undefined;

  function burst(output: AudioContext): AudioBuffer {
    const length = Math.ceil((output.sampleRate * ms) / 1000);
    const buffer = output.createBuffer(1, length, output.sampleRate);
    const samples = buffer.getChannelData(0);
    for (let i = 0; i < length; i++) samples[i] = (2 * Math.random() - 1) * (1 - i / length) ** 3;
    return buffer;
  }

  /** Plays one `at` seconds from now. */
  return (at: number, gain: number, hz = 2600 + Math.random() * 1800): void => {
    const output = wanted() && openOutput();
    if (!output) return;
    noise ??= burst(output);
    const source = output.createBufferSource();
    const filter = output.createBiquadFilter();
    const volume = output.createGain();
    source.buffer = noise;
    filter.type = 'bandpass';
    filter.frequency.value = hz;
    filter.Q.value = q;
    volume.gain.value = gain;
    source.connect(filter).connect(volume).connect(output.destination);
    source.start(output.currentTime + at);
  };
}
