import { existsSync, mkdirSync, readdirSync, statSync } from 'node:fs';
import { copyFile, rename, rm, statfs } from 'node:fs/promises';
import { join } from 'node:path';
import { DATA_FILE } from './fault.ts';
import { BACKUP } from './restore.ts';
import type { Store } from './store.ts';

const LOOK_MS = 1000;
const RENEWED_MS = 3_600_000;
const PAUSE_MS = 60_000;
/** A large copy is given up when the portal stops. */
const LAST_COPY_MS = 500;

const written = (folder: string): string[] =>
  readdirSync(folder).filter(name => name.endsWith('.json'));

/**
 * Keeps a whole copy of the data in a folder of its own, which may be copied at any time: the data
 * file itself changes meanwhile. It is renewed from time to time, and when somebody has taken it away.
 */
export function keepBackup(folder: string, store: Store): { close(): Promise<void> } {
  const backup = join(folder, BACKUP);
  const copy = join(backup, DATA_FILE);

  async function renew(): Promise<void> {
    mkdirSync(backup, { recursive: true, mode: 0o700 });
    const { bavail, bsize } = await statfs(backup);
    // The portal itself needs the room more.
    if (bavail * bsize < 2 * statSync(join(folder, DATA_FILE)).size) throw new Error('Disk full');
    for (const name of written(backup)) await rm(join(backup, name));
    for (const name of written(folder)) await copyFile(join(folder, name), join(backup, name));
    const part = `${copy}.part`;
    try {
      await store.copy(part);
      await rename(part, copy);
    } finally {
      await rm(part, { force: true });
    }
  }

  /** A clock that was wrong for a while must not put off the next copy for as long. */
  function isNew(): boolean {
    const made = statSync(copy, { throwIfNoEntry: false })?.mtimeMs ?? 0;
    return Math.abs(Date.now() - made) < RENEWED_MS;
  }

  let closed = false;
  let next = 0;
  let renewing: Promise<void> | undefined;
  const looking = setInterval(() => {
    if (renewing || performance.now() < next || isNew()) return;
    renewing = renew()
      .catch(({ message }: Error) => {
        // Whoever takes it away meanwhile wants a new one.
        if (closed || !existsSync(backup)) return;
        console.error(`The backup could not be written: ${message}`);
        next = performance.now() + PAUSE_MS;
      })
      .finally(() => {
        renewing = undefined;
      });
  }, LOOK_MS);
  looking.unref();
  return {
    async close() {
      closed = true;
      clearInterval(looking);
      await Promise.race([renewing, new Promise(done => setTimeout(done, LAST_COPY_MS).unref())]);
    },
  };
}
