// Runs the npm scripts, such as `npm start` and `npm test`. Imports only Node's own modules,
// because no packages are installed yet on a fresh clone.
import { spawn, spawnSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import { once } from 'node:events';
import {
  existsSync,
  mkdirSync,
  readdirSync,
  readFileSync,
  rmSync,
  statSync,
  writeFileSync,
} from 'node:fs';
import { connect, createServer } from 'node:net';
import { constants } from 'node:os';
import { join } from 'node:path';

const command = process.argv[2];
const parent = process.ppid;

// Without these listeners, a log that can't be written would end this process.
for (const log of [process.stdout, process.stderr]) log.on('error', () => {});

function stop(sentence) {
  console.error(sentence);
  process.exit(1);
}

const [major, minor] = process.versions.node.split('.').map(Number);
if (major < 20 || (major === 20 && minor < 19))
  stop(
    `The portal needs Node.js 20.19 or newer. The installed version is ${process.versions.node}.`,
  );
process.chdir(import.meta.dirname);

const { APP_SERVER, HOST_SITE } = process.env;
if (APP_SERVER && !(/^https?:\/\//.test(APP_SERVER) && URL.canParse(APP_SERVER)))
  stop(`APP_SERVER must be an address such as https://games.example, not "${APP_SERVER}".`);
if (HOST_SITE && !/^[\w.-]+$/.test(HOST_SITE))
  stop(`HOST_SITE must be a domain such as dremova.example, not "${HOST_SITE}".`);

function run(program, args, failure) {
  const { status, error } = spawnSync(program, args, { stdio: 'inherit', shell: false });
  if (error || status !== 0) stop(failure);
}

const mark = (file, text) => {
  mkdirSync(join(file, '..'), { recursive: true });
  writeFileSync(file, text);
};
const marked = file => (existsSync(file) ? readFileSync(file, 'utf8') : '');

/**
 * Waits while another process installs packages or builds in this folder, then locks the folder.
 * Returns a function that releases the lock. The lock is a local socket, because it ends with the
 * process, even after a crash.
 */
async function lockFolder() {
  const socket = 'dist/.lock';
  const waiting = [];
  const lock = createServer(other => waiting.push(other));
  const release = () => {
    lock.close();
    for (const other of waiting) other.destroy();
  };
  for (;;) {
    try {
      mkdirSync('dist', { recursive: true });
      // Other users may connect, because the administrator may build the portal for the service.
      await once(lock.listen({ path: socket, writableAll: true }), 'listening');
      return release;
    } catch ({ code }) {
      // Some file systems don't support sockets. Then the folder stays unlocked.
      if (code !== 'EADDRINUSE') return release;
    }
    // The connection closes when the other process has finished.
    const fault = await new Promise(done => {
      connect(socket, () => console.log('Waiting for another installation or build…'))
        .on('error', done)
        .on('close', () => done())
        .resume();
    });
    // The other process has crashed and left the file of its socket behind.
    if (fault?.code === 'ECONNREFUSED') rmSync(socket, { force: true });
  }
}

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
  const hash = createHash('sha256').update(`${HOST_SITE}|${APP_SERVER}`);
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
 * Starts the server and passes stop signals on to it. Starts it again if it exits with `TRY_AGAIN`,
 * or if it was killed, for example because the memory was full.
 */
function serve(args) {
  let server;
  let stopping = false;
  const start = () => {
    // The server stops when the `ipc` channel closes, so it never outlives this process.
    server = spawn(process.execPath, args, { stdio: ['inherit', 'inherit', 'inherit', 'ipc'] });
    server.on('exit', (code, signal) => {
      // Passes the exit code on: a service manager restarts the portal only after a failure.
      if (stopping || (code !== TRY_AGAIN && signal !== 'SIGKILL'))
        process.exit(code ?? 128 + constants.signals[signal]);
      server = undefined;
      setTimeout(start, PAUSE_MS);
    });
  };
  const end = signal => {
    if (!server) process.exit();
    stopping = true;
    server.kill(signal);
  };
  for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP']) process.on(signal, end);
  // If npm is killed, this process gets no signal, only another parent.
  if (process.env.npm_lifecycle_event)
    setInterval(() => process.ppid !== parent && end('SIGTERM'), 1000);
  start();
}

const releaseFolder = await lockFolder();
install();
if (command === 'start' || command === 'build' || command === 'test') build();
releaseFolder();
if (command === 'start') {
  serve(['dist/server.js']);
} else if (command === 'dev') {
  serve(['node_modules/tsx/dist/cli.mjs', 'watch', '--clear-screen=false', 'server/develop.ts']);
} else if (command === 'test') {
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
} else if (command !== 'build') stop('Usage: node portal.mjs start|dev|build|test|art');
