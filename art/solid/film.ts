import { execFileSync } from 'node:child_process';
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';

interface Film {
  /** The script that photographs it, and its words. */
  script: string;
  words: string[];
  /** The picture over which it is laid. */
  still: string;
  /** The part of the stage in which something moves, from its upper left corner. */
  width: number;
  height: number;
  /** Pictures a second. */
  rate: number;
}

/** Photographs only what moves and lays it over the still picture. */
export function film({ script, words, ...look }: Film, file: string): void {
  const folder = mkdtempSync(join(tmpdir(), 'film-'));
  const part = ['--part', '0', '0', `${look.width}`, `${look.height}`];
  const start = [
    '-b',
    '-t',
    '4',
    '--python-exit-code',
    '1',
    '-P',
    join(import.meta.dirname, script),
  ];
  try {
    execFileSync('blender', [...start, '--', ...words, ...part, '--to', folder], {
      stdio: 'ignore',
    });
    develop(folder, look, file);
  } finally {
    rmSync(folder, { recursive: true });
  }
}

/** Makes a clip of the numbered pictures in a folder. */
export function develop(
  folder: string,
  { still, width, height, rate }: Omit<Film, 'script' | 'words'>,
  file: string,
): void {
  const soft = '255*min(1,min((W-X)/30,(H-Y)/30))';
  const moving = `scale=${width}:${height}:flags=lanczos,format=gbrap,geq=r='r(X,Y)':g='g(X,Y)':b='b(X,Y)':a='${soft}'`;
  // Browsers show it in the still picture's colours only when it says which it means.
  const colours = 'scale=out_color_matrix=bt709,format=yuv420p';
  const edit = `[1]${moving}[moving];[0]format=gbrp[still];[still][moving]overlay=shortest=1:format=gbrp,${colours}`;
  const pace = ['-framerate', `${rate}`];
  const vp9 = '-c:v libvpx-vp9 -b:v 0 -crf 30 -row-mt 1 -colorspace bt709 -an'.split(' ');
  execFileSync('ffmpeg', [
    ...['-v', 'error', '-y', '-loop', '1', ...pace, '-i', still],
    ...[...pace, '-i', join(folder, '%03d.webp')],
    ...['-filter_complex', edit, ...vp9, file],
  ]);
}
