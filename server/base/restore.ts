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
import { DATA_FILE, StartError } from './fault.ts';
import { LOCK } from './lock.ts';

export const BACKUP = 'backup';

/** Where the data file tells by which means it is written: 1 for one that stands by itself. */
export const MEANS = 18;
export const BY_ITSELF = 1;

/**
 * Whatever lies in the folder after a crash, a lost file or a backup laid over the old one: the data
 * file is opened with what belongs to it, and with nothing else.
 */
export function layReady(folder: string): void {
  const file = join(folder, DATA_FILE);
  if (!statSync(file, { throwIfNoEntry: false })?.size) takeBackup(folder, file);
  // It only ever holds the beginning of the file, which is sound either way.
  rmSync(`${file}-journal`, { force: true });
  // The log that a crash left belongs to the file that it crashed with.
  if (meansOf(file) === BY_ITSELF) rmSync(`${file}-wal`, { force: true });
}

/** A new data file would soon take the place of the backup, too. */
function takeBackup(folder: string, file: string): void {
  const backup = join(folder, BACKUP, DATA_FILE);
  if (!existsSync(backup)) return;
  copyFileSync(backup, `${file}.part`);
  renameSync(`${file}.part`, file);
  console.log(`${file} was missing: the portal goes on from its backup.`);
}

function meansOf(file: string): number | undefined {
  if (!existsSync(file)) return undefined;
  const opened = openSync(file, 'r');
  try {
    const means = Buffer.alloc(1);
    readSync(opened, means, 0, 1, MEANS);
    return means[0];
  } finally {
    closeSync(opened);
  }
}

/** The portal beside which it lies would write over all that is played there. */
export function refuseBackup(folder: string): void {
  const path = resolve(folder);
  if (basename(path) !== BACKUP || !existsSync(join(dirname(path), LOCK))) return;
  throw new StartError(
    'data',
    `${folder} is renewed every hour: start the portal on a copy of it.`,
  );
}
