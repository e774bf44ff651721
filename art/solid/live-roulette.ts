import { execFileSync } from 'node:child_process';
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';

const RATE = '20';
/**
 * Size of the stage's upper left part in px. Nothing moves outside it, so only this part is
 * rendered.
 */
const [WIDTH, HEIGHT] = [691, 875];
/**
 * Converts the clip to the colour space that it declares, so that browsers show it in the same
 * colours as the still picture.
 */
const COLOURS = 'scale=out_color_matrix=bt709,format=yuv420p';
const VP9 = '-c:v libvpx-vp9 -b:v 0 -crf 30 -row-mt 1 -colorspace bt709 -an'.split(' ');

/**
 * Renders the clip in which the croupier throws the ball. Blender renders only the part that moves;
 * the rest comes from the still picture.
 */
export function filmThrow(still: string, file: string): void {
  const folder = mkdtempSync(join(tmpdir(), 'film-'));
  const script = join(import.meta.dirname, 'live_roulette.py');
  const start = `-b -t 4 --python-exit-code 1 -P ${script} --`.split(' ');
  const look = `throw --samples 16 --size 1280 --part 0 0 ${WIDTH} ${HEIGHT}`.split(' ');
  try {
    execFileSync('blender', [...start, ...look, '--to', folder], { stdio: 'ignore' });
    encodeClip(folder, still, file);
  } finally {
    rmSync(folder, { recursive: true });
  }
}

/** Encodes the numbered pictures in a folder as a clip, laid over the still picture. */
function encodeClip(folder: string, still: string, file: string): void {
  const softEdges = `geq=r='r(X,Y)':g='g(X,Y)':b='b(X,Y)':a='255*min(1,min((W-X)/30,(H-Y)/30))'`;
  const edit = [
    `[1]scale=${WIDTH}:${HEIGHT}:flags=lanczos,format=gbrap,${softEdges}[moving]`,
    '[0]format=gbrp[still]',
    `[still][moving]overlay=shortest=1:format=gbrp,${COLOURS}`,
  ];
  const pictures = ['-framerate', RATE, '-i', join(folder, '%03d.webp')];
  const under = ['-loop', '1', '-framerate', RATE, '-i', still];
  const how = ['-filter_complex', edit.join(';'), ...VP9];
  execFileSync('ffmpeg', ['-v', 'error', '-y', ...under, ...pictures, ...how, file]);
}
