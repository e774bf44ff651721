import { once } from 'node:events';
import {
  existsSync,
  mkdirSync,
  mkdtempSync,
  readdirSync,
  rmSync,
  symlinkSync,
  writeFileSync,
} from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { Worker } from 'node:worker_threads';
import { expect, test } from 'vitest';
import { openOutbox } from './outbox.ts';

const MESSAGES = 200;
const TEXT = 'x'.repeat(300_000);

/** Reads each new file as soon as it appears, and reports the lengths. Hidden files don't count. */
const READER = `
  const { readdirSync, readFileSync } = require('node:fs');
  const { parentPort, workerData: { folder, count } } = require('node:worker_threads');
  const lengths = new Map();
  parentPort.postMessage('ready');
  while (lengths.size < count) {
    for (const name of readdirSync(folder)) {
      if (name.startsWith('.') || lengths.has(name)) continue;
      lengths.set(name, readFileSync(folder + '/' + name).length);
    }
  }
  parentPort.postMessage([...lengths.values()]);
`;

/** On Linux, this folder is on another disk than all others. */
const OTHER_DISK = '/dev/shm';

test.each([
  ['in the data folder', tmpdir()],
  ['linked to another disk', existsSync(OTHER_DISK) ? OTHER_DISK : tmpdir()],
])(
  'a program that reads new messages at once finds only complete ones: folder %s',
  async (_, disk) => {
    const data = mkdtempSync(join(tmpdir(), 'outbox-'));
    const real = mkdtempSync(join(disk, 'outbox-'));
    const folder = join(data, 'mail');
    symlinkSync(real, folder);
    const outbox = openOutbox(folder, 1000, () => 0);
    const reader = new Worker(READER, { eval: true, workerData: { folder, count: MESSAGES } });
    await once(reader, 'message');
    for (let i = 0; i < MESSAGES; i++) outbox.put(1, 'txt', TEXT);
    const [lengths] = await once(reader, 'message');
    expect(new Set(lengths)).toEqual(new Set([TEXT.length]));
    expect(readdirSync(data)).toEqual(['mail']);
    expect(readdirSync(real)).toHaveLength(MESSAGES);
    for (const each of [data, real]) rmSync(each, { recursive: true });
  },
);

test('a message left unfinished by a crash is deleted at the next start', () => {
  const data = mkdtempSync(join(tmpdir(), 'outbox-'));
  const folder = join(data, 'mail');
  mkdirSync(folder);
  for (const part of ['mail.part', 'mail/.part']) writeFileSync(join(data, part), 'To: ana');
  openOutbox(folder, 1000, () => 0);
  expect(readdirSync(data, { recursive: true })).toEqual(['mail']);
  rmSync(data, { recursive: true });
});
