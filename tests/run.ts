import { spawn } from 'node:child_process';
import { existsSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join, relative } from 'node:path';
import { findChromium } from './kit/chromium.ts';

// Everything that `npm test` checks, one after the other where they would slow each other down.

let passed = 0;
/** What failed, told once more at the end, where a long log is read first. */
const failed: string[] = [];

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

function failuresOf({ testResults }: Report): string[] {
  return testResults.flatMap(({ name, status, message, assertionResults }) => {
    const file = relative('.', name);
    const tests = assertionResults.filter(result => result.status === 'failed');
    if (status === 'failed' && tests.length === 0) return [`${file}: ${message}`];
    return tests.map(test => `${file}: ${test.fullName}\n${test.failureMessages.join('\n')}`);
  });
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
  const told: Report | undefined = existsSync(report)
    ? JSON.parse(readFileSync(report, 'utf8'))
    : undefined;
  rmSync(report, { force: true });
  passed += told?.numPassedTests ?? 0;
  const failures = told ? failuresOf(told) : [];
  failed.push(...failures);
  if (!ended && failures.length === 0) failed.push(`${project.join(' and ')}: ended with an error`);
}

process.env.CHROME = findChromium();
const rooms = ['logic', 'site', 'server', 'tests'];
await Promise.all([
  ...rooms.map(room => check(`types in ${room}/`, 'typescript/bin/tsc', ['-p', room])),
  check('lint', '@biomejs/biome/bin/biome', ['check', '--error-on-warnings', '.']),
]);
await tests(['rules', 'server', 'site']);
await tests(['journeys']);

for (const failure of failed) console.error(`✗ ${failure}`);
console.log(`${passed} passed, ${failed.length} failed`);
process.exit(failed.length > 0 ? 1 : 0);
