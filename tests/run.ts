import { spawn } from 'node:child_process';
import { existsSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { findChromium } from './kit/chromium.ts';

// Everything that `npm test` checks, one after the other where they would slow each other down.

let passed = 0;
let failed = 0;

const run = (program: string, args: string[]): Promise<boolean> =>
  new Promise(done => {
    const child = spawn(process.execPath, [`node_modules/${program}`, ...args], {
      stdio: 'inherit',
    });
    child.on('exit', code => done(code === 0));
  });

async function check(name: string, program: string, args: string[]): Promise<void> {
  if (await run(program, args)) passed++;
  else {
    failed++;
    console.error(`✗ ${name}`);
  }
}

async function tests(project: string[]): Promise<void> {
  const report = join(tmpdir(), `veskora-${process.pid}-${project.join('-')}.json`);
  const projects = project.flatMap(name => ['--project', name]);
  const reporters = ['--reporter=default', '--reporter=json', `--outputFile.json=${report}`];
  const ended = await run('vitest/vitest.mjs', [
    'run',
    '--passWithNoTests',
    ...projects,
    ...reporters,
  ]);
  const counts = existsSync(report) ? JSON.parse(readFileSync(report, 'utf8')) : {};
  rmSync(report, { force: true });
  passed += counts.numPassedTests ?? 0;
  failed += (counts.numFailedTests ?? 0) || (ended ? 0 : 1);
}

process.env.CHROME = findChromium();
const rooms = ['logic', 'site', 'server', 'tests'];
await Promise.all([
  ...rooms.map(room => check(`types in ${room}/`, 'typescript/bin/tsc', ['-p', room])),
  check('lint', '@biomejs/biome/bin/biome', ['check', '--error-on-warnings', '.']),
]);
await tests(['rules', 'site']);
await tests(['journeys']);

console.log(`${passed} passed, ${failed} failed`);
process.exit(failed ? 1 : 0);
