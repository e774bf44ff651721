// Runs the npm scripts, such as `npm start` and `npm test`. Imports only Node's own modules,
// because no packages are installed yet on a fresh clone.
import { spawn, spawnSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, readdirSync, readFileSync, statSync, writeFileSync } from 'node:fs';
import { constants } from 'node:os';
import { join } from 'node:path';

const command = process.argv[2];
process.chdir(import.meta.dirname);

function stop(sentence) {
  console.error(sentence);
  process.exit(1);
}

const [major, minor] = process.versions.node.split('.').map(Number);
if (major < 20 || (major === 20 && minor < 19))
  stop(
    `The portal needs Node.js 20.19 or newer. The installed version is ${process.versions.node}.`,
  );

function run(program, args, failure) {
  const { status, error } = spawnSync(program, args, { stdio: 'inherit', shell: false });
  if (error || status !== 0) stop(failure);
}

const mark = (file, text) => {
  mkdirSync(join(file, '..'), { recursive: true });
  writeFileSync(file, text);
};
const marked = file => (existsSync(file) ? readFileSync(file, 'utf8') : '');

function install(folder = '.') {
  const at = join(folder, 'node_modules/.installed');
  // Returns a hash of the required packages and of the installed ones, which npm lists in
  // `.package-lock.json`. If it has changed, for example because a package was removed, all
  // packages are installed again.
  const state = () => {
    const lists = ['package-lock.json', 'node_modules/.package-lock.json'];
    const texts = lists.map(name => marked(join(folder, name)));
    return createHash('sha256').update(texts.join()).digest('hex');
  };
  if (marked(at) === state()) return;
  console.log('Installing packages…');
  // With NODE_ENV=production, which hosting services set, npm would skip the packages for the
  // build.
  const options = ['--include=dev', '--no-audit', '--no-fund', '--loglevel=error'];
  run(
    'npm',
    ['ci', '--prefix', folder, ...options],
    'Installing the packages failed. See the npm error above.',
  );
  mark(at, state());
}

/**
 * Returns a hash of the build settings and of the size and time of every file that the build uses.
 * The build is skipped if it hasn't changed.
 */
function sources() {
  const hash = createHash('sha256').update(`${process.env.HOST_SITE}|${process.env.APP_SERVER}`);
  const walk = path => {
    const stat = statSync(path);
    if (stat.isDirectory()) for (const name of readdirSync(path).sort()) walk(join(path, name));
    else if (!path.endsWith('.test.ts')) hash.update(`${path} ${stat.size} ${stat.mtimeMs}\n`);
  };
  for (const path of [
    'logic',
    'site',
    'server',
    'public',
    'build.ts',
    'CREDITS.md',
    'vite.config.ts',
    'package-lock.json',
  ])
    if (existsSync(path)) walk(path);
  return hash.digest('hex');
}

function build() {
  const state = sources();
  if (marked('dist/.built') === state) return;
  console.log('Building the portal…');
  run(process.execPath, ['--import', 'tsx', 'build.ts'], 'The build failed. See the error above.');
  mark('dist/.built', state);
}

/** Exit code of the server after a disk error, such as a full disk (EX_TEMPFAIL). */
const TRY_AGAIN = 75;
const PAUSE_MS = 5000;

/**
 * Starts the server, passes stop signals on to it, and starts it again if it exits with
 * `TRY_AGAIN`.
 */
function serve(args) {
  let server;
  const start = () => {
    server = spawn(process.execPath, args, { stdio: 'inherit' });
    server.on('exit', (code, signal) => {
      // Passes the exit code on: a service manager restarts the portal only after a failure.
      if (code !== TRY_AGAIN) process.exit(code ?? 128 + constants.signals[signal]);
      server = undefined;
      setTimeout(start, PAUSE_MS);
    });
  };
  for (const signal of ['SIGINT', 'SIGTERM']) {
    process.on(signal, () => (server ? server.kill(signal) : process.exit()));
  }
  start();
}

install();
if (command === 'start') {
  build();
  serve(['dist/server.js']);
} else if (command === 'dev') {
  serve(['node_modules/tsx/dist/cli.mjs', 'watch', '--clear-screen=false', 'server/develop.ts']);
} else if (command === 'build') {
  build();
} else if (command === 'test') {
  build();
  const status = spawnSync(
    process.execPath,
    ['--import', 'tsx', 'tests/run.ts', ...process.argv.slice(3)],
    { stdio: 'inherit' },
  ).status;
  process.exit(status ?? 1);
} else if (command === 'art') {
  install('art');
  const art = ['--import', 'tsx', 'art/art.ts', ...process.argv.slice(3)];
  run(process.execPath, art, 'Generating the pictures and sounds failed. See the error above.');
} else stop('Usage: node portal.mjs start|dev|build|test|art');
