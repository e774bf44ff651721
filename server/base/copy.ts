import { execFile } from 'node:child_process';
import { open, rm } from 'node:fs/promises';
import { BY_ITSELF, MEANS } from './restore.ts';

const COPY = `
const { constants, copyFileSync } = require('node:fs');
const [from, to] = process.argv.slice(1);
try {
  copyFileSync(from, to, constants.COPYFILE_FICLONE);
} catch ({ message }) {
  process.stdout.write(message);
  process.exit(1);
}`;

/**
 * Copies the data file while it is open. A program of its own does it: whoever closes a file loses
 * the locks that the same program holds on it.
 */
export async function copyOpenFile(from: string, to: string, signal: AbortSignal): Promise<void> {
  // What an earlier program may still be writing there must not get into this copy.
  await rm(to, { force: true });
  await new Promise<void>((done, fail) => {
    execFile(process.execPath, ['-e', COPY, from, to], { signal }, (error, told) =>
      error ? fail(new Error(told || error.message)) : done(),
    );
  });
  const copy = await open(to, 'r+');
  try {
    // It has no log beside it, and takes none that lies where it is put.
    await copy.write(Buffer.of(BY_ITSELF, BY_ITSELF), 0, 2, MEANS);
    await copy.sync();
  } finally {
    await copy.close();
  }
}
