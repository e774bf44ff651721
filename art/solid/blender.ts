import { execFileSync } from 'node:child_process';
import { copyFileSync, mkdirSync, mkdtempSync, readdirSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { dirname, join } from 'node:path';

/**
 * Runs a Blender script of this folder and saves its picture as `file`. Additional pictures, such
 * as `poker-outline`, are saved beside it.
 */
export function blender(script: string, words: string[], file: string): void {
  const folder = mkdtempSync(join(tmpdir(), 'solid-'));
  try {
    const start = ['-b', '--python-exit-code', '1', '-P', join(import.meta.dirname, script), '--'];
    execFileSync('blender', [...start, ...words, '--to', folder], { stdio: 'ignore' });
    const taken = readdirSync(folder, { recursive: true, encoding: 'utf8' })
      .filter(name => name.endsWith('.webp'))
      .sort((a, b) => a.length - b.length);
    const first = taken[0].length - '.webp'.length;
    mkdirSync(dirname(file), { recursive: true });
    for (const name of taken)
      copyFileSync(join(folder, name), file.replace('.webp', name.slice(first)));
  } finally {
    rmSync(folder, { recursive: true });
  }
}
