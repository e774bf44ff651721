import { spawnSync } from 'node:child_process';
import { existsSync } from 'node:fs';
import { delimiter, join } from 'node:path';

// The shell has no windows of its own, which saves most of a page's cost.
const SHELL = 'chromium-headless-shell';
const OTHERS = ['chromium', 'chromium-browser', 'google-chrome', 'chrome'];

export const onPath = (...names: string[]): string | undefined =>
  names
    .flatMap(name => (process.env.PATH ?? '').split(delimiter).map(folder => join(folder, name)))
    .find(existsSync);

/** The browser named in CHROME, or the shell: from the path, else from Debian's package. */
export function findChromium(): string {
  const known = process.env.CHROME || onPath(SHELL);
  if (known) return known;
  console.log('Installing Chromium…');
  const apt = (...args: string[]) =>
    spawnSync('apt-get', args, { stdio: ['ignore', 'ignore', 'inherit'] }).status === 0;
  if (apt('update')) apt('install', '-y', '--no-install-recommends', SHELL);
  const found = onPath(SHELL, ...OTHERS);
  if (found) return found;
  console.error('No Chromium was found. Install one, or name it in the setting CHROME.');
  process.exit(1);
}
