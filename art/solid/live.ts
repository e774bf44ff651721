import { execFileSync } from 'node:child_process';
import { mkdirSync, mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { dirname, join } from 'node:path';

const RATE = 12;
const DISSOLVE_S = 0.33;
/**
 * Converts the clip to the colour space that it declares, so that browsers show it in the same
 * colours as the still picture.
 */
const COLOURS = 'scale=in_color_matrix=bt601:out_color_matrix=bt709,format=yuv420p';
const VP9 = '-c:v libvpx-vp9 -b:v 0 -crf 27 -cpu-used 2 -row-mt 1 -colorspace bt709 -an'.split(' ');

/**
 * Renders one of the `CLIPS` of a live table. At `end` (in seconds) the clip fades to the still
 * picture, so that the dealt cards disappear from the felt.
 */
export function filmTable(
  table: string,
  clip: string,
  still: string,
  end: number,
  file: string,
): void {
  const folder = mkdtempSync(join(tmpdir(), 'film-'));
  try {
    const script = ['-b', '--python-exit-code', '1', '-P', join(import.meta.dirname, 'live.py')];
    const words = [table, '--clip', clip, '--over', still, '--samples', '8', '--to', folder];
    execFileSync('blender', [...script, '--', ...words], { stdio: 'ignore' });
    encodeClip(folder, still, end, file);
  } finally {
    rmSync(folder, { recursive: true });
  }
}

/** Encodes the numbered pictures in a folder as a clip that fades to the still picture. */
function encodeClip(folder: string, still: string, end: number, file: string): void {
  const rate = ['-framerate', `${RATE}`];
  const pictures = [...rate, '-i', join(folder, '%03d.webp')];
  const last = [...rate, '-loop', '1', '-t', '1', '-i', still];
  const lying = `[0]tpad=stop_mode=clone:stop_duration=2[filmed]`;
  const gone = `[filmed][1]xfade=duration=${DISSOLVE_S}:offset=${end},${COLOURS}`;
  mkdirSync(dirname(file), { recursive: true });
  const edit = ['-filter_complex', `${lying};${gone}`];
  execFileSync('ffmpeg', ['-v', 'error', '-y', ...pictures, ...last, ...edit, ...VP9, file]);
}
