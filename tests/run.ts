import { spawn } from 'node:child_process';
import { existsSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join, relative } from 'node:path';
import { findChromium } from './kit/chromium.ts';

// Everything that `npm test` checks, one after the other where they would slow each other down.

let passed = 0;
/** What failed, told once more at the end, where a long log is read first. */
const failed: string[] = [];
/** What passed only when it was tried again: a busy machine, or a fault that shows now and then. */
const shaky: string[] = [];

const run = (program: string, args: string[]): Promise<boolean> =>
  new Promise(done => {
    const child = spawn(process.execPath, [`node_modules/${program}`, ...args], {
      stdio: 'inherit',
    });
    child.on('exit', code => done(code === 0));
  });

async function check(name: string, program: string, args: string[]): Promise<void> {
  if (await run(program, args)) passed++;
  else failed.push(name);
}

interface Report {
  numPassedTests: number;
  testResults: {
    name: string;
    status: string;
    message: string;
    assertionResults: { status: string; fullName: string; failureMessages: string[] }[];
  }[];
}

function read({ numPassedTests, testResults }: Report): void {
  passed += numPassedTests;
  for (const { name, status, message, assertionResults } of testResults) {
    const file = relative('.', name);
    const told = assertionResults.filter(({ failureMessages }) => failureMessages.length > 0);
    if (status === 'failed' && told.length === 0) failed.push(`${file}: ${message}`);
    for (const { status, fullName, failureMessages } of told) {
      if (status === 'failed') failed.push(`${file}: ${fullName}\n${failureMessages.join('\n')}`);
      else shaky.push(`${file}: ${fullName}`);
    }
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
  const before = failed.length;
  if (existsSync(report)) read(JSON.parse(readFileSync(report, 'utf8')));
  rmSync(report, { force: true });
  if (!ended && failed.length === before) {
    failed.push(`${project.join(' and ')}: ended with an error`);
  }
}

process.env.CHROME = findChromium();
const rooms = ['logic', 'site', 'server', 'tests'];
await Promise.all([
  ...rooms.map(room => check(`types in ${room}/`, 'typescript/bin/tsc', ['-p', room])),
  check('lint', '@biomejs/biome/bin/biome', ['check', '--error-on-warnings', '.']),
]);
await tests(['rules', 'server', 'site']);
await tests(['journeys']);

for (const test of shaky) console.error(`Passed only at the second try: ${test}`);
for (const failure of failed) console.error(`✗ ${failure}`);
console.log(`${passed} passed, ${failed.length} failed`);
process.exit(failed.length > 0 ? 1 : 0);
