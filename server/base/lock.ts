import { readFileSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import Database from 'libsql';
import { StartError } from './fault.ts';

export const LOCK = 'portal.lock';

/** A data folder in the hands of one portal. */
export interface Hold {
  /** Tells whoever starts a second portal here where to find this one. */
  openAt(url: string): void;
  release(): void;
}

/**
 * The lock lies on a file of its own. A program that opens and closes a locked file by other means
 * than the database's loses the lock, so nothing else may ever touch it. It ends with its program,
 * however that ends.
 */
export function holdFolder(folder: string): Hold {
  const lock = new Database(join(folder, LOCK));
  const address = join(folder, 'portal.address');
  try {
    // Nothing is written there: a full disk must not stand in the way.
    lock.exec('PRAGMA journal_mode = MEMORY; BEGIN IMMEDIATE');
  } catch (error) {
    lock.close();
    if ((error as { code?: string }).code !== 'SQLITE_BUSY') throw error;
    throw new StartError('data', `The portal already runs on ${folder}${placeIn(address)}.`);
  }
  rmSync(address, { force: true });
  return {
    openAt: url => writeFileSync(address, url),
    release() {
      rmSync(address, { force: true });
      lock.exec('ROLLBACK');
      lock.close();
    },
  };
}

function placeIn(address: string): string {
  try {
    return `, at ${readFileSync(address, 'utf8')}`;
  } catch {
    return ''; // it is about to open
  }
}
