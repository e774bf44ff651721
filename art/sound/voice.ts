import { execFileSync } from 'node:child_process';
import { mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { highpass, mix, RATE, type Wave } from './wave.ts';

/** Returns a sentence, spoken slowly by a woman, as over the loudspeakers of a hall. */
export function say(words: string): Wave {
  const folder = mkdtempSync(join(tmpdir(), 'voice-'));
  const file = join(folder, 'said.wav');
  try {
    const manner = '-voice slt --setf duration_stretch=1.1'.split(' ');
    execFileSync('flite', [...manner, '-t', words, '-o', file]);
    const raw = `-v error -i ${file} -f f32le -ar ${RATE} -ac 1 ${file}.raw`.split(' ');
    execFileSync('ffmpeg', raw);
    const bytes = new Uint8Array(readFileSync(`${file}.raw`));
    const voice = highpass(new Float32Array(bytes.buffer), 180);
    // The recorded voice is dull. More treble makes the consonants, and so the words, clear.
    return mix([voice, 1], [highpass(voice, 2400), 1.2]);
  } finally {
    rmSync(folder, { recursive: true });
  }
}
