// Runs the npm scripts, such as `npm start` and `npm test`. Imports only Node's own modules,
// because no packages are installed yet on a fresh clone.
import { spawn, spawnSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import { once } from 'node:events';
import {
  accessSync,
  existsSync,
  constants as files,
  mkdirSync,
  readdirSync,
  readFileSync,
  rmSync,
  statSync,
  writeFileSync,
} from 'node:fs';
import { connect, createServer } from 'node:net';
import { constants } from 'node:os';
import { join, resolve } from 'node:path';
import { setTimeout as wait } from 'node:timers/promises';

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

const { APP_SERVER, HOST_SITE, PARTNER_SITES } = process.env;
if (APP_SERVER && !(/^https?:\/\//.test(APP_SERVER) && URL.canParse(APP_SERVER)))
  stop(`APP_SERVER must be an address such as https://games.example, not "${APP_SERVER}".`);
if (HOST_SITE && !/^[\w.-]+$/.test(HOST_SITE))
  stop(`HOST_SITE must be a domain such as dremova.example, not "${HOST_SITE}".`);
if (PARTNER_SITES && !/^[\w.-]+(,[\w.-]+)*$/.test(PARTNER_SITES))
  stop(`PARTNER_SITES must be domains separated by commas, not "${PARTNER_SITES}".`);

const waiting = [];
const lock = createServer(other => waiting.push(other));

/** Runs a program until it ends. Stops if it fails; `task` names it in the error message. */
function run(task, program, args) {
  // The program inherits the open lock. If only this process is killed, the folder stays locked
  // until the program has ended, too.
  const inherited = lock._handle?.fd ?? 'ignore';
  const { status, signal, error } = spawnSync(program, args, {
    stdio: ['inherit', 'inherit', 'inherit', inherited],
  });
  if (error) stop(`${task} failed, because ${program} can't be started: ${error.message}.`);
  if (signal === 'SIGKILL' || signal === 'SIGABRT')
    stop(
      `${task} was stopped by the system (${signal}), probably because the memory was full. It needs about 1 GB of free memory. Add memory or swap space, then try again.`,
    );
  if (signal) stop(`${task} was stopped (${signal}).`);
  if (status !== 0) stop(`${task} failed. See the error above.`);
}

/** Stops with instructions if another user owns a folder that the next step has to change. */
function checkOwner(folder) {
  const isNew = !existsSync(folder);
  const changed = resolve(folder, isNew ? '..' : '.');
  try {
    accessSync(changed, files.W_OK);
  } catch {
    const remedy = `sudo chown -R ${process.getuid()} ${resolve('.')}`;
    stop(`This user can't write to ${changed}. If it belongs to another user, run: ${remedy}`);
  }
  if (isNew) return;
  for (const entry of readdirSync(folder, { withFileTypes: true }))
    if (entry.isDirectory()) checkOwner(join(folder, entry.name));
}

const mark = (file, text) => {
  mkdirSync(join(file, '..'), { recursive: true });
  writeFileSync(file, text);
};
const marked = file => (existsSync(file) ? readFileSync(file, 'utf8') : '');

/**
 * Waits while another process installs packages or builds in this folder, then locks the folder.
 * The lock is a local socket, because it ends with the processes that hold it, even after a crash.
 */
async function lockFolder() {
  const socket = 'dist/.lock';
  let isAbandoned = false;
  for (;;) {
    try {
      if (isAbandoned) rmSync(socket, { force: true });
      mkdirSync('dist', { recursive: true });
      // Processes of other users may connect, too, because the administrator may build the portal
      // for a service that runs as another user.
      await once(lock.listen({ path: socket, writableAll: true }), 'listening');
      return;
    } catch ({ code }) {
      // Some file systems don't support sockets. Then the folder stays unlocked.
      if (code !== 'EADDRINUSE') return;
    }
    // The connection closes when the other process has finished.
    const fault = await new Promise(done => {
      connect(socket, () => console.log('Waiting for another installation or build…'))
        .on('error', done)
        .on('close', () => done())
        .resume();
    });
    // The other process has crashed and left the file of its socket behind.
    isAbandoned = fault?.code === 'ECONNREFUSED';
    // When a process is killed, all processes that wait for it notice at the same time. The random
    // pause separates them: otherwise, one could remove the lock that another has just created.
    if (!isAbandoned) await wait(500 * Math.random());
  }
}

function releaseFolder() {
  lock.close();
  for (const other of waiting) other.destroy();
}

function install(folder = '.') {
  const packages = join(folder, 'node_modules');
  const at = join(packages, '.installed');
  const required = marked(join(folder, 'package-lock.json'));
  // Returns a hash of the required packages and of the installed ones, which npm lists in
  // `.package-lock.json`. If the hash has changed, for example because a package was removed, all
  // packages are installed again.
  const state = () =>
    createHash('sha256')
      .update(`${required},${marked(join(packages, '.package-lock.json'))}`)
      .digest('hex');
  if (marked(at) === state()) return;
  console.log('Installing packages…');
  checkOwner(packages);
  rmSync(at, { force: true });
  // With NODE_ENV=production, which hosting services set, npm would skip the packages for the
  // build.
  const options = ['--include=dev', '--no-audit', '--no-fund', '--loglevel=error'];
  run('Installing the packages', 'npm', ['ci', '--prefix', folder, ...options]);
  mark(at, state());
}

/**
 * Returns a hash of the build settings and of the size and time of every file that the build uses.
 * If the hash hasn't changed, the build is skipped.
 */
function sources() {
  const hash = createHash('sha256').update(`${HOST_SITE}|${PARTNER_SITES}|${APP_SERVER}`);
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
  checkOwner('dist');
  // Removes the mark of a complete build first, because an interrupted build leaves parts of two
  // builds in `dist`.
  rmSync('dist/.built', { force: true });
  run('The build', process.execPath, ['--import', 'tsx', 'build.ts']);
  mark('dist/.built', state);
}

/** Exit code of the server after a disk error, such as a full disk (EX_TEMPFAIL). */
const TRY_AGAIN = 75;
const PAUSE_SEC = 5;

const log = sentence => console.error(new Date().toISOString(), sentence);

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
      const wasKilled = signal === 'SIGKILL';
      if (stopping || (code !== TRY_AGAIN && !wasKilled)) {
        if (signal && !stopping) log(`The portal stops, because its server crashed (${signal}).`);
        process.exit(code ?? 128 + constants.signals[signal]);
      }
      const reason = wasKilled
        ? 'The server was killed, probably because the memory was full.'
        : 'The server stopped because of the disk error above.';
      log(`${reason} It starts again in ${PAUSE_SEC} seconds.`);
      server = undefined;
      setTimeout(start, 1000 * PAUSE_SEC);
    });
  };
  const end = signal => {
    if (!server) process.exit();
    stopping = true;
    server.kill(signal);
  };
  for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP']) process.on(signal, end);
  // If npm is killed, this process gets no signal, only another parent process. The server then
  // stops, too.
  if (process.env.npm_lifecycle_event)
    setInterval(() => process.ppid !== parent && end('SIGTERM'), 1000);
  start();
}

await lockFolder();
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
  run('Generating the pictures and sounds', process.execPath, art);
} else if (command !== 'build') stop('Usage: node portal.mjs start|dev|build|test|art');
