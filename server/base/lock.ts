import { chmodSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import Database from 'libsql';
import { StartError } from './start-errors.ts';

export const LOCK = 'portal.lock';
export const OWNER_ONLY = 0o600;

/** A data folder reserved for this portal. */
export interface FolderLock {
  /**
   * Saves this portal's URL, for the error message of a second portal started on the same folder.
   */
  saveUrl(url: string): void;
  release(): void;
}

/**
 * Locks the file with an open transaction. The journal is kept in memory, so that this works even
 * on a full disk.
 */
function lockFile(file: string): Database.Database {
  const lock = new Database(file);
  try {
    lock.exec('PRAGMA journal_mode = MEMORY; BEGIN IMMEDIATE');
    chmodSync(file, OWNER_ONLY);
    return lock;
  } catch (error) {
    lock.close();
    throw error;
  }
}

/**
 * Reserves the folder by locking a separate file. Nothing else may open that file, because a
 * process that closes a file loses all its locks on it. The lock ends with the process, even after
 * a crash.
 */
export function lockFolder(folder: string): FolderLock {
  const address = join(folder, 'portal.address');
  let lock: Database.Database;
  try {
    lock = lockFile(join(folder, LOCK));
  } catch (error) {
    if ((error as { code?: string }).code !== 'SQLITE_BUSY') throw error;
    const fault = supportsLocks(folder)
      ? `Another portal is already running with the data folder ${folder}${describeUrl(address)}.`
      : `The file system of ${folder} does not support file locks, which the portal needs.`;
    throw new StartError('data', fault);
  }
  rmSync(address, { force: true });
  return {
    saveUrl: url => writeFileSync(address, url, { mode: OWNER_ONLY }),
    release() {
      rmSync(address, { force: true });
      lock.exec('ROLLBACK');
      lock.close();
    },
  };
}

/** Returns whether the file system supports file locks. If not, every file seems to be locked. */
function supportsLocks(folder: string): boolean {
  const trial = join(folder, `${LOCK}.${process.pid}`);
  try {
    lockFile(trial).close();
    return true;
  } catch {
    return false;
  } finally {
    rmSync(trial, { force: true });
  }
}

function describeUrl(address: string): string {
  try {
    return `, at ${readFileSync(address, 'utf8')}`;
  } catch {
    return ''; // the other portal is still starting
  }
}
