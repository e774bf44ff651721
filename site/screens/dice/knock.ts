import { openOutput, soundOn } from '../../base/sound.ts';

interface KnockOptions {
  /** Duration of the noise, and the Q factor of its band-pass filter. */
  ms: number;
  q: number;
  /** Returns whether dice may be heard; called before every sound. */
  isAudible?(): boolean;
}

/** Creates the sound of dice on wood and felt from short bursts of noise. */
export function createKnock({ ms, q, isAudible = soundOn }: KnockOptions) {
  let noise: AudioBuffer | undefined;

  function burst(output: AudioContext): AudioBuffer {
    const length = Math.ceil((output.sampleRate * ms) / 1000);
    const buffer = output.createBuffer(1, length, output.sampleRate);
    const samples = buffer.getChannelData(0);
    for (let i = 0; i < length; i++) samples[i] = (2 * Math.random() - 1) * (1 - i / length) ** 3;
    return buffer;
  }

  /** Plays one knock, `at` seconds from now. */
  return (at: number, gain: number, hz = 2600 + Math.random() * 1800): void => {
    const output = isAudible() && openOutput();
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
