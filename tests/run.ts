import { execFileSync, spawn } from 'node:child_process';
import { existsSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { findChromium } from './kit/chromium.ts';
import type { Report } from './kit/reporter.ts';

// Runs the type checks, lint, unit tests and browser tests of `npm test`, and counts the results.

let passed = 0;
/** All failures. They are printed again at the end of the log. */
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

const filter = process.argv.slice(2);

async function tests(...names: string[]): Promise<void> {
  const report = join(tmpdir(), `veskora-${process.pid}-${names.join('-')}.json`);
  process.env.REPORT = report;
  const projects = names.flatMap(name => ['--project', name]);
  const reporters = ['--reporter=default', '--reporter=./tests/kit/reporter.ts'];
  const ended = await run('vitest/vitest.mjs', [
    'run',
    '--passWithNoTests',
    ...projects,
    ...reporters,
    ...filter,
  ]);
  const { passed: successes, failures }: Report = existsSync(report)
    ? JSON.parse(readFileSync(report, 'utf8'))
    : { passed: 0, failures: [] };
  rmSync(report, { force: true });
  passed += successes;
  failed.push(...failures);
  if (!ended && failures.length === 0) {
    failed.push(`${names.join(' and ')}: Vitest ended with an error`);
  }
}

async function journeys(): Promise<void> {
  try {
    process.env.CHROME = findChromium();
  } catch (error) {
    failed.push(`browser tests: ${(error as Error).message}`);
    return;
  }
  await tests('journeys');
}

/** Returns the projects that contain test files matching the filter. */
function matchingProjects(): Set<string> {
  const args = ['node_modules/vitest/vitest.mjs', 'list', '--filesOnly', ...filter, '--json'];
  const files: { projectName: string }[] = JSON.parse(
    execFileSync(process.execPath, args, { encoding: 'utf8' }),
  );
  return new Set(files.map(({ projectName }) => projectName));
}

const UNIT_TESTS = ['rules', 'server', 'site'];

if (filter.length === 0) {
  const folders = ['logic', 'site', 'server', 'tests'];
  await Promise.all([
    ...folders.map(folder => check(`types in ${folder}/`, 'typescript/bin/tsc', ['-p', folder])),
    check('lint', '@biomejs/biome/bin/biome', ['check', '--error-on-warnings', '.']),
  ]);
  await tests(...UNIT_TESTS);
  await journeys();
} else {
  const projects = matchingProjects();
  if (projects.size === 0) failed.push(`No test file matches "${filter.join(' ')}".`);
  if (UNIT_TESTS.some(name => projects.has(name))) await tests(...UNIT_TESTS);
  if (projects.has('journeys')) await journeys();
}

for (const failure of failed) console.error(`✗ ${failure}`);
console.log(`${passed} passed, ${failed.length} failed`);
process.exit(failed.length > 0 ? 1 : 0);
