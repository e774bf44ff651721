import { spawnSync } from 'node:child_process';
import { existsSync } from 'node:fs';
import { delimiter, join } from 'node:path';

const NAMES = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'chrome'];

const onPath = (): string | undefined =>
  (process.env.PATH ?? '')
    .split(delimiter)
    .flatMap(folder => NAMES.map(name => join(folder, name)))
    .find(existsSync);

/** The browser named in CHROME or found on the path; else Debian's package is installed. */
export function findChromium(): string {
  const known = process.env.CHROME || onPath();
  if (known) return known;
  console.log('Installing Chromium…');
  const apt = (...args: string[]) =>
    spawnSync('apt-get', args, { stdio: ['ignore', 'ignore', 'inherit'] }).status === 0;
  if (apt('update') && apt('install', '-y', '--no-install-recommends', 'chromium')) {
    const installed = onPath();
    if (installed) return installed;
  }
  console.error('No Chromium was found. Install one, or name it in the setting CHROME.');
  process.exit(1);
}
