import {
  closeSync,
  copyFileSync,
  existsSync,
  openSync,
  readSync,
  renameSync,
  rmSync,
  statSync,
} from 'node:fs';
import { basename, dirname, join, resolve } from 'node:path';
import { LOCK } from './lock.ts';
import { DATA_FILE, StartError } from './start-errors.ts';

export const BACKUP = 'backup';

/** Byte 18 of an SQLite file is its write version: 1 = rollback journal, 2 = write-ahead log. */
export const WRITE_VERSION_OFFSET = 18;
export const ROLLBACK_MODE = 1;

/**
 * Call this before opening the data file. Restores the file from the backup if it is missing, and
 * deletes journals that a crash or a replaced data file has left behind.
 */
export function prepareDataFile(folder: string): void {
  const file = join(folder, DATA_FILE);
  if (!statSync(file, { throwIfNoEntry: false })?.size) restoreBackup(folder, file);
  // Deleting the rollback journal is safe: it exists only while the journal mode changes, and
  // contains only the file's header, which is valid before and after the change.
  rmSync(`${file}-journal`, { force: true });
  // A data file in rollback mode has no write-ahead log of its own. A log beside it belongs to an
  // earlier data file that this one has replaced.
  if (writeVersionOf(file) === ROLLBACK_MODE) rmSync(`${file}-wal`, { force: true });
}

/**
 * Restores the data file from the backup. Without this, the portal would create an empty data file,
 * and soon replace the backup with a copy of it.
 */
function restoreBackup(folder: string, file: string): void {
  const backup = join(folder, BACKUP, DATA_FILE);
  if (!existsSync(backup)) return;
  copyFileSync(backup, `${file}.part`);
  renameSync(`${file}.part`, file);
  console.log(`${file} was missing and has been restored from the backup.`);
}

function writeVersionOf(file: string): number | undefined {
  if (!existsSync(file)) return undefined;
  const opened = openSync(file, 'r');
  try {
    const means = Buffer.alloc(1);
    readSync(opened, means, 0, 1, WRITE_VERSION_OFFSET);
    return means[0];
  } finally {
    closeSync(opened);
  }
}

/**
 * Throws if the folder is the backup folder of another portal, because that portal's next backup
 * would overwrite the data of this one.
 */
export function checkNotBackup(folder: string): void {
  const path = resolve(folder);
  if (basename(path) !== BACKUP || !existsSync(join(dirname(path), LOCK))) return;
  throw new StartError(
    'data',
    `${folder} is a backup that is overwritten every hour. Start the portal with a copy of it.`,
  );
}
