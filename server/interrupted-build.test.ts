import { type ChildProcess, spawn } from 'node:child_process';
import { once } from 'node:events';
import {
  copyFileSync,
  existsSync,
  mkdirSync,
  mkdtempSync,
  readFileSync,
  rmSync,
  symlinkSync,
  writeFileSync,
} from 'node:fs';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { eventually } from '../tests/kit/eventually.ts';

// Runs the real portal.mjs in a temporary folder, where each test writes its own short build
// script.

let folder: string;
const started: ChildProcess[] = [];

beforeEach(() => {
  folder = mkdtempSync(join(tmpdir(), 'veskora-'));
  copyFileSync('portal.mjs', join(folder, 'portal.mjs'));
  mkdirSync(join(folder, 'node_modules'));
  symlinkSync(resolve('node_modules/tsx'), join(folder, 'node_modules/tsx'));
  writeFileSync(join(folder, 'package.json'), '{ "type": "module" }');
  writeFileSync(join(folder, 'npm'), '#!/bin/sh\n', { mode: 0o755 });
});
afterEach(() => {
  for (const child of started.splice(0)) child.kill('SIGKILL');
  rmSync(folder, { recursive: true, force: true });
});

const writeBuild = (code: string) =>
  writeFileSync(
    join(folder, 'build.ts'),
    `import { appendFileSync, existsSync } from 'node:fs';\n${code}`,
  );

function startBuild() {
  const env = { ...process.env, PATH: `${folder}:${process.env.PATH}` };
  const child = spawn(process.execPath, [join(folder, 'portal.mjs'), 'build'], { env });
  started.push(child);
  const said = { text: '', child };
  for (const output of [child.stdout, child.stderr]) {
    output.on('data', data => {
      said.text += data;
    });
  }
  return said;
}

test('if only portal.mjs is killed during a build, the next one waits and builds everything', async () => {
  writeBuild(`appendFileSync('log', 'start ');
while (!existsSync('go')) await new Promise(next => setTimeout(next, 50));
appendFileSync('log', 'end ');`);
  const log = () =>
    existsSync(join(folder, 'log')) ? readFileSync(join(folder, 'log'), 'utf8') : '';
  const first = startBuild();
  await eventually(() => expect(log()).toBe('start '));
  first.child.kill('SIGKILL');
  const second = startBuild();
  await eventually(() => expect(second.text).toContain('Waiting for another'));
  expect(log()).toBe('start ');
  writeFileSync(join(folder, 'go'), '');
  expect(await once(second.child, 'exit')).toEqual([0, null]);
  expect(log()).toBe('start end start end ');
  // A complete build isn't repeated.
  expect(await once(startBuild().child, 'exit')).toEqual([0, null]);
  expect(log()).toBe('start end start end ');
});

test('a build that the system killed is explained, and repeated by the next start', async () => {
  writeBuild("process.kill(process.pid, 'SIGKILL');");
  for (let i = 0; i < 2; i++) {
    const build = startBuild();
    expect(await once(build.child, 'exit')).toEqual([1, null]);
    expect(build.text).toContain('probably because the memory was full');
  }
});
