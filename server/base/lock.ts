import { chmodSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import Database from 'libsql';
import { StartError } from './fault.ts';

export const LOCK = 'portal.lock';
export const OWNER_ONLY = 0o600;

/** A data folder in the hands of one portal. */
export interface Hold {
  /** Tells whoever starts a second portal here where to find this one. */
  openAt(url: string): void;
  release(): void;
}

/** Nothing is written there: a full disk must not stand in the way. */
function take(file: string): Database.Database {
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
 * The lock lies on a file of its own. A program that opens and closes a locked file by other means
 * than the database's loses the lock, so nothing else may ever touch it. It ends with its program,
 * however that ends.
 */
export function holdFolder(folder: string): Hold {
  const address = join(folder, 'portal.address');
  let lock: Database.Database;
  try {
    lock = take(join(folder, LOCK));
  } catch (error) {
    if ((error as { code?: string }).code !== 'SQLITE_BUSY') throw error;
    const fault = knowsLocks(folder)
      ? `The portal already runs on ${folder}${placeIn(address)}.`
      : `The disk of ${folder} knows no locks, so that two portals could write there at once.`;
    throw new StartError('data', fault);
  }
  rmSync(address, { force: true });
  return {
    openAt: url => writeFileSync(address, url, { mode: OWNER_ONLY }),
    release() {
      rmSync(address, { force: true });
      lock.exec('ROLLBACK');
      lock.close();
    },
  };
}

/** A disk without locks says of every file that it is locked. */
function knowsLocks(folder: string): boolean {
  const trial = join(folder, `${LOCK}.${process.pid}`);
  try {
    take(trial).close();
    return true;
  } catch {
    return false;
  } finally {
    rmSync(trial, { force: true });
  }
}

function placeIn(address: string): string {
  try {
    return `, at ${readFileSync(address, 'utf8')}`;
  } catch {
    return ''; // it is about to open
  }
}
