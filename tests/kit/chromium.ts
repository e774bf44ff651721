import { spawnSync } from 'node:child_process';
import { existsSync } from 'node:fs';
import { delimiter, join } from 'node:path';
import { chromium } from 'playwright-core';

/** Debian's package of Chromium without a user interface, which runs the tests fastest. */
const HEADLESS = 'chromium-headless-shell';
const COMMANDS = [
  'chromium',
  'chromium-browser',
  'google-chrome',
  'google-chrome-stable',
  'chrome',
];
const MAC_APPS = ['Google Chrome', 'Chromium'].map(
  name => `/Applications/${name}.app/Contents/MacOS/${name}`,
);
const INSTALLER = join(import.meta.dirname, '../../node_modules/playwright-core/cli.js');

/** Returns the paths of all installed commands with these names. */
export const onPath = (...names: string[]): string[] =>
  names
    .flatMap(name => (process.env.PATH ?? '').split(delimiter).map(folder => join(folder, name)))
    .filter(existsSync);

const run = (program: string, ...args: string[]): boolean =>
  spawnSync(program, args, { stdio: ['ignore', 'ignore', 'inherit'] }).status === 0;

/**
 * Returns the first browser with a user interface that starts. On some systems, the command only prints how to install
 * it.
 */
export const findInstalled = (): string | undefined =>
  [...onPath(...COMMANDS), ...MAC_APPS, chromium.executablePath()]
    .filter(existsSync)
    .find(browser => run(browser, '--version'));

function installPackage(): void {
  console.log('Installing Chromium with apt-get…');
  if (run('apt-get', 'update'))
    run('apt-get', 'install', '-y', '--no-install-recommends', HEADLESS);
}

function download(): void {
  console.log('Downloading Chromium…');
  run(process.execPath, INSTALLER, 'install', '--no-shell', 'chromium');
}

/**
 * Returns the path of a browser: the one named in CHROME, Debian's headless package, or another
 * Chrome or Chromium. Installs the package if possible, and otherwise downloads Chromium if no
 * browser is found. Throws if that fails.
 */
export function findChromium(): string {
  const preferred = process.env.CHROME || onPath(HEADLESS)[0];
  if (preferred) return preferred;

  const isRoot = process.getuid?.() === 0;
  if (isRoot && onPath('apt-get').length > 0) installPackage();
  const installed = onPath(HEADLESS)[0] ?? findInstalled();
  if (installed) return installed;

  download();
  const downloaded = findInstalled();
  if (downloaded) return downloaded;
  throw new Error(
    'No working Chrome or Chromium was found, and none could be installed. Install one, or set CHROME to its path.',
  );
}
