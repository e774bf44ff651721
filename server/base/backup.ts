import { existsSync, mkdirSync, readdirSync, statSync } from 'node:fs';
import { copyFile, rename, rm, statfs } from 'node:fs/promises';
import { join } from 'node:path';
import { BACKUP } from './restore.ts';
import { DATA_FILE } from './start-errors.ts';
import type { Store } from './store.ts';

const CHECK_INTERVAL_MS = 1000;
const BACKUP_INTERVAL_MS = 3_600_000;
const RETRY_DELAY_MS = 60_000;
/** When the portal stops, a running backup is abandoned if it doesn't finish within this time. */
const LAST_COPY_MS = 500;

const configFiles = (folder: string): string[] =>
  readdirSync(folder).filter(name => name.endsWith('.json'));

/**
 * Keeps a copy of the database and the configuration files in the `backup` folder. The copy is
 * renewed every hour, and whenever it is missing. The operator can copy this folder at any time,
 * unlike the live database file.
 */
export function keepBackup(folder: string, store: Store): { close(): Promise<void> } {
  const backup = join(folder, BACKUP);
  const copy = join(backup, DATA_FILE);

  /** Replaces a file of the backup, which stays as it was if `write` fails. */
  async function replace(name: string, write: (part: string) => Promise<void>): Promise<void> {
    const part = join(backup, `${name}.part`);
    try {
      await write(part);
      await rename(part, join(backup, name));
    } finally {
      await rm(part, { force: true });
    }
  }

  async function renew(): Promise<void> {
    mkdirSync(backup, { recursive: true, mode: 0o700 });
    const { bavail, bsize } = await statfs(backup);
    // Leaves enough free space for the portal itself.
    if (bavail * bsize < 2 * statSync(join(folder, DATA_FILE)).size)
      throw new Error('not enough free disk space');
    const names = configFiles(folder);
    for (const name of configFiles(backup)) {
      if (!names.includes(name)) await rm(join(backup, name));
    }
    for (const name of names) {
      // A file that the portal may not read must not stop the backup of the database.
      await replace(name, part => copyFile(join(folder, name), part)).catch(({ message }: Error) =>
        console.error(`The backup doesn't contain the current ${name}: ${message}`),
      );
    }
    await replace(DATA_FILE, store.copy);
  }

  /**
   * Returns whether the backup is less than an hour old. A backup dated more than an hour in the
   * future, made while the clock was wrong, counts as old, too.
   */
  function isNew(): boolean {
    const made = statSync(copy, { throwIfNoEntry: false })?.mtimeMs ?? 0;
    return Math.abs(Date.now() - made) < BACKUP_INTERVAL_MS;
  }

  let closed = false;
  let next = 0;
  let renewing: Promise<void> | undefined;
  const looking = setInterval(() => {
    if (renewing || performance.now() < next || isNew()) return;
    renewing = renew()
      .catch(({ message }: Error) => {
        // If the folder was deleted during the copy, this isn't an error: the next pass makes a new
        // backup.
        if (closed || !existsSync(backup)) return;
        console.error(`The backup could not be written: ${message}`);
        next = performance.now() + RETRY_DELAY_MS;
      })
      .finally(() => {
        renewing = undefined;
      });
  }, CHECK_INTERVAL_MS);
  looking.unref();
  return {
    async close() {
      closed = true;
      clearInterval(looking);
      await Promise.race([renewing, new Promise(done => setTimeout(done, LAST_COPY_MS).unref())]);
    },
  };
}
