import { execFile } from 'node:child_process';
import { open, rm } from 'node:fs/promises';
import { ROLLBACK_MODE, WRITE_VERSION_OFFSET } from './restore.ts';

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
 * Copies the data file while it is open. This happens in a separate process, because a process that
 * closes a file loses all its locks on that file.
 */
export async function copyOpenFile(from: string, to: string, signal: AbortSignal): Promise<void> {
  // Deletes an unfinished copy first: a copy process of an earlier run may still be writing to it.
  await rm(to, { force: true });
  await new Promise<void>((done, fail) => {
    execFile(process.execPath, ['-e', COPY, from, to], { signal }, (error, told) =>
      error ? fail(new Error(told || error.message)) : done(),
    );
  });
  const copy = await open(to, 'r+');
  try {
    // Marks the copy as a file in rollback mode, which has no write-ahead log. This makes
    // `prepareDataFile` delete any log that it finds beside the copy: the log belongs to another
    // data file, but SQLite would apply it to the copy.
    await copy.write(Buffer.of(ROLLBACK_MODE, ROLLBACK_MODE), 0, 2, WRITE_VERSION_OFFSET);
    await copy.sync();
  } finally {
    await copy.close();
  }
}
